/*
 * Runs the far view as one state of the controller. EnterFarView saves the camera's position and
 * zoom and starts the glide out, after which UpdateFarView watches for a pinch. The methods that
 * return to a zoom or to the intern end in GlideBack, which starts the camera moving and sets
 * mDoingEndFarViewTransition but leaves the state alone. UpdateFarView goes to Idle once that
 * glide has finished, while EndFarView goes there at once.
 */
using System.Numerics;

namespace NightShift.Game;

// The whole level at once: gliding out, resting, and gliding back.
public partial class HudMapController
{
    private Vector3 mPositionBeforeFarView;
    private float mZoomBeforeFarView;
    public float mRealZoomBeforeFarView;
    /// <summary>
    /// Stays set until the far view is entered again, so an intern who walked and then stopped
    /// still counts as moved.
    /// </summary>
    private bool mVavoveMovedDuringFarView;
    private bool mDoingEndFarViewTransition;
    private bool mHasToCalculateStartFarviewFingerDistance;

    public void SetFarViewState()
    {
        if (!mCameraManager.mFarViewBlocked)
            SetNewState(To(LogicHudMapControllerState.FarView));
    }

    /// <summary>At once, wherever the camera is.</summary>
    public void EndFarView()
    {
        // Going straight to Idle skips the end of UpdateFarView, so the unpausing done there has
        // to happen here too.
        UnpauseIfPaused();
        SetAccelerationToZero();
        SetNewState(To(LogicState.Idle));
    }

    public bool IsFarViewModeOn() => IsInState(LogicHudMapControllerState.FarView);

    public bool IsFarViewState() => IsFarViewModeOn();

    public bool IsDoingBackToFarView() => IsFarViewModeOn() && mDoingEndFarViewTransition;

    public float GetZoomBeforeFarView() => mZoomBeforeFarView;

    public float GetRealZoomBeforeFarView() => mRealZoomBeforeFarView;

    public Vector3 GetPositionBeforeFarView() => GetSteeredPosition();

    /// <summary>Back to where the camera was, or to whom the player steers if that one has walked since.</summary>
    public void ReturnToZoomBeforeFarView()
    {
        // The saved position is used only if the intern is steered and hasn't walked, and the last
        // camera move wasn't made for a target off the screen.
        var hasStayed = !IsSteeringFire && !mVavoveMovedDuringFarView && !mCameraManager.LastTransitionWasDueToTargetOutOfScreen();
        ReturnToZoomBeforeFarView(mCameraManager.mFarViewSpeed, hasStayed ? mPositionBeforeFarView : GetSteeredPositionOrNode());
    }

    /// <summary>
    /// The given speed counts only while the fire is steered; otherwise the camera manager's far
    /// view speed replaces it.
    /// </summary>
    public void ReturnToZoomBeforeFarView(float aSpeed) =>
        ReturnToZoomBeforeFarView(IsSteeringFire ? aSpeed : mCameraManager.mFarViewSpeed, GetSteeredPositionOrNode());

    /// <summary>
    /// Zooms to the camera manager's default, whereas ReturnToVavoveAfterFarView uses the zoom
    /// saved on entry.
    /// </summary>
    public void ReturnToZoomBeforeFarView(float aSpeed, Vector3 aPosition) => GlideBack(aPosition, mCameraManager.Default(), aSpeed);

    public void ReturnToVavoveAfterFarView() => ReturnToVavoveAfterFarView(mCameraManager.mFarViewSpeed);

    public void ReturnToVavoveAfterFarView(float aSpeed) => GlideBack(GetSteeredPosition(), mZoomBeforeFarView, aSpeed);

    private void EnterFarView()
    {
        mVavoveMovedDuringFarView = false;
        SetAccelerationToZero();
        // Position and zoom have to be read before DoFarViewTransition sends the camera elsewhere.
        mPositionBeforeFarView = mCameraManager.GetCameraPosition();
        mZoomBeforeFarView = mCameraManager.GetCameraZoom();
        mRealZoomBeforeFarView = mCameraManager.mZoom;
        mCameraManager.DoFarViewTransition();
        mDoingEndFarViewTransition = false;
        mHasToCalculateStartFarviewFingerDistance = true;
        mLastFingerDifference = -1;
        mGameManager.ForceHudEffect();
    }

    private StatePair UpdateFarView()
    {
        var intern = mGameManager.mVavove;
        if (!IsSteeringFire && intern != null && intern.HasMoved() && !intern.IsDontMoveCameraFollowActive())
            mVavoveMovedDuringFarView = true;
        if (!mDoingEndFarViewTransition)
        {
            UpdatePinchInFarView();
            return currentState;
        }
        if (!mCameraManager.CameraHasFinishedTransition())
            return currentState;
        UnpauseIfPaused();
        return To(LogicState.Idle);
    }

    private void UpdatePinchInFarView()
    {
        // The pinch that opened the far view is still spent here, so it can't close it as well;
        // the next one is measured afresh.
        if (mTouchCount < 2 || mIsPinchSpent)
        {
            mHasToCalculateStartFarviewFingerDistance = true;
            return;
        }
        if (mCameraManager.mFarViewBlocked || !mCameraManager.CameraHasFinishedTransition())
            return;
        if (mHasToCalculateStartFarviewFingerDistance)
        {
            mStartZoomFingerDistanceInInches = GetCurrentFingerDistanceInInches(0, 1);
            mHasToCalculateStartFarviewFingerDistance = false;
        }
        // Spreading and closing both lead back. With a limit of 0.08 the touches are locked once
        // the distance between the fingers has changed by more than 0.032 inches, and the return
        // starts beyond 0.16, because GetPinchInInches halves the change.
        var difference = MathF.Abs(GetPinchInInches());
        if (difference > LockShare * mZoomInINCHESFingerDistance)
            LockAllAgain();
        if (difference <= mZoomInINCHESFingerDistance)
            return;
        mIsPinchSpent = true;
        ReturnToZoomBeforeFarView();
    }

    private void GlideBack(Vector3 position, float zoom, float speed)
    {
        // While the far view is blocked no glide starts and mDoingEndFarViewTransition keeps its
        // value.
        if (mCameraManager.mFarViewBlocked)
            return;
        mCameraManager.CameraSetTransitionInGame(position, zoom, speed, aTransitionZoomDependsOnPosition: false);
        mGameManager.ForceHudEffect();
        mDoingEndFarViewTransition = true;
    }

    // A script that hides the intern's arrow has given the player the fire to steer.
    private bool IsSteeringFire => mFire != null && LuaModule.GetInstance().mForceHideVavoveOutOfScreen;

    private Vector3 GetSteeredPosition()
    {
        LogicInGame? steered = IsSteeringFire ? mFire : mGameManager.mVavove;
        // With nobody to steer, the place saved on entry is the answer.
        return steered == null ? mPositionBeforeFarView : steered.GetPosition();
    }

    private Vector3 GetSteeredPositionOrNode()
    {
        var node = IsSteeringFire || mGameManager.mVavove == null ? null : mGameManager.mVavove.GetNodeToFollow();
        return node == null ? GetSteeredPosition() : node.GetPosition();
    }

    private void UnpauseIfPaused()
    {
        if (mGameManager.mGamePaused)
            mGameManager.UnPauseWithoutMenu();
    }
}
