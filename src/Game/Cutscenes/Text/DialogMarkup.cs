using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Reads the tags of dialog texts: {color=red}..{/color}, {time=0.1}..{/time} for slower writing, {f}{/f} for a new page.
/// </summary>
public sealed class DialogMarkup
{
    /// <summary>Text without any tag in it, or the start of a page.</summary>
    public sealed record Piece(string Text, CTreeNode Element, bool HasSwitchButtons)
    {
        public bool IsPageBreak { get; init; }

        /// <summary>Nothing follows it within its tag.</summary>
        public bool IsLastSon => ReferenceEquals(Element.LastSon, this);
    }

    private readonly List<Piece> mPieces = [];
    private CTreeNode? mElement = new("/", null);
    private bool mHasButton;

    private DialogMarkup() { }

    public static List<Piece> Read(string text)
    {
        var markup = new DialogMarkup();
        var start = 0;
        for (var open = text.IndexOf('{'); open >= 0 && markup.mElement is not null; open = text.IndexOf('{', start))
        {
            markup.AddText(text[start..open]);
            var close = text.IndexOf('}', open);
            markup.AddTag(close < 0 ? $"<{text[(open + 1)..]}" : $"<{WithColours(text[(open + 1)..close])}>");
            start = close < 0 ? text.Length : close + 1;
        }
        if (markup.mElement is null)
            Log.Error(" ERRROR: Probably due to parenthesis on text color instead of } ");
        else
            markup.AddText(text[start..]);
        for (; markup.mElement is not null; markup.mElement = markup.mElement.Parent)
            markup.EndElement(markup.mElement);
        return markup.mPieces;
    }

    private void AddText(string text)
    {
        // A key may be shown from its first sign on, also in what follows.
        mHasButton |= text.Contains('#');
        if (text.Length == 0)
            return;
        var piece = new Piece(text, mElement!, mHasButton);
        mElement!.LastSon = piece;
        mPieces.Add(piece);
    }

    private void AddTag(string tag)
    {
        var element = mElement!;
        if (tag.Contains('/'))
        {
            element.NodeContentExit = tag;
            EndElement(element);
            mElement = element.Parent;
            return;
        }
        element.LastSon = mElement = new CTreeNode(tag, element);
    }

    private void EndElement(CTreeNode element)
    {
        if (element.IsPageBreak)
            mPieces.Add(new Piece("", element, false) { IsPageBreak = true });
    }

    private static string WithColours(string tag)
    {
        var game = GameManager.GetInstance();
        return tag.Replace("red", game.RedTextColor).Replace("yellow", game.YellowTextColor).Replace("black", game.BlackTextColor);
    }
}
