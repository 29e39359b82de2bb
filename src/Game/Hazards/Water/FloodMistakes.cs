using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What an author can get wrong about a level's water. It is said once, while the level loads.</summary>
public static class FloodMistakes
{
    /// <summary>The gate of an arm may wait anywhere: it is dragged to its place.</summary>
    public static void CheckGates(List<LogicSeaGate> gates, List<LogicOstrakLeftArm> arms)
    {
        foreach (var gate in gates.Where(gate => !arms.Exists(arm => arm.seaGate == gate)))
        {
            var outlet = TilemapModule.GetInstance().GetTile(gate.GetWaterInitNodePosition().ToVector2());
            if (outlet is null || !IsFloodableFloor(outlet))
                ContentProblems.Add(gate.Owner, "the tile before the sea gate cannot flood");
        }
    }

    /// <summary>Too small a pool grows in the middle of a flood, and the picture jerks.</summary>
    public static void CheckPool(int size)
    {
        var needed = TilemapModule.GetInstance().GetTileMapGame()?.TileList.Count(IsFloodableFloor) ?? 0;
        if (size < needed)
            LogicWater.sWaterPool?.ReportTooSmall($"mWaterInstancesNumber is {size}, but {needed} tiles can flood");
    }

    private static bool IsFloodableFloor(Tile tile) => tile.CanBeWater() && tile.IsWalkable(false, true, true, true);
}
