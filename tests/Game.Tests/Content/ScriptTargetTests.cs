namespace NightShift.Game.Tests;

/// <summary>A command that the addressed object does not know, or that lacks its object. The game notices only when the line runs.</summary>
public class ScriptTargetTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => "Mark:ShowTablet()";

    protected override bool IsWrong(ScriptCall call)
    {
        var command = call.Call.mFunctionInfo!;
        var target = call.Call.mObjectInfo;
        // Its level may be gone by now, but an object keeps its class and its kind.
        if (target is { mIsFunctionObject: false, mLogicInGame: { } named })
            return !CommandHandlers.IsKnownTo(command, named.GetType(), named.mType);

        // Of what a call will answer, only the sort is known beforehand.
        var sort = target?.mFunctionObjectCallInfo!.mFunctionInfo!.returnType;
        return !CommandHandlers.MethodsOf(command).Any(method =>
            method.Target is null || sort == (method.IsForLevelObjects ? CType.Logic : CType.HudElement));
    }

    [Theory]
    [InlineData("KillMe()", true)]
    [InlineData("GetDialog():KillMe()", true)]
    [InlineData("Mark:SetTouchable()", true)]
    [InlineData("Mark:AttackDone()", true)]
    [InlineData("Mark:IsVoid()", false)]
    [InlineData("Mark:DisableAllCredits()", false)]
    [InlineData("GetLastDeadVavovePosition():GetPosition()", false)]
    public void It_tells_who_is_addressed(string line, bool isWrong) => Assert.Equal(isWrong, IsWrong(Compile(line)));
}
