/*
 * Makes one step for each film found, and hands it the files that its drawings lead to.
 */
namespace NightShift.Content;

/// <summary>Videos, drawn from the films in `content/videos/`, and the program's icon.</summary>
public sealed class FilmKind(DrawingFonts fonts) : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content) =>
    [
        .. content.Find("videos", ".film").Select(file => new FilmStep(content.Relative(file), file, DrawingsOf(file), fonts)),
        .. content.Find("icon", ".film").Select(file => new IconStep(content.Relative(file), file, DrawingsOf(file), fonts)),
    ];

    /// <summary>
    /// Drawings that do not exist are dropped before their references are read; several drawings
    /// may lead to the same file, hence Distinct.
    /// </summary>
    private static string[] DrawingsOf(string film) => [.. Film.DrawingsOf(film).Where(File.Exists).SelectMany(DrawingReferences.From).Distinct()];
}
