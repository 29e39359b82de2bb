using NightShift.Engine;

namespace NightShift.Game;

// The square of tiles about its home that it visits in random order.
public partial class LogicBestiola
{
    /// <summary>Half the side of the square, in tiles.</summary>
    public int mIdleAreaTileDistance = 7;

    /// <summary>Tiles by which the square grows each time that it has not found its way out of gas.</summary>
    public int mFindSafeZoneDistanceIncrement = 2;

    private const int MostRecentrings = 3;
    private const int MostEmptyRounds = 2;

    private readonly List<Tile> mWalkTiles = [];

    /// <summary>Where it has met gas or had to run.</summary>
    private readonly HashSet<Tile> mExcludedByMenaceTiles = [];

    private Tile? mInitialTile, mWalkTileCenter;
    private int mCurrentFindSafeZoneDistanceIncrement;
    private int mRoundsWithoutFindingTile;
    private bool mFoundTileThisRound;

    private int WalkRadius => mIdleAreaTileDistance + mCurrentFindSafeZoneDistanceIncrement;

    private bool IsHomeShut => mTileZoneController.IsClosedOrClosingDoorTile(mInitialTile);

    private bool IsHomeUsable => mInitialTile is null || (!IsHomeShut && (mInitialTile.IsWalkable() || mInitialTile == GetCurrentTile()));

    public void SetInitialTile(Tile? t, bool aResetExcludedByMenaceTiles)
    {
        if (t is null)
            return;
        mCurrentFindSafeZoneDistanceIncrement = 0;
        mInitialTile = t;
        if (aResetExcludedByMenaceTiles)
            mExcludedByMenaceTiles.Clear();
        mWalkCenterNode.MoveToPosition(t, true, false);
    }

    public override bool CheckIfTileIsValidForWalk(Tile? aTile) =>
        aTile is not null && base.CheckIfTileIsValidForWalk(aTile) && !sClaims.IsTakenByOther(aTile, this)
        && !mGameManager.CheckSphere(
            aTile, aTile.GetTileCenterWorldPosition().ToVector3(), GetColliderSphereRadius(), mGameManager.LayerMaskWallsAndHoles);

    /// <summary>This is its home now, and old frights are forgotten.</summary>
    private void SettleHere() => SetInitialTile(GetCurrentTile(), true);

    private bool IsWalkable(Tile? tile) => base.CheckIfTileIsValidForWalk(tile);

    private bool IsValidWalkableTile(Tile? t, bool aIsFindingSafeZone) =>
        t is not null && t.IsWalkable(false, mCanWalkThroughVentilation, mCanWalkThroughVoid, IsWalkable(t))
        && (aIsFindingSafeZone || !mExcludedByMenaceTiles.Contains(t));

    private void CalculateWalkTiles(Tile? aCenterTile, bool aIsFindingSafeZone, bool aDontIncr)
    {
        if (aCenterTile is null || mWalkTileCenter is null || GetCurrentTile() is null
            || (aCenterTile == mWalkTileCenter && mWalkTiles.Count > 0))
            return;
        mWalkTileCenter = aCenterTile;
        mFoundTileThisRound = false;
        mWalkTiles.Clear();
        // On its way out of gas it has tried the inner square already.
        if (aIsFindingSafeZone && mCurrentFindSafeZoneDistanceIncrement > 0)
            AddWalkTiles(aCenterTile, WalkRadius - mFindSafeZoneDistanceIncrement, true);
        if (mWalkTiles.Count == 0)
            AddWalkTiles(aCenterTile, -1, aIsFindingSafeZone);
        for (var i = 0; i < mWalkTiles.Count; i++)
            SwapWalkTiles(i, Dice.Range(i, mWalkTiles.Count));
        if (mWalkTiles.IndexOf(aCenterTile) is >= 0 and var centre)
            SwapWalkTiles(centre, mWalkTiles.Count - 1);
        if (aIsFindingSafeZone && !aDontIncr)
            IncrFindSafeZoneDistance(aCenterTile.mTileMap);
        if (mWalkTiles.Count == 1)
            RemoveClosestTileFromExcludedByMenace();
    }

    private void AddWalkTiles(Tile centre, int beyond, bool isFindingSafeZone)
    {
        for (var x = -WalkRadius; x <= WalkRadius; x++)
        {
            for (var y = -WalkRadius; y <= WalkRadius; y++)
            {
                if (Math.Max(Math.Abs(x), Math.Abs(y)) > beyond && mTilemapModule.GetTile(centre, x, y) is { mPosX: > 0, mPosY: > 0 } tile
                    && IsValidWalkableTile(tile, isFindingSafeZone))
                    mWalkTiles.Add(tile);
            }
        }
    }

    private void SwapWalkTiles(int one, int other) => (mWalkTiles[one], mWalkTiles[other]) = (mWalkTiles[other], mWalkTiles[one]);

    private void IncrFindSafeZoneDistance(TileMapGame map) => mCurrentFindSafeZoneDistanceIncrement = Math.Min(
        mCurrentFindSafeZoneDistanceIncrement + mFindSafeZoneDistanceIncrement, Math.Max(map.tileMapSizeX, map.tileMapSizeY));

    private void RemoveClosestTileFromExcludedByMenace()
    {
        if (mWalkTileCenter is null)
            return;
        mExcludedByMenaceTiles.Remove(mWalkTileCenter);
        foreach (var side in Sides.RightLeftUpDown)
        {
            if (mTilemapModule.GetTile(mWalkTileCenter, side.x, side.y) is { } tile && IsWalkable(tile) && mExcludedByMenaceTiles.Remove(tile))
                return;
        }
    }

    /// <summary>Its frights have left it no room to move.</summary>
    private bool HasntMinimumWalkableTiles()
    {
        if (mWalkTileCenter is null)
            return false;
        var (isAnyExcluded, usable) = (false, 0);
        Count(mWalkTileCenter);
        foreach (var side in Sides.RightLeftUpDown)
            Count(mTilemapModule.GetTile(mWalkTileCenter, side.x, side.y));
        return isAnyExcluded && usable < 2;

        void Count(Tile? tile)
        {
            isAnyExcluded |= tile is not null && mExcludedByMenaceTiles.Contains(tile);
            if (IsValidWalkableTile(tile, false) && !mTileZoneController.IsClosedOrClosingDoorTile(tile))
                usable++;
        }
    }

    private Tile? GetWalkableAreaTile(bool aIsFindingSafeZone)
    {
        var isFinding = aIsFindingSafeZone;
        int count;
        for (var recentrings = 0; (count = mWalkTiles.Count) == 0 || !IsHomeUsable; recentrings++)
        {
            if (IsHomeUsable && (isFinding || !HasntMinimumWalkableTiles()))
            {
                CalculateWalkTiles(mInitialTile, isFinding, false);
                break;
            }
            if (recentrings == MostRecentrings)
                return null;
            RemoveClosestTileFromExcludedByMenace();
            SetInitialTile(GetCurrentTile(), false);
            CalculateWalkTiles(mInitialTile, isFinding, false);
            isFinding = false;
        }
        if (mWalkTiles.Count == 0)
            return null;
        var next = mWalkTiles[0];
        mWalkTiles.RemoveAt(0);
        if (count == 1 && mWalkTiles.Count == 0)
            StartNextRound(isFinding);
        return next;
    }

    private void StartNextRound(bool isFindingSafeZone)
    {
        if (!isFindingSafeZone && HasntMinimumWalkableTiles())
        {
            RemoveClosestTileFromExcludedByMenace();
            SetInitialTile(GetCurrentTile(), false);
        }
        else if (!mFoundTileThisRound && ++mRoundsWithoutFindingTile > MostEmptyRounds)
        {
            SetInitialTile(GetCurrentTile(), false);
        }
        CalculateWalkTiles(mInitialTile, isFindingSafeZone, false);
    }
}
