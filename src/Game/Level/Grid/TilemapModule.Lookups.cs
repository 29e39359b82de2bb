using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Tiles by point, by position and by neighbourhood, and what their kinds allow.</summary>
public sealed partial class TilemapModule
{
    // In the order in which neighbours are asked.
    private static readonly TilePos[] sNeighbours = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    public Tile? GetTile(TileMapGame? aTileMap, TilePos aPos) => aTileMap?.GetTile(aPos);

    public Tile? GetTile(TilePos aPos) => mTileMapGame?.GetTile(aPos);

    public Tile? GetTile(Vector2 aWorldPoint) =>
        mTileMapGame is { } tileMap ? tileMap.GetTile(GetTilePos_FromWorldPosition(tileMap, aWorldPoint)) : null;

    public Tile? GetTile(Tile? aTile, int xDisplacement, int yDisplacement) =>
        aTile?.mTileMap.GetTile(aTile.mPosX + xDisplacement, aTile.mPosY + yDisplacement);

    public Tile? GetTile(Tile? aTile, Vector2 aDir) => GetTile(aTile, (int)MathF.Floor(aDir.X), (int)MathF.Floor(aDir.Y));

    /// <summary>The neighbour in that direction; a diagonal counts as up or down, no facing as down.</summary>
    public Tile? GetTile(Tile? aReferenceTile, Orientation8 aExpanstionOrientation) => aExpanstionOrientation switch
    {
        Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => GetTile(aReferenceTile, 0, 1),
        Orientation8.Right => GetTile(aReferenceTile, 1, 0),
        Orientation8.Left => GetTile(aReferenceTile, -1, 0),
        Orientation8.Down or Orientation8.DownRight or Orientation8.DownLeft or Orientation8.Default =>
            GetTile(aReferenceTile, 0, -1),
        _ => null,
    };

    public Tile? GetTileAndCheckPosition(TileMapGame? aTileMap, TilePos aPos) =>
        mTileMapGame?.GetTile(aPos) is null ? null : aTileMap?.GetTile(aPos);

    public Tile? GetTileAndCheckPosition(Vector2 aWorldPoint) => GetTile(aWorldPoint);

    public bool CheckPosition(Vector2 aWorldPoint) => GetTile(aWorldPoint) is not null;

    /// <summary>
    /// Column and row under a point, also off the grid. Everyone must agree on whose tile an edge is,
    /// so this stays a product in single precision: with tiles of 166, x = 166 still belongs to column 0.
    /// </summary>
    public TilePos GetTilePos_FromWorldPosition(TileMapGame aTileMap, Vector2 aWorldPoint)
    {
        var origin = aTileMap.Transform.Position;
        return new TilePos(
            (int)MathF.Floor((aWorldPoint.X - origin.X) * aTileMap.InverseTileSizeX),
            (int)MathF.Floor((aWorldPoint.Y - origin.Y) * aTileMap.InverseTileSizeY));
    }

    public bool IsValidTileForCharacters(ETileInformation aInformation) => aInformation
        is ETileInformation.WALKABLE or ETileInformation.DOWN_STAIRS or ETileInformation.UP_STAIRS
        or ETileInformation.PUSHABLE_LOCK;

    public bool IsValidTileForCharactersFlying(ETileInformation aInformation) =>
        aInformation == ETileInformation.HOLE || IsValidTileForCharacters(aInformation);

    public bool IsValidTileForSpells(ETileInformation aInformation) => IsValidTileForCharacters(aInformation);

    public bool IsViewableThroughTile(ETileInformation aInformation) => aInformation != ETileInformation.WALL;

    /// <summary>The tile under the point when a character can be there.</summary>
    public Tile? GetCharacterValidTile(Vector2 aWorldPoint, bool aIsFlying)
    {
        if (GetTile(aWorldPoint) is not { } tile)
            return null;
        var isValid = aIsFlying
            ? IsValidTileForCharactersFlying(tile.mTileInformation)
            : IsValidTileForCharacters(tile.mTileInformation);
        return isValid ? tile : null;
    }

    /// <summary>Side by side, not diagonally.</summary>
    public bool IsNextToTile(Tile aTileToCheck, Tile aTileCenter) =>
        aTileToCheck.mTileMap == aTileCenter.mTileMap
        && Math.Abs(aTileToCheck.mPosX - aTileCenter.mPosX) + Math.Abs(aTileToCheck.mPosY - aTileCenter.mPosY) == 1;

    public Tile? GetNearWalktableTile(Tile? aTile)
    {
        foreach (var (x, y) in sNeighbours)
        {
            if (GetTile(aTile, x, y) is { } near && near.IsWalkable())
                return near;
        }
        return null;
    }

    /// <summary>The first neighbour that is void. The edge of the grid ends the search.</summary>
    public Tile? GetNearTileHasVoid(Tile? aTile, bool aIgnoreTurnedIntoVoid)
    {
        foreach (var (x, y) in sNeighbours)
        {
            if (GetTile(aTile, x, y) is not { } near)
                return null;
            if (near.IsVoid(aIgnoreTurnedIntoVoid))
                return near;
        }
        return null;
    }

    public bool NearTileHasVoid(Tile? aTile, bool aIgnoreTurnedIntoVoid) =>
        aTile is null || GetNearTileHasVoidCount(aTile, aIgnoreTurnedIntoVoid) > 0;

    /// <summary>How many of the four neighbours are void or missing.</summary>
    public int GetNearTileHasVoidCount(Tile? aTile, bool aIgnoreTurnedIntoVoid)
    {
        if (aTile is null)
            return 0;
        var count = 0;
        foreach (var (x, y) in sNeighbours)
        {
            if (GetTile(aTile, x, y) is not { } near || near.IsVoid(aIgnoreTurnedIntoVoid))
                count++;
        }
        return count;
    }

    /// <summary>Where a point lies within a tile: (0, 0) at its bottom left corner, (1, 1) at its top right.</summary>
    public Vector2 GetTileRelativePosition(TileMapGame aTileMap, Vector2 aWorldPoint, TilePos aPos) =>
        (aWorldPoint - aTileMap.Transform.Position.ToVector2() - aTileMap.tileSize * new Vector2(aPos.x, aPos.y)) / aTileMap.tileSize;

    public Vector2 GetTileRelativePosition(Vector2 aWorldPoint, TilePos aPos) =>
        mTileMapGame is { } tileMap ? GetTileRelativePosition(tileMap, aWorldPoint, aPos) : Vector2.Zero;

    /// <summary>Where a point lies from a tile's centre, in tiles: within half a tile each way inside it.</summary>
    public Vector2 GetTileRelativePositionToCenter(TileMapGame aTileMap, Vector2 aWorldPoint, Tile currentTile) =>
        (aWorldPoint - currentTile.mCenterWorldPositon) * new Vector2(aTileMap.InverseTileSizeX, aTileMap.InverseTileSizeY);

    public Vector2 GetTileRelativePositionToCenter(Vector2 aWorldPoint, Tile currentTile) =>
        mTileMapGame is { } tileMap ? GetTileRelativePositionToCenter(tileMap, aWorldPoint, currentTile) : Vector2.Zero;
}
