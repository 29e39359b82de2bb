using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The button of a terminal. While the intern stands there it passes taps and holds on to the group; while he is
/// elsewhere a tap sends him there.
/// </summary>
public class HudElementTerminal : HudElementConnectableButton
{
    private const float SmallSize = 100;
    private const float BigSize = 166;

    /// <summary>With its own small face it grows less under a finger.</summary>
    private const float IdlePressShare = 0.65f;

    /// <summary>Whoever presses for longer from afar wants him to go there and hold it.</summary>
    private const float SecondsToSendHim = 0.35f;

    private LogicTerminal mLogicTerminal = null!;
    private HudElementTerminalExtra mExtraHudElement = null!;
    private HudVavoveController? mHudVavoveController;
    private bool mAllowNextClickEvenIfControlBlocked;

    /// <summary>The next hold begins with a click.</summary>
    private bool mWasNotActivePressed;

    private float mTimeHeldFromAfar;

    /// <summary>A pointer has pressed, and has to let go before it counts again.</summary>
    private bool mHasToPressUpToActivateAgain;

    private bool IsTouched => mHasTouch || mExtraHudElement.IsClickedDownOrStay();

    private bool IsHoldMode => mLogicTerminal.GetConnectableToCopy() is { WorksWhilePressed: true };

    private LogicVavove? Intern => mGameManager.mVavove == null ? null : mGameManager.mVavove;

    public override void Initialize()
    {
        mLogicTerminal = GetComponentInParent<LogicTerminal>()!;
        mExtraHudElement = mLogicTerminal.PressArea;
        base.Initialize();
        mHudManager.ActivateHudElement(this);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mWasNotActivePressed = true;
        mTimeHeldFromAfar = 0;
        mHasToPressUpToActivateAgain = mAllowNextClickEvenIfControlBlocked = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        UpdateClickQuadOffset(Vector3.Zero);
    }

    public void SetSmallHud() => SetBaseSize(SmallSize);

    public void SetBigHud() => SetBaseSize(BigSize);

    public void ForceUpdateClickQuadOffset() => UpdateHudButtonSpritePosition();

    public void AllowHudElementClickEvenIfControlDisabled() => mAllowNextClickEvenIfControlBlocked = true;

    public void CancelAllowHudElementClickEvenIfControlDisabled() => mAllowNextClickEvenIfControlBlocked = false;

    public override bool IsConnectable()
    {
        if (mLogicTerminal.IsRemoteControlled() || mLogicTerminal.VavoveHasTurnedAfterConnect())
            return false;
        if (IsBlockingAnimation() && !(mHudManager.IsCurrentConnectable(mLogicTerminal) && Intern?.GetCurrentTerminalHud() == this))
            return false;
        return mLogicTerminal.IsActivated() || mLogicTerminal.VavoveIsInFrontAndNotDoingPuzzle();
    }

    public override bool IsActivateDeactivate() => mLogicTerminal.VavoveIsInFrontAndNotDoingPuzzle() ||
        mLogicTerminal.GetConnectableToCopy()?.mConnectableActivationMode == ConnectableActivationMode.ActivateDeactivate;

    public override bool IsOverHudElement() => base.IsOverHudElement() || mExtraHudElement.IsOverHudElement();

    public override bool IsOverHudElement(Vector2 position) =>
        base.IsOverHudElement(position) || mExtraHudElement.IsOverHudElement(position);

    public override bool IsPressed() => !mLogicTerminal.IsRemoteControlled() && mLogicTerminal.IsPowered() && IsTouched;

    public override float GetMaxPressButtonIncr() => mLogicTerminal.IsCopyingConnectable()
        ? base.GetMaxPressButtonIncr()
        : (IsPointerClick ? mGameManager.mLARGEPressButtonIncr : mGameManager.mTOUCHPressButtonIncr) * IdlePressShare;

    public override void UpdateIsTouchable() => isTouchable = mExtraHudElement.isTouchable = !mLogicTerminal.IsDestroyed();

    public override bool ActivateCondition() =>
        mExtraHudElement.ActivateCondition() || (!mHasToPressUpToActivateAgain && base.ActivateCondition());

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        CheckIfClickedWhileTimerButton();
        UpdateButtonZoomAndPosition(false);
        if (mLogicTerminal.IsRemoteControlled())
        {
            if (ActivateCondition() && !mLogicTerminal.VavoveIsInValidTileAndHasNotMoved())
                SetActivateWhenReached();
        }
        else if (mAllowNextClickEvenIfControlBlocked || PlayerHasControl())
        {
            UpdatePress();
        }
        if (!IsTouched && IsHoldMode)
            Intern?.SetActivateTablet(ActivateTabletMode.TerminalPressEnd);
        UpdateIsTouchable();
        return currentState;
    }

    private bool PlayerHasControl()
    {
        if (mHudVavoveController == null)
            mHudVavoveController = mHudManager.GetHudElement<HudVavoveController>("HudVavoveController");
        return mHudVavoveController != null && mHudVavoveController.CanClick();
    }

    private void UpdatePress()
    {
        var isNewTouch = HasBeenTouchDown() || mExtraHudElement.HasBeenTouchDown();
        if (isNewTouch)
            mGameManager.ForceHudEffect();
        var isTapped = ActivateCondition();
        if (isTapped && Intern is { } intern && intern.IsOnTerminal() && mLogicTerminal.VavoveHasTurnedAfterConnect())
        {
            intern.SetRotation(mLogicTerminal.GetVavoveOrientationForTerminal());
            mLogicTerminal.CancelHasTurnedAfterConnect();
            mLogicTerminal.ShowButton();
        }
        UpdateHold();
        if (isTapped && mTimeHeldFromAfar < SecondsToSendHim)
            Tap();
        else
            SendWhoeverHoldsFromAfar(isNewTouch);
        SetPressed(IsTouched);
        mHasToPressUpToActivateAgain &= IsTouched;
    }

    private void UpdateHold()
    {
        var isHeld = IsTouched && mLogicTerminal.VavoveIsInValidTileAndHasNotMoved();
        if (isHeld && IsHoldMode)
        {
            if (mWasNotActivePressed)
                mFxButton?.Play();
            Intern!.SetActivateTablet(ActivateTabletMode.TerminalPressStart);
        }
        mWasNotActivePressed = !(isHeld && IsHoldMode);
        if (!isHeld || !mLogicTerminal.IsActivated())
            return;
        mLogicTerminal.SendActivateToActivateWhilePressed();
        LogicTerminal.mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel = true;
    }

    // A press that began at the terminal does not call him back: another finger may have sent him away.
    private void SendWhoeverHoldsFromAfar(bool isNewTouch)
    {
        var before = mTimeHeldFromAfar;
        var isFromAfar = (isNewTouch || before > 0) && IsTouched && mLogicTerminal.IsOnlyForHolding &&
            !mLogicTerminal.VavoveIsInValidTileAndHasNotMoved();
        mTimeHeldFromAfar = isFromAfar ? before + Time.Delta : 0;
        if (before < SecondsToSendHim && mTimeHeldFromAfar >= SecondsToSendHim)
            SetActivateWhenReached();
    }

    private void Tap()
    {
        mHasToPressUpToActivateAgain |= IsPointerClick;
        if (!CanBeActivated() || !mLogicTerminal.IsActivated() || !mLogicTerminal.VavoveIsInValidTileAndHasNotMoved() ||
            !mLogicTerminal.IsCopyingConnectable())
        {
            SetActivateWhenReached();
            return;
        }
        var isHoldMode = IsHoldMode;
        if (!isHoldMode)
            mFxButton?.Play();
        mLogicTerminal.SendActivateOrDeactivateSignalToConnected();
        if (!isHoldMode)
            Intern!.SetActivateTablet(ActivateTabletMode.TerminalOneTime);
        LogicTerminal.mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel = true;
    }

    private void SetActivateWhenReached()
    {
        if (mLogicTerminal.IsDoingPuzzle())
            return;
        Intern?.CancelEnterWaterTongueForTerminalReach();
        if (!mLogicTerminal.SetActivateWhenReached(true))
            Refuse(mLogicTerminal.GetPosition());
    }

    private void SetBaseSize(float side) => mHudButtonInitialSize = new Vector3(new Vector2(side * mGameManager.mDEVICEButtonHudScale), 1);
}
