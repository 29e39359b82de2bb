namespace NightShift.Game;

// Power and signals for its colour group, and who gives them: the intern, a script or a hunter.
public partial class LogicTerminal
{
    /// <summary>The other terminals of the group.</summary>
    private readonly List<LogicTerminal> mConnectedTerminals = [];

    /// <summary>A script or a hunter keeps it connected without the intern.</summary>
    private bool mRemoteControlEnabled;

    private bool mHoldPressed;

    private IEnumerable<LogicConnectable> Machines => mConnectedTo.Where(static device => device.mType != InGameType.Terminal);

    private IEnumerable<LogicDoor> Doors => mConnectedTo.Where(static device => device.mType == InGameType.Door).OfType<LogicDoor>();

    public void UseTerminal()
    {
        SendActivateOrDeactivateSignalToConnected();
        SendActivateToActivateWhilePressed();
    }

    public void UseTerminalAndHold()
    {
        SendActivateToActivateWhilePressed();
        mHoldPressed = true;
    }

    public void EndUseTerminalAndHold() => mHoldPressed = false;

    public void ForceConnectConnectables() => ConnectConnectables();

    public override void SendActivateOrDeactivateSignalToConnected()
    {
        if (ButtonToFollowOrHasToFollowNextFrameIsTouchable() || mIsRemoteControlled)
            base.SendActivateOrDeactivateSignalToConnected();
        if (mIsHardLevelTerminal)
            StartScript(HardLevelLUA);
    }

    public override void SendActivateToActivateWhilePressed()
    {
        if (mCanActivateAndDeactivateFunctions && mIsPowered)
            mHasToActivateWhenReachedWhenWalkable = Intern?.IsInsideVoid() == true;
        base.SendActivateToActivateWhilePressed();
    }

    public override void EnableRemote()
    {
        SetRemoteControlled(true);
        foreach (var device in mConnectedTo)
            device.SetRemoteControlled(true);
        TakeControl(mConnectedTo);
    }

    public override void DisableRemote() => GiveControlBack(mConnectedTo);

    /// <summary>A hunter has come. What another terminal powers already stays the intern's.</summary>
    public void EnableFuraxControl()
    {
        SetRemoteControlled(true);
        foreach (var device in Machines.Where(static device => !device.mIsPowered))
            device.SetRemoteControlled(true);
        foreach (var device in mConnectedTo)
            device.SetControlledByFurax(true);
        TakeControl(Machines);
    }

    public void DisableFuraxControl()
    {
        GiveControlBack(Machines);
        foreach (var device in mConnectedTo)
            device.SetControlledByFurax(false);
    }

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        mHasToActivateWhenReachedAfterRemoteControl |= IsActivatedOnReach();
        if (IsActivatedOnReach())
            SetNewState(To(LogicState.Idle));
        else if (State is LogicTerminalState.Powered or LogicState.Idle or LogicTerminalState.NotActive)
            SetNewState(currentState);

        if (!mHasToActivateWhenReachedAfterRemoteControl || aIsRemoteControlled)
            return;
        mHasToActivateWhenReachedAfterRemoteControl = false;
        // A wreck stays one, whoever is on his way.
        if (IsInternSentHere() && IsHudElementTouchable())
            SetNewState(To(LogicTerminalState.ActivatedWhenReached));
    }

    private void TakeControl(IEnumerable<LogicConnectable> devices)
    {
        mRemoteControlEnabled = true;
        UpdateAtOnce(devices);
        TempDisableHudElements();
        foreach (var device in devices)
            device.TempDisableHudElements();
    }

    private void GiveControlBack(IEnumerable<LogicConnectable> devices)
    {
        mRemoteControlEnabled = false;
        UpdateAtOnce(devices);
        SetRemoteControlled(false);
        EndTempDisableHudElements();
        foreach (var device in devices)
        {
            device.EndTempDisableHudElements();
            device.SetRemoteControlled(false);
        }
    }

    // Twice: the first update only takes note of the power.
    private void UpdateAtOnce(IEnumerable<LogicConnectable> devices)
    {
        UpdateComponent();
        foreach (var device in devices)
        {
            device.UpdateComponent();
            device.UpdateComponent();
        }
    }

    private bool IsOtherTerminalIsConnected() => mConnectedTerminals.Exists(static other => other.IsActivated());

    private void ConnectConnectables() => ForEachMachineIfAlone(static device => device.PowerOn());

    private void DisconnectConnectables() => ForEachMachineIfAlone(static device => device.PowerOff());

    /// <summary>While somebody is at another terminal of the group, the group is his.</summary>
    private void ForEachMachineIfAlone(Action<LogicConnectable> step)
    {
        if (IsOtherTerminalIsConnected())
            return;
        foreach (var device in Machines)
            step(device);
    }

    private bool ButtonToFollowOrHasToFollowNextFrameIsTouchable() =>
        !(mHasToFollowOnNextFrame && mConnectableToCopy?.GetHudElement()?.GetShouldBeTouchableIfNormalButton() == false) &&
        mHudElement.ButtonToFollowIsTouchable();

    /// <summary>He has arrived after a tap from afar, or has solved the puzzle.</summary>
    private void ActivateOncePossible()
    {
        mHasActivatedTerminalWithItsHudThisLevel = true;
        if (mHudElement.IsBlockingAnimation())
            return;
        UseTerminal();
        if (ButtonToFollowOrHasToFollowNextFrameIsTouchable())
            ActivateDependingOnConnectableToCopy();
    }

    private void ActivateDependingOnConnectableToCopy()
    {
        if (mComesFromPuzzle)
        {
            Intern!.SetActivateTablet(ActivateTabletMode.TerminalPressEnd);
            return;
        }
        mConnectableToCopy ??= GetElementToCopyWithHud(null);
        var isHeld = mConnectableToCopy is { WorksWhilePressed: true };
        Intern!.SetActivateTablet(isHeld ? ActivateTabletMode.TerminalPressStart : ActivateTabletMode.TerminalOneTime);
    }
}
