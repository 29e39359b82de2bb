namespace NightShift.Game.Tests;

/// <summary>A bracket that is never closed. The game guesses where it ends, and its complaint names no line.</summary>
public class ScriptBracketTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => "WaitCondition(Mark:IsVoid()";

    protected override bool IsWrong(ScriptCall call)
    {
        var code = string.Concat(call.Line.Split('"').Where(static (_, i) => i % 2 == 0));
        return code.Count('(') != code.Count(')');
    }
}
