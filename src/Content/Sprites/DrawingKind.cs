namespace NightShift.Content;

/// <summary>Every rig below `sprites/`, and every drawing that has none of its own.</summary>
public sealed class DrawingKind(DrawingFonts fonts) : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content)
    {
        string[] rigs = [.. content.Find("sprites", ".anim")];
        var moved = rigs.Select(r => Path.ChangeExtension(r, ".svg")).ToHashSet();
        foreach (string file in rigs.Concat(content.Find("sprites", ".svg").Where(f => !moved.Contains(f))))
            yield return new DrawingStep(content.Relative(file), file, fonts);
    }
}
