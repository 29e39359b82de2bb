namespace NightShift.Game.Tests;

/// <summary>A level's exit in a room, where no level follows.</summary>
public class LevelExitCheck : SceneCheck<LogicLevelExit>
{
    protected override string WrongObjects => """<object template="Triggers/LevelExit" tile="5,3"/>""";

    protected override string? FindMistake(LogicLevelExit exit) =>
        GameManager.GetLevelChapter() >= 0 ? null : "without a row in XML/levelinfo.xml it leads nowhere: a room takes Triggers/Exit";
}
