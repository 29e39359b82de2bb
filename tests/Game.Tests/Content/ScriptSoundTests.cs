namespace NightShift.Game.Tests;

/// <summary>A sound that nobody has made.</summary>
public class ScriptSoundTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """PlayFxAtTime("FxNothing",1)""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "PlayFx" or "StopFx" or "PlayFxAtTime" && call.Text(0) is { } sound && AudioManager.GetInstance().Owner.FindChild(sound) is null;
}
