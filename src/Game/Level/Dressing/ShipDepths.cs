using System.Numerics;

namespace NightShift.Game;

/// <summary>Where the surfaces of the ship lie in the world; more is further from the camera.</summary>
public static class ShipDepths
{
    /// <summary>From the depth of the grid's floor: behind everything that lies on the ground.</summary>
    public const float Plates = -4.5f;

    /// <summary>From the far edge of their row: behind what hangs on them.</summary>
    public const float Faces = 0.004f;

    public static float TornEdges(TileMapGame map) => Floor(map) + Plates - 0.002f;

    /// <summary>Paint, litter and shadows.</summary>
    public static float OnPlates(TileMapGame map) => Floor(map) + Plates - 0.004f;

    /// <summary>Over all paint, and under what stands.</summary>
    public static float Watched(TileMapGame map) => OnPlates(map) - 0.05f;

    /// <summary>The tops of a row of walls, and what hangs on them.</summary>
    public static float Walls(TileMapGame map, int row) => Tile.GetFloorZ(map, new(0, row), 0) + 0.0001f;

    /// <summary>On the tops, and under the kerbs.</summary>
    public static float Clutter(TileMapGame map, int row) => Walls(map, row) - 0.025f;

    /// <summary>What shows of faces only at a rounded corner, or once a wall is broken.</summary>
    public static float BehindFaces(TileMapGame map, int row) => Walls(map, row) + 2 * Faces;

    /// <summary>The top of a wall that can break, over the gap that it will leave.</summary>
    public static float OverGap(TileMapGame map, int row) => Walls(map, row) - 0.05f;

    /// <summary>A landmark on a wall: before all else that hangs there.</summary>
    public static float OnWall(TileMapGame map, int row) => Walls(map, row) - 0.04f;

    /// <summary>A kerb at the far edge of its row ends before the face of the wall there.</summary>
    public static float Kerbs(TileMapGame map, int row) => Walls(map, row) - 0.03f;

    /// <summary>Like someone who stands a little below that place, which is in tiles.</summary>
    public static float Standing(TileMapGame map, Vector2 place) =>
        Tile.GetFloorZ(map, default, 0) + (place.Y - 1.1f) * map.tileHeight - 0.00001f * place.X;

    public static float Floor(TileMapGame map) =>
        map.Transform.Position.Z + map.tileHeight * (map.tileMapSize.Y + map.numberOfHeightLayers - 1);
}
