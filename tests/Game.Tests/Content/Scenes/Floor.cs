namespace NightShift.Game.Tests;

/// <summary>Where one could walk. Doors and hazards are no walls: they are the game.</summary>
internal static class Floor
{
    /// <summary>Of a level or of a room.</summary>
    public static bool IsExit(LogicTrigger trigger) => trigger is LogicLevelExit or LogicTriggerLoadLevel;

    public static HashSet<Tile> InReach(Tile start, Predicate<Tile>? isBarred = null)
    {
        var tiles = TilemapModule.GetInstance();
        HashSet<Tile> found = [start];
        for (var left = new Stack<Tile>(found); left.TryPop(out var tile);)
        {
            foreach (var (x, y) in Sides.Clockwise)
            {
                if (tiles.GetTile(tile, x, y) is { } next && next.IsWalkable(true, true, true, true) && isBarred?.Invoke(next) != true && found.Add(next))
                    left.Push(next);
            }
        }
        return found;
    }
}
