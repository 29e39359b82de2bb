using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What an author can get wrong about a level's gas. It is said once, while the level loads.</summary>
public static class GasMistakes
{
    /// <summary>Too small a pool grows while the gas spreads, and the picture jerks. Any door may open.</summary>
    public static void CheckPool(ManagerController root, List<LogicGasFountain> fountains)
    {
        var size = root.mGasInstancesNumber;
        if (size < 0)
            return;
        var grid = TilemapModule.GetInstance();
        var reached = new HashSet<Tile>();
        var ahead = new Stack<Tile?>(fountains.Select(fountain => grid.GetTile(fountain.GetGasInitNodePosition().ToVector2())));
        while (ahead.TryPop(out var tile))
        {
            if (tile is null || !LogicGas.HasRoom(tile, countsVoid: false) || !reached.Add(tile))
                continue;
            foreach (var side in Sides.Clockwise)
                ahead.Push(grid.GetTile(tile, side.x, side.y));
        }
        if (size < reached.Count)
            ContentProblems.Add(root.Owner, $"mGasInstancesNumber is {size}, but gas can fill {reached.Count} tiles");
    }
}
