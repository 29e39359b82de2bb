/*
 * Walks the references between rigs and drawings depth first from one file and gathers the full
 * path of each file reached, the starting one included.
 */
using System.Text.RegularExpressions;

namespace NightShift.Content;

/// <summary>Finds every file that a drawing or a rig refers to, so that a change in one builds the others again.</summary>
public static partial class DrawingReferences
{
    public static IReadOnlyCollection<string> From(string file)
    {
        var found = new List<string>();
        Add(Path.GetFullPath(file), found);
        return found;
    }

    private static void Add(string file, List<string> found)
    {
        // The list of finds is also the record of visits, so drawings that refer to each other end
        // the walk here.
        if (found.Contains(file) || !File.Exists(file))
            return;
        found.Add(file);
        string text = File.ReadAllText(file), folder = Path.GetDirectoryName(file)!;
        bool rig = !file.EndsWith(".svg", StringComparison.Ordinal);
        foreach (Match match in (rig ? InRig() : InDrawing()).Matches(text))
            Add(Path.GetFullPath(Path.Combine(folder, match.Groups[1].Value)), found);
        // Tried even when the rig names another drawing; a missing one is dropped above.
        if (rig)
            Add(Path.ChangeExtension(file, ".svg"), found);
    }

    [GeneratedRegex(@"^\s*(?:svg|include)\s+(\S+)", RegexOptions.Multiline)]
    private static partial Regex InRig();

    [GeneratedRegex("href=\"([^\"#]+\\.svg)#")]
    private static partial Regex InDrawing();
}
