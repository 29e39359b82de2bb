/*
 * Turns touches into camera movement through a small state machine. UpdateState runs the handler
 * of the current state, which returns the next one, and ChangeState runs what has to happen on
 * entry. A touch leads from Idle to CanMoveVavove, which waits until the press proves to be a
 * drag, a pinch or neither. CenterCam and the far view can also be requested through public
 * methods. The handlers share the touch slots in mClicksInfo, the place and id saved by
 * SaveLastClickPosition, and the distance a pinch starts from, which must be set before the state
 * changes.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The full-screen element through which the player moves the camera: one finger drags the level, two pinch it into
/// the far view and back. Every touch also goes on to the elements below.
/// </summary>
public partial class HudMapController : HudElement
{
    /// <summary>
    /// These numbers share one range with those of LogicState, since State and the switches take
    /// both. A new state needs a number of its own, an entry in InitializeValidStates, and a case
    /// in UpdateState and ChangeState.
    /// </summary>
    public sealed class LogicHudMapControllerState : LogicState
    {
        public const int CanMoveVavove = 2;
        public const int ZoomMap = 4;
        public const int CenterCam = 5;
        public const int FarView = 6;
        public const int MoveMapTouch = 8;
    }

    /// <summary>Seconds after which a held press is a drag, unless the time is ignored.</summary>
    public float mMaxTimeForClick = 1;

    /// <summary>A finger that moved further than this, in HUD units, drags.</summary>
    public float mMaxDisplacementForClick;

    /// <summary>
    /// While this is true only distance makes a drag. ResetLevel sets it back to true, so a level
    /// that wants the time to count has to say so after the reset.
    /// </summary>
    public bool mIgnoreTime = true;

    private float mCurrentTimeSinceClickDown;
    /// <summary>
    /// Where the finger was when the press began; the distance that makes a drag is measured from
    /// here.
    /// </summary>
    private Vector2 mLastClickPosition;
    /// <summary>
    /// Zoom at the end of the last drag update. A different zoom at the next one means something
    /// else has changed it, and the drag ends.
    /// </summary>
    private float mLastZoomFactor;
    /// <summary>
    /// Keeps a press from becoming a drag; the checks that let a pinch begin don't read it.
    /// </summary>
    public bool mMovementBlocked;
    /// <summary>
    /// The finger the press began with. UpdatePress gives up when the first slot holds another one.
    /// </summary>
    private ETouchId mLastLockedID = ETouchId.None;
    private HudCantControl? mHudCantControl;
    /// <summary>
    /// Null outside levels with a fire character, which also means that the player can't be
    /// steering it.
    /// </summary>
    private LogicFire? mFire;

    public override void Initialize()
    {
        base.Initialize();
        // DPI over pixel height is one over the screen's height in inches, so a smaller screen
        // asks for more HUD units. With 400 DPI and 1080 pixels it is 0.370 / 0.0889 * 10, about
        // 41.7 units.
        mMaxDisplacementForClick = mGameManager.GetScreenDPI() / Screen.Height / 0.08888889f * 10;
        mLastDisplacements = new Vector2[numberOfAccelerationSamples];
        mMovementBlocked = false;
        SetZoomFingerDistanceByDevice();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetZoomFingerDistanceByDevice();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        // A press that outlasts the reset no longer matches this id, so UpdatePress sends it to
        // Idle to begin again.
        mLastLockedID = ETouchId.None;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mLastClickPosition = mHudManager.GetHudCenter();
        // Without this, a reset during the glide back would leave the flag set until the far view
        // is next entered.
        mDoingEndFarViewTransition = false;
        SetAccelerationToZero();
        mMovementBlocked = false;
        mIgnoreTime = true;
        // Looked up once and kept for later levels. If there is no such element the field stays
        // null and ShowCantControl does nothing.
        if (mHudCantControl == null)
            mHudCantControl = mHudManager.GetHudElement("HudCantControl") as HudCantControl;
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mFire = null;
    }

    /// <summary>The level has a fire character that the player may come to steer.</summary>
    public void SetFire(LogicFire aFire) => mFire = aFire;

    public override bool CanClick(ETouchId touchId) => touchId != ETouchId.Touch_Click && base.CanClick(touchId);

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicHudMapControllerState.CanMoveVavove, LogicHudMapControllerState.MoveMapTouch,
            LogicHudMapControllerState.ZoomMap, LogicHudMapControllerState.CenterCam, LogicHudMapControllerState.FarView);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Done before any handler and in every state, so a pinch is free again in the same update
        // in which one of its fingers lifts.
        mIsPinchSpent &= mTouchCount >= 2;
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicHudMapControllerState.CanMoveVavove => UpdatePress(),
            LogicHudMapControllerState.MoveMapTouch => UpdateDrag(),
            LogicHudMapControllerState.ZoomMap => UpdatePinch(),
            LogicHudMapControllerState.CenterCam => UpdateCentering(),
            LogicHudMapControllerState.FarView => UpdateFarView(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // Set again on each change of state, because touches have to reach the elements below in
        // all of them.
        canClickThrough = true;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: LetGo(); break;
            case LogicHudMapControllerState.CanMoveVavove: EnterPress(); break;
            case LogicHudMapControllerState.MoveMapTouch: EnterDrag(); break;
            case LogicHudMapControllerState.ZoomMap: EnterPinch(); break;
            case LogicHudMapControllerState.CenterCam: EnterCentering(); break;
            case LogicHudMapControllerState.FarView: EnterFarView(); break;
        }
    }

    /// <summary>Brings the intern back into view.</summary>
    public void CenterCamToVavove() => SetNewState(To(LogicHudMapControllerState.CenterCam));

    public bool MapControllerIsCenteringCam() => IsInState(LogicHudMapControllerState.CenterCam);

    public void BlockCameraController() => mMovementBlocked = true;

    public void UnBlockCameraController() => mMovementBlocked = false;

    public bool IsMovementBlocked() => mMovementBlocked;

    public void SetIgnoreTimeForMapDisplacement(bool aIgnoreTime) => mIgnoreTime = aIgnoreTime;

    public float GetMaxDisplacementForClick() => mMaxDisplacementForClick;

    public void ShowHudCantControl() => ShowCantControl(false);

    /// <summary>The player is dragging, or would be if the camera were free.</summary>
    public bool MoveMapConditionsTouch() => FinishedTransitionOrWasDueToMove() && MoveMapConditionsTouchExceptCameraTransition();

    public bool EndMoveMapConditions() => IsInState(LogicState.Idle) || IsInState(LogicHudMapControllerState.CanMoveVavove);

    public bool EndMoveMapConditionsTouch() => !mHasTouch || mCameraManager.IsDoingPositionTransition();

    public bool IsMovingDrag() => IsInState(LogicHudMapControllerState.MoveMapTouch);

    /// <summary>A pointer at the edge of the screen doesn't scroll it here: fingers drag.</summary>
    public bool IsMovingMapBorders(out Orientation8 oDirection)
    {
        oDirection = Orientation8.Default;
        return false;
    }

    public void SetRestrictMoveMapBorders(bool aRestricted, Vector2 aVector) { }

    private bool IsInState(int state) => State == state;

    /// <summary>
    /// Ends both movement and locks. EnterIdle differs in calling CalculateAcceleration, so that
    /// UpdateIdle has a movement to carry on after a drag.
    /// </summary>
    private void LetGo()
    {
        SetAccelerationToZero();
        ClearLockedIds();
    }

    private void EnterIdle()
    {
        mCurrentTimeSinceClickDown = 0;
        CalculateAcceleration();
        ClearLockedIds();
    }

    private StatePair UpdateIdle()
    {
        UpdateMovementByAcceleration();
        if (!mHasTouch)
        {
            if (MoveMapConditionsTouchExceptCameraTransition())
                ShowCantControl(false);
            return currentState;
        }
        // Place and finger must be saved before the press begins, since UpdatePress compares both
        // with the current touch.
        SaveLastClickPosition();
        SetAccelerationToZero();
        return To(LogicHudMapControllerState.CanMoveVavove);
    }

    private void EnterPress()
    {
        mCurrentTimeSinceClickDown = 0;
        LetGo();
    }

    // A press that may still become a tap, a drag or a pinch.
    private StatePair UpdatePress()
    {
        UpdateClickTime();
        // Another finger has taken the first slot, so the saved place says nothing about it; Idle
        // starts a new press with the right one.
        if (mClicksInfo[0].mHasClickInfo && mClicksInfo[0].mTouchId != mLastLockedID)
            return To(LogicState.Idle);
        if (MoveMapConditionsTouch())
        {
            SaveLastClickPosition();
            LockAgain(0);
            return To(LogicHudMapControllerState.MoveMapTouch);
        }
        // A drag is tested first, so two fingers of which the first has already gone far enough
        // start as a drag, and UpdateDrag hands them on to the pinch.
        if (FinishedTransitionOrWasDueToMove() && mTouchCount > 1)
        {
            SaveLastClickPosition();
            // EnterPinch leaves this distance alone, so a stale one would make the zoom jump at
            // the first ZoomMap.
            mInitialZoomFingerDistance = GetCurrentFingerDistance(0, 1);
            return To(LogicHudMapControllerState.ZoomMap);
        }
        if (mHasTouchUp)
        {
            SetAccelerationToZero();
            return To(LogicState.Idle);
        }
        if (!mHasTouch)
            return To(LogicState.Idle);
        // The same conditions failed above only because of the camera's transition, so the player
        // is told that the camera is the reason.
        if (MoveMapConditionsTouchExceptCameraTransition())
            ShowCantControl(true);
        return currentState;
    }

    private void EnterDrag()
    {
        TakeCamera();
        mCurrentTimeWithoutMovingMap = 0;
        // Gives the first UpdateDrag something to compare with; an old value would end the drag at
        // once.
        mLastZoomFactor = mCameraManager.mZoom;
        // The game manager asks for the state.
        currentState = To(LogicHudMapControllerState.MoveMapTouch);
        mGameManager.UpdateIsMovingCamera();
    }

    private StatePair UpdateDrag()
    {
        // Repeated at each update, so that the touch stays with the camera even if it was locked
        // elsewhere in between.
        LockAgain(0);
        UpdateClickTime();
        if (!mHasTouch || mCameraManager.IsDoingPositionTransition() || mCameraManager.mZoom != mLastZoomFactor)
            return To(LogicState.Idle);
        // Exactly two: with three or more fingers the drag goes on, whereas a press turns into a
        // pinch from two upwards.
        if (mTouchCount == 2)
        {
            mInitialZoomFingerDistance = GetCurrentFingerDistance(0, 1);
            return To(LogicHudMapControllerState.ZoomMap);
        }
        if (MayMoveCamera())
            MoveMap();
        // Read after MoveMap, so a zoom changed by the move itself doesn't count as a change from
        // outside.
        mLastZoomFactor = mCameraManager.mZoom;
        return currentState;
    }

    private void EnterCentering()
    {
        // There must be an intern when this state is entered; without one this throws.
        mGameManager.mVavove!.ForceFollowCamera();
        SetAccelerationToZero();
    }

    private StatePair UpdateCentering()
    {
        if (mCameraManager.IsDoingPositionTransition())
            return currentState;
        // Entering the state made the camera follow the intern, which has to stop before the
        // player can move it freely.
        mCameraManager.CameraStopFollowTarget();
        return To(LogicState.Idle);
    }

    /// <summary>
    /// True when the camera rests, and also when its movement may be interrupted: it was bringing
    /// back a target off the screen, or it is following the fire.
    /// </summary>
    private bool FinishedTransitionOrWasDueToMove()
    {
        if (mCameraManager.CameraHasFinishedTransition() || mCameraManager.LastTransitionWasDueToTargetOutOfScreen())
            return true;
        var followed = mCameraManager.GetCameraFollowTarget();
        return followed != null && followed.mType == InGameType.Fire;
    }

    private bool MayMoveCamera() =>
        FinishedTransitionOrWasDueToMove() && mGameManager.GetCanControlCamera() && mGameManager.mCanControlMainPlayer;

    private bool MoveMapConditionsTouchExceptCameraTransition()
    {
        if (mCameraManager.IsFarViewActive() || mMovementBlocked || !mGameManager.GetCanControlCamera() || IsInternAtPuzzle())
            return false;
        if (!HasFinger(0) || mClicksInfo[0].mClickPhase == EClickPhase.UP)
            return false;
        // UpdateClickTime caps the time at exactly mMaxTimeForClick, so this has to be >=; with >
        // holding still would never become a drag.
        if (!mIgnoreTime && mCurrentTimeSinceClickDown >= mMaxTimeForClick)
            return true;
        return Vector2.Distance(GetDragPosition(), mLastClickPosition) > mMaxDisplacementForClick;
    }

    private bool IsInternAtPuzzle() => mGameManager.mVavove != null && mGameManager.mVavove.IsDoingPuzzle();

    /// <summary>
    /// A slot may also hold the ids Touch_Click and Touch_Drag, which don't count as fingers here.
    /// </summary>
    private bool HasFinger(int slot) =>
        mClicksInfo[slot].mHasClickInfo && mClicksInfo[slot].mTouchId is not (ETouchId.Touch_Click or ETouchId.Touch_Drag);

    /// <summary>
    /// The second slot is used only when it has a finger and the first has none; with no finger at
    /// all it is the first slot's position.
    /// </summary>
    private Vector2 GetDragPosition() => mClicksInfo[!HasFinger(0) && HasFinger(1) ? 1 : 0].mClickPosition;

    /// <summary>
    /// With no finger in either slot the position is still taken but the id stays the old one.
    /// </summary>
    private void SaveLastClickPosition()
    {
        mLastClickPosition = GetDragPosition();
        if (HasFinger(0))
            mLastLockedID = mClicksInfo[0].mTouchId;
        else if (HasFinger(1))
            mLastLockedID = mClicksInfo[1].mTouchId;
    }

    private void UpdateClickTime() =>
        mCurrentTimeSinceClickDown = MathF.Min(mMaxTimeForClick, mCurrentTimeSinceClickDown + Time.Delta);

    // The touch belongs to the camera from now on, whatever it slides over. One that lifts would never let go again.
    private void LockAgain(int slot)
    {
        // Skipping empty slots here lets LockAllAgain go through all of them without checks of its
        // own.
        if (!mClicksInfo[slot].mHasClickInfo || mClicksInfo[slot].mClickPhase == EClickPhase.UP)
            return;
        var touch = mClicksInfo[slot].mTouchId;
        mHudManager.UnlockTouchId(touch);
        mHudManager.LockTouchId(touch, this);
    }

    private void LockAllAgain()
    {
        for (var i = 0; i < mClicksInfo.Length; i++)
            LockAgain(i);
    }

    private void TakeCamera()
    {
        mCameraManager.CameraStopFollowTarget();
        SetAccelerationToZero();
    }

    private void ShowCantControl(bool aIsDueToCamera)
    {
        if (mHudCantControl != null)
            mHudCantControl.Show(aIsDueToCamera);
    }
}
