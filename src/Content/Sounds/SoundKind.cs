namespace NightShift.Content;

/// <summary>Effects, made from the recipes in `content/sounds/`.</summary>
public sealed class SoundKind : IContentKind
{
    public IEnumerable<IContentStep> FindSteps(ContentFolder content) =>
        content.Find("sounds", ".sounds").Select(file => new SoundStep(content.Relative(file), file));
}
