using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The capitals, figures and signs that titles are set in, one by one. An accent is a glyph of its own.</summary>
public sealed class CharacterMeshes : Component
{
    private const string Glyphs = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'-:!¡`´^¨Ñ#/,[]_.";
    private const string Accented = "ÀÁÂÄÈÉÊËÌÍÎÏÒÓÔÖÙÚÛÜ";
    private const string Vowels = "AEIOU";
    private const string Accents = "`´^¨";

    public Font? Font;
    public float CharacterSize = 1;

    /// <summary>A font's accents lie at the height of its small letters.</summary>
    public float AccentLift;

    /// <summary>Taken off the width of the A.</summary>
    public float NarrowerA = 18;

    private readonly Dictionary<char, float> MeshesSizeMap = [];

    public static bool HaveAccent(char character) => Accented.Contains(Capital(character));

    public static char RemoveAccent(char character) =>
        HaveAccent(character) ? Vowels[Accented.IndexOf(Capital(character)) / Accents.Length] : character;

    public static char GetAccent(char character) =>
        HaveAccent(character) ? Accents[Accented.IndexOf(Capital(character)) % Accents.Length] : character;

    public static bool CanSpell(char character) => character == ' ' || Glyphs.Contains(Capital(RemoveAccent(character)));

    /// <summary>What a slot shows for a character: "!" for one without a glyph.</summary>
    public static string GetCharMesh(char character) => Capital(character) switch
    {
        // The font's own "^" is the sign of arithmetic.
        '^' => "ˆ",
        var capital when Glyphs.Contains(capital) => capital.ToString(),
        _ => "!",
    };

    /// <summary>A character without a glyph is as wide as the A.</summary>
    public float GetCharacterSize(char character) => MeshesSizeMap.GetValueOrDefault(Capital(character), MeshesSizeMap['A']);

    public void LoadMeshesMap()
    {
        var ruler = Owner.AddComponent<TextMesh>();
        (ruler.Font, ruler.CharacterSize) = (Font, CharacterSize);
        foreach (var glyph in Glyphs)
        {
            ruler.Text = GetCharMesh(glyph);
            MeshesSizeMap[glyph] = ruler.Width;
        }
        MeshesSizeMap['A'] -= NarrowerA;
        World.Destroy(ruler);
    }

    private static char Capital(char character) => char.ToUpperInvariant(character);
}
