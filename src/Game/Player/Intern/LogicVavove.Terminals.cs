namespace NightShift.Game;

/// <summary>Standing at terminals, and the gestures with which it works devices: by hand or on its tablet.</summary>
public partial class LogicVavove
{
    private LogicTerminal? mCurrentTerminal;
    private LogicTerminal? mLastTerminal;
    private bool mCanActivateTerminal;

    /// <summary>Where a terminal has sent it.</summary>
    private Tile? mReachedTerminalTile;

    /// <summary>A water stream caught it on the way to a terminal.</summary>
    private bool mEnterWaterTongueForTerminalReach;

    /// <summary>The terminal beside it, for the A button of a controller.</summary>
    private LogicTerminal? mTerminalToActivateIfAIsPressed;

    /// <summary>No terminal is being activated by that button.</summary>
    private bool mHasFinishedActivateWhenReachForced = true;

    protected bool mIsActivatingTablet;
    protected ActivateTabletMode mLastTabletMode;
    private bool mHasDoneActivationThisFrame;

    /// <summary>A held gesture is to end when nobody holds it any more.</summary>
    private bool mHasToPressEndIfNoActivation;

    private ActivateTabletMode mPressEndActivationMode;
    private bool mShowTablet;
    private bool mHideTablet;

    private void PreResetTerminals()
    {
        mEnterWaterTongueForTerminalReach = false;
        mHasDoneActivationThisFrame = false;
        mHasToPressEndIfNoActivation = false;
        mIsActivatingTablet = false;
        mTerminalToActivateIfAIsPressed = null;
        mHasFinishedActivateWhenReachForced = true;
        mShowTablet = false;
        mHideTablet = false;
    }

    /// <summary>The terminal says whether the intern stands at it.</summary>
    public void SetIsOnTerminal(LogicTerminal aTerminal, bool aIsOn)
    {
        if (aIsOn)
        {
            if (mCurrentTerminal is not null)
                return;
            mHudManager.CancelIgnoreMoveVavoveForResetConnectable();
            mCurrentTerminal = aTerminal;
            mLastTerminal = aTerminal;
            SetLookAtRotation(aTerminal.GetPosition());
        }
        else if (mCurrentTerminal is not null)
        {
            mLastTerminal = mCurrentTerminal;
            if (ReferenceEquals(mCurrentTerminal, aTerminal))
                mCurrentTerminal = null;
        }
    }

    public bool IsOnTerminal() => mCurrentTerminal is not null;

    public LogicTerminal? GetCurrentTerminal() => mCurrentTerminal;

    public LogicTerminal? GetLastTerminal() => mLastTerminal;

    public HudElement? GetCurrentTerminalHud() => mCurrentTerminal?.GetHudElement();

    public bool IsDoingPuzzle() => mCurrentTerminal is { mHasToEndPuzzle: false } terminal && terminal.IsDoingPuzzle();

    public bool VavoveIsInFrontAndNotDoingPuzzle() => mLastTerminal?.VavoveIsInFrontAndNotDoingPuzzle() ?? false;

    public bool CanActivateTerminal() => mCanActivateTerminal || IsInsideVoid();

    public void SetReachedTerminalTile(Tile? aTile) => mReachedTerminalTile = aTile;

    public Tile? GetReachedTerminalTile() => mReachedTerminalTile;

    /// <summary>Answers true once.</summary>
    public bool HasToDeactivateTerminalReachDueToWaterTongue()
    {
        var hasTo = mEnterWaterTongueForTerminalReach;
        mEnterWaterTongueForTerminalReach = false;
        return hasTo;
    }

    public void CancelEnterWaterTongueForTerminalReach() => mEnterWaterTongueForTerminalReach = false;

    public void SetTerminalToActivateIfAIsPressed(LogicTerminal aTerminal)
    {
        if (mHudManager.IsValidModeForCurrentConnectable() && mHasFinishedActivateWhenReachForced && !IsOnTerminal())
            mTerminalToActivateIfAIsPressed = aTerminal;
    }

    public void SetTerminalToActivateIfAIsPressedToNull()
    {
        mHasFinishedActivateWhenReachForced = true;
        mTerminalToActivateIfAIsPressed = null;
    }

    /// <summary>The A button means the terminal beside it, not the device chosen on the screen.</summary>
    public bool HasToActivateTerminalInsteadCurrentConnectable(bool aIsDown)
    {
        if (!mHudManager.IsValidModeForCurrentConnectable())
            return false;
        if (mTerminalToActivateIfAIsPressed is { mVavoveHasTurnedAfterConnect: false } terminal && !terminal.IsShocked())
        {
            mHasFinishedActivateWhenReachForced = false;
            if (aIsDown)
            {
                terminal.SetActivateWhenReached(false);
                if (terminal.GetHudElement() is { } button)
                {
                    mHudManager.mConnectableOnPressDown = button;
                    mHudManager.LockTouchId(ETouchId.AButton, button);
                }
                HideWalkPositionMarker();
            }
        }
        return !mHasFinishedActivateWhenReachForced;
    }

    /// <summary>Direction keys have to wait: he is stepping up to a terminal, or has his hands at it.</summary>
    private bool IsUsingTerminal => !mHasFinishedActivateWhenReachForced ||
        (!IsDoingPuzzle() && mIsActivatingTablet && mLastTabletMode >= ActivateTabletMode.TerminalOneTime);

    private bool IsHoldingTerminal =>
        !IsDoingPuzzle() && mIsActivatingTablet && mLastTabletMode == ActivateTabletMode.TerminalPressStart && !mHasToPressEndIfNoActivation;

    private void UpdateTerminalForAButton()
    {
        if (mTerminalToActivateIfAIsPressed is { } terminal
            && (IsOnTerminal() || !terminal.VavoveIsInValidTileForPressA()
                || (!mHasFinishedActivateWhenReachForced && !terminal.IsActivatedOnReach())))
            SetTerminalToActivateIfAIsPressedToNull();
    }

    public void ShowTablet() => MoveTablet("ShowTablet", true);

    public void HideTablet() => MoveTablet("HideTablet", false);

    private void MoveTablet(string aAnimation, bool aIsShown)
    {
        if (IsDead())
            return;
        mShowTablet = aIsShown;
        mHideTablet = !aIsShown;
        SetAnimation(aAnimation);
    }

    private static bool IsOneTime(ActivateTabletMode aMode) =>
        aMode is ActivateTabletMode.OneTime or ActivateTabletMode.TerminalOneTime;

    private static bool IsPressStart(ActivateTabletMode aMode) =>
        aMode is ActivateTabletMode.PressStart or ActivateTabletMode.TerminalPressStart;

    /// <summary>A device asks for a gesture; held ones ask again in every frame.</summary>
    public virtual void SetActivateTablet(ActivateTabletMode aMode)
    {
        if (mIsHidden || mIsStandingFromHidden || IsDead() || State == LogicVavoveState.InsideElevator || HasMoved())
            return;
        if (aMode > ActivateTabletMode.TerminalPressEnd)
        {
            mHasDoneActivationThisFrame = true;
            return;
        }
        if (!IsOneTime(aMode) && !IsPressStart(aMode))
        {
            if (!mIsActivatingTablet || !IsDoingPuzzle())
                OweEndOfGesture();
            return;
        }

        mHasDoneActivationThisFrame = true;
        if (!mIsActivatingTablet)
        {
            mCanActivateTerminal = State == LogicState.Idle;
            SetActivateTabletAnimation(aMode);
        }
        else if (IsOneTime(aMode))
        {
            if (!IsOneTime(mLastTabletMode) || mSprite.animationDone)
                SetActivateTabletAnimation(aMode);
            else
                mSprite.SetCurrentFrame(2);
        }
    }

    private void OweEndOfGesture()
    {
        mPressEndActivationMode = mLastTabletMode == ActivateTabletMode.TerminalPressStart
            ? ActivateTabletMode.TerminalPressEnd
            : ActivateTabletMode.PressEnd;
        mHasToPressEndIfNoActivation = IsPressStart(mLastTabletMode);
    }

    public virtual void SetActivateTabletAnimation(ActivateTabletMode aMode)
    {
        mLastTabletMode = aMode;
        mIsActivatingTablet = true;
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        var facing = GetOrientation8();
        SetAnimation(NameOf(aMode), facing, SpriteNamesOrientationMode.XUpDown);
        if (facing is Orientation8.Up or Orientation8.Down)
            SetRegularSize();
        else if (facing is Orientation8.Right or Orientation8.Left)
            mSprite.SetSize(238.5f, 312);
    }

    private static string NameOf(ActivateTabletMode aMode) => aMode switch
    {
        ActivateTabletMode.OneTime => "ActivateTablet",
        ActivateTabletMode.PressStart => "ActivateTabletPressStart",
        ActivateTabletMode.PressEnd => "ActivateTabletPressEnd",
        ActivateTabletMode.TerminalOneTime => "ActivateTerminal",
        ActivateTabletMode.TerminalPressStart => "ActivateTerminalPressStart",
        ActivateTabletMode.TerminalPressEnd => "ActivateTerminalPressEnd",
        _ => "",
    };

    // A held gesture lasts until its end is asked for.
    private void UpdateActivation()
    {
        if (mIsActivatingTablet && !IsPressStart(mLastTabletMode)
            && (mSprite.animationDone || !mSprite.GetCurrentAnimation().Contains("Activate")))
            mIsActivatingTablet = false;
    }

    private void EndHeldActivation()
    {
        var isGestureDone = mSprite.animationDone;
        if (!mHasDoneActivationThisFrame && mHasToPressEndIfNoActivation && mIsActivatingTablet && !IsDead() && isGestureDone)
        {
            mHasToPressEndIfNoActivation = false;
            SetActivateTabletAnimation(mPressEndActivationMode);
        }
        mHasDoneActivationThisFrame = false;
        if (!mIsActivatingTablet || isGestureDone)
            mHasToPressEndIfNoActivation = false;
    }
}
