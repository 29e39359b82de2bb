using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// One frame of walking. All pieces take a step together, from centre to centre. The head turns when it reaches a
// centre, a segment half a step earlier, when it enters the tile.
public partial class LogicVermis
{
    private float mTimeToWalkOneTile;
    private float mTimeSinceLastTile;
    private bool mHasSetAnimationHalfWayTile;

    /// <summary>The first step after a reset has had no half-way point.</summary>
    private bool mHasToSetTailsAnimationsAndSkipHalfTime;

    /// <summary>Half steps until it pauses; 0 when it is not to.</summary>
    private int mHasToPauseNextTail;

    private bool mHeadIsPaused;
    private Vector2 mPositionWhenAnimationPaused;

    public float GetWalkTilePerc() => mTimeSinceLastTile / mTimeToWalkOneTile;

    private void ResetWalkStep()
    {
        mHasToPauseNextTail = 0;
        mHeadIsPaused = mTailsArePaused = false;
        mHasToSetAnimationsIfUnBlocked = mNeedsToSetWalkAnimationAfterTransform = mOffsetProgressesToZero = false;
    }

    public void UpdateVermisPositions()
    {
        if (mHeadIsPaused)
        {
            MoveToPosition(mPositionWhenAnimationPaused, true, true);
            return;
        }
        if (Time.Delta >= mGameManager.MaxDeltaTimeForUpdates || IsSittingOutReset)
            return;
        if (mBlocked)
        {
            RestoreToBlockStartPosition();
            foreach (var tail in mVermisTails)
                tail.RestoreToBlockStartPosition();
            return;
        }
        CheckIfCurrentTileIsBlocked();
        mTimeSinceLastTile += Time.Delta;
        SetCurrentPositions();
        if (!mHasSetAnimationHalfWayTile && mTimeSinceLastTile >= mTimeToWalkOneTile / 2)
            PassHalfWay(mTimeSinceLastTile - mTimeToWalkOneTile / 2);
        EndTurnIfOver();
        if (mTimeSinceLastTile >= mTimeToWalkOneTile)
            ReachTile();
        UpdateTurnStopPositions();

        var walked = GetWalkTilePerc();
        if (IsBlockDue)
        {
            mHasToBlockOnceWalkPercReached = false;
            SetBlocked(mBlockReason);
            mTimeSinceLastTile = mTimeToWalkOneTile * mWalkTilePercForBlock;
        }
        if (mOffsetProgressesToZero && !mTailsArePaused)
            ShrinkOffset(walked);
    }

    private bool IsBlockDue => mHasToBlockOnceWalkPercReached && GetWalkTilePerc() >= mWalkTilePercForBlock;

    private void PassHalfWay(float late)
    {
        TurnTails();
        UpdateTransformingAtHalf();
        SetNextTailsAnimations(late);
        mHasSetAnimationHalfWayTile = true;
        ShowSecondHalf(late);
        CountDownToPause();
    }

    private void ReachTile()
    {
        UpdateCurrentTarget();
        mHasSetAnimationHalfWayTile = false;
        SetLastTransformStateToCurrent();
        mTimeSinceLastTile -= mTimeToWalkOneTile;
        if (mHasToSetTailsAnimationsAndSkipHalfTime)
            TurnTails();
        UpdateNextTile(GetTargetPosition().ToVector2());
        if (mTransformState != TransformState.Normal)
            CreateFloorBaba();
        UpdateTransform();
        UpdateSpeedsIfNeeded();
        if (mHasToSetTailsAnimationsAndSkipHalfTime)
        {
            mHasToSetTailsAnimationsAndSkipHalfTime = false;
            SetNextTailsAnimations(mTimeSinceLastTile + mTimeToWalkOneTile / 2);
        }
        foreach (var tail in mVermisTails)
            tail.SetSecondPartAnimationIfNeeded(mTimeSinceLastTile, mTransformState != mLastTransformState);
        SetCurrentPositions();
        if (IsBlockDue)
            mHasToSetAnimationsIfUnBlocked = true;
        else
            SetNextTileAnimations();
        CountDownToPause();
    }

    private void TurnTails()
    {
        for (var i = 0; i < mVermisTails.Count; i++)
            mVermisTails[i].SetOrientation(GetTailOrientation8(i), false);
    }

    public void SetCurrentPositions() => SetPositionsByDisplacement(TileMapElement.TileSize * GetWalkTilePerc());

    /// <summary>Puts every piece that far along its step.</summary>
    public void SetPositionsByDisplacement(float aDistance)
    {
        MoveToPosition(WormPiece.Along(mTilesPath[1], mTilesPath[0], aDistance), true, false);
        for (var i = 0; i < mVermisTails.Count; i++)
            mVermisTails[i].MoveToPosition(WormPiece.Along(mTilesPath[i + 2], mTilesPath[i + 1], aDistance), true, false);
    }

    public Orientation8 GetHeadOrientation8()
    {
        for (var i = 0; !mBlocked && i < mTilesPath.Count - 1; i++)
        {
            if (mTilesPath[i] != mTilesPath[i + 1])
                return GetDirection(mTilesPath[i + 1], mTilesPath[i]);
        }
        return mLastOrientation;
    }

    /// <summary>The way in which that segment will leave the tile it is walking into.</summary>
    public Orientation8 GetTailOrientation8(int i) =>
        !mBlocked && i < mTilesPath.Count - 1 ? GetDirection(mTilesPath[i + 1], mTilesPath[i]) : mVermisTails[i].GetLastOrientation8();

    private static Orientation8 GetDirection(Tile from, Tile to) =>
        from.mPosX < to.mPosX ? Orientation8.Right
        : to.mPosX < from.mPosX ? Orientation8.Left
        : from.mPosY < to.mPosY ? Orientation8.Up
        : Orientation8.Down;

    /// <summary>It halts a step from now.</summary>
    public void PauseVermisAndTailsNextTile() => mHasToPauseNextTail = 2;

    private void CountDownToPause()
    {
        if (mHasToPauseNextTail > 0 && --mHasToPauseNextTail == 0)
            PauseVermisAndTails();
    }

    public void PauseVermisAndTails()
    {
        if (!mHeadIsPaused)
            mPositionWhenAnimationPaused = GetPosition().ToVector2();
        mSprite.PauseAnim();
        mHeadIsPaused = true;
        PauseTailsAnimations();
        mFxWalk.Stop();
        mPhysicsComponent?.ForceNotMovable(true);
    }

    public void ResumeVermisAndTails()
    {
        mPhysicsComponent?.ForceNotMovable(false);
        mSprite.ResumeAnim();
        mHeadIsPaused = false;
        ResumeTailsAnimations();
        mFxWalk.Play();
    }

    public bool IsAnimationPaused() => mTailsArePaused;

    public void PauseTailsAnimations()
    {
        mTailsArePaused = true;
        foreach (var tail in mVermisTails)
            tail.PauseAnimation();
    }

    public void ResumeTailsAnimations()
    {
        mTailsArePaused = false;
        foreach (var tail in mVermisTails)
            tail.ResumeAnimation();
    }
}
