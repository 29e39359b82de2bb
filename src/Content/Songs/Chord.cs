namespace NightShift.Content;

/// <summary>A chord by its usual name: `Dm9`, `G13`, `Cmaj7/E`.</summary>
public sealed record Chord(int Root, int[] Steps, int Bass)
{
    // Longer names first where one begins like another.
    private static readonly Dictionary<string, int[]> sKinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["aug"] = [0, 4, 8],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["69"] = [0, 4, 7, 9, 14],
        ["m69"] = [0, 3, 7, 9, 14],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["mmaj7"] = [0, 3, 7, 11],
        ["m7b5"] = [0, 3, 6, 10],
        ["9"] = [0, 4, 7, 10, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["m11"] = [0, 3, 7, 10, 14, 17],
        ["maj7#11"] = [0, 4, 7, 11, 18],
        ["13"] = [0, 4, 7, 10, 14, 21],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["7#5"] = [0, 4, 8, 10],
        ["7sus"] = [0, 5, 7, 10],
        ["9sus"] = [0, 5, 7, 10, 14],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7#9"] = [0, 4, 7, 10, 15],
        ["7b13"] = [0, 4, 7, 10, 20],
    };

    public static Chord Read(string text)
    {
        string[] parts = text.Split('/');
        (int root, string kind) = ReadRoot(parts[0]);
        if (!sKinds.TryGetValue(kind, out int[]? steps))
            throw new FormatException($"'{text}' is not a chord");
        return new Chord(root, steps, parts.Length > 1 ? ReadRoot(parts[1]).Root : root);
    }

    /// <summary>All its notes, each as near to the middle as it can be: one chord then leads smoothly to the next.</summary>
    public IEnumerable<int> Around(int middle)
    {
        // The bass has the root, and the fifth adds little to a full chord.
        var notes = new SortedSet<int>((Steps.Length < 5 ? Steps : Steps.Where(s => s != 0 && s != 7)).Select(s => Near(Root + s, middle)));
        // Two neighbours rub; an octave apart they shine.
        foreach (int note in notes.Where(n => notes.Contains(n + 1)).ToArray())
        {
            notes.Remove(note);
            notes.Add(note + 12);
        }
        return notes;
    }

    /// <summary>The first, second ... note upwards from the root; 5 is the root again, an octave higher.</summary>
    public int Note(int index, int middle)
    {
        int place = (index - 1) % 4;
        int step = place < Math.Min(Steps.Length, 4) ? Steps[place] : 12;
        if (place == 0 && index < 5)
            return Near(Bass, middle);
        return Near(Root, middle) + step + 12 * ((index - 1) / 4);
    }

    public static int Near(int note, int middle) => middle + (((note - middle) % 12 + 18) % 12) - 6;

    private static (int Root, string Kind) ReadRoot(string text)
    {
        int length = text.Length > 1 && text[1] is '#' or 'b' ? 2 : 1;
        if (text.Length == 0 || text[0] is < 'A' or > 'G')
            throw new FormatException($"'{text}' does not begin with a note from A to G");
        return (Pitch.Read(text[..length] + "0") % 12, text[length..]);
    }
}
