namespace NightShift.Game.Tests;

/// <summary>Somebody speaks who has no face.</summary>
public class ScriptFaceTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """SetPicture("Nobody","aeo")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name == "SetPicture" && call.Text(0) is { } speaker && LuaModule.GetInstance().GetFaceOf(speaker) is null;
}
