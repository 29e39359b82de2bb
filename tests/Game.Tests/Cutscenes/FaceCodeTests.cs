using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What a face code does, sign by sign. A minus plays backwards, a slash begins a new line.</summary>
public sealed class FaceCodeTests
{
    [Theory]
    [InlineData("Vavove", "cejas", "a !a b !b", "idle enfadado enfadado idle")]
    [InlineData("Vavove", "cejas", "!?a", "enfadado")]
    [InlineData("Vavove", "boca", "<s >s ><a Q =Q", "-speak2 speak2 speak1 idle idle_smile1")]
    [InlineData("Fire", "boca", "?a k ?a =e S", "speak_triste1 idle_triste speak1 -speakfast_sonrisa1 idle_sonrisa2")]
    [InlineData("Fire", "cejas", ":a ?a ?a :a", "enfado triste_enfado enfado idle")]
    [InlineData("Fire", "ojos", "?a &a .a a %a .a",
        "idle_triste lado_triste pestaneo_lado_triste lado_triste cerrados_triste cerrados_triste")]
    [InlineData("Fire", "ojos", "%a / .a / ..a a", "cerrados pestaneo_idle pestaneo_idle idle")]
    [InlineData("Clon", "cejas", ":a a ;a a a a", "altas altas_f -altas sobera sobera_f sobera_f")]
    [InlineData("Clon", "cejas", "=a a =a a", "enfado enfado_f -enfado idle")]
    [InlineData("Clon", "nariz", "a =a a =a !a / a =a", "hide enfado enfado hide enfado hide enfado")]
    [InlineData("Clon", "boca", "?a Q é ?ñ <>a",
        "meh_speakfast10 meh_speakslow4 meh_speakfast8 normal_speakslow6 -normal_speak1")]
    [InlineData("Clon", "ojos", "_a &a .a a _a", "bajos_idle bajos_izquierda bajos_cerrados_f bajos_izquierda frente_izquierda")]
    [InlineData("Clon", "ojos", "$a %a a a %a", "frente_abiertos -frente_abiertos frente_cerrados frente_cerrados_f frente_idle")]
    [InlineData("Clon", "collar", "{a a }a {a a", "shiny hide shiny hide shiny")]
    [InlineData("Ro", "base", "_a _a a &a a _a &a a",
        "base2_cambio base2_idle base2_idle base2_giro base2_girado base2_girado -base2_giro base2_idle")]
    [InlineData("Ro", "boca_base2", "a _a a ñ _a", "hide hide base2_idle base2_speakslow6 hide")]
    [InlineData("Ro", "cejas_base1", ":a a ;a a ;a a",
        "base1_uve base1_uve_f -base1_planas_uve base1_planas_f -base1_planas base1_idle")]
    [InlineData("Ro", "ojos_base1", ":a :a .a a ^a", "base1_enfado base1_enfado base1_cerrados base1_enfado base1_sorpresa")]
    [InlineData("Ro", "ojos_base2", "_a a $a ^a", "hide base2_idle base2_abajo base2_abajo")]
    [InlineData("ProfessorOstrak", "cejas", "E a ;a !a :E !a", "fruncir idle sobera hide hide idle")]
    [InlineData("ProfessorOstrak", "cerrarojos", ".a a %a a %a", "idle hide idle idle hide")]
    [InlineData("ProfessorOstrakMutante", "boca", "=m k !a a Q !><a",
        "speak_enfado12 speakslow_enfado4 hide speakmutante1 hide -speak_enfado1")]
    [InlineData("ProfessorOstrakMutante", "cejas", "=a !a a !a =!a", "enfado enfadomutante enfadomutante enfado idlemutante")]
    [InlineData("ProfessorOstrakMutante", "babas", ".a i i .a ,i .a / a", "babas_a babas_a idle babas_a idle babas_a idle")]
    [InlineData("ZizeRidu", "base", "=a a b =a a a",
        "zoom_in_boca zoom_in_boca -zoom_boca_speak5 zoom_out_boca zoom_out_boca idle")]
    [InlineData("ZizeRidu", "base", "*a a a a a ?a",
        "zoom_in_complete zoom_in_complete zoom_in_complete zoom_in_complete zoom_ull_idle zoom_ull_ajustar")]
    [InlineData("ZizeRidu", "base", "&a !S &a a / *a / a", "idle zoom_boca_speak3 zoom_in_ull zoom_in_ull zoom_in_complete idle")]
    [InlineData("ZizeRidu", "cejas", ":a !a =a a a", "enfadado hide hide hide enfadado")]
    [InlineData("Plato", "interferencia", "4a a 1a a a", "-halfA hide idle idle hide")]
    [InlineData("Plato", "base", "b a a <b b b b <a a", "rotor rotor idle -rotor -rotor -rotor -rotor -rotor -rotor")]
    [InlineData("Plato", "parpado", "=a .a a ]a a %a a",
        "contento pestaneo contento muyenfadado contento cerrar_parpado cerrado")]
    [InlineData("Plato", "ojo", "e +a m Q +a a", "-speakfast1 go_to_small big_once small_idle -go_to_small speak1")]
    [InlineData("Plato", "fuego", "&a a _a _a", "idle idle red hide")]
    [InlineData("Interferences", "base", "c d f a 3c", "-idle3 -idle3 -idle2 -idle2 idle")]
    [InlineData("Warlord", "base", "!a 9b", "idle idle")]
    public void A_layer_follows_the_signs(string name, string layer, string signs, string expected) =>
        Assert.Equal(expected, string.Join(' ', Play(Create(name), layer, signs)));

    [Theory]
    [InlineData("Vavove", "5a", 1.125f)]
    [InlineData("Vavove", "92a", 1.04f)]
    [InlineData("ProfessorOstrak", "a", 1.1125f)]
    [InlineData("ZizeRidu", "9a", 1.19f)]
    [InlineData("ZizeRidu", "7a !Q 7Q", 1.1f)]
    [InlineData("Plato", "9a", 1)]
    public void Digits_bring_the_face_nearer(string name, string signs, float afterASecond)
    {
        var face = Create(name);
        Play(face, "base", signs);
        face.UpdateRespirationAndEncuadre(1);
        Assert.Equal(afterASecond, face.GetEncuadre(), 0.0001f);
    }

    [Fact]
    public void A_breath_lifts_the_face_and_sets_it_down_again()
    {
        var face = Create("Fire");
        face.SetNextFace("+a");
        face.UpdateRespirationAndEncuadre(0.67f);
        Assert.Equal(0.004f, face.GetRespirationPerc(), 0.0001f);
        face.UpdateRespirationAndEncuadre(0.67f);
        face.UpdateRespirationAndEncuadre(0.5f);
        Assert.Equal(0.02f, face.GetRespirationPerc(), 0.0001f);
    }

    [Fact]
    public void The_dogs_eyes_wander_every_five_to_ten_signs()
    {
        Dice.Seed(1);
        var looks = Play(Create("Ro"), "ojos_base1", string.Join(' ', Enumerable.Repeat('a', 1000)));
        var changes = Enumerable.Range(1, looks.Count - 1).Where(i => looks[i] != looks[i - 1]).ToArray();
        Assert.Equal(Enumerable.Range(5, 6), changes.Skip(1).Zip(changes, static (to, from) => to - from).Distinct().Order());
    }

    [Fact]
    public void The_monster_drools_by_itself_only_when_it_talks_fast()
    {
        Dice.Seed(1);
        var face = Create("ProfessorOstrakMutante");
        Assert.Equal(["idle"], Play(face, "babas", string.Concat(Enumerable.Repeat("/ !a i Q k ", 50)).Trim()).Distinct());
        Assert.Equal(["babas_a", "babas_b", "idle"],
            Play(face, "babas", string.Concat(Enumerable.Repeat("/ !a q ", 50)).Trim()).Distinct().Order());
    }

    [Theory]
    [InlineData("", "Q")]
    [InlineData("3+a:B", "3+a :B")]
    [InlineData("Ab Cd", "A b C C d")]
    [InlineData("aQ!", "a Q Q")]
    public void A_code_is_cut_behind_each_letter(string code, string expected)
    {
        var signs = new List<string>();
        var time = new SpriteFaceTimeControl((sign, _, _) => signs.Add(sign));
        time.SetCurrentAnimation(code);
        for (var i = 0; i < 10; i++)
            time.Update(SpriteFaceTimeControl.BaseTime);
        Assert.Equal(expected, string.Join(' ', signs));
    }

    private static FaceSpriteController Create(string name) => (FaceSpriteController)Activator.CreateInstance(
        typeof(FaceSpriteController).Assembly.GetType(typeof(FaceSpriteController).FullName + name)!)!;

    private static List<string> Play(FaceSpriteController face, string layer, string signs)
    {
        var shown = new List<string>();
        foreach (var sign in signs.Split(' ').Prepend("/"))
        {
            if (sign == "/")
            {
                face.OnNewAnimationString();
                face.SetDefaultEncuadre();
                continue;
            }
            face.SetNextFace(sign);
            shown.Add((face.GetLayer(layer).IsReversed ? "-" : "") + face.GetLayer(layer).Animation);
        }
        return shown;
    }
}
