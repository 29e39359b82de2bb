/*
 * Parses the text of a proof into named ways, each a flat list of lines. LinesOf strips remarks
 * and spare blanks, then the constructor runs once through the rest, opening a list at each 'way'
 * or 'part' and adding the lines that follow. Load fetches the text of a scene, and Find picks a
 * way from the result.
 */
using NightShift.Engine;

namespace NightShift.Proofs;

/// <summary>The text beside a scene that says how it can be played; docs/proofs.md explains it.</summary>
public sealed class Proof
{
    private readonly List<Way> mWays = [];
    /// <summary>
    /// Holds ways and parts alike, so 'do' can copy either and no two may share a name.
    /// </summary>
    private readonly Dictionary<string, List<SourceText>> mLinesByName = [];

    /// <exception cref="ProofFailure">The text has a mistake.</exception>
    public Proof(string scene, string text)
    {
        Scene = scene;
        List<SourceText>? lines = null;
        foreach (var line in LinesOf(text, PathOf(scene)))
        {
            switch (line.Text.Split(' '))
            {
                case [var kind and ("way" or "part"), var name]:
                    if (!mLinesByName.TryAdd(name, lines = []))
                        throw new ProofFailure(line, "that name is taken");
                    // The way gets the list itself while it is still empty; lines read later reach
                    // it through this shared reference.
                    if (kind == "way")
                        mWays.Add(new Way(scene, name, lines));
                    break;
                // Comes before the check for an open list, so it may stand above the first way.
                // Without a word of reason it does not match and is treated as any other line.
                case ["lazy", "wins", _, ..]:
                    LazyWins = true;
                    break;
                case var _ when lines is null:
                    throw new ProofFailure(line, "a proof begins with 'way NAME' or 'part NAME'");
                case ["do", var name]:
                    // The list being filled is already known by its name, so the second test is
                    // what stops a way from including itself.
                    if (!mLinesByName.TryGetValue(name, out var done) || done == lines)
                        throw new ProofFailure(line, "no way or part of that name stands above");
                    // The copied lines hold no 'do' any more, and they keep their own file and
                    // line number, so a failure points into the part.
                    lines.AddRange(done);
                    break;
                default:
                    lines.Add(line);
                    break;
            }
        }
    }

    public string Scene { get; }

    public IReadOnlyList<Way> Ways => mWays;

    /// <summary>It owns up, with a reason, that the <see cref="LazyPlayer"/> gets through.</summary>
    public bool LazyWins { get; }

    /// <summary>The names of all scenes that have a proof.</summary>
    public static IEnumerable<string> AllScenes
    {
        get
        {
            var folder = Resources.PathOf("scenes");
            return Directory.EnumerateFiles(folder, "*.proof", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
                .Order(StringComparer.Ordinal);
        }
    }

    /// <summary>None for a scene without one.</summary>
    public static Proof? Load(string scene) => Resources.ReadText(PathOf(scene)) is { } text ? new Proof(scene, text) : null;

    public Way? Find(string way) => mWays.Find(candidate => candidate.Name == way);

    private static string PathOf(string scene) => $"scenes/{scene}.proof";

    /// <summary>
    /// Numbers are given before empty lines are dropped, so they match the file. Runs of white
    /// space shrink to one blank, which the patterns of the words rely on.
    /// </summary>
    private static IEnumerable<SourceText> LinesOf(string text, string file) => text.Split('\n')
        .Select((line, i) => new SourceText(
            string.Join(' ', line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)), file, i + 1))
        .Where(static line => line.Text.Length > 0);
}
