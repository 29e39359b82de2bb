using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The answer of the search, and everything that replaces, keeps or drops the path afterwards.</summary>
public sealed partial class KM_Path
{
    /// <summary>An end this near to the one asked for counts as the place itself.</summary>
    private const float NearDesiredEnd = 32;

    /// <summary>Forgets the request and its path; what others have set, like masks and excluded tiles, stays.</summary>
    public void ResetSearchPathfindVariables()
    {
        mTilesPath.Clear();
        mSmoothPath.Clear();
        mTilesPathCalculating.Clear();
        mSmoothPathCalculating.Clear();
        mPathfindingMode = EPathfindingMode.None;
        mCurrentPathPos = 0;
        mTarget = null;
        mDesiredEndPosition = Vector2.Zero;
        mEndPosition = Vector2.Zero;
        mEndPositionRequested = Vector2.Zero;
        mEndTile = null;
        mStartTile = null;
        mStartPosition = Vector2.Zero;
        mHasPathfinding = false;
        mIsSearchingPathfind = false;
        mPausedPathfind = false;
        mIsIntermediatePosition = false;
        mIntermediatePosition = Vector2.Zero;
        mIntermediateTile = null;
        mTimerCheckPositionNotIntermediate = 0;
        mTimerCheckFollowTarget = 0;
        mTimerToRecalculate = 0;
        mTargetRelativePosition = Vector2.Zero;
        mExclusionsList = null;
        mCopyPathfindToExclusions = false;
        mSameUnreachablePathCounter = 0;
        mInaccessible = false;
        mPFModule.EndPathfinding(this);
    }

    public void StopPathfind() => ResetSearchPathfindVariables();

    public void ResetLevel()
    {
        StopPathfind();
        NotifyForcedMovement();
    }

    public void PausePathfind()
    {
        mIsSearchingPathfind = false;
        mPausedPathfind = true;
        mPFModule.EndPathfinding(this);
    }

    public void ResumePathfind()
    {
        mPausedPathfind = false;
        UpdatePathfind(false);
    }

    /// <summary>Ends the path at the tile being walked to.</summary>
    public void StopAtNextTile()
    {
        if (GetTileIAmGoing(false) is { } next)
        {
            mEndTile = next;
            mEndPosition = next.GetTileCenterWorldPosition();
            mTilesPath.RemoveRange(mCurrentPathPos + 1, mTilesPath.Count - mCurrentPathPos - 1);
        }
        mPFModule.EndPathfinding(this);
    }

    /// <summary>Queues a new search, to where the target is now; until it is done the old path is walked.</summary>
    /// <param name="aUnreachable">Only as far as the last search got.</param>
    public void UpdatePathfind(bool aUnreachable)
    {
        mIsSearchingPathfind = true;
        mEndPosition = aUnreachable ? mIntermediatePosition : GetCurrentEnd();
        mEndTile = mTilemapModule.GetCharacterValidTile(mEndPosition, mIsFlying);
        if (HasOrFixesEndTile())
            mPFModule.DoUpdatePathfinding(this);
        else
            FinishedPathfind(false);
    }

    private Vector2 GetCurrentEnd()
    {
        switch (mPathfindingMode)
        {
            case EPathfindingMode.ToTarget or EPathfindingMode.ToTargetPersistent when mTarget != null:
                return mTarget!.GetFloorPhysicsWorldPosition().ToVector2();
            case EPathfindingMode.ToTargetRelativePersistent when mTarget != null:
                return StopAtWall(mTarget!, mTarget!.GetFloorPhysicsWorldPosition().ToVector2() + mTargetRelativePosition);
            case EPathfindingMode.ToPosition or EPathfindingMode.ToPositionGroup:
                return mDesiredEndPosition;
            default:
                return mEndPosition;
        }
    }

    /// <summary>Every frame: keeps the path fresh, tries again what was out of reach, and goes after a target.</summary>
    public void Update(float aDeltaTime)
    {
        if (mIsSearchingPathfind || mPathfindingMode == EPathfindingMode.None)
            return;
        if (!mPausedPathfind && mIsIntermediatePosition)
            UpdatePartialPath(aDeltaTime);
        else if (!mPausedPathfind && mHasPathfinding)
            UpdateFullPath();
        else
            UpdateFollowing(aDeltaTime);
    }

    private void UpdateFullPath()
    {
        if (mPathfindingMode == EPathfindingMode.ToTargetPersistent
            && GetDistanceToTarget(Vector2.Zero) < mGameConstants.Pathfind_DistanceToAssumeNearPersistentTarget)
            PausePathfind();
        else
            UpdatePathfind(false);
    }

    private void UpdatePartialPath(float aDeltaTime)
    {
        mTimerCheckPositionNotIntermediate += aDeltaTime;
        var isTimeToRetry = mTimerCheckPositionNotIntermediate >= mGameConstants.Pathfind_TimeToCheckIfIntermediate;
        if (isTimeToRetry)
            mTimerCheckPositionNotIntermediate = 0;
        if (mHasPathfinding)
        {
            UpdatePathfind(!isTimeToRetry);
            return;
        }
        if (!isTimeToRetry)
            return;

        var (position, tile) = (mIntermediatePosition, mIntermediateTile);
        RepeatRequest();
        if (!mIsSearchingPathfind)
            return;
        // So that the next request knows it for a repeated one.
        mIsIntermediatePosition = true;
        mIntermediatePosition = position;
        mIntermediateTile = tile;
    }

    private void RepeatRequest()
    {
        switch (mPathfindingMode)
        {
            case EPathfindingMode.ToTarget when mTarget != null:
                FindPathfind(mTarget!, Vector3.Zero, false);
                break;
            case EPathfindingMode.ToTargetRelativePersistent when mTarget != null:
                FindPathfind(mTarget!, mTargetRelativePosition.ToVector3(), true);
                break;
            case EPathfindingMode.ToTargetPersistent when mTarget != null:
                FindPathfind(mTarget!, Vector3.Zero, true);
                break;
            case EPathfindingMode.ToPosition or EPathfindingMode.ToPositionGroup:
                FindPathfind(mDesiredEndPosition.ToVector3(), mExclusionsList, false);
                break;
        }
    }

    private void UpdateFollowing(float aDeltaTime)
    {
        if (mPathfindingMode is not (EPathfindingMode.ToTargetRelativePersistent or EPathfindingMode.ToTargetPersistent)
            || mTarget == null)
            return;
        mTimerCheckFollowTarget += aDeltaTime;
        if (mTimerCheckFollowTarget < mGameConstants.Pathfind_TimeToCheckRefollowTarget)
            return;
        mTimerCheckFollowTarget = 0;
        var isBeside = mPathfindingMode == EPathfindingMode.ToTargetRelativePersistent;
        var offset = isBeside ? mTargetRelativePosition : Vector2.Zero;
        var leash = isBeside
            ? mGameConstants.Pathfind_Formacion_ValueToReplanPath
            : mGameConstants.Pathfind_DistanceToRefollowTarget;
        if (GetDistanceToTarget(offset) >= leash)
            FindPathfind(mTarget!, offset.ToVector3(), true);
    }

    private float GetDistanceToTarget(Vector2 aOffset) => mTarget == null
        ? 0
        : Vector2.Distance(GetStartPosition(), mTarget!.GetFloorPhysicsWorldPosition().ToVector2() + aOffset);

    /// <summary>The search got to the end it was given; a re-plan to an intermediate end stays partial.</summary>
    public void SetCanReachFinalTarget()
    {
        if (Vector2.Distance(mEndPosition, mDesiredEndPosition) < NearDesiredEnd)
            mIsIntermediatePosition = false;
    }

    public void SetCanNotReachFinalTarget(Vector2 aIntermediatePosition, Tile aIntermediateTile)
    {
        mIsIntermediatePosition = true;
        mIntermediatePosition = aIntermediatePosition;
        mIntermediateTile = aIntermediateTile;
    }

    /// <summary>The search is over. Without success the old path, if there is one, is no longer walked.</summary>
    public void FinishedPathfind(bool aFoundPath)
    {
        CheckAdvanceNextNodeStuff();
        if (!aFoundPath)
        {
            mHasPathfinding = false;
            mIsSearchingPathfind = false;
            return;
        }
        if (mGameManager.Pathfind_IgnoreDiagonalPaths && mTilesPathCalculating.Count > 0
            && GetStartTile() is { } own && HasToStartOnOwnTile(own, mTilesPathCalculating[0]))
            mTilesPathCalculating.Insert(0, own);

        if (IsPresentWayAsGood())
            RemoveTilesBeforeCurrentPosition();
        else
            Copy(mTilesPathCalculating, mTilesPath);
        mCurrentPathPos = 0;
        mHasPathfinding = true;
        mIsSearchingPathfind = false;
        mIsLinePath = UpdateIsLinePath();
        if (!mGameManager.Pathfind_UseSmooth)
            return;
        Copy(mSmoothPathCalculating, mSmoothPath);
        if (mCopyPathfindToExclusions)
            ShareWithGroup();
    }

    // Of several ways of one length the search finds now this one, now that; whoever is on one stays on it.
    private bool IsPresentWayAsGood()
    {
        var left = mTilesPath.Count - mCurrentPathPos;
        if (!mIsMainCharacterPath || !mHasPathfinding || mGameManager.Pathfind_UseSmooth || left <= 0
            || left > mTilesPathCalculating.Count || !ReferenceEquals(mTilesPath[^1], mTilesPathCalculating[^1]))
            return false;
        if (GetStartTile() is not { } last || HasToStartOnOwnTile(last, mTilesPath[mCurrentPathPos]))
            return false;
        // The void or a stream may have carried him off it, or taken a piece out of it.
        for (var i = mCurrentPathPos; i < mTilesPath.Count; last = mTilesPath[i++])
        {
            if (Tile.Distance(last, mTilesPath[i]) > 1 || !IsValidTile(mTilesPath[i], mLayerMaskToCheck, mLogic))
                return false;
        }
        return true;
    }

    // To turn off a centre line the owner first goes to the centre.
    private bool HasToStartOnOwnTile(Tile aOwn, Tile aFirst)
    {
        if (mForceAddFirstTile)
            return true;
        var direction = GetNonDiagonalDirectionToNextTile(aOwn, aFirst).ToVector2();
        if (direction == Vector2.Zero)
            return false;
        var toCenter = aOwn.GetTileCenterWorldPosition() - mLogic.GetPosition().ToVector2();
        var aside = direction.X == 0 ? toCenter.X : toCenter.Y;
        return !Maths.Approximately(MathF.Abs(aside), 0) || Vector2.Dot(toCenter, direction) > 0;
    }

    private void ShareWithGroup()
    {
        var own = GetStartPosition();
        // Members may leave the group on the way.
        foreach (var member in mExclusionsList?.ToArray() ?? [])
        {
            if (!ReferenceEquals(member, mLogic))
                member.PathfindSetPrecalculatedPathWithOffset(
                    mSmoothPath, member.GetFloorPhysicsWorldPosition().ToVector2() - own, mExclusionsList);
        }
    }

    /// <summary>Takes over the path, the wish and the place in the queues of another request of the same owner.</summary>
    public void ClonePath(KM_Path aPathToClone)
    {
        var other = aPathToClone;
        var tileBefore = GetTileIAmGoing(false);
        CheckAdvanceNextNodeStuff();

        Copy(other.mTilesPath, mTilesPath);
        Copy(other.mSmoothPath, mSmoothPath);
        Copy(other.mTilesPathCalculating, mTilesPathCalculating);
        Copy(other.mSmoothPathCalculating, mSmoothPathCalculating);
        if (mExclusionsList is not null && other.mExclusionsList is not null)
            Copy(other.mExclusionsList, mExclusionsList);
        ResetExcludedTiles();
        foreach (var tile in other.mExcludedTiles)
            ExcludeTile(tile);
        CopyState(other);

        other.mIsLinePath = other.UpdateIsLinePath();
        mIsLinePath = other.mIsLinePath;
        // It keeps counting as straight wherever the owner looks.
        mIgnoreOrientationForLinePath = other.mIsLinePath;

        if (mPFModule.UpdatePathFindQueueContains(other))
            mPFModule.AddToUpdatePathFindQueue(this);
        else
            mPFModule.RemoveFromUpdatePathFindQueue(this);
        if (mPFModule.PathFindingQueueContains(other))
            mPFModule.AddToPathFindingQueue(this);
        else
            mPFModule.RemoveFromPathFindingQueue(this);

        // Already on the way to the second tile, the owner does not turn back to the first. An answer that nobody walks may
        // remember a way from elsewhere, so of that only the tile under his feet is left out.
        if (tileBefore is not null && ReferenceEquals(tileBefore, GetTileAfterCurrentOne())
            && (mIsMainCharacterPath || ReferenceEquals(GetTileIAmGoing(false), GetStartTile())))
            mCurrentPathPos++;
        CheckAdvanceNextNodeStuff();
    }

    private void CopyState(KM_Path aOther)
    {
        mPathfindingMode = aOther.mPathfindingMode;
        mCurrentPathPos = aOther.mCurrentPathPos;
        mTarget = aOther.mTarget;
        mDesiredEndPosition = aOther.mDesiredEndPosition;
        mEndPosition = aOther.mEndPosition;
        mEndPositionRequested = aOther.mEndPositionRequested;
        mEndTile = aOther.mEndTile;
        mStartPosition = aOther.mStartPosition;
        mStartTile = aOther.mStartTile;
        mHasPathfinding = aOther.mHasPathfinding;
        mPausedPathfind = aOther.mPausedPathfind;
        mForceAddFirstTile = aOther.mForceAddFirstTile;
        mTimerToRecalculate = aOther.mTimerToRecalculate;
        mIsIntermediatePosition = aOther.mIsIntermediatePosition;
        mIntermediatePosition = aOther.mIntermediatePosition;
        mIntermediateTile = aOther.mIntermediateTile;
        mTimerCheckPositionNotIntermediate = aOther.mTimerCheckPositionNotIntermediate;
        mTargetRelativePosition = aOther.mTargetRelativePosition;
        mTimerCheckFollowTarget = aOther.mTimerCheckFollowTarget;
        mCopyPathfindToExclusions = aOther.mCopyPathfindToExclusions;
        mSameUnreachablePathCounter = aOther.mSameUnreachablePathCounter;
        mInaccessible = aOther.mInaccessible;
        mHasToCheckIfItFits = aOther.mHasToCheckIfItFits;
        mMaxTileLength = aOther.mMaxTileLength;
        mPriority = aOther.mPriority;
        mRecalculateBlocked = aOther.mRecalculateBlocked;
        mIgnoreDiagonalPaths = aOther.mIgnoreDiagonalPaths;
        aForceCanWalkThroughVoid = aOther.aForceCanWalkThroughVoid;
        mLogic = aOther.mLogic;
        mDoorBase = aOther.mDoorBase;
        mPhysics = aOther.mPhysics;
        mPhysicsMovableGuided = aOther.mPhysicsMovableGuided;
        mPhysicsTileSync = aOther.mPhysicsTileSync;
        mLayerMaskToCheck = aOther.mLayerMaskToCheck;
        mHeuristicType = aOther.mHeuristicType;
        mCutscenePath = aOther.mCutscenePath;
        mIsSearchingPathfind = false;
        mIsFlying = mLogic.GetIsFlying();
    }

    private static void Copy<T>(List<T> aFrom, List<T> aTo)
    {
        if (ReferenceEquals(aFrom, aTo))
            return;
        aTo.Clear();
        aTo.AddRange(aFrom);
    }
}
