namespace NightShift.Game.Tests;

/// <summary>A script starts or watches another one that is not there.</summary>
public class ScriptStartTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """StartLUA("Speech-Nothing")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "StartLUA" or "StopLUA" or "HasFinishedCutscene" &&
        call.Text(0) is { } script && !ScriptedLevels.Files.Contains(LuaModule.GetCutsceneName(script));
}
