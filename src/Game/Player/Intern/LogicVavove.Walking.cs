using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Choosing among the answers of the searches, and walking. Standing, the intern waits for the best answer there is;
/// walking, it keeps searching and changes to a better way as soon as one is found.
/// </summary>
public partial class LogicVavove
{
    /// <summary>The marker must be this far to one side for the sprite to turn that way.</summary>
    private const float AsideToTurn = 5;

    /// <summary>Something stood on the next tile.</summary>
    private bool mHasBeenBlocked;

    private bool mHasBeenWalkingAtLeastOneFrame;

    /// <summary>All searches of this order have been repeated once after they had failed.</summary>
    private bool mHasSearchedAlready;

    private KM_Path FollowedPath => mPathBlocked ? mPathToCloneWhenPathIsBlocked : mPath!;

    private bool IsAnyVariantSearching => IsSearching(mPathVariants.Length);

    private bool IsSearching(int aCount)
    {
        for (var i = 0; i < aCount; i++)
        {
            if (mPathVariants[i].IsSearchingPathfind())
                return true;
        }
        return false;
    }

    // Where something stands on the goal, a search that goes round everything ends beside it. Who taps there wants him beside
    // it; a key means just that tile, and must not lead him round it.
    private bool IsComplete(KM_Path aVariant) => aVariant.HasNonIntermediatePathfind()
        && (!mLastPathfindIsJoystick || aVariant.mTilesPath.Count == 0 || ReferenceEquals(aVariant.mTilesPath[^1], aVariant.GetEndTile()));

    // Once he is beside it another way must lead on, or he would not get there when the goal is free.
    private bool LeadsOn(KM_Path aVariant) => IsComplete(aVariant)
        && (aVariant.mTilesPath.Count == 0 || !ReferenceEquals(aVariant.mTilesPath[^1], GetCurrentTile())
            || ReferenceEquals(aVariant.GetEndTile(), GetCurrentTile()));

    /// <summary>Index of the first variant from there on that leads on, -1 when none does.</summary>
    private int FindComplete(int aFrom, int aEnd)
    {
        for (var i = aFrom; i < aEnd; i++)
        {
            if (LeadsOn(mPathVariants[i]))
                return i;
        }
        return -1;
    }

    private void Take(int aVariant)
    {
        FollowedPath.ClonePath(mPathVariants[aVariant]);
        mWalkTargetPathfindPosition = mPathVariants[aVariant].GetEndPositionRequested().ToVector3();
    }

    private void EnterIdle()
    {
        StopWalkAndWater();
        mCanActivateTerminal = true;
        mHasSearchedAlready = false;
        if (!mIsDoingPathfind)
            SetIdleAnimation();
    }

    private StatePair UpdateIdle()
    {
        if ((mHideTablet && mSprite.animationDone) || mSprite.GetCurrentAnimation() != "HideTablet")
        {
            mHideTablet = false;
            SetIdleAnimation();
        }
        if (!mIsDoingPathfind || mPath!.IsSearchingPathfind())
            return currentState;

        SetIdleAnimation();
        ChooseWhileStanding();
        if (!mPath.HasPathfind())
            return currentState;
        var next = mPath.GetTileIAmGoing(false);
        if (NextTileIsValidForWalk(next))
        {
            SearchVariants();
            return To(LogicVavoveState.Walk);
        }
        // Whoever has come into his own tile may keep him there. He still looks where he is to go.
        if (!IsOnTerminal())
            SetRotation(GetRotationFromNextTile(ReferenceEquals(next, GetCurrentTile()) ? GetTargetWalkTile() : next));
        // A key's order waits while the key is held, so that a dog steps aside for it too. A script waits for the end of its walk,
        // and nobody else could open what is shut.
        if ((mLastPathfindIsJoystick && !IsArrowHeld) || (mIgnoreStopPathFindWhenEndTongue && !mGameManager.mCanControlMainPlayer))
            StopPathfind();
        mForceIdleAnimation = true;
        SetIdleAnimation();
        mForceIdleAnimation = false;
        return currentState;
    }

    private void ChooseWhileStanding()
    {
        for (var i = 0; i < mPathVariants.Length && !IsSearching(i); i++)
        {
            if (!LeadsOn(mPathVariants[i]))
                continue;
            SearchVariants(i);
            Take(i);
            return;
        }
        if (IsAnyVariantSearching)
            return;
        var isThere = IsSamePlace(GetFloorPhysicsWorldPosition(), mCurrentPathfindPosition);
        if (mHasSearchedAlready || isThere)
        {
            if (!isThere && IsWalkMarkerShown)
                EndShortOfGoal();
            StopPathfind();
            return;
        }
        mHasSearchedAlready = true;
        SearchVariants();
    }

    // Beside a lamp he is as near to it as one can get, so he only looks at it.
    private void EndShortOfGoal()
    {
        HideWalkPositionMarker();
        if (GetTargetWalkTile() is { } goal && GetCurrentTile() is { } own && mTilemapModule.IsNextToTile(goal, own) && IsBarred(goal))
            SetRotation(GetRotationFromNextTile(goal));
        else
            RefuseWalk(mCurrentPathfindPosition);
    }

    private void EnterWalk()
    {
        mFxInsideWaterAndMoving?.ResetFadeOutAfterTime();
        mFxInsideWaterAndMoving?.CancelForceFadeOut();
        mIsDoingPathfind = true;
        mCanActivateTerminal = false;
        mHasBeenWalkingAtLeastOneFrame = false;
        mSearchingPathAfterUnblock = false;
        mWalkTargetPathfindPosition = mCurrentPathfindPosition;
        mLastSearchedPathfindPosition = mCurrentPathfindPosition;
    }

    private StatePair UpdateWalk()
    {
        mIsHidden = false;
        mIsStandingFromHidden = false;
        var hasAnswers = !IsAnyVariantSearching || !IsSamePlace(mLastSearchedPathfindPosition, mCurrentPathfindPosition);
        if (hasAnswers)
        {
            if (!ChooseWhileWalking())
                return EndWalk();
            mLastSearchedPathfindPosition = mCurrentPathfindPosition;
            SearchVariants();
        }
        return FollowPath() ? currentState : EndWalk();
    }

    private StatePair EndWalk()
    {
        SetDirectionAfterWalkIfNeeded();
        return To(LogicState.Idle);
    }

    /// <summary>False when the way being walked belongs to no search any more and there is no other.</summary>
    private bool ChooseWhileWalking()
    {
        var followed = FollowedPath;
        var count = mPathVariants.Length;
        var current = 0;
        while (current < count && mPathVariants[current].GetLayerMask() != followed.GetLayerMask())
            current++;
        if (current == count)
            return FindComplete(0, count) >= 0;

        if (FindComplete(0, current) is >= 0 and var better)
        {
            Take(better);
        }
        else if (IsComplete(mPathVariants[current]))
        {
            if (mPathVariants[current].GetPathTileLength() < followed.GetPathTileLength()
                || !IsSamePlace(mWalkTargetPathfindPosition, mCurrentPathfindPosition))
                Take(current);
        }
        else if (FindComplete(current + 1, count) is >= 0 and var worse)
        {
            Take(worse);
        }
        return true;
    }

    /// <summary>One frame of the way; false when the walk is over or has to be thought over.</summary>
    private bool FollowPath()
    {
        var isThere = IsSamePlace(GetFloorPhysicsWorldPosition(), mCurrentPathfindPosition);
        if (!isThere && HasPathfind())
        {
            if (ProcessPathFindIfNextTileIsValid())
            {
                LookWhereTheMarkerIs();
                if (mHasBeenWalkingAtLeastOneFrame)
                    SetWalkOrAlert();
                mHasBeenWalkingAtLeastOneFrame = true;
                return true;
            }
            GiveWay();
            return false;
        }
        if (isThere)
        {
            if (!mPathBlocked)
                HideWalkPositionMarker();
            StopPathfind();
        }
        else
        {
            FollowedPath.StopPathfind();
        }
        return false;
    }

    private void LookWhereTheMarkerIs()
    {
        var aside = (mWalkPositionMarker?.GetPosition().X ?? GetPosition().X) - GetPosition().X;
        mSprite.SetSpriteTurnMode(aside switch
        {
            < -AsideToTurn => SpriteTurnMode.ForceLeft,
            > AsideToTurn => SpriteTurnMode.ForceRight,
            _ => SpriteTurnMode.Random,
        });
    }

    // Something stands on the next tile.
    private void GiveWay()
    {
        if (!mGameManager.mCanControlMainPlayer)
        {
            StopPathfind();
            if (!mPathBlocked && !mIgnoreHideWalkPositionMarker)
                HideWalkPositionMarker();
        }
        else
        {
            FollowedPath.StopPathfind();
        }
        SearchVariants();
    }

    private bool ProcessPathFindIfNextTileIsValid()
    {
        var next = mPath!.GetTileIAmGoing(false);
        if (NextTileIsValidForWalk(next))
        {
            mHasBeenBlocked = false;
            ProcessPathfind();
            PlayWalkOrWater();
            return true;
        }
        if (mLastPathfindIsJoystick && next is not null && GetCurrentTile() is { } own && !ReferenceEquals(next, own))
        {
            mDirectionToSetWhenFinishedWalkToPosition = GetDirectionTo(own, next);
            SetDirectionAfterWalkIfNeeded();
        }
        mHasBeenBlocked = true;
        StopWalkAndWater();
        return false;
    }

    private static Orientation8 GetDirectionTo(Tile aFrom, Tile aTo)
    {
        if (aTo.mPosX != aFrom.mPosX)
            return aTo.mPosX > aFrom.mPosX ? Orientation8.Right : Orientation8.Left;
        return aTo.mPosY > aFrom.mPosY ? Orientation8.Up : Orientation8.Down;
    }

    /// <summary>On its way, or about to be.</summary>
    public bool HasMoved() => HasPathfind() && NextTileIsValidForWalk(mPath!.GetTileIAmGoing(false));

    /// <summary>No flame, gas, tongue, wall or creature is there.</summary>
    public bool NextTileIsValidForWalk(Tile? aTile)
    {
        if (mGameManager.mIsGodModeActive)
            return true;
        if (aTile is null || TileDangers.IsDangerous(aTile))
            return false;
        return !TileHas(
            aTile,
            mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharacters | mGameManager.LayerMaskVentilation);
    }

    /// <summary>What stands there will neither open nor walk on.</summary>
    private bool IsBarred(Tile? aTile) =>
        !mGameManager.mIsGodModeActive && TileHas(aTile, mFixtures | mGameManager.LayerMaskBlockedCharacters);

    public bool NextTileIsValid() =>
        HasPathfind() && mPath!.GetEndTile() is not null && NextTileIsValidForWalk(mPath.GetTileIAmGoing(false));

    public bool IsTileIAmGoing(Tile aTile) =>
        HasPathfind() && mPath!.GetEndTile() is not null && ReferenceEquals(mPath.GetTileIAmGoing(false), aTile);

    public Orientation8 GetRotationFromNextTile(Tile? aTile)
    {
        if (aTile is null || GetCurrentTile() is not { } own || !mTilemapModule.IsNextToTile(aTile, own))
            return GetOrientation8();
        return GetDirectionTo(own, aTile);
    }

    // The floor under the marker has flown away.
    private void StopBeforeVanishedTile()
    {
        if (mIsDoingPathfind && IsWalkMarkerShown && !mIsInsideWaterTongue
            && GetWalkPositionTile() is { } tile && tile.IsVoid(false)
            && LogicVoidTile.sVoidTileInstances.TryGetValue(tile, out var voidTile) && !voidTile.IsStillClickable())
        {
            HideWalkPositionMarker();
            StopPathfind();
        }
    }
}
