/*
 * Runs the thrower's states: Closed, Opening, Open, Closing and back to Closed. UpdateState first
 * brings the line of flames up to date, then picks the next state from the signals, the wiring and
 * the length; ChangeState carries out what entering a state demands, such as animations, sound and
 * lighting or releasing flames. Opening and Closing are passed through at the next update. The
 * flag mIsFunctionActivated links the two halves, since the Enter methods write it and StartsOpen
 * and HasToOpen read it. ForceAlwaysActive sends every entry except Deactivated to one method of
 * its own.
 */
namespace NightShift.Game;

public partial class LogicFlameThrower
{
    public sealed class LogicFlameThrowerState : LogicConnectableState
    {
        /// <summary>
        /// The same switches match these beside the states of LogicState and LogicConnectableState,
        /// so a number must not repeat one of theirs.
        /// </summary>
        public const int Open = 3;
        public const int Opening = 4;
        public const int Closed = 5;
        public const int Closing = 6;
    }

    /// <summary>It was burning before anybody came: the whole line is there at once.</summary>
    private bool mHasToInstaExpand;

    protected override string LogPrefix => "[ LOGIC THROWER ]";

    private string OpenAnimation => mIsRemoteControlled && mStartsRemote && !ConnectedEvenRemote ? "OpenDisconnected" : "Open";

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicFlameThrowerState.Open, LogicFlameThrowerState.Opening);
        AddStates(LogicFlameThrowerState.Closed, LogicFlameThrowerState.Closing);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Comes before the choice of state, so that MayClose judges the line as it is now. It runs
        // in all states, but RecalculateFlames lays nothing unless the thrower is open or always
        // active.
        UpdateLine();
        // A signal to close is not enough while Open: as long as MayClose says no, the state stays
        // and both are asked again at the next update.
        return State switch
        {
            LogicState.Idle => To(StartsOpen() ? LogicFlameThrowerState.Open : LogicFlameThrowerState.Closed),
            LogicState.Deactivated => currentState,
            LogicConnectableState.Disconnected => UpdateDisconnected(),
            LogicFlameThrowerState.Opening => To(LogicFlameThrowerState.Open),
            LogicFlameThrowerState.Open => mDeactivateSignalRecieved && MayClose() ? To(LogicFlameThrowerState.Closing) : currentState,
            LogicFlameThrowerState.Closing => To(LogicFlameThrowerState.Closed),
            LogicFlameThrowerState.Closed => HasToOpen() ? To(LogicFlameThrowerState.Opening) : currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Deactivated: SetNoFlame(); break;
            // The order of cases matters: this one catches everything that stands below it, while
            // Deactivated above it still wins over ForceAlwaysActive.
            case var state when ForceAlwaysActive: EnterAlwaysActive(state == LogicConnectableState.Disconnected); break;
            case LogicState.Idle: EnterIdle(); break;
            case LogicConnectableState.Disconnected: EnterDisconnected(); break;
            case LogicFlameThrowerState.Opening: EnterOpening(); break;
            case LogicFlameThrowerState.Open: EnterOpen(); break;
            case LogicFlameThrowerState.Closing: EnterClosing(); break;
            case LogicFlameThrowerState.Closed: EnterClosed(); break;
            default: LogUnknownState("[ LOGIC FLAME THROWER  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterAlwaysActive(bool isDisconnected)
    {
        SetFlamethrowerAnimation(isDisconnected ? "OpenDisconnected" : "Open");
        if (!isDisconnected)
            SetHudButtonAnimation("PushRemote");
        else if (!mIsRemoteControlled || !mIsFunctionActivated)
            SetHudButtonAnimation("IdleDisconnected");
        // Set only after the button was chosen, because the test above needs the old value: a
        // remote thrower that was already active keeps its button when disconnected.
        mIsFunctionActivated = true;
        if (!mGameManager.IsResetLevelCutsceneFrames())
            mFxStart?.Play();
        if (mMaxFlames != 0)
            SetJustGraphicsOpenFlame();
        // Does nothing when IsFull, which also holds for a length of 0. If the whole line is due,
        // the next call releases this flame and lays the line from the start.
        CreateFirstFlame();
        ExpandAtOnceIfDue();
    }

    private void EnterIdle()
    {
        SetHudButtonAnimation(mIsRemoteControlled ? "IdleRemote" : "Idle");
        // A switch that closes the thrower on detection implies that it burns until then, so the
        // flag is raised here and StartsOpen answers yes at the next update.
        mIsFunctionActivated |= mConnectedToSwitch
            && mSwitchMode is DetectorSwitchSensorMode.CloseWhenDetectHuman or DetectorSwitchSensorMode.CloseWhenDetectAlien;
    }

    /// <summary>
    /// A switch, or having no remote control, makes the activation signal decide. A remote thrower
    /// without a switch goes by its length: 7 starts open, 0 starts closed.
    /// </summary>
    private bool StartsOpen() => mIsFunctionActivated
        || (mConnectedToSwitch || !mIsRemoteControlled ? mActivateSignalRecieved : mMaxFlames >= 1);

    private void EnterDisconnected()
    {
        // Dropped even when a sensor is wired, so a later opening grows flame by flame. The sensor
        // case then returns early and keeps both the look and mIsFunctionActivated.
        mHasToInstaExpand = false;
        if (mIsConnectedToSensor)
            return;
        ShowDisconnected();
        mIsFunctionActivated = false;
    }

    private StatePair UpdateDisconnected()
    {
        // Without a sensor the line is let go only once it has finished growing. With one, the
        // dark look waits until none of the connected sensors reports a detection.
        if (!mIsConnectedToSensor && MayClose())
            CloseFlame(false);
        else if (mIsConnectedToSensor && !mConnectedTo.Exists(HasDetected))
            ShowDisconnected();
        // Relights an always active thrower that has lost its line. The water is checked afresh
        // first, because on flooded ground this would otherwise try to lay the line at every
        // update.
        if (ForceAlwaysActive && mFlames.Count == 0)
        {
            CheckInsideWater();
            if (!mIsInWater)
                RecalculateFlames(false);
        }
        return currentState;
    }

    /// <summary>
    /// The type is tested before the state, since a state number has its meaning only within its
    /// own kind of device.
    /// </summary>
    private static bool HasDetected(LogicConnectable device) => device.mType == InGameType.DetectorSensor
        && device.GetCurrentState().mainState == LogicDetectorSwitchSensor.LogicDetectorSwitchSensorState.DetectedCorrectType;

    private void ShowDisconnected()
    {
        SetHudButtonAnimation("IdleDisconnected");
        SetFlamethrowerAnimation("Disconnected");
    }

    private void EnterOpening()
    {
        SetFlamethrowerAnimation(OpenAnimation);
        if (mIsRemoteControlled)
            SetHudButtonAnimation("PushRemote");
        mIsFunctionActivated = false;
        SetJustGraphicsOpenFlame();
        mFxStart?.Play();
        mAudioManager.ResetFOSMultipleElementFadeOutAfterTime("FxFlame");
    }

    private void EnterOpen()
    {
        // Set before the button is touched, so that "IdleRemote" shows the pressed look.
        mIsFunctionActivated = true;
        SetFlamethrowerAnimation(OpenAnimation);
        if (mIsRemoteControlled)
            SetHudButtonAnimation("IdleRemote");
        // Only an open thrower lays its line.
        currentState = To(LogicFlameThrowerState.Open);
        // Either the whole line is laid at once, or one flame is lit and spreads by itself; doing
        // both would be wasted work.
        if (!ExpandAtOnceIfDue())
            CreateFirstFlame();
        SetJustGraphicsOpenFlame();
    }

    private bool ExpandAtOnceIfDue()
    {
        if (!mHasToInstaExpand)
            return false;
        // Cleared before use, so the instant line is given once and later openings grow normally.
        mHasToInstaExpand = false;
        RecalculateFlames(false);
        return true;
    }

    /// <summary>The shortest press still throws a whole line.</summary>
    private bool MayClose() => !ForceAlwaysActive && (IsFull || FlamesHaveExpanded());

    private void EnterClosing()
    {
        // Must happen while the flames are still in the list; EnterClosed empties it one state
        // later.
        if (mIsConnectedToSensor)
            mFlames.ForEach(static flame => flame.SetMinimumTimeToDisappear());
        SetFlamethrowerAnimation(mIsRemoteControlled && mStartsRemote ? "Disconnected" : "OpenIdle");
        if (mIsRemoteControlled)
            SetHudButtonAnimation("PushRemote");
        mIsFunctionActivated = false;
    }

    private void EnterClosed()
    {
        // Cleared first for two reasons: "IdleRemote" then shows the unpressed look, and HasToOpen
        // does not reopen the thrower at once.
        mIsFunctionActivated = false;
        if (!mIsRemoteControlled)
        {
            SetFlamethrowerAnimation("OpenIdle");
        }
        else if (!mIsConnectedToSensor)
        {
            SetFlamethrowerAnimation("Disconnected");
            SetHudButtonAnimation("IdleRemote");
        }
        CloseFlame(false);
    }

    /// <summary>
    /// Unlike StartsOpen, a remote thrower needs the signal as well as a length of at least 1. With
    /// a length of 0 it ignores the signal, whereas one without remote control opens all the same.
    /// </summary>
    private bool HasToOpen() => mIsFunctionActivated || (mActivateSignalRecieved && (!mIsRemoteControlled || mMaxFlames >= 1));
}
