using NightShift.Engine;

namespace NightShift.Game;

// Signals are latches: the last one accepted holds until the next. Only the two refusals last a single frame.
public partial class LogicConnectable
{
    public ConnectableActivationMode mConnectableActivationMode = ConnectableActivationMode.ActivateDeactivate;

    public bool mActivateSignalRecieved;
    public bool mDeactivateSignalRecieved;

    /// <summary>Off while a change runs that must not be disturbed.</summary>
    public bool mCanActivateAndDeactivateFunctions;

    public bool mWaitingForCountDown;

    /// <summary>A hunter stands at its terminal.</summary>
    public bool mIsControlledByFurax;

    public bool mWasLastNotActivatedByFurax;
    protected bool mCancelActivateThisFrame;
    protected bool mCancelDeactivateThisFrame;
    private float mActivateAndHoldSeconds;

    /// <summary>Its button has to be held.</summary>
    public bool WorksWhilePressed =>
        mConnectableActivationMode is ConnectableActivationMode.ActivateWhilePressed or ConnectableActivationMode.DeactivateWhilePressed;

    private bool TakesSignals => mCanActivateAndDeactivateFunctions && (mIsPowered || AllowHudWhenDisconnected());

    private bool SendsSignals => mCanActivateAndDeactivateFunctions && mIsPowered;

    public virtual void ActivateFunction()
    {
        if (TakesSignals && !mCancelActivateThisFrame)
            Accept(isOn: true);
    }

    public virtual void DeactivateFunction()
    {
        if (TakesSignals && !mCancelDeactivateThisFrame)
            Accept(isOn: false);
    }

    public virtual void ForceActivation() => ActivateFunction();

    /// <summary>What a tap means to this device. A toggle goes by its own latch, so one tap opens one door and shuts another.</summary>
    public void TakeTap()
    {
        if (WorksWhilePressed)
            return;
        if (mConnectableActivationMode == ConnectableActivationMode.ActivateDeactivate && mActivateSignalRecieved)
            DeactivateFunction();
        else
            ActivateFunction();
    }

    /// <summary>What one frame of a held button means to it: nothing else can undo that in this frame.</summary>
    public void TakeHold()
    {
        switch (mConnectableActivationMode)
        {
            case ConnectableActivationMode.ActivateWhilePressed:
                ActivateFunction();
                CancelDeactivateThisFrame();
                break;
            case ConnectableActivationMode.DeactivateWhilePressed:
                DeactivateFunction();
                CancelActivateThisFrame();
                break;
            default:
                return;
        }
        UpdateComponent();
    }

    /// <summary>The members answer at once, inside this call.</summary>
    public virtual void SendActivateOrDeactivateSignalToConnected()
    {
        if (!SendsSignals)
            return;
        for (var i = 0; i < mConnectedTo.Count; i++)
        {
            var member = mConnectedTo[i];
            if (!member.mIsPowered)
                continue;
            member.TakeTap();
            member.UpdateComponent();
        }
    }

    public virtual void SendActivateToActivateWhilePressed()
    {
        if (!SendsSignals)
            return;
        for (var i = 0; i < mConnectedTo.Count; i++)
        {
            if (mConnectedTo[i].mIsPowered)
                mConnectedTo[i].TakeHold();
        }
    }

    public void CancelActivateThisFrame() => mCancelActivateThisFrame = true;

    public void CancelDeactivateThisFrame() => mCancelDeactivateThisFrame = true;

    /// <summary>Activates itself again in every frame, for that long.</summary>
    public void ActivateAndLock(float aSeconds) => mActivateAndHoldSeconds = aSeconds;

    public void SetCanActivateAndDeactivateFunctions(bool aCan) => mCanActivateAndDeactivateFunctions = aCan;

    public bool CanActivateAndDeactivateFunctions() => mCanActivateAndDeactivateFunctions;

    public bool IsActivateSignalRecieved() => mActivateSignalRecieved;

    public bool IsDeactivateSignalRecieved() => mDeactivateSignalRecieved;

    public void SetWaitingForCountDown(bool aIsWaiting) => mWaitingForCountDown = aIsWaiting;

    public bool IsWaitingForCountDown() => mWaitingForCountDown;

    public bool IsWaitingForCountDownAndNotMemory() => mWaitingForCountDown && !WorksWhilePressed;

    public void SetControlledByFurax(bool aIsControlled) => mIsControlledByFurax = aIsControlled;

    public bool IsControlledByFurax() => mIsControlledByFurax;

    public bool WasLastNotActivatedByFurax() => mWasLastNotActivatedByFurax;

    /// <summary>Sets one latch and clears the other, without asking for power or leave.</summary>
    protected void SetLatches(bool isOn) => (mActivateSignalRecieved, mDeactivateSignalRecieved) = (isOn, !isOn);

    private void Accept(bool isOn)
    {
        SetLatches(isOn);
        mWasLastNotActivatedByFurax = !mIsControlledByFurax;
    }

    private void UpdateHold()
    {
        if (mActivateAndHoldSeconds <= 0)
            return;
        mActivateAndHoldSeconds -= Time.Delta;
        ActivateFunction();
    }

    private void ResetSignals()
    {
        mActivateSignalRecieved = mDeactivateSignalRecieved = false;
        mIsControlledByFurax = false;
        mCanActivateAndDeactivateFunctions = true;
        mCancelDeactivateThisFrame = false;
        mWaitingForCountDown = false;
        mWasLastNotActivatedByFurax = true;
    }
}
