namespace NightShift.Game.Tests;

/// <summary>A jump to a label that the script doesn't have.</summary>
public class ScriptJumpTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """GoToLabelIf("Nowhere",True())""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "GoToLabel" or "GoToLabelIf" or "SetLabelToReturnIfModeChange" &&
        call.Text(0) is { } label && call.Script!.GetLabelLine(LuaModule.GetLabelText(label)) < 0;
}
