using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>An exit to nowhere.</summary>
public class ExitCheck : SceneCheck<LogicTriggerLoadLevel>
{
    protected override string WrongObjects =>
        """<object template="Triggers/Exit" tile="5,3"><LogicTriggerLoadLevel LevelToLoad="Nowhere"/></object>""";

    protected override string? FindMistake(LogicTriggerLoadLevel exit) =>
        !Scenes.Exists(exit.LevelToLoad) ? $"there is no scene '{exit.LevelToLoad}' to lead to"
        : GameManager.GetLevelChapter() >= 0 ? "this exit saves no achievement: a level takes Triggers/LevelExit"
        : null;
}
