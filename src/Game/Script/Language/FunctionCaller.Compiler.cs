/*
 * Compiles one line of a script into a tree of CallInfo that CallFunction can run. LoadString
 * resets the error state and hands the line to LoadFunction, which resolves operators, splits off
 * target and name, parts the arguments and checks their types. A call nested in the line, as an
 * argument or in front of a colon, goes through LoadFunction again. All levels share mError,
 * mParamsStrings and mParamsForLoading, so a nested call is compiled either before the outer
 * arguments are parted or after they are checked.
 */
using System.Text;

namespace NightShift.Game;

// Turns a line into a call. Mistakes are logged and raise the error flag; the script ends there.
public sealed partial class FunctionCaller
{
    private const string Label = "--";
    private const string FacePicture = "SetPicture";

    private readonly StringBuilder mArgument = new();
    /// <summary>
    /// Counts up for each nested call that is read, so the answers of two calls in one line get
    /// different keys in mFunctionValuesIndex.
    /// </summary>
    private int mCurrentHash;

    /// <summary>Compiles one line of a script.</summary>
    public CallInfo LoadString(string aLine, out bool oError)
    {
        mError = oError = false;
        Mistake = null;
        // A label compiles to a CallInfo without mFunctionInfo, which Call passes over without an
        // error.
        if (aLine.StartsWith(Label, StringComparison.Ordinal))
            return new CallInfo();
        // A line that failed leaves its parameters behind, and later steps count from the end of
        // this list.
        mParamsForLoading.Clear();
        var call = LoadFunction(aLine);
        oError = mError;
        return call;
    }

    private CallInfo LoadFunction(string text)
    {
        // Each round takes away an operator or a pair of grouping brackets, so the loop comes to
        // an end.
        while (HasToResolveOperators(text, out var resolved))
            text = resolved;
        // Has to come before the arguments are parted: ObtainParamList drops the outer quotes, and
        // IsFunction then takes a round bracket for a call.
        if (text.Contains(FacePicture, StringComparison.Ordinal))
            text = ReplaceSetPictureParenthesis(text);
        var parts = GetFunctionStrings(text);
        // An unknown command or object has raised mError by now; without this test the lookups in
        // mFunctions and mObjects would throw.
        if (mError || !FindTarget(parts, out var target))
            return new CallInfo();
        var function = mFunctions[parts.Name];
        ObtainParamList(text.AsSpan(parts.ArgumentStart));
        ParseParams(function);
        return CheckParamsAndObtainCallInfo(function, parts, target);
    }

    /// <summary>Round brackets in a face code would read as a call.</summary>
    private static string ReplaceSetPictureParenthesis(string text)
    {
        var isQuoted = false;
        return string.Create(text.Length, text, (result, source) =>
        {
            for (var i = 0; i < source.Length; i++)
            {
                isQuoted ^= source[i] == '"';
                result[i] = !isQuoted ? source[i] : source[i] switch { '(' => '{', ')' => '}', var other => other };
            }
        });
    }

    /// <summary>Separates who is addressed, the command and where its arguments start.</summary>
    private CallText GetFunctionStrings(string text)
    {
        var open = text.IndexOf('(');
        // Only a colon in front of the first bracket names an object: "Door:Open()" has one,
        // "Say("a:b")" has not.
        var isNamed = text.AsSpan(0, open < 0 ? text.Length : open).Contains(':');
        var isFunctionObject = !isNamed && IsAnswerAddressed(text);
        var target = "";
        var start = 0;
        if (isNamed || isFunctionObject)
        {
            var colon = text.IndexOf(':');
            // An object's name loses its blanks, while a call in front of the colon keeps them for
            // its quoted texts.
            target = isNamed ? WithoutBlanks(text[..colon]) : text[..colon];
            start = colon + 1;
            open = text.IndexOf('(', start);
        }
        if (open < 0)
            open = text.Length;
        var parts = new CallText(WithoutBlanks(text[start..open]), target, isNamed || isFunctionObject, isFunctionObject, open);
        if (!mFunctions.ContainsKey(parts.Name))
            Fail($"Syntax Error: Function name does not exist - {parts.Name}", $"there is no command '{parts.Name}'");
        else if (isNamed && !mObjects.ContainsKey(target))
            Fail($"Syntax Error: Object does not exist in scene - {target} length {target.Length}", NoObject(target));
        return parts;
    }

    /// <summary>As in "GetDialog():SetText(...)": the first call that closes has a colon right behind it.</summary>
    private static bool IsAnswerAddressed(string text)
    {
        // In "A(B(1)):C()" the depth goes 1, 2, 1, 0, and the bracket that brings it to 0 is
        // tested for the colon.
        var depth = 0;
        var isQuoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            if (IsQuote(text, i))
                isQuoted = !isQuoted;
            else if (isQuoted)
                continue;
            else if (text[i] == '(')
                depth++;
            else if (text[i] == ')' && --depth <= 0)
                return i + 1 < text.Length && text[i + 1] == ':';
        }
        return false;
    }

    private bool FindTarget(in CallText parts, out ObjectInfo? target)
    {
        target = null;
        if (parts.IsFunctionObject)
        {
            var producer = LoadFunction(parts.Target);
            if (producer.mFunctionInfo is null)
                return false;
            // A new ObjectInfo for this call, since CallFunction writes the producer's answer into
            // it each time the line runs.
            target = new ObjectInfo { mIsFunctionObject = true, mFunctionObjectCallInfo = producer };
            if (producer.mFunctionInfo.returnType is CType.Logic or CType.HudElement)
                return true;
            Fail($"Object Error: Funcion return value is not correct object type - {parts.Target} to call function - {parts.Name}");
            return false;
        }
        if (!parts.IsObject)
            return true;
        target = mObjects[parts.Target];
        if (!target.mIsDuplicated)
            return true;
        Fail($"Object Error: Object name is duplicated in scene - {parts.Target}");
        return false;
    }

    private CallInfo CheckParamsAndObtainCallInfo(FunctionInfo function, in CallText parts, ObjectInfo? target)
    {
        if (!CheckParamsAreCorrect(function))
            return new CallInfo();
        var count = function.argTypes.Length;
        for (var i = 0; i < count; i++)
        {
            // The list holds the last parameter first, so parameter 0 is at its end. A nested call
            // adds its own behind that and removes them again, which keeps this place valid.
            var place = mParamsForLoading.Count - 1 - i;
            var parameter = mParamsForLoading[place];
            if (parameter.Type != CType.Function)
                continue;
            parameter.FunctionCallInfoValue = LoadFunction(parameter.FunctionStringValue!);
            if (mError)
                return new CallInfo();
            // VarInfo is a struct, so the copy with the compiled call has to be written back.
            mParamsForLoading[place] = parameter;
        }
        var parameters = new VarInfo[count];
        for (var i = 0; i < count; i++)
            parameters[i] = mParamsForLoading[^(i + 1)];
        var call = new CallInfo
        {
            mFunctionName = parts.Name,
            mFunctionInfo = function,
            mIsObjectFunction = parts.IsObject,
            mObjectName = parts.Target,
            mObjectInfo = target,
        };
        call.SetParameters(parameters);
        // An unreadable number has set mError although its replacement passed the type check. What
        // then stays in the list is cleared by the next LoadString.
        if (!mError)
            mParamsForLoading.RemoveRange(mParamsForLoading.Count - count, count);
        return call;
    }

    private static string NoObject(string name) => $"there is no object '{name}' in the scene";

    private static string WithoutBlanks(string text) =>
        text.AsSpan().ContainsAny(' ', '\r') ? text.Replace(" ", "").Replace("\r", "") : text;

    /// <summary>Opens or closes a quoted part.</summary>
    private static bool IsQuote(string text, int i) => text[i] == '"' && (i == 0 || text[i - 1] != '\\');

    private readonly record struct CallText(string Name, string Target, bool IsObject, bool IsFunctionObject, int ArgumentStart);
}
