/*
 * Rewrites the operators of a line as nested calls in the text itself, so the later steps of
 * compiling meet nothing but calls. LoadFunction repeats HasToResolveOperators until it answers
 * false; each pass first opens a grouping bracket, if there is one, and otherwise replaces the
 * first sign found outside quotes. An operand reaches from the sign to the nearest comma or
 * bracket around it, or to the end of the text. The order of sOperators decides both how tightly a
 * sign binds and which sign is recognised.
 */
namespace NightShift.Game;

// "a >= 3 and b" becomes "And(Moreq(a , 3),b)": the operators of a line are turned into calls, one after the other.
public sealed partial class FunctionCaller
{
    /// <summary>Those that bind loosest come first.</summary>
    private static readonly (string Sign, string Command)[] sOperators =
    [
        (" or ", "Or"), (" and ", "And"), ("==", "Eq"), ("!=", "Neq"), (">=", "Moreq"), ("<=", "Leq"), ("<", "Less"), (">", "More"),
    ];

    /// <summary>Removes a group's brackets and resolves one operator. False when there is nothing left to do.</summary>
    private static bool HasToResolveOperators(string text, out string resolved)
    {
        if (FindGroup(text, out var open, out var close))
        {
            var inner = text[(open + 1)..close];
            // Has to happen before the brackets go: "(a or b) and c" turns into "Or(a,b) and c".
            // Without this step " or " would take "b and c" as its right side.
            if (HasToResolveOperators(inner, out var better))
                inner = better;
            resolved = string.Concat(text.AsSpan(0, open), inner, text.AsSpan(close + 1));
            if (HasToResolveOperators(resolved, out better))
                resolved = better;
            return true;
        }
        // Longer signs stand before the ones they begin with: with ">" tried first, "a >= 3" would
        // become "More(a ,= 3)". In "a or b and c" the " or " is replaced first, which ends in
        // "Or(a,And(b,c))".
        foreach (var (sign, command) in sOperators)
        {
            var position = FindOutsideQuotes(text, sign);
            if (position < 0)
                continue;
            resolved = ReplaceFunctionTwoParam(text, sign, command, position);
            return true;
        }
        resolved = text;
        return false;
    }

    /// <summary>A bracket that stands where a value may begin belongs to no command: it only groups.</summary>
    private static bool FindGroup(string text, out int open, out int close)
    {
        open = close = -1;
        // True where a value may begin, and blanks keep it so. A letter ends it, which tells the
        // bracket of "f(" from a group.
        var canOpen = true;
        var isQuoted = false;
        var depth = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (IsQuote(text, i))
                isQuoted = !isQuoted;
            if (isQuoted)
            {
                // A quoted text is a value itself, so a bracket right behind it opens no group.
                canOpen = false;
                continue;
            }
            if (open >= 0)
            {
                if (text[i] == '(')
                    depth++;
                else if (text[i] == ')' && depth-- == 0)
                {
                    close = i;
                    return true;
                }
            }
            else if (canOpen && text[i] == '(')
                open = i;
            else
                canOpen = LastCharactersAreExpressionStart(text, i) || (canOpen && text[i] == ' ');
        }
        return false;
    }

    /// <summary>
    /// Looks back from i. A single '=' does not count, and a word counts once the blank behind it
    /// is reached.
    /// </summary>
    private static bool LastCharactersAreExpressionStart(string text, int i) => text[i] switch
    {
        '(' or ',' or '<' or '>' => true,
        '=' => i > 0 && text[i - 1] is '=' or '!' or '<' or '>',
        ' ' => text.AsSpan(0, i + 1).EndsWith(" and ") || text.AsSpan(0, i + 1).EndsWith(" or "),
        _ => false,
    };

    private static int FindOutsideQuotes(string text, string sign)
    {
        var position = text.IndexOf(sign, StringComparison.Ordinal);
        while (position >= 0 && IsInsideQuotes(text, position))
            position = text.IndexOf(sign, position + 1, StringComparison.Ordinal);
        return position;
    }

    private static bool IsInsideQuotes(string text, int position)
    {
        var isQuoted = false;
        for (var i = 0; i < position; i++)
            isQuoted ^= IsQuote(text, i);
        return isQuoted;
    }

    /// <summary>
    /// In "If(a == b)" the operands lie between the two brackets, which gives "If(Eq(a , b))";
    /// ObtainParamList drops the blanks later.
    /// </summary>
    private static string ReplaceFunctionTwoParam(string text, string sign, string command, int position)
    {
        var left = FindLeftParentesisPosition(text, position);
        var right = FindRightParentesisPosition(text, position + sign.Length);
        return $"{text[..left]}{command}({text[left..position]},{text[(position + sign.Length)..right]}){text[right..]}";
    }

    /// <summary>
    /// Walks back from the sign. A closing bracket enters a nested call, whose commas do not count;
    /// the answer is the operand's first character.
    /// </summary>
    private static int FindLeftParentesisPosition(string text, int position)
    {
        var depth = 0;
        var isQuoted = false;
        for (var i = position - 1; i >= 0; i--)
        {
            if (IsQuote(text, i))
                isQuoted = !isQuoted;
            else if (isQuoted)
                continue;
            else if (text[i] == ')')
                depth++;
            else if ((text[i] == ',' && depth == 0) || (text[i] == '(' && depth-- == 0))
                return i + 1;
        }
        return 0;
    }

    /// <summary>
    /// Mirrors the search to the left, but the position it answers no longer belongs to the
    /// operand.
    /// </summary>
    private static int FindRightParentesisPosition(string text, int position)
    {
        var depth = 0;
        var isQuoted = false;
        for (var i = position; i < text.Length; i++)
        {
            if (IsQuote(text, i))
                isQuoted = !isQuoted;
            else if (isQuoted)
                continue;
            else if (text[i] == '(')
                depth++;
            else if ((text[i] == ',' && depth == 0) || (text[i] == ')' && depth-- == 0))
                return i;
        }
        return text.Length;
    }
}
