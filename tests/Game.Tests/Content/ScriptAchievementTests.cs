namespace NightShift.Game.Tests;

/// <summary>An achievement that the script's level doesn't have, or none at all. The game awards it without a word.</summary>
public class ScriptAchievementTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => "UnlockLogro()";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "UnlockLogro" or "LockLogro" && call.Text(0) is { } id && !AchievementsOf(call.Script!).Contains(id);

    // A room has no place in the story, and so no achievements: there any of the three will do.
    private static IEnumerable<string> AchievementsOf(LuaCode script)
    {
        var level = script.Source.Name.Split('-')[0];
        return GameManager.GetLevelChapter(level) < 0 ? LogrosModule.Ids : LogrosModule.GetInstance().GetLevelLogrosIDs(level);
    }
}
