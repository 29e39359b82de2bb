namespace NightShift.Game.Tests;

/// <summary>Walls all round the exit.</summary>
public class ExitReachCheck : SceneCheck<LogicTriggerLoadLevel>
{
    protected override string Grid => """
        #######
        #...#.#
        #...#.#
        #...#.#
        #######
        """;

    protected override string WrongObjects => """<object template="Triggers/Exit" tile="5,2"><LogicTriggerLoadLevel LevelToLoad="Menu"/></object>""";

    protected override string? FindMistake(LogicTriggerLoadLevel exit)
    {
        var intern = GameManager.GetInstance().mVavove;
        return intern == null || exit.GetCurrentTile() is not { } goal || intern.GetCurrentTile() is not { } start || Floor.InReach(start).Contains(goal)
            ? null
            : "no way leads to this exit";
    }
}
