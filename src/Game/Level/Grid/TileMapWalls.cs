using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// What bodies, shots and looks bump into: a box for each row of walls, and for each row of holes. Paths go by the
/// tiles themselves.
/// </summary>
internal static class TileMapWalls
{
    private enum Solid { None, Wall, Hole }

    /// <summary>On objects of their own, away from the grid's many pieces, because touching one looks through its tree.</summary>
    internal static void Raise(TileMapGame tileMap)
    {
        var walls = new SceneObject("Walls") { Layer = Math.Max(0, Layers.Find("Wall")) };
        var holes = new SceneObject("Holes") { Layer = Math.Max(0, Layers.Find("Hole")) };
        for (var row = 0; row < tileMap.tileMapSizeY; row++)
        {
            var start = 0;
            for (var column = 1; column <= tileMap.tileMapSizeX; column++)
            {
                var kind = KindOf(tileMap, start, row);
                if (column < tileMap.tileMapSizeX && KindOf(tileMap, column, row) == kind)
                    continue;
                if (kind != Solid.None)
                    AddBox(kind == Solid.Wall ? walls : holes, tileMap, start, column, row);
                start = column;
            }
        }
    }

    // The outer ring counts as wall whatever is drawn there. Walls that can break bring a box of their own.
    private static Solid KindOf(TileMapGame tileMap, int column, int row)
    {
        if (column == 0 || row == 0 || column == tileMap.tileMapSizeX - 1 || row == tileMap.tileMapSizeY - 1)
            return Solid.Wall;
        var tile = tileMap.GetTile(column, row)!;
        return tile.mTileInformation switch
        {
            ETileInformation.WALL => tile.CanBeBreaked() ? Solid.None : Solid.Wall,
            ETileInformation.HOLE or ETileInformation.SKY or ETileInformation.NULL => Solid.Hole,
            _ => Solid.None,
        };
    }

    private static void AddBox(SceneObject owner, TileMapGame tileMap, int start, int end, int row)
    {
        var first = tileMap.GetTile(start, row)!.GetTileBottomLeftWorldPosition();
        var last = tileMap.GetTile(end - 1, row)!.GetTileTopRightWorldPosition();
        var box = owner.AddComponent<BoxCollider>();
        box.Center = ((first + last) / 2).ToVector3();
        box.Size = (last - first).ToVector3(tileMap.tileHeight);
    }
}
