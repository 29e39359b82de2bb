using System.Numerics;
using System.Text;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Breaks a text into lines and pages that fit a box, by measuring the letters on the mesh that will show them.</summary>
public sealed class DialogTypesetter(TextMesh aMesh, Vector2 aBox, Language aLanguage)
{
    private const string OpeningSigns = "(¡¿《『（";
    private const string WesternSigns = "!(),.:;?¡¿。—";
    private const string EasternSigns = "!(),.:;?¡¿、。《》『』！（），：？";

    /// <summary>They belong to the letter before them.</summary>
    private const string NeverFirst = "!),.:;?、。》』」”！），：；？…ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ";
    private const string NeverLast = "(¡¿《『「“（";

    // Without spaces between words: lines may break after nearly every character.
    private readonly bool mIsOriental = aLanguage is Language.Japanese or Language.SimplifiedChinese;

    /// <summary>The line that is being filled, without tags.</summary>
    private readonly StringBuilder mLine = new();
    private bool mLastWasSign;

    public List<List<TTextManagement>> SetType(List<DialogMarkup.Piece> pieces)
    {
        aMesh.Text = "";
        List<List<TTextManagement>> pages = [[]];
        foreach (var piece in pieces)
        {
            if (piece.IsPageBreak)
            {
                pages.Add([]);
                mLine.Clear();
                continue;
            }
            pages[^1].Add(new TTextManagement(
                BreakLines(piece.Text, piece.IsLastSon), piece.Element.OpeningTags, piece.Element.ClosingTags, piece.HasSwitchButtons));
        }
        return [.. pages.SelectMany(BreakPage)];
    }

    private string BreakLines(string piece, bool isLastSon)
    {
        var text = new StringBuilder(piece).Replace("\\n", "\n");
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            mLine.Append(character);
            var first = i;
            if (IsEllipsis(text, i))
            {
                mLine.Append("..");
                i += 2;
            }
            var isLast = i == text.Length - 1;
            if (isLast || character is ' ' or '\n' || (mIsOriental && !IsLatin(character)))
                aMesh.Text = mLine.ToString();
            if (aMesh.Bounds.Size.X < aBox.X)
            {
                mLastWasSign = false;
                if (character == '\n')
                    mLine.Clear();
                continue;
            }
            var isSign = i == first && IsSign(text, i);
            if (isSign && !isLast && !(mIsOriental && mLastWasSign))
            {
                mLastWasSign = true;
                continue;
            }
            if (!mIsOriental || IsLatin(character) || (first > 0 && IsLatin(text[first - 1])))
                BreakAtWord(text, ref i, isSign);
            else if (!isSign || !isLast)
                Insert(text, FindLineStart(text, first), ref i);
            else if (!isLastSon)
                Insert(text, i + 1, ref i);
            if (text[i] == '\n')
                mLine.Clear();
            aMesh.Text = mLine.ToString();
            mLastWasSign = isSign;
        }
        return text.ToString();
    }

    private void BreakAtWord(StringBuilder text, ref int i, bool isSign)
    {
        var place = i - 1;
        for (; place >= 0 && text[place] != '\n'; place--)
        {
            if (text[place] == ' ' && !IsBeforeSign(text, place))
            {
                text[place] = '\n';
                KeepLineAfter(text, place, i);
                return;
            }
            if (mIsOriental && !IsLatin(text[place]))
            {
                Insert(text, OpeningSigns.Contains(text[place]) ? place : place + 1, ref i);
                return;
            }
        }
        var beganInsideLine = place < 0 && mLine.Length > i + 1;
        if (text[i] == ' ' && (!beganInsideLine || i == 0 || (i == 1 && IsSign(text, 0))))
        {
            text[i] = '\n';
            mLine.Clear();
        }
        else if (beganInsideLine && !(i == 0 && isSign))
            Insert(text, 0, ref i);
    }

    /// <summary>Takes along what may not be parted, and gives a letter company that would stand alone on the last line.</summary>
    private static int FindLineStart(StringBuilder text, int overflow)
    {
        for (var place = overflow; place > 0 && text[place - 1] != '\n'; place--)
        {
            var isParted = NeverFirst.Contains(text[place]) || NeverLast.Contains(text[place - 1])
                || (IsOfNumber(text[place]) && IsOfNumber(text[place - 1]));
            if (!isParted && !IsLastLetter(text, place))
                return place;
        }
        return overflow;
    }

    /// <summary>Also of a time of day.</summary>
    private static bool IsOfNumber(char character) => char.IsAsciiDigit(character) || character == ':';

    private static bool IsLastLetter(StringBuilder text, int place)
    {
        for (place++; place < text.Length && text[place] != '\n'; place++)
        {
            if (char.IsLetterOrDigit(text[place]))
                return false;
        }
        return true;
    }

    private void Insert(StringBuilder text, int place, ref int i)
    {
        text.Insert(place, '\n');
        i++;
        KeepLineAfter(text, place, i);
    }

    private void KeepLineAfter(StringBuilder text, int lineFeed, int end) => mLine.Clear().Append(text, lineFeed + 1, end - lineFeed);

    /// <summary>Starts a new page wherever the lines so far fill the box.</summary>
    private IEnumerable<List<TTextManagement>> BreakPage(List<TTextManagement> page)
    {
        var current = new List<TTextManagement>();
        var written = new StringBuilder();
        foreach (var run in page)
        {
            var start = 0;
            for (var i = 0; i < run.StringToShow.Length; i++)
            {
                if (run.StringToShow[i] == '\n' && IsFull(written))
                {
                    current.Add(run with { StringToShow = run.StringToShow[start..i] });
                    yield return current;
                    current = [];
                    written.Clear();
                    start = i + 1;
                    continue;
                }
                written.Append(run.StringToShow[i]);
            }
            current.Add(run with { StringToShow = run.StringToShow[start..] });
        }
        yield return current;
    }

    private bool IsFull(StringBuilder written)
    {
        aMesh.Text = written.ToString();
        return aMesh.Bounds.Size.Y >= aBox.Y;
    }

    private static bool IsEllipsis(StringBuilder text, int i) => i + 2 < text.Length && text[i] == '.' && text[i + 1] == '.' && text[i + 2] == '.';

    private static bool IsLatin(char character) => character == ' ' || char.IsAsciiLetter(character);

    /// <summary>French puts a space before some signs, Russian before a dash.</summary>
    private bool IsBeforeSign(StringBuilder text, int space) => !mIsOriental && space + 1 < text.Length && IsSign(text, space + 1);

    /// <summary>A punctuation mark that would look lost at the start of a line.</summary>
    private bool IsSign(StringBuilder text, int i) => mIsOriental
        ? EasternSigns.Contains(text[i])
        : WesternSigns.Contains(text[i]) && (i == text.Length - 1 || text[i + 1] == ' ');
}
