namespace NightShift.Content;

/// <summary>A kind of content: finds its files in the content folder and makes a step for each.</summary>
public interface IContentKind
{
    /// <summary>Files that a step lists as inputs are not copied as they are.</summary>
    IEnumerable<IContentStep> FindSteps(ContentFolder content);
}
