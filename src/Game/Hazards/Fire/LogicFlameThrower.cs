/*
 * Holds the thrower's settings and its length, and ties it to level resets, power, remote control,
 * switches and wheels. A reset forgets pending work in PreResetLevel, empties the list of flames
 * in ResetLevel and sets the starting length in PostResetLevel. Changes of length all pass through
 * SetMaxFlames, which lays the line anew. What burns and what is shown is left to the states and
 * the line, which read the fields set here.
 */
namespace NightShift.Game;

/// <summary>
/// A burner in the wall that keeps a line of flames going while it is open. Its value is the length of that line.
/// </summary>
public partial class LogicFlameThrower : LogicConnectable
{
    /// <summary>Flames of its line after a reset, unless a wheel says otherwise.</summary>
    public int mInitMaxFlames = 7;

    /// <summary>So many fewer than its value.</summary>
    public int mRepeatedFlames;

    /// <summary>It burns whatever it is told, also without power.</summary>
    public bool ForceAlwaysActive;

    public bool FlamesIgnoreMinimumTimeToDisappear;

    /// <summary>Its lamp is lit although it starts remote.</summary>
    public bool ConnectedEvenRemote;

    private AudioComponent? mFxStart;
    /// <summary>
    /// The value as set from outside. IsFull and AddFlame compare with GetMaxFlames instead, which
    /// takes mRepeatedFlames off.
    /// </summary>
    private int mMaxFlames;
    private bool mIsConnectedToWheel;
    private bool mConnectedToSwitch;
    private DetectorSwitchSensorMode mSwitchMode;

    /// <summary>During a reset it has no state that could be entered again.</summary>
    private bool mDisableOnRemoteControlChange = true;

    public override void Initialize()
    {
        mDefaultNotActivated = true;
        base.Initialize();
        // Later methods use the body and the jet without a null check, so this has to run before
        // any state is entered.
        PlaceParts();
        mFxStart = FindSound("FxStart");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // The link lasts for one run of the level; a switch has to call SetconnectedToSwitch again
        // after this.
        mConnectedToSwitch = false;
        mGameManager.SubscribeToDoorChanges(this);
    }

    public override void PreResetLevel()
    {
        ResetNozzle();
        mHasToRecalculateFlames = -1;
        mDisableOnRemoteControlChange = true;
        base.PreResetLevel();
        // Makes UpdateLine lay the whole line once more, as soon as the reset cutscene frames are
        // over.
        mFlamesRecalculatedAtStart = false;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mFlames.Clear();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Only a remote thrower that is already switched on gets its line at once; others grow it
        // from the first flame.
        mHasToInstaExpand = mIsRemoteControlled && (mActivateSignalRecieved || mIsFunctionActivated);
        mDisableOnRemoteControlChange = false;
        // A wheel's length is kept. Without a wheel an unchanged length returns early from
        // SetMaxFlames and lays nothing.
        if (!mIsConnectedToWheel)
            SetMaxFlames(mInitMaxFlames);
        mBody.HideLowerPartUnlessFacingDown();
    }

    public override void PowerOn(bool aIsVavove)
    {
        if (mIgnorePowerOff)
            return;
        if (!mIsPowered)
        {
            SetHudButtonAnimation(mIsRemoteControlled ? "IdleRemote" : "Idle");
            // EnterDisconnected clears the flag when no sensor is wired. Unless it was set again
            // meanwhile, such a thrower comes back Closed and opens through HasToOpen.
            SetNewState(To(mIsFunctionActivated ? LogicFlameThrowerState.Open : LogicFlameThrowerState.Closed));
        }
        mIsPowered = true;
    }

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        base.OnRemoteControlChange(aIsRemoteControlled);
        // Entering the same state again refreshes looks that depend on remote control. Opening and
        // Closing are left out, as they move on at the next update anyway.
        if (!mDisableOnRemoteControlChange && State is LogicState.Idle or LogicConnectableState.Disconnected
            or LogicFlameThrowerState.Open or LogicFlameThrowerState.Closed)
            SetNewState(currentState);
    }

    public void SetIsConnectedToWheel() => mIsConnectedToWheel = true;

    public void SetconnectedToSwitch(DetectorSwitchSensorMode aMode)
    {
        mSwitchMode = aMode;
        mConnectedToSwitch = true;
        mConnectableActivationMode = ConnectableActivationMode.ActivateDeactivate;
    }

    public override void IncreaseValue() => SetMaxFlames(mMaxFlames + 1);

    public override void DecreaseValue() => SetMaxFlames(mMaxFlames - 1);

    public override void SetValue(int aValue) => SetMaxFlames(aValue);

    public override int GetValue() => mMaxFlames;

    public bool MaxFlamesIs(int aNumber) => aNumber == mMaxFlames;

    /// <summary>
    /// With a value of 7 and 2 repeated flames, the line counts as full at 5.
    /// </summary>
    public int GetMaxFlames() => mMaxFlames - mRepeatedFlames;

    public void SetMaxFlames(int aMaxFlames)
    {
        if (aMaxFlames == mMaxFlames)
            return;
        // Stored before the line is laid, because RecalculateFlames reads it. What a longer line
        // lacks then grows flame by flame.
        mMaxFlames = aMaxFlames;
        if (!mIsConnectedToWheel)
            mHudElement?.SetFlameCount(aMaxFlames);
        RecalculateFlames(true);
        if (aMaxFlames != 0 && (State != LogicConnectableState.Disconnected || mStartsRemote || ForceAlwaysActive))
            SetJustGraphicsOpenFlame();
    }

    protected override void ForgetMaster()
    {
        base.ForgetMaster();
        mIsConnectedToWheel = false;
    }
}
