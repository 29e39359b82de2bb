namespace NightShift.Game.Tests;

/// <summary>A command as a script of the game writes it, also one within another.</summary>
public sealed record ScriptCall(LuaCode? Script, string Place, CallInfo Call, string Line)
{
    public string Name => Call.mFunctionName;

    /// <summary>A text that is written there; none if it is found out only when the script runs.</summary>
    public string? Text(int parameter) => Call.GetParamWithoutTransformingFunctions(parameter).StringValue;

    public override string ToString() =>
        $"{Place}: {(Call.mIsObjectFunction ? Call.mObjectName + ":" : "")}{Name} {(Call.GetParamCount() > 0 ? Text(0) : "")}";

    public static IEnumerable<ScriptCall> AllIn(LuaCode script)
    {
        for (var line = 0; line < script.Length; line++)
        {
            foreach (var call in AllIn(script.GetCodeCallInfo(line)))
                yield return new ScriptCall(script, script.PlaceOf(line), call, script.GetCodeString(line));
        }
    }

    private static IEnumerable<CallInfo> AllIn(CallInfo? call)
    {
        if (call?.mFunctionInfo is null)
            yield break;
        yield return call;
        for (var i = 0; i < call.GetParamCount(); i++)
        {
            foreach (var nested in AllIn(call.GetParamWithoutTransformingFunctions(i).FunctionCallInfoValue))
                yield return nested;
        }
        foreach (var target in AllIn(call.mObjectInfo?.mFunctionObjectCallInfo))
            yield return target;
    }
}
