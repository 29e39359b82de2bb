using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>An exit to nowhere.</summary>
public class ExitCheck : SceneCheck<LogicTriggerLoadLevel>
{
    protected override string WrongObjects =>
        """<object template="Triggers/Exit" tile="5,3"><LogicTriggerLoadLevel LevelToLoad="Nowhere"/></object>""";

    protected override string? FindMistake(LogicTriggerLoadLevel exit) =>
        Scenes.Exists(exit.LevelToLoad) ? null : $"there is no scene '{exit.LevelToLoad}' to lead to";
}
