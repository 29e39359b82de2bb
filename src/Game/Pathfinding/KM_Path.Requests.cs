using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Where to: to a position, to an object, after an object, or along points that a group shares.</summary>
public sealed partial class KM_Path
{
    /// <summary>Places nearer to each other than this are asked for as one.</summary>
    private const float SamePlace = 1;

    public void FindPathfind(Vector3 aEndPosition) => FindPathfind(aEndPosition, null, false);

    public void FindPathfind(LogicInGame aEndPosition) => FindPathfind(aEndPosition.GetFloorPhysicsWorldPosition());

    public void FindPathfind(Tile aEndPosition) => FindPathfind(aEndPosition.GetTileCenterWorldPosition().ToVector3());

    /// <summary>Nothing happens when the owner could not walk on the tile there.</summary>
    public void FindPathfind(Vector3 aEndPosition, List<LogicInGame>? aExclusionsList, bool aCopyPathfindToExclusions)
    {
        var end = aEndPosition.ToVector2();
        if (mTilemapModule.GetTile(end) is not { } tile || !IsWalkable(tile, false))
            return;
        if (IsStraightPathFree(aEndPosition))
        {
            SetUpPathfindDataByPosition(end, aExclusionsList);
            if (mEndTile is not null)
            {
                mExclusionsList = aExclusionsList;
                mCopyPathfindToExclusions = aCopyPathfindToExclusions;
                AnswerStraight(mEndPosition);
                return;
            }
            if (!TryToFixNullEndPosition())
            {
                FinishedPathfind(false);
                return;
            }
        }

        ResetKeepingCount(end);
        mIsSearchingPathfind = true;
        SetUpPathfindDataByPosition(end, aExclusionsList);
        if (!HasOrFixesEndTile())
        {
            FinishedPathfind(false);
            return;
        }
        mCopyPathfindToExclusions = aCopyPathfindToExclusions;
        mExclusionsList = aExclusionsList;
        mPFModule.DoPathfinding(this);
    }

    /// <summary>To an object, or beside it, which always means to stay beside it.</summary>
    public void FindPathfind(LogicInGame aTarget, Vector3 aRelativeToTarget, bool aPersistentFollow)
    {
        var end = (aTarget.GetFloorPhysicsWorldPosition() + aRelativeToTarget).ToVector2();
        if (IsStraightPathFree(end.ToVector3()))
        {
            SetUpPathfindDataByTarget(aTarget, aRelativeToTarget, aPersistentFollow, end);
            if (mEndTile is not null)
            {
                AnswerStraight(mEndPosition);
                return;
            }
            if (!TryToFixNullEndPosition())
            {
                FinishedPathfind(false);
                return;
            }
        }

        ResetKeepingCount(end);
        mIsSearchingPathfind = true;
        SetUpPathfindDataByTarget(aTarget, aRelativeToTarget, aPersistentFollow, end);
        if (HasOrFixesEndTile())
            mPFModule.DoPathfinding(this);
        else
            FinishedPathfind(false);
    }

    /// <summary>
    /// Walks the leader's points, shifted to the owner's place in the group. Where the shifted end is out of reach the
    /// owner leaves the group and goes to the leader's end by itself.
    /// </summary>
    public void SetForcedPrecalculatedSmoothPathWithOffset(
        List<Vector2> aPointsSmoothPath, Vector2 aOffsetVector, List<LogicInGame>? aExclusionsList)
    {
        ResetKeepingCount(mSmoothPath.Count > 0 ? mSmoothPath[^1] - aOffsetVector : null);
        mExclusionsList = aExclusionsList;
        mTarget = null;
        mHasPathfinding = true;
        mIsSearchingPathfind = false;
        mTilesPath.Clear();
        mSmoothPath.Clear();
        foreach (var point in aPointsSmoothPath)
            mSmoothPath.Add(point + aOffsetVector);
        mPathfindingMode = EPathfindingMode.ToPositionGroup;
        mEndPosition = mSmoothPath.Count > 0 ? mSmoothPath[^1] : GetStartPosition();
        mDesiredEndPosition = mEndPosition;

        var leadersEnd = mEndPosition - aOffsetVector;
        if (mTilemapModule.GetTile(mEndPosition) is not null
            && mTilemapModule.LineOfSight_Check(mEndPosition, leadersEnd, true))
        {
            mEndTile = mTilemapModule.GetCharacterValidTile(mEndPosition, mIsFlying);
            if (HasOrFixesEndTile())
                mCurrentPathPos = 0;
            else
                FinishedPathfind(false);
            return;
        }
        // The members may share this very list.
        foreach (var member in aExclusionsList?.ToArray() ?? [])
            member.RemoveFromExclusions(mLogic);
        mExclusionsList = null;
        mDesiredEndPosition = leadersEnd;
        mEndPosition = leadersEnd;
        mEndPositionRequested = leadersEnd;
        UpdatePathfind(false);
    }

    /// <summary>Nothing but floor between the owner and that place.</summary>
    public bool IsStraightPathFree(Vector3 aEndPositionToCheck) =>
        mGameManager.Pathfind_UseSmooth && IsStraightMoveFree(GetStartPosition(), aEndPositionToCheck.ToVector2());

    /// <summary>The rest of the points can be walked as they are.</summary>
    public bool IsRemainingPathFree()
    {
        if (!mGameManager.Pathfind_UseSmooth)
            return false;
        var from = GetStartPosition();
        for (var i = mCurrentPathPos; i < mSmoothPath.Count; i++)
        {
            if (!IsStraightMoveFree(from, mSmoothPath[i]))
                return false;
            from = mSmoothPath[i];
        }
        return true;
    }

    private bool IsStraightMoveFree(Vector2 aFrom, Vector2 aTo) =>
        mPFModule.IsStraightMoveFree(aFrom, aTo, mLogic, mExclusionsList, mLayerMaskToCheck);

    private void AnswerStraight(Vector2 aEnd)
    {
        mIsIntermediatePosition = false;
        // The tiles of an earlier search lead elsewhere.
        mTilesPathCalculating.Clear();
        mSmoothPathCalculating.Clear();
        mSmoothPathCalculating.Add(aEnd);
        mPFModule.EndPathfinding(this);
        FinishedPathfind(true);
    }

    private void SetUpPathfindDataByPosition(Vector2 aEnd, List<LogicInGame>? aExclusions)
    {
        mPathfindingMode = aExclusions is null ? EPathfindingMode.ToPosition : EPathfindingMode.ToPositionGroup;
        SetUpEnds(null, aEnd);
    }

    private void SetUpPathfindDataByTarget(LogicInGame aTarget, Vector3 aOffset, bool aPersistent, Vector2 aEnd)
    {
        if (Maths.Approximately(aOffset, Vector3.Zero))
        {
            mPathfindingMode = aPersistent ? EPathfindingMode.ToTargetPersistent : EPathfindingMode.ToTarget;
        }
        else
        {
            mPathfindingMode = EPathfindingMode.ToTargetRelativePersistent;
            mTargetRelativePosition = aOffset.ToVector2();
            aEnd = StopAtWall(aTarget, aEnd);
        }
        SetUpEnds(aTarget, aEnd);
    }

    private void SetUpEnds(LogicInGame? aTarget, Vector2 aEnd)
    {
        mTarget = aTarget;
        mDesiredEndPosition = aEnd;
        mEndPosition = aEnd;
        mEndPositionRequested = aEnd;
        mEndTile = mTilemapModule.GetCharacterValidTile(aEnd, mIsFlying);
        mStartPosition = GetStartPosition();
        mStartTile = GetStartTile();
    }

    // A place beside an object is never behind a wall.
    private Vector2 StopAtWall(LogicInGame aTarget, Vector2 aEnd)
    {
        var mask = mIsFlying ? mGameManager.LayerMaskWalls : mGameManager.LayerMaskWallsAndHoles;
        return Physics.CastLine(aTarget.GetFloorPhysicsWorldPosition(), aEnd.ToVector3(), mask, out var hit)
            ? hit.Point.ToVector2()
            : aEnd;
    }

    private bool HasOrFixesEndTile() => mEndTile is not null || TryToFixNullEndPosition();

    /// <summary>Looks for an end near the one asked for, then on the way from there to the owner.</summary>
    private bool TryToFixNullEndPosition()
    {
        var radius = mPhysicsTileSync?.GetMainSphereRadius() ?? 1;
        var own = GetStartPosition();
        var candidate = mEndPosition;
        if (!CheckClosestValidPositionWhereToFitSphere(ref candidate, own, radius, mLayerMaskToCheck)
            || mTilemapModule.GetCharacterValidTile(candidate, mIsFlying) is not { } tile)
        {
            candidate = own;
            mTilemapModule.Bresenham_GetFirstValidPosition(mEndPosition, ref candidate, mIsFlying, true);
            if (mTilemapModule.GetCharacterValidTile(candidate, mIsFlying) is not { } onTheWay)
                return false;
            tile = onTheWay;
        }
        mEndTile = tile;
        mDesiredEndPosition = candidate;
        mEndPosition = candidate;
        return true;
    }

    /// <summary>The first ring of points round the position that has room decides; the one nearest to the owner wins.</summary>
    public bool CheckClosestValidPositionWhereToFitSphere(
        ref Vector2 rPosition, Vector2 aLogicPos, float aRadius, int aLayerMask)
    {
        for (var ring = 1; ring <= mGameConstants.Pathfind_LoopLimitToCalculateValidPosition; ring++)
        {
            Vector2? nearest = null;
            for (var facing = 0; facing < 8; facing++)
            {
                var point = rPosition + PhysicsOriented.GetDirectionByOrientation8int(facing) * (ring * aRadius);
                if (mPFModule.Fits(point, aRadius, aLayerMask) && PathfindingModule.IsNearer(point, nearest, aLogicPos))
                    nearest = point;
            }
            if (nearest is not { } found)
                continue;
            rPosition = found;
            return true;
        }
        return false;
    }

    /// <summary>
    /// Forgets the last request, but counts how often the same place turned out to be out of reach. At the limit the
    /// place is given up, and searches for it are short again.
    /// </summary>
    private void ResetKeepingCount(Vector2? aEnd)
    {
        var isSamePlace = aEnd is { } end && Vector2.Distance(end, mEndPositionRequested) < SamePlace;
        var (count, wasPartial, wasInaccessible) = (mSameUnreachablePathCounter, mIsIntermediatePosition, mInaccessible);
        ResetSearchPathfindVariables();
        if (!mGameManager.Pathfind_IncreaseLimitOnEnemiesUnreachable || !isSamePlace)
            return;
        if (wasInaccessible || count >= mGameConstants.Pathfind_NodesIncrementTimesIfUnreachable)
            mInaccessible = true;
        else
            mSameUnreachablePathCounter = wasPartial ? count + 1 : count;
    }
}
