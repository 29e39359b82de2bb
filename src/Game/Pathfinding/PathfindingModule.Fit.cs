using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Places near a point where a mover fits: rings of eight points, each as wide again as the mover.</summary>
public sealed partial class PathfindingModule
{
    private const int Facings = 8;

    private readonly List<Tile> lValidTiles = [];

    /// <summary>
    /// When the sphere does not fit at the start, the tile becomes the one nearest to the reference where it does.
    /// Directions that meet something are given up.
    /// </summary>
    public bool CheckClosestTileWhereToFitSphere(
        ref Tile rFitTile, Vector2 aStartingPosition, Vector2 aReferencePosition, float aRadius, int aLayerMask)
    {
        if (Fits(aStartingPosition, aRadius, aLayerMask))
            return true;
        var blocked = 0;
        for (var ring = 1; ring <= mGameConstants.Pathfind_LoopLimitToCalculateValidPosition; ring++)
        {
            lValidTiles.Clear();
            for (var facing = 0; facing < Facings; facing++)
            {
                if (GetFreePoint(aStartingPosition, facing, ring * aRadius, aLayerMask, ref blocked) is { } point
                    && mTileMapModule.GetTile(point) is { } tile
                    && !mGameManager.CheckSphere(tile, tile.GetTileCenterWorldPosition().ToVector3(), aRadius, aLayerMask))
                    lValidTiles.Add(tile);
            }
            if (lValidTiles.Count == 0)
                continue;
            rFitTile = GetValidTileNearest(aReferencePosition);
            return true;
        }
        return false;
    }

    // Apart, since the closure would be made at the start of every search.
    private Tile GetValidTileNearest(Vector2 aPosition) =>
        lValidTiles.MinBy(t => Vector2.Distance(t.GetTileCenterWorldPosition(), aPosition))!;

    /// <summary>The same for a position.</summary>
    public bool CheckClosestPositionWhereToFitSphere(
        ref Vector2 rPosition, Vector2 aReferencePosition, float aRadius, int aLayerMask)
    {
        if (Fits(rPosition, aRadius, aLayerMask))
            return true;
        var blocked = 0;
        for (var ring = 1; ring <= mGameConstants.Pathfind_LoopLimitToCalculateValidPosition; ring++)
        {
            Vector2? nearest = null;
            for (var facing = 0; facing < Facings; facing++)
            {
                if (GetFreePoint(rPosition, facing, ring * aRadius, aLayerMask, ref blocked) is { } point
                    && Fits(point, aRadius, aLayerMask) && IsNearer(point, nearest, aReferencePosition))
                    nearest = point;
            }
            if (nearest is not { } found)
                continue;
            rPosition = found;
            return true;
        }
        return false;
    }

    /// <summary>Nothing of those layers would be touched there.</summary>
    public bool Fits(Vector2 aPosition, float aRadius, int aLayerMask) =>
        !mGameManager.CheckSphere(mTileMapModule.GetTile(aPosition), aPosition.ToVector3(), aRadius, aLayerMask);

    internal static bool IsNearer(Vector2 aPoint, Vector2? aBest, Vector2 aReference) =>
        aBest is not { } best || Vector2.Distance(aPoint, aReference) < Vector2.Distance(best, aReference);

    private static Vector2? GetFreePoint(Vector2 aStart, int aFacing, float aDistance, int aLayerMask, ref int rBlocked)
    {
        if ((rBlocked & 1 << aFacing) != 0)
            return null;
        var direction = PhysicsOriented.GetDirectionByOrientation8int(aFacing);
        if (!Physics.CastRay(aStart.ToVector3(), direction.ToVector3(), aDistance, aLayerMask, out _))
            return aStart + direction * aDistance;
        rBlocked |= 1 << aFacing;
        return null;
    }
}
