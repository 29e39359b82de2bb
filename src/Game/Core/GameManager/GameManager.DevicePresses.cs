namespace NightShift.Game;

// Keys and pads press the button of the device in focus; a terminal in front of the intern comes first.
public partial class GameManager
{
    /// <summary>This press has ended a puzzle: letting go means nothing more.</summary>
    private bool mWasDoingPuzzle;

    private bool IsDoingPuzzle => mVavove != null && mVavove.IsDoingPuzzle();

    public void PressCurrentConnectableDown()
    {
        if (IsDoingPuzzle)
        {
            mWasDoingPuzzle |= TryEndPuzzle();
            return;
        }
        if (mVavove != null)
        {
            if (mVavove.HasToActivateTerminalInsteadCurrentConnectable(true))
                return;
            if (mVavove.VavoveIsInFrontAndNotDoingPuzzle() && mVavove.GetLastTerminal() is { mVavoveHasTurnedAfterConnect: false } terminal)
            {
                mVavove.SetActivateTablet(ActivateTabletMode.TerminalPressStart);
                terminal.ForceStartPuzzleState();
                return;
            }
        }
        mHudManager.PressCurrentConnectableDown();
    }

    public void PressCurrentConnectableStay()
    {
        if (!IsDoingPuzzle && !mWasDoingPuzzle && !HasToUseTerminal())
            mHudManager.PressCurrentConnectableStay();
    }

    public void PressCurrentConnectableUp()
    {
        if (!IsDoingPuzzle && !mWasDoingPuzzle && !HasToUseTerminal())
            mHudManager.PressCurrentConnectableUp();
    }

    /// <summary>Nobody holds the confirm button: what it held is free for the other hands.</summary>
    public void ForgetConnectablePress()
    {
        mWasDoingPuzzle = false;
        mHudManager.UnlockTouchId(ETouchId.AButton);
    }

    public bool TryEndPuzzle()
    {
        if (!IsDoingPuzzle || !mVavove!.IsOnTerminal())
            return false;
        if (mVavove.GetLastTerminal()?.GetPuzzleBackground()?.ForceDoClick() ?? false)
            return true;
        mHudManager.ShowHudCantControl();
        return false;
    }

    public void TryActivateLConnectableDown(bool aMoveUp) =>
        ForEachPoweredDevice(aMoveUp, static (device, up) => device.TryActivateLConnectableDown(up));

    public void TryActivateLConnectableStay(bool aMoveUp) =>
        ForEachPoweredDevice(aMoveUp, static (device, up) => device.TryActivateLConnectableStay(up));

    public void TryActivateLConnectableUp(bool aMoveUp) =>
        ForEachPoweredDevice(aMoveUp, static (device, up) => device.TryActivateLConnectableUp(up));

    public void ShowFocusModeSign() { }

    public void StopVavovePathIfNeeded() { }

    public void ShowAlertIfNeeded() { }

    private bool HasToUseTerminal() => mVavove != null && mVavove.HasToActivateTerminalInsteadCurrentConnectable(false);

    private void ForEachPoweredDevice(bool moveUp, Action<LogicConnectable, bool> press)
    {
        if (IsDoingPuzzle)
            return;
        foreach (var device in mLConnectables)
        {
            if (device.mIsPowered)
                press(device, moveUp);
        }
    }
}
