namespace NightShift.Engine;

/// <summary>The mistakes found in content files. Each is logged once; the game goes on without the faulty piece.</summary>
public static class ContentProblems
{
    private static readonly List<string> sAll = [];

    public static IReadOnlyList<string> All => sAll;

    public static void Add(SourceText at, string what) => Add($"{at.File}({at.Line}): {what}");

    public static void Add(string line)
    {
        if (sAll.Contains(line))
            return;
        sAll.Add(line);
        Log.Error(line);
    }

    public static void Clear() => sAll.Clear();
}
