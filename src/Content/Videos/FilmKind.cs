namespace NightShift.Content;

/// <summary>Videos, drawn from the films in `content/videos/`.</summary>
public sealed class FilmKind(DrawingFonts fonts) : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content) => content.Find("videos", ".film")
        .Select(file => new FilmStep(content.Relative(file), file, [.. Film.DrawingsOf(file).Where(File.Exists).SelectMany(DrawingReferences.From).Distinct()], fonts));
}
