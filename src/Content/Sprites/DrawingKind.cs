namespace NightShift.Content;

/// <summary>Every SVG below `sprites/`, together with the `.anim` file of the same name.</summary>
public sealed class DrawingKind(DrawingFonts fonts) : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content)
    {
        foreach (string svg in content.Find("sprites", ".svg"))
        {
            string rig = Path.ChangeExtension(svg, ".anim");
            yield return new DrawingStep(content.Relative(svg), svg, File.Exists(rig) ? rig : null, fonts);
        }
    }
}
