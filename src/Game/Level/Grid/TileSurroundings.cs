namespace NightShift.Game;

/// <summary>What follows for a tile from the tiles around it, so that the author of a grid need not say it.</summary>
internal static class TileSurroundings
{
    /// <summary>The tiles that the picture of a breakable wall reaches into.</summary>
    private static readonly TilePos[] sNearBreakable = [new(-1, 0), new(1, 0), new(-1, 1), new(0, 1), new(1, 1)];

    /// <param name="keptDry">Tiles whose sign says that they never flood.</param>
    internal static void Derive(TileMapGame map, HashSet<Tile> keptDry)
    {
        LetWaterReach(map, keptDry);
        foreach (var wall in map.TileList.Where(tile => tile.CanBeBreaked()))
        {
            foreach (var (dx, dy) in sNearBreakable)
            {
                if (map.GetTile(wall.mPosX + dx, wall.mPosY + dy) is { } near)
                    MarkNearBreakable(near);
            }
        }
    }

    // Water goes on under props and through ducts, and ends at the walls around it.
    private static void LetWaterReach(TileMapGame map, HashSet<Tile> keptDry)
    {
        var wet = new Queue<Tile>(map.TileList.Where(tile => tile.CanBeWater() && !IsWall(tile)));
        while (wet.TryDequeue(out var tile))
        {
            for (var i = 0; i < 9; i++)
            {
                var (dx, dy) = (i % 3 - 1, i / 3 - 1);
                if (map.GetTile(tile.mPosX + dx, tile.mPosY + dy) is not { } near || near.CanBeWater() || keptDry.Contains(near))
                    continue;
                if (IsWall(near))
                {
                    var isHalved = map.GetTile(near.mPosX, near.mPosY - 1)?.IsPasilloVerticalFlooded() == true;
                    near.mWaterTileOptions = isHalved ? WaterTileOptions.PasilloVerticalFlooded : WaterTileOptions.CanBeFlooded;
                }
                else if (dx * dy == 0 && IsPropOrDuct(near))
                {
                    near.mWaterTileOptions = WaterTileOptions.CanBeFlooded;
                    wet.Enqueue(near);
                }
            }
        }
    }

    private static void MarkNearBreakable(Tile tile) => tile.SetSpecialTileOptions(tile.mSpecialTileOptions switch
    {
        SpecialTileOptions.VoidTile => SpecialTileOptions.NearBreakableVoid,
        SpecialTileOptions.CanBeTurnedIntoVoid => SpecialTileOptions.NearBreakableCanBeTurnedIntoVoid,
        SpecialTileOptions.None when IsWall(tile) => SpecialTileOptions.NearBreakableWall,
        var other => other,
    });

    private static bool IsWall(Tile tile) => tile.mTileInformation == ETileInformation.WALL;

    private static bool IsPropOrDuct(Tile tile) =>
        tile.mSpecialTileOptions is SpecialTileOptions.NotWalkableNotClickable or SpecialTileOptions.VentilationTile;
}
