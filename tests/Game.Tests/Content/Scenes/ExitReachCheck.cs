namespace NightShift.Game.Tests;

/// <summary>Walls all round the exit.</summary>
public class ExitReachCheck : SceneCheck<LogicTrigger>
{
    protected override string Grid => """
        #######
        #...#.#
        #...#.#
        #...#.#
        #######
        """;

    protected override string WrongObjects => """<object template="Triggers/Exit" tile="5,2"><LogicTriggerLoadLevel LevelToLoad="Menu"/></object>""";

    protected override string? FindMistake(LogicTrigger exit)
    {
        var intern = GameManager.GetInstance().mVavove;
        return Floor.IsExit(exit) && intern != null
            && exit.GetCurrentTile() is { } goal && intern.GetCurrentTile() is { } start && !Floor.InReach(start).Contains(goal)
            ? "no way leads to this exit"
            : null;
    }
}
