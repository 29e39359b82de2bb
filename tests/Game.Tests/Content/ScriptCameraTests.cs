namespace NightShift.Game.Tests;

/// <summary>A name that reads like a camera command. Each line with it would bring the player back from the view of the whole level.</summary>
public class ScriptCameraTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => "Followed:Disable()";

    protected override bool IsWrong(ScriptCall call) => NamesIn(call).Any(LuaModule.CheckIfCodeLineContainsKeyword);

    private static IEnumerable<string> NamesIn(ScriptCall call) =>
        Enumerable.Range(0, call.Call.GetParamCount())
            .Select(i => call.Text(i) ?? call.Call.GetParamWithoutTransformingFunctions(i).LogicInGameValue?.Name ?? "")
            .Prepend(call.Call.mObjectName);
}
