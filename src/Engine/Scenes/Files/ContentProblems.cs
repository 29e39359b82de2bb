namespace NightShift.Engine;

/// <summary>The mistakes found in content files. Each is logged once; the game goes on without the faulty piece.</summary>
public static class ContentProblems
{
    private static readonly List<string> sAll = [];

    public static IReadOnlyList<string> All => sAll;

    public static void Add(SourceText at, string what) => Add($"{at.File}({at.Line}): {what}");

    public static void Add(SceneObject culprit, string what) => Add($"{PlaceOf(culprit)}: {what}");

    public static void Add(string line)
    {
        if (sAll.Contains(line))
            return;
        sAll.Add(line);
        Log.Error(line);
    }

    public static void Clear() => sAll.Clear();

    /// <summary>
    /// File, line and name: "scenes/Hall.xml(12): 'DoorA/Sprite'". That is where the scene places the object or one around it;
    /// for what was made later, it is the template.
    /// </summary>
    public static string PlaceOf(SceneObject target)
    {
        var place = $"scenes/{Scenes.ActiveName}.xml: '{target.Name}'";
        var path = "";
        for (var at = target; at is not null; at = at.Parent)
        {
            path = path.Length == 0 ? at.Name : $"{at.Name}/{path}";
            if (at.Source is not { } source)
                continue;
            place = $"{source.File}({source.Line}): '{path}'";
            if (source.File.StartsWith("scenes/", StringComparison.Ordinal))
                break;
        }
        return place;
    }
}
