using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Whatever a face code asks for, the face has a picture of it.</summary>
public sealed class FaceTests : IDisposable
{
    private readonly ShippedGame mGame = new();

    public void Dispose() => mGame.Dispose();

    public static TheoryData<string, FaceSpriteController, string[]> Faces => new()
    {
        { "Vavove", new FaceSpriteControllerVavove(), ["base", "ojos", "cejas", "boca"] },
        { "ProfessorOstrak", new FaceSpriteControllerProfessorOstrak(), ["base", "boca", "cejas", "cerrarojos"] },
    };

    [Theory]
    [MemberData(nameof(Faces))]
    public void Every_sign_of_a_face_code_is_drawn(string name, FaceSpriteController face, string[] layers)
    {
        var letters = Enumerable.Range('a', 26).Select(static letter => (char)letter).Append('ñ').ToArray();
        var missing = new SortedSet<string>();
        foreach (var mood in new[] { "", "!", "?", ":", ";", "_", "%", "=", "." })
        {
            face.OnNewAnimationString();
            var mark = mood;
            foreach (var letter in letters.Concat(letters.Select(char.ToUpperInvariant)))
            {
                face.SetNextFace(mark + letter);
                mark = "";
                missing.UnionWith(layers
                    .Where(layer => face.GetLayer(layer).Animation != "hide")
                    .Where(layer => SpriteAtlas.Load($"portraits/{name}/{layer}")?.Find(face.GetLayer(layer).Animation) is null)
                    .Select(layer => $"{layer}: {face.GetLayer(layer).Animation}"));
            }
        }
        Assert.Empty(missing);
    }

    [Theory]
    [InlineData("a", "idle speak1")]
    [InlineData("!a", "enfadado speak1")]
    [InlineData("!a b", "enfadado speak12")]
    [InlineData("!a!b", "idle speak12")]
    [InlineData("?=aA", "duda idle_smile1")]
    public void Marks_hold_until_they_come_again(string code, string expected)
    {
        var face = new FaceSpriteControllerVavove();
        var time = new SpriteFaceTimeControl((sign, isNew, _) =>
        {
            if (isNew)
                face.OnNewAnimationString();
            face.SetNextFace(sign);
        });
        time.SetCurrentAnimation(code);
        for (var sign = 1; sign < code.Count(static c => char.IsLetter(c) || c == ' '); sign++)
            time.Update(SpriteFaceTimeControl.BaseTime);
        Assert.Equal(expected, $"{face.GetLayer("cejas").Animation} {face.GetLayer("boca").Animation}");
    }
}
