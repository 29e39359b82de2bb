namespace NightShift.Game;

/// <summary>
/// Base of every device that takes part in signals. It has a colour group, two latches, power, remote control and
/// perhaps a button; what its function is, and what the latches do to it, is up to each device.
/// </summary>
public partial class LogicConnectable : LogicInGame
{
    public class LogicConnectableState : LogicState
    {
        /// <summary>Without power.</summary>
        public const int Disconnected = 2;

        protected LogicConnectableState() { }
    }

    /// <summary>Starts with its function off.</summary>
    public bool mDefaultNotActivated = true;

    /// <summary>Has no power after a reset.</summary>
    public bool mStartsDisconnected;

    /// <summary>Is driven from elsewhere after a reset, and starts with its function on.</summary>
    public bool mStartsRemote;

    /// <summary>The door is open, the shower runs.</summary>
    public bool mIsFunctionActivated;

    public bool mIsPowered;

    /// <summary>Broken: neither gains nor loses power.</summary>
    public bool mIgnorePowerOff;

    /// <summary>Its own button sends nothing.</summary>
    public bool mIsRemoteControlled;

    /// <summary>Set by switches and sensors on what they drive; every reset goes back to it.</summary>
    public bool mIsDefaultRemoteControlled;

    /// <summary>Set by switches: while it is off, its button looks as if it had no power.</summary>
    public bool mDisconnectWhenRemoteAndNotFunctionActivated;

    /// <summary>Before a rotation switch chose what starts on.</summary>
    private bool mSceneDefaultNotActivated;

    /// <summary>Out of the player's reach since the last reset.</summary>
    private bool mIsButtonLocked;

    public override void Initialize()
    {
        if (mStartsRemote)
            mDefaultNotActivated = false;
        base.Initialize();
        mSceneDefaultNotActivated = mDefaultNotActivated;
        mOriginalHudMode = mSceneHudMode = mHudMode;
        mConnectedTo.Clear();
        mIsDefaultRemoteControlled = false;
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        InitializeConnectableColorGraphics();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        JoinGroup();
    }

    public override void PreResetLevel()
    {
        mHudMode = mOriginalHudMode;
        ForceUpdateHudButtonMode();
        mActivateAndHoldSeconds = -1;
        SetRemoteControlled(mIsDefaultRemoteControlled);
        base.PreResetLevel();
        mIsPowered = true;
        ResetSignals();
        mIsFunctionActivated = !mDefaultNotActivated;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (ForceDefaultConnectable)
            mHudManager.SetDefaultConnectable(this);
        if (mStartsRemote)
            SetRemoteControlled(true);
        mIsButtonLocked = mStartsRemote || mStartsDisconnected;
        if (mIsButtonLocked)
            GetHudElement()?.SetForceNotTouchable(true);
        if (mStartsDisconnected)
            PowerOff(true);
        if (Icon is { } icon)
            icon.Enabled = false;
        // A switch that was reset earlier has already had its say.
        if (!mActivateSignalRecieved && !mDeactivateSignalRecieved)
            SetLatches(mIsFunctionActivated);
    }

    public override void UpdateComponent()
    {
        UpdateHold();
        base.UpdateComponent();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mCancelActivateThisFrame = mCancelDeactivateThisFrame = false;
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicConnectableState.Disconnected);
    }

    public bool IsFunctionActivated() => mIsFunctionActivated;

    public bool IsFunctionNotActivated() => !mIsFunctionActivated;

    public bool IsPowered() => mIsPowered;

    public void PowerOn()
    {
        PowerOn(true);
        UnlockButton();
    }

    public void PowerOff() => PowerOff(true);

    public virtual void PowerOn(bool aIsVavove)
    {
        if (mIgnorePowerOff)
            return;
        mIsPowered = true;
        SetNewState(To(LogicState.Idle));
    }

    public virtual void PowerOff(bool aIsVavove)
    {
        if (mIgnorePowerOff)
            return;
        mIsPowered = false;
        SetNewState(To(LogicConnectableState.Disconnected));
    }

    public bool IsRemoteControlled() => mIsRemoteControlled;

    public virtual void EnableRemote() => SetRemoteControlled(true);

    public virtual void DisableRemote() => SetRemoteControlled(false);

    public void SetRemoteControlled(bool aIsRemoteControlled)
    {
        if (mIsRemoteControlled == aIsRemoteControlled)
            return;
        mIsRemoteControlled = aIsRemoteControlled;
        OnRemoteControlChange(aIsRemoteControlled);
        UnlockButton();
    }

    public void SetDefaultRemoteControlled(bool aIsRemoteControlled) => mIsDefaultRemoteControlled = aIsRemoteControlled;

    public virtual void OnRemoteControlChange(bool aIsRemoteControlled) { }

    /// <summary>The triggers of a gamepad, and their keys, can move it now.</summary>
    public virtual bool RLConditions() => false;

    /// <summary>A trigger of the gamepad goes down; the right one counts as up.</summary>
    public virtual void TryActivateLConnectableDown(bool aUp) { }

    public virtual void TryActivateLConnectableStay(bool aUp) { }

    public virtual void TryActivateLConnectableUp(bool aUp) { }

    public virtual void Crash() { }

    public virtual void ShowSmoke() { }

    public virtual void IncreaseValue() { }

    public virtual void DecreaseValue() { }

    public virtual int GetValue() => -1;

    public virtual void SetValue(int aValue) { }

    public virtual void ShockTerminal(bool aUse) { }

    public virtual void UnShockTerminal() { }

    /// <summary>Once it has power and nobody else drives it, it is the player's.</summary>
    private void UnlockButton()
    {
        if (!mIsButtonLocked || !mIsPowered || mIsRemoteControlled)
            return;
        mIsButtonLocked = false;
        GetHudElement()?.SetForceNotTouchable(false);
    }
}
