using System.Numerics;

namespace NightShift.Game;

// Walking where it is sent, waiting for whoever is in the way, and taking the camera along while the player steers it.
public partial class LogicFire
{
    /// <summary>Frames of standing after which setting off again calls the camera.</summary>
    private const int FramesToCountAsStanding = 60;

    /// <summary>Called once a complete way has been found; a partial one is looked over again at its end.</summary>
    private bool mHasFoundNonIntermediatePathfindWhenDoingWalkToPosition;
    private LogicInGame? mWalkToPositionTarget;

    /// <summary>Nobody can be sent to its tile.</summary>
    protected bool mHasToBlockTileForClick;

    /// <summary>The next idle look starts afresh.</summary>
    protected bool mIsIdleStart;

    private bool mIgnoreAutoCamera;

    /// <summary>The camera comes along, until the player moves it.</summary>
    private bool mLastMovedFire;
    private int mMovedFireLastFrame;

    protected int WalkMask =>
        mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskBlockedCharacters;

    public override void WalkToPosition(LogicInGame aTarget)
    {
        base.WalkToPosition(aTarget);
        mWalkToPositionTarget = aTarget;
        mHasFoundNonIntermediatePathfindWhenDoingWalkToPosition = false;
    }

    public void StartIgnoreFireCamera()
    {
        mIgnoreAutoCamera = true;
        mCameraManager.CameraStopFollowTarget();
    }

    public void EndIgnoreFireCamera() => mIgnoreAutoCamera = false;

    /// <summary>It follows a path, and its next tile is free.</summary>
    public bool HasMoved() => HasPathfind() && NextTileIsValidForWalk(mPath!.GetTileIAmGoing(false));

    /// <summary>The tile that cannot be tapped because it stands there.</summary>
    public Tile? GetBlockingTile() => mHasToBlockTileForClick ? GetCurrentTile() : null;

    public bool NextTileIsValidForWalk(Tile? aTile) => mGameManager.mIsGodModeActive
        || (aTile is not null && !TileDangers.IsDangerous(aTile) && !TileHas(aTile, WalkMask | mGameManager.LayerMaskCharacters));

    protected virtual bool ProcessPathfindIfNextTileIsValid() => StepIfNextTileIsFree();

    protected virtual void SetWalkAnimation()
    {
        mIsIdleStart = true;
        if (_fxWalk is { } steps && !steps.IsPlaying())
            steps.Play();
        PlayWalk();
    }

    protected virtual void SetIdleAnimation()
    {
        _fxWalk?.Stop();
        mIsIdleStart = false;
        mSprite.SetAnimation(mSpeakMode.GetIdleName(mSprite, "Fire"), GetOrientation8(), _orientationMode, this);
    }

    private void PlayWalk()
    {
        mSprite.SetStringToRemoveForTurns("");
        mSprite.SetAnimation("Walk", GetOrientation8(), _orientationMode, this);
    }

    private void UpdateOrder()
    {
        mMovedFireLastFrame = HasMoved() ? FramesToCountAsStanding : Math.Max(0, mMovedFireLastFrame - 1);
        if (mWalkToPositionTarget != null && ReferenceEquals(mWalkToPositionTarget.GetCurrentTile(), GetCurrentTile()))
            mWalkToPositionTarget = null;
    }

    private void EnterIdle()
    {
        mHasFoundNonIntermediatePathfindWhenDoingWalkToPosition = false;
        mPhysicsMovableGuided?.Enable();
        mSprite.Enable();
        mHasToBlockTileForClick = true;
        SetIdleAnimation();
    }

    private StatePair UpdateIdle()
    {
        if (!mHasFoundNonIntermediatePathfindWhenDoingWalkToPosition && mWalkToPositionTarget != null)
        {
            if (HasNonIntermediatePathfind())
                mHasFoundNonIntermediatePathfindWhenDoingWalkToPosition = true;
            else if (!IsSearchingPathfind())
                WalkToPosition(mWalkToPositionTarget);
        }
        SetIdleAnimation();
        return HasPathfind() ? To(LogicFireState.Walk) : currentState;
    }

    // Somebody in the way sends it back to idle, which walks on as soon as the tile is free.
    private StatePair UpdateWalk()
    {
        var hasStepped = WalkOrWait();
        if (IsSearchingPathfind() || (hasStepped && HasPathfind()))
            return currentState;
        SetDirectionAfterWalkIfNeeded();
        return To(LogicState.Idle);
    }

    /// <summary>One frame of walking; false when the next tile isn't free.</summary>
    protected bool WalkOrWait()
    {
        if (ProcessPathfindIfNextTileIsValid())
        {
            if (HasMoved())
                SetWalkAnimation();
            else
                SetIdleAnimation();
            mHasToBlockTileForClick = false;
            return true;
        }
        _fxWalk?.Stop();
        SetIdleAnimation();
        mHasToBlockTileForClick = true;
        return false;
    }

    private void UpdateCameraFollow()
    {
        if (!mHudManager.ControllingFire() || !CameraFollowConditions() || mIgnoreAutoCamera || IsFollowed)
            return;
        mCameraManager.CameraFollowTarget(this, mCameraManager.GetCameraZoom(), mCameraManager.mFast);
        mCameraManager.CameraStopFollowTargetOnceReached();
        mCameraManager.SetLastTransitionWasDueToTargetOutOfScreen();
    }

    private bool IsFollowed => mCameraManager.GetCameraFollowTarget() == this;

    private bool CameraFollowConditions()
    {
        if (mGameManager.mIsMovingCamera)
        {
            if (IsFollowed)
                mCameraManager.CameraStopFollowTarget();
            mLastMovedFire = false;
            return false;
        }
        if (HasMoved() && mMovedFireLastFrame == 0)
            mLastMovedFire = true;
        if (!mLastMovedFire || mHudManager.GetAvoidIgnoreTerminalWhenControllingFire()
            || !mGameManager.CanMoveCameraConditions(true) || mCameraManager.IsFarViewActive())
            return false;
        var middle = new Vector2(0.65f, 0.55f / mCameraManager.mAspectRatio);
        return !mHudManager.IsWorldAreaInScreenQuad(GetPosition(), mSprite.GetSize(), false, middle);
    }
}
