/*
 * Turns the text between a call's brackets into typed values. ObtainParamList parts it into
 * mParamsStrings, ParseParams reads each piece as the type the command wants and adds it to
 * mParamsForLoading, and CheckParamsAreCorrect compares the types. Nested calls stay text through
 * all this; CheckParamsAndObtainCallInfo compiles them afterwards, because doing so refills
 * mParamsStrings. Names of objects and HUD elements are resolved here, while compiling, and not
 * when the line runs.
 */
using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

// The arguments of a call: where they part, and what kind of value each is.
public sealed partial class FunctionCaller
{
    /// <summary>
    /// The arguments of the call that was read last, in the order written. The next ObtainParamList
    /// overwrites them.
    /// </summary>
    private readonly List<string> mParamsStrings = [];

    /// <summary>The parameters of all calls that are being compiled, the outermost first, each call's last one first.</summary>
    private readonly List<VarInfo> mParamsForLoading = [];

    /// <summary>The first and the last character are the brackets around the arguments.</summary>
    private void ObtainParamList(ReadOnlySpan<char> arguments)
    {
        mParamsStrings.Clear();
        mArgument.Clear();
        var depth = 0;
        var isQuoted = false;
        for (var i = 1; i < arguments.Length - 1; i++)
        {
            var character = arguments[i];
            if (character == '"' && arguments[i - 1] != '\\')
            {
                isQuoted = !isQuoted;
                // A nested call is read again and needs its quotes.
                if (depth == 0)
                    continue;
            }
            else if (character == '(')
                depth++;
            else if (character == ')' && --depth < 0)
            {
                // Reached when something follows the closing bracket: in "(5) " the blank is the
                // last character, so the ")" turns up inside the loop and is dropped.
                depth = 0;
                continue;
            }
            else if (character == ',' && depth == 0)
            {
                // "(a,f(b,c),3)" parts into "a", "f(b,c)" and "3", since the inner comma stands at
                // depth 1.
                EndArgument();
                continue;
            }
            else if (character == ' ' && !isQuoted)
                continue;
            mArgument.Append(character);
        }
        // No comma ends the last argument. Empty brackets therefore give one empty text, which a
        // command without parameters does not look at.
        EndArgument();
        if (depth > 0)
            Log.Error($"{Module}Syntax Error: Function {arguments} has unclosed parenthesis or has too much parenthesis ");

        void EndArgument()
        {
            mParamsStrings.Add(mArgument.ToString());
            mArgument.Clear();
        }
    }

    private void ParseParams(FunctionInfo function)
    {
        // Runs backwards to keep the order that mParamsForLoading promises, and so finds a missing
        // argument in its first round. Arguments beyond those the command takes are ignored.
        for (var i = function.argTypes.Length - 1; i >= 0; i--)
        {
            if (i >= mParamsStrings.Count)
            {
                mError = true;
                Mistake ??= $"{function.mName} needs {function.argTypes.Length} parameters";
                Log.Error($" ERROR misssing parameter in function {function.mName}");
                return;
            }
            var text = mParamsStrings[i];
            if (IsFunction(text))
            {
                // Kept as text for now: compiling it here would overwrite mParamsStrings while
                // this loop still reads it.
                mParamsForLoading.Add(new VarInfo
                {
                    Type = CType.Function,
                    FunctionStringValue = text,
                    FunctionRealValueHash = mCurrentHash++,
                });
            }
            else if (ReadLiteral(function, i, text) is { } literal)
                mParamsForLoading.Add(literal);
        }
    }

    private static bool IsFunction(string text)
    {
        var isQuoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            if (IsQuote(text, i))
                isQuoted = !isQuoted;
            else if (text[i] == '(' && !isQuoted)
                return true;
        }
        return false;
    }

    private VarInfo? ReadLiteral(FunctionInfo function, int i, string text)
    {
        switch (function.argTypes[i])
        {
            case CType.Bool:
                return bool.TryParse(text, out var truth) ? truth : Unreadable("bool", false);
            case CType.Int:
                return TryRead(text, out int number) ? number : Unreadable("int", 0);
            case CType.Float:
                return TryRead(text, out float real) ? real : Unreadable("float", 0f);
            case CType.String:
                return text;
            // The object itself goes into the call, so it has to be registered before the line is
            // compiled.
            case CType.Logic when mObjects.TryGetValue(text, out var named):
                RefuseDuplicate(named, text, function, i);
                return VarInfo.Of(named.mLogicInGame);
            case CType.Logic:
                Fail($"Object Error: Object does not exist in scene - {text} length {text.Length} {Where(function, i)}", NoObject(text));
                return null;
            // FindHudElement answers active elements only, so the element has to be active when
            // the line is compiled, not just when it runs.
            case CType.HudElement when FindHudElement(text) is { } element:
                return VarInfo.Of(element);
            case CType.HudElement:
                Fail($"Object Error: Hud Element is not activated or does not exist - {text} {Where(function, i)}");
                return null;
            case CType.Overload:
                // The type is overwritten to match the wanted one in the type check; the field
                // that holds the value stays filled.
                return ReadAnyLiteral(text, function, i) with { Type = CType.Overload };
            default:
                // A vector has no literal. The check of the types reports it.
                return null;
        }

        VarInfo Unreadable(string kind, VarInfo instead)
        {
            // The replacement has the wanted type, so the type check does not report the same
            // argument a second time.
            Fail($"Parameter Error: Could not parse {kind} - {text} {Where(function, i)}",
                $"parameter {i + 1} of {function.mName} should be of type {kind}, not '{text}'");
            return instead;
        }
    }

    private static string Where(FunctionInfo function, int i) => $"Function: {function.mName} parameter nº{i + 1}";

    /// <summary>What fits first.</summary>
    private VarInfo ReadAnyLiteral(string text, FunctionInfo function, int i)
    {
        if (mObjects.TryGetValue(text, out var named))
        {
            RefuseDuplicate(named, text, function, i);
            return VarInfo.Of(named.mLogicInGame);
        }
        if (FindHudElement(text) is { } element)
            return VarInfo.Of(element);
        if (bool.TryParse(text, out var truth))
            return truth;
        // Int comes before float, which would take "3" as well. "3.5" fails here and becomes a
        // float; what cannot be read as a number stays a text.
        if (TryRead(text, out int number))
            return number;
        return TryRead(text, out float real) ? real : text;
    }

    private void RefuseDuplicate(ObjectInfo named, string name, FunctionInfo function, int i)
    {
        if (named.mIsDuplicated)
            Fail($"Object Error: Object name is duplicated in scene - {name} {Where(function, i)}");
    }

    private HudElement? FindHudElement(string name) => mHudManager.IsHudElementActive(name) ? mHudManager.GetHudElement(name) : null;

    /// <summary>
    /// With the invariant culture a script reads the same whatever the language of the system; for
    /// floats this keeps the point in "0.5" a decimal point.
    /// </summary>
    private static bool TryRead(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    private static bool TryRead(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out number);

    private bool CheckParamsAreCorrect(FunctionInfo function)
    {
        // With two arguments given and three wanted, the count 2 is also the index of the first
        // one missing.
        if (mParamsStrings.Count < function.argTypes.Length)
            return Refuse(mParamsStrings.Count, "is missing ");
        for (var i = 0; i < function.argTypes.Length; i++)
        {
            var wanted = function.argTypes[i];
            if (i >= mParamsForLoading.Count)
                return Refuse(i, "is missing ");
            var given = mParamsForLoading[^(i + 1)];
            if (given.Type == wanted)
                continue;
            if (given.Type != CType.Function)
                return Refuse(i, $"is not the correct type, (now type is {given.Type})");
            // The nested call is not compiled yet, but its name is enough to look up what type it
            // will answer. An Overload parameter takes whatever that is.
            var nested = GetFunctionStrings(given.FunctionStringValue!);
            if (mError)
                return false;
            if (wanted != CType.Overload && mFunctions[nested.Name].returnType != wanted)
                return Refuse(i, $"is not the correct type, (now type is returned by funcion {nested.Name} )");
        }
        return true;

        bool Refuse(int i, string why)
        {
            Fail($"Syntax Error: Function {function.mName} parameter nº {i + 1} of type {function.argTypes[i]} {why}");
            return false;
        }
    }
}
