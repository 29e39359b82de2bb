using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Reading and editing the tiles of the path.</summary>
public sealed partial class KM_Path
{
    /// <summary>Tiles still ahead.</summary>
    public float GetPathTileLength() => mTilesPath.Count - mCurrentPathPos;

    /// <summary>In world units: along the points, or where paths have none, from the owner over the tiles ahead.</summary>
    public float GetPathLength()
    {
        var length = 0f;
        if (mSmoothPath.Count == 0)
        {
            var from = GetStartPosition();
            for (var i = mCurrentPathPos; i < mTilesPath.Count; i++)
                length += Vector2.Distance(from, from = mTilesPath[i].GetTileCenterWorldPosition());
            return length;
        }
        for (var i = 1; i < mSmoothPath.Count; i++)
            length += Vector2.Distance(mSmoothPath[i - 1], mSmoothPath[i]);
        return length;
    }

    public Tile? GetTileIAmGoing(bool aReturnEndTileIfHasnt) =>
        GetTileAt(mCurrentPathPos) ?? (aReturnEndTileIfHasnt ? mEndTile : null);

    public Tile? GetTileAfterCurrentOne() => GetTileAt(mCurrentPathPos + 1);

    private Tile? GetTileAt(int aPosition) =>
        (uint)aPosition < (uint)mTilesPath.Count ? mTilesPath[aPosition] : null;

    public bool IsTileInPath(Tile t) =>
        mHasPathfinding && mCurrentPathPos < mTilesPath.Count && mTilesPath.IndexOf(t, Math.Max(mCurrentPathPos, 0)) >= 0;

    /// <summary>The last place of the tile in the path, the number of tiles when it is not there.</summary>
    public int GetPositionInPath(Tile t) => mTilesPath.LastIndexOf(t) is >= 0 and var position ? position : mTilesPath.Count;

    public void AddTileAtTheEnd(Tile t) => mTilesPath.Add(t);

    public void AddTileAtCurrentPos(Tile t) => mTilesPath.Insert(mCurrentPathPos, t);

    public void RemoveTileAt(int i) => mTilesPath.RemoveAt(i);

    /// <summary>The position stays; <see cref="ResetPathPosToZero"/> goes with it.</summary>
    public void RemoveTilesBeforeCurrentPosition() => mTilesPath.RemoveRange(0, Math.Min(mCurrentPathPos, mTilesPath.Count));

    public void ResetPathPosToZero() => mCurrentPathPos = 0;

    public void ForceAdvancePathPosition()
    {
        if (mCurrentPathPos < mTilesPath.Count - 1)
            mCurrentPathPos++;
    }

    /// <summary>Makes the tiles that are there the path to walk.</summary>
    public void ForceHasPath()
    {
        var (first, last) = (mTilesPath.FirstOrDefault(), mTilesPath.LastOrDefault());
        mStartTile = first;
        mEndTile = last;
        if (first is not null && last is not null)
        {
            mStartPosition = first.GetTileCenterWorldPosition();
            mDesiredEndPosition = last.GetTileCenterWorldPosition();
        }
        mIsIntermediatePosition = false;
        HasPathCommonStuff();
    }

    public void HasPathCommonStuff()
    {
        mCurrentPathPos = 0;
        mHasPathfinding = true;
        mIsSearchingPathfind = false;
        mIsLinePath = UpdateIsLinePath();
    }

    /// <summary>Cuts out the rounds that lead back to the tile being walked to; answers how many tiles went.</summary>
    public int ShortenPathIfTilesAreRepeated(int aMaxIndexOfRepeatedTile)
    {
        if (GetTileIAmGoing(false) is not { } tile)
            return 0;
        var removed = mTilesPath.LastIndexOf(tile) - mCurrentPathPos;
        mTilesPath.RemoveRange(mCurrentPathPos, removed);
        return removed;
    }

    /// <summary>Turns round and walks back to the start.</summary>
    public void ReversePath()
    {
        if (mTilesPath.Count > 0)
            mTilesPath.RemoveAt(mTilesPath.Count - 1);
        if (mSmoothPath.Count > 0)
            mSmoothPath.RemoveAt(mSmoothPath.Count - 1);
        if (mStartTile is not null)
        {
            mTilesPath.Insert(0, mStartTile);
            mSmoothPath.Insert(0, mStartTile.GetTileCenterWorldPosition());
        }
        mTilesPath.Reverse();
        mSmoothPath.Reverse();

        (mStartPosition, mEndPosition) = (mEndPosition, mStartPosition);
        (mStartTile, mEndTile) = (mEndTile, mStartTile);
        mDesiredEndPosition = mEndPosition;
        mEndPositionRequested = mEndPosition;
        mCurrentPathPos = Math.Max(mTilesPath.Count - 1 - mCurrentPathPos, 0);
        mTimerToRecalculate = 0;

        var direction = -mLastDirection;
        mLogic.MoveToPosition(mLastLogicPosition.ToVector2(), true, false);
        NotifyForcedMovement();
        mLastDirection = direction;
        mIsLinePath = UpdateIsLinePath();
    }

    public void Print()
    {
        for (var i = 0; i < mTilesPath.Count; i++)
            Log.Info($"     {i} - {mTilesPath[i].Print()}");
    }
}
