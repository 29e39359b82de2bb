using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The mouse pointer as the game draws it: its shape tells what a press would do, or that one was refused. It belongs
/// to the pointer mode; keys and gamepads put the game into the focus mode, where it is away.
/// </summary>
public partial class LogicCursor : LogicComponent
{
    public sealed class LogicCursorState : LogicState
    {
        public const int Hover = 2;
        public const int CantWalk = 3;
        public const int Scroll = 4;
        public const int Press = 5;
        public const int Move = 6;
    }

    private const float SecondsOfRefusal = 0.4f;

    private HudManager mHudManager = null!;
    private CameraManager mCameraManager = null!;
    private HudPause? mHudPause;
    private HudMapController? mHudMapController;
    private HudVavoveController? mHudVavoveController;
    private HudCantControl? mHudCantControl;

    private bool mCursorModeActive = true;
    private bool mIsOverValidHudElement;
    private Orientation8 mMoveMapBordersOrientation = Orientation8.Default;
    private float mCurrentTime;
    private bool mHasTouchedUpAfterCantWalk;
    private bool mCantWalkDueToClickBlocker;

    public override void Initialize()
    {
        base.Initialize();
        mHudManager = HudManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        InitializeLooks();
        ActivateCursorMode();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicCursorState.Hover, LogicCursorState.CantWalk, LogicCursorState.Scroll, LogicCursorState.Press,
            LogicCursorState.Move);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mHudPause = mHudManager.GetHudElement<HudPause>("HudPause");
        mHudMapController = mHudManager.GetHudElement<HudMapController>("HudMapController");
        mHudVavoveController = mHudManager.GetHudElement<HudVavoveController>("HudVavoveController");
        mHudCantControl = mHudManager.GetHudElement<HudCantControl>("HudCantControl");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        HudElementWalkClickBlocker.sHasTouchedWalkClickBlockerThisFrame = false;
        mFramesToBecomeActive = 0;
        mHiddenWhenPlaying = mIgnorePauseHiddenForCursor = false;
    }

    /// <summary>The pointer of a television is in use. Here a mouse counts as a finger.</summary>
    public bool GetCursorModeActive() => GameManager.IsTVMode && mCursorModeActive;

    /// <summary>Keys or a gamepad steer: the focus stays where they put it.</summary>
    public bool IsFocusModeActive => !mCursorModeActive;

    public void ActivateCursorMode()
    {
        if (mCursorModeActive)
            return;
        mCursorModeActive = true;
        TellModeChange();
    }

    public void DeactivateCursorMode()
    {
        if (!mCursorModeActive)
            return;
        mHudManager.SetFocusOnDeactivateCursorMode();
        var focused = mHudManager.GetFocusedElement();
        mCursorModeActive = false;
        TellModeChange();
        if (mHudVavoveController != null)
            mHudVavoveController.CancelPressedNonClickable();
        if (focused == null)
            return;
        mHudManager.SetFocusedElementToNull();
        mHudManager.SetFocus(focused, false);
    }

    /// <summary>Shows for a moment that the click was refused.</summary>
    public void ForceCantClick() => SetNewState(To(LogicCursorState.CantWalk));

    public bool IsMovingDrag() => State == LogicCursorState.Move;

    /// <summary>It pushes the map.</summary>
    public bool IsOnBorders() => State == LogicCursorState.Scroll;

    /// <summary>The device's button that a click would reach. While keys steer, the pointer only lies about.</summary>
    public HudElement? UpdateMouseOver()
    {
        if (IsFocusModeActive)
        {
            mIsOverValidHudElement = false;
            return null;
        }
        var device = mHudManager.FindUnderPointer(2, true, false);
        mIsOverValidHudElement = device != null || mHudManager.FindUnderPointer(0, true, true) != null;
        return device;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        var isPressed = mHudManager.HasBeenPressedClick() || Input.IsMouseDown(0);
        return State switch
        {
            LogicState.Idle or LogicCursorState.Hover when isPressed => OnPress(),
            LogicState.Idle or LogicCursorState.Hover => IsScrolling() ? To(LogicCursorState.Scroll) : Rest,
            LogicCursorState.CantWalk => UpdateRefusal(isPressed),
            LogicCursorState.Scroll => isPressed ? OnPress() : IsScrolling() ? currentState : Rest,
            LogicCursorState.Press => isPressed ? OnPress() : IsScrolling() ? To(LogicCursorState.Scroll) : Rest,
            LogicCursorState.Move => IsDragging ? currentState : IsRefused() ? To(LogicCursorState.CantWalk) : Rest,
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState == LogicState.Deactivated)
            return;
        ShowState(newState.mainState);
        switch (newState.mainState)
        {
            case LogicCursorState.CantWalk: EnterRefusal(); break;
            case LogicCursorState.Move: EnterMove(); break;
        }
    }

    private void EnterMove()
    {
        // The game manager asks for the state.
        currentState = To(LogicCursorState.Move);
        mGameManager.UpdateIsMovingCamera();
    }

    private StatePair Rest => mIsOverValidHudElement ? To(LogicCursorState.Hover) : To(LogicState.Idle);

    private StatePair OnPress() =>
        IsDragging ? To(LogicCursorState.Move) : IsRefused() ? To(LogicCursorState.CantWalk) : To(LogicCursorState.Press);

    private void EnterRefusal()
    {
        mCantWalkDueToClickBlocker = HudElementWalkClickBlocker.sHasTouchedWalkClickBlockerThisFrame;
        mHasTouchedUpAfterCantWalk = false;
        mCurrentTime = SecondsOfRefusal;
    }

    // The refusal stays for a moment, and for as long as the button is held.
    private StatePair UpdateRefusal(bool isPressed)
    {
        mHasTouchedUpAfterCantWalk |= !isPressed;
        var isBlocked = HudElementWalkClickBlocker.sHasTouchedWalkClickBlockerThisFrame;
        HudElementWalkClickBlocker.sHasTouchedWalkClickBlockerThisFrame = false;
        if (mHasTouchedUpAfterCantWalk && isPressed)
        {
            if (IsDragging)
                return To(LogicCursorState.Move);
            if (!IsRefused() && !mCantWalkDueToClickBlocker)
                return To(LogicCursorState.Press);
        }
        mCurrentTime -= Time.Delta;
        if (mCurrentTime > 0)
            return currentState;
        if (IsScrolling())
            return To(LogicCursorState.Scroll);
        return mIsOverValidHudElement || (mHasTouchedUpAfterCantWalk && !isBlocked) ? Rest : currentState;
    }

    private bool IsScrolling() => mHudMapController != null && mHudMapController.IsMovingMapBorders(out mMoveMapBordersOrientation) &&
        mGameManager.GetCurrentGameState() == GameState.Playing;

    private bool IsDragging => mHudMapController != null && mHudMapController.IsMovingDrag();

    private bool IsRefused() => (mHudVavoveController != null && mHudVavoveController.HasPressedNonClickable()) ||
        (mHudCantControl != null && mHudCantControl.IsActive()) ||
        HudElementWalkClickBlocker.sHasTouchedWalkClickBlockerThisFrame;

    private void TellModeChange()
    {
        LuaModule.GetInstance().OnSwitchModeChange();
        mHudManager.OnSwitchModeChange();
        InputManager.GetInstance().ForceOnTvDistanceChanged();
    }
}
