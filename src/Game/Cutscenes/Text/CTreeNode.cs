namespace NightShift.Game;

/// <summary>A tag of a dialog text that stands around other parts of it.</summary>
public sealed class CTreeNode(string aContent, CTreeNode? aParent)
{
    private const string PageBreak = "<f>";

    /// <summary>The tag that opens it.</summary>
    public readonly string NodeContent = aContent;

    /// <summary>The tag that closes it.</summary>
    public string NodeContentExit = "";

    /// <summary>None around the whole text.</summary>
    public readonly CTreeNode? Parent = aParent;

    /// <summary>The last text or tag inside it.</summary>
    internal object? LastSon;

    public bool IsPageBreak => NodeContent == PageBreak;

    /// <summary>All opening tags around a text, the outermost first.</summary>
    internal string OpeningTags => Parent is null ? "" : Parent.OpeningTags + NodeContent;

    /// <summary>All closing tags, the innermost first.</summary>
    internal string ClosingTags => Parent is null ? "" : NodeContentExit + Parent.ClosingTags;
}
