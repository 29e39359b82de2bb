namespace NightShift.Content;

/// <summary>One line of a recipe: a kind, perhaps a plain word, and settings such as `pitch=200>800`.</summary>
public sealed class RecipeLine
{
    private readonly Dictionary<string, string> mSettings = [];
    private readonly HashSet<string> mUsed = [];
    private readonly string mFile;

    public RecipeLine(string file, int line, string text)
    {
        mFile = file;
        Line = line;
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Kind = words[0];
        foreach (string word in words.Skip(1))
        {
            int equals = word.IndexOf('=');
            if (equals > 0)
                mSettings[word[..equals]] = word[(equals + 1)..];
            else if (Word == "")
                Word = word;
            else
                throw Error($"'{word}' should be written as name=value");
        }
    }

    /// <summary>All lines of a file but empty ones and those that start with #.</summary>
    public static IEnumerable<RecipeLine> ReadAll(string file)
    {
        int number = 0;
        foreach (string text in File.ReadLines(file))
        {
            number++;
            if (text.Trim() != "" && text[0] != '#')
                yield return new RecipeLine(file, number, text);
        }
    }

    public string Kind { get; }
    public string Word { get; } = "";
    public int Line { get; }

    public float Number(string name, float otherwise) => Read(name, Content.Curve.Number, otherwise);

    public Curve Curve(string name, float otherwise) => Read(name, Content.Curve.Read, null) ?? new Curve(otherwise);

    /// <summary>None when the line does not say it.</summary>
    public Curve? Curve(string name) => Read(name, Content.Curve.Read, null);

    public string Text(string name, string otherwise) => Read(name, text => text, otherwise);

    /// <summary>Two numbers with a comma, such as a speed and a depth.</summary>
    public (float, float) Pair(string name) => Read(name, text =>
    {
        string[] parts = text.Split(',');
        return parts.Length == 2
            ? (Content.Curve.Number(parts[0]), Content.Curve.Number(parts[1]))
            : throw new FormatException($"'{text}' should be two numbers with a comma");
    }, (0, 0));

    /// <summary>Throws when the line says something that nobody asked for: a slip of the pen.</summary>
    public void CheckAllUsed()
    {
        if (mSettings.Keys.FirstOrDefault(name => !mUsed.Contains(name)) is { } unknown)
            throw Error($"{Kind} has no setting '{unknown}'");
    }

    public ContentError Error(string message) => new(mFile, Line, message);

    private T Read<T>(string name, Func<string, T> read, T otherwise)
    {
        mUsed.Add(name);
        if (!mSettings.TryGetValue(name, out string? text))
            return otherwise;
        try
        {
            return read(text);
        }
        catch (FormatException e)
        {
            throw Error($"{name}: {e.Message}");
        }
    }
}
