using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Makes grids from drawn rows: # is wall, a space is open space, ~ can be flooded, o is blocked, all else is floor.</summary>
internal static class Grids
{
    public static TileMapGame Make(params string[] rows)
    {
        var map = new SceneObject("Grid").AddComponent<TileMapGame>();
        map.tileSize = new(166, 166);
        map.tileMapSize = new(rows[0].Length, rows.Length);
        map.tileMapSizeX = rows[0].Length;
        map.tileMapSizeY = rows.Length;
        map.tileHeight = 6;
        map.numberOfHeightLayers = 1;
        map.TileList = [.. rows.Reverse().SelectMany((row, y) => row.Select((sign, x) => new Tile(
            map, x, y,
            sign switch { '#' => ETileInformation.WALL, ' ' => ETileInformation.SKY, _ => ETileInformation.WALKABLE },
            sign == 'o' ? SpecialTileOptions.NotWalkableNotClickable : SpecialTileOptions.None,
            sign == '~' ? WaterTileOptions.CanBeFlooded : WaterTileOptions.None, 0)))];
        return map;
    }
}
