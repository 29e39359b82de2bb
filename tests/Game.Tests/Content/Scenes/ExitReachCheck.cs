namespace NightShift.Game.Tests;

/// <summary>Walls all round the exit. Doors and hazards are no walls: they are the game.</summary>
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
        return intern == null || exit.GetCurrentTile() is not { } goal || intern.GetCurrentTile() is not { } start || TilesInReach(start).Contains(goal)
            ? null
            : "no way leads to this exit";
    }

    private static HashSet<Tile> TilesInReach(Tile start)
    {
        var tiles = TilemapModule.GetInstance();
        HashSet<Tile> found = [start];
        for (var left = new Stack<Tile>(found); left.TryPop(out var tile);)
        {
            foreach (var (x, y) in Sides.Clockwise)
            {
                if (tiles.GetTile(tile, x, y) is { } next && next.IsWalkable(true, true, true, true) && found.Add(next))
                    left.Push(next);
            }
        }
        return found;
    }
}
