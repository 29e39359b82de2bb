namespace NightShift.Content;

/// <summary>Notes as numbers: 69 is a4, one more is a half tone higher.</summary>
public static class Pitch
{
    private const string Steps = "c d ef g a b";

    /// <summary>Reads `c4`, `f#5`, `bb3`.</summary>
    public static int Read(string text)
    {
        int step = text.Length > 1 ? Steps.IndexOf(char.ToLowerInvariant(text[0])) : -1;
        int octaveAt = text.Length > 2 && text[1] is '#' or 'b' ? 2 : 1;
        if (step < 0 || !int.TryParse(text.AsSpan(octaveAt), out int octave))
            throw new FormatException($"'{text}' is not a note");
        int sign = octaveAt == 1 ? 0 : text[1] == '#' ? 1 : -1;
        return 12 * (octave + 1) + step + sign;
    }

    public static float Frequency(float note) => 440 * MathF.Pow(2, (note - 69) / 12);
}
