using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The tiles a straight line crosses, for sight and for moves that need no path.</summary>
public sealed partial class TilemapModule
{
    /// <summary>The line drawn last.</summary>
    public readonly List<TilePos> mPointsBresenham = [];

    /// <summary>Draws the line between two points; answers its grid, none when neither point lies on one.</summary>
    /// <param name="aOffsetControl">The line starts where the origin lies in its tile instead of at the centre.</param>
    public TileMapGame? BresenhamAntiAliasAlgorithmCalculateTilesPos(Vector2 aOrigin, Vector2 aDestination, bool aOffsetControl)
    {
        var from = GetTile(aOrigin);
        if ((from ?? GetTile(aDestination))?.mTileMap is not { } tileMap)
        {
            mPointsBresenham.Clear();
            return null;
        }
        var offset = from is not null && aOffsetControl ? GetTileRelativePositionToCenter(aOrigin, from) : Vector2.Zero;
        BresenhamAntiAliasAlgorithmCalculateTilesPos(
            tileMap, GetTilePos_FromWorldPosition(tileMap, aOrigin), GetTilePos_FromWorldPosition(tileMap, aDestination),
            offset.X, offset.Y);
        return tileMap;
    }

    /// <summary>Every tile the line touches; both neighbours where it runs exactly through a corner.</summary>
    public void BresenhamAntiAliasAlgorithmCalculateTilesPos(
        TileMapGame aTileMap, TilePos aOrigin, TilePos aDestination, float aOffsetX, float aOffsetY)
    {
        mPointsBresenham.Clear();
        if (aTileMap.GetTile(aOrigin) is not null)
            mPointsBresenham.Add(aOrigin);
        var isInside = aTileMap.GetTile(aOrigin) is not null && aTileMap.GetTile(aDestination) is not null;

        var (dx, dy) = (aDestination.x - aOrigin.x, aDestination.y - aOrigin.y);
        var (stepX, stepY) = (dx < 0 ? -1 : 1, dy < 0 ? -1 : 1);
        // Twice the distances, so that half tiles need no fractions.
        var acrossX = 2 * (Math.Abs(dx) + stepX * aOffsetX);
        var acrossY = 2 * (Math.Abs(dy) + stepY * aOffsetY);
        var isFlat = acrossX >= acrossY;
        var (along, across) = isFlat ? (acrossX, acrossY) : (acrossY, acrossX);
        var (x, y) = aOrigin;
        var error = along / 2;
        var previous = error;
        for (var left = isFlat ? Math.Abs(dx) : Math.Abs(dy); left > 0; left--)
        {
            if (isFlat)
                x += stepX;
            else
                y += stepY;
            error += across;
            if (error > along)
            {
                if (isFlat)
                    y += stepY;
                else
                    x += stepX;
                error -= along;
                // The tiles on both sides of the corner that the line cut.
                var straight = isFlat ? new TilePos(x, y - stepY) : new TilePos(x - stepX, y);
                var sideways = isFlat ? new TilePos(x - stepX, y) : new TilePos(x, y - stepY);
                if (error + previous <= along)
                    AddLinePoint(aTileMap, straight, isInside);
                if (error + previous >= along)
                    AddLinePoint(aTileMap, sideways, isInside);
            }
            AddLinePoint(aTileMap, new TilePos(x, y), isInside);
            previous = error;
        }
        CorrectLineEnd(aTileMap, new TilePos(x, y), aDestination, isInside);
    }

    private void AddLinePoint(TileMapGame aTileMap, TilePos aPoint, bool aIsInside)
    {
        if (aIsInside || aTileMap.GetTile(aPoint) is not null)
            mPointsBresenham.Add(aPoint);
    }

    // A line that starts off-centre can end one tile beside its destination.
    private void CorrectLineEnd(TileMapGame aTileMap, TilePos aLast, TilePos aDestination, bool aIsInside)
    {
        if (aLast == aDestination)
            return;
        if (mPointsBresenham.Contains(aDestination))
            mPointsBresenham.Remove(aLast);
        else if (aIsInside || (aTileMap.GetTile(aLast) is not null && aTileMap.GetTile(aDestination) is not null))
            mPointsBresenham.Add(aDestination);
    }

    /// <summary>A thin line: one tile for each step along its longer side.</summary>
    public void BresenhamOptimizedAlgorithmCalculateTilesPos(TilePos aOrigin, TilePos aDestination)
    {
        mPointsBresenham.Clear();
        var (dx, dy) = (Math.Abs(aDestination.x - aOrigin.x), Math.Abs(aDestination.y - aOrigin.y));
        var (stepX, stepY) = (aOrigin.x < aDestination.x ? 1 : -1, aOrigin.y < aDestination.y ? 1 : -1);
        var error = dx - dy;
        var (x, y) = aOrigin;
        while (true)
        {
            mPointsBresenham.Add(new TilePos(x, y));
            if (new TilePos(x, y) == aDestination)
                return;
            var twice = 2 * error;
            if (twice > -dy)
            {
                error -= dy;
                x += stepX;
            }
            if (new TilePos(x, y) != aDestination && twice < dx)
            {
                error += dx;
                y += stepY;
            }
        }
    }

    /// <summary>The object could walk straight there, as far as the tiles go.</summary>
    public bool FreePathCheck_Offset_Antialias(Vector2 aOrigin, Vector2 aDestination, LogicInGame aLogic)
    {
        var tileMap = BresenhamAntiAliasAlgorithmCalculateTilesPos(aOrigin, aDestination, true);
        foreach (var point in mPointsBresenham)
        {
            if (GetTile(tileMap, point) is not { } tile || !IsWalkableFor(tile, aLogic))
                return false;
        }
        return true;
    }

    /// <summary>The first tile of the line that the path's last search reached.</summary>
    public Tile? Bresenham_GetFirstValidPathfindTile(
        Vector2 aOrigin, Vector2 aDestination, Dictionary<Tile, PathfindingModule.PathfindingNodeInfo> aClosed, KM_Path aPath)
    {
        var tileMap = BresenhamAntiAliasAlgorithmCalculateTilesPos(aOrigin, aDestination, true);
        foreach (var point in mPointsBresenham)
        {
            if (GetTile(tileMap, point) is { } tile && IsReached(tile, aClosed, aPath))
                return tile;
        }
        return null;
    }

    public bool LineOfSight_Check(Vector2 aOrigin, Vector2 aDestination, bool aOffsetControl)
    {
        if (Physics.CastLine(aOrigin.ToVector3(), aDestination.ToVector3(), GameManager.GetInstance().LayerMaskWalls))
            return false;
        var tileMap = BresenhamAntiAliasAlgorithmCalculateTilesPos(aOrigin, aDestination, aOffsetControl);
        foreach (var point in mPointsBresenham)
        {
            if (GetTile(tileMap, point) is { } tile && !IsViewableThroughTile(tile.mTileInformation))
                return false;
        }
        return true;
    }

    /// <summary>The target does not hide itself.</summary>
    public bool LineOfSight_Check(Vector2 aOrigin, Vector2 aDestination, SceneObject aTarget, bool aOffsetControl)
    {
        var layer = aTarget.Layer;
        aTarget.Layer = GameManager.GetInstance().AuxLayer;
        var isInSight = LineOfSight_Check(aOrigin, aDestination, aOffsetControl);
        aTarget.Layer = layer;
        return isInSight;
    }

    /// <summary>Pulls the destination back to the last tile that can be reached in a straight line.</summary>
    public void LineOfSight_GetValidPosition(Vector2 aOrigin, ref Vector2 rDestination, bool aIsFlying)
    {
        StopAtWall(aOrigin, ref rDestination);
        var tileMap = BresenhamAntiAliasAlgorithmCalculateTilesPos(aOrigin, rDestination, true);
        var last = aOrigin;
        foreach (var point in mPointsBresenham)
        {
            var tile = GetTile(tileMap, point);
            if (IsBlocking(tile, aIsFlying))
            {
                rDestination = last;
                return;
            }
            last = tile!.GetTileCenterWorldPosition();
        }
    }

    /// <summary>Moves the destination to the first tile on the way that can be stood on; used on a path end inside a wall.</summary>
    public void Bresenham_GetFirstValidPosition(Vector2 aOrigin, ref Vector2 rDestination, bool aIsFlying, bool aOffsetControl)
    {
        if (CheckPosition(aOrigin))
            StopAtWall(aOrigin, ref rDestination);
        var tileMap = BresenhamAntiAliasAlgorithmCalculateTilesPos(aOrigin, rDestination, aOffsetControl);
        for (var i = 0; i < mPointsBresenham.Count; i++)
        {
            var tile = GetTile(tileMap, mPointsBresenham[i]);
            if (IsBlocking(tile, aIsFlying))
                continue;
            rDestination = i == 0 ? aOrigin : tile!.GetTileCenterWorldPosition();
            return;
        }
    }

    private static void StopAtWall(Vector2 aOrigin, ref Vector2 rDestination)
    {
        if (Physics.CastLine(aOrigin.ToVector3(), rDestination.ToVector3(), GameManager.GetInstance().LayerMaskWalls, out var hit))
            rDestination = hit.Point.ToVector2();
    }

    private static bool IsBlocking(Tile? aTile, bool aIsFlying) =>
        aTile is null || aTile.mTileInformation == ETileInformation.WALL
        || (aTile.mTileInformation == ETileInformation.HOLE && !aIsFlying);
}
