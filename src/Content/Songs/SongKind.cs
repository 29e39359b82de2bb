namespace NightShift.Content;

/// <summary>Music, played from the scores in `content/songs/`.</summary>
public sealed class SongKind : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content) =>
        content.Find("songs", ".score").Select(file => new SongStep(content.Relative(file), file));
}
