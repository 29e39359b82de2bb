/*
 * Keeps a whole number between mMinValue and mMaxValue and passes it on to the devices of its
 * colour. SetValue gives them all the same number, while IncreaseValue and DecreaseValue let each
 * step from its own. All three go through Turn, which plays the sound, stores the number and has
 * UpdateWheelHudsAndMax clamp it and refresh hints and gauge. ResetToInitialLevelState fills
 * mConnectedTo; before that, no device hears of a change.
 */
namespace NightShift.Game;

/// <summary>A dial. Its value is the length of the flames of all throwers of its colour.</summary>
public class LogicWheel : LogicSliderDevice
{
    public int mMinValue;
    public int mMaxValue = 10;
    public int mDefaultValue = 5;
    public bool mSetValueToAllConnectedOnReset = true;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite? mGauge;
    private AudioComponent? mFxWheel;
    private int mValue;

    /// <summary>The light on its handle, which shows its colour and whether it has power.</summary>
    public HudElementConnectableButton? Knob { get; private set; }

    public int Value => mValue;

    protected override string LogPrefix => "[ LOGIC WHEEL ]";

    public override void Initialize()
    {
        base.Initialize();
        InitializeSlider<HudElementWheel>();
        // The default itself is brought into range: 5 with a maximum of 3 becomes 3.
        mValue = mDefaultValue = Math.Max(Math.Min(mDefaultValue, mMaxValue), mMinValue);
        Knob = OptionalPart<HudElementConnectableButton>("HudElement");
        mSprite = Part<GraphicsSprite>(Scaler + "Sprite");
        mGauge = OptionalPart<GraphicsSprite>(Scaler + "Gauge");
        mFxWheel = FindSound("FxWheel");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Emptied first, or each reset would add the same devices again.
        mConnectedTo.Clear();
        // A wheel without a colour drives nothing, rather than all devices without one.
        if (mConnectableColor != ConnectableColor.NONE)
            mConnectedTo.AddRange(GetAllConnectables().Where(device => device.mConnectableColor == mConnectableColor));
        foreach (var thrower in mConnectedTo.OfType<LogicFlameThrower>())
        {
            thrower.SetRemoteControlled(true);
            thrower.SetIsConnectedToWheel();
        }
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        // Sends the number as it stands; if mSetValueToAllConnectedOnReset is off, the dial thus
        // keeps it through the reset.
        SetValue(mValue);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // It would take the touch that is meant for the handle, and switch the throwers off.
        Knob?.SetForceNotTouchable(true);
        if (mSetValueToAllConnectedOnReset)
            SetDefaultValue();
    }

    public override bool IsActivated() => State is not (LogicState.Deactivated or LogicConnectableState.Disconnected);

    public void SetDefaultValue() => SetValue(mDefaultValue);

    public override void SetValue(int aValue)
    {
        // Comes first because it clamps: SetValue(14) with a maximum of 10 sends 10.
        Turn(aValue);
        foreach (var device in mConnectedTo)
        {
            // The list can hold this very wheel, which would then call itself without end.
            if (device is not LogicWheel)
                device.SetValue(mValue);
        }
    }

    public override void IncreaseValue()
    {
        // Devices already at the maximum are left out. With a maximum of 10, throwers at 3 and 10
        // and the dial at 5 become 4, 10 and 6.
        foreach (var device in mConnectedTo.Where(device => device is not LogicWheel && device.GetValue() < mMaxValue))
            device.IncreaseValue();
        Turn(Math.Min(mValue + 1, mMaxValue));
    }

    public override void DecreaseValue()
    {
        foreach (var device in mConnectedTo.Where(device => device is not LogicWheel && device.GetValue() > mMinValue))
            device.DecreaseValue();
        Turn(Math.Max(mValue - 1, mMinValue));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Repeated each frame, so hints and gauge follow changes of power, input device or limits.
        UpdateWheelHudsAndMax();
        return SubState > LogicConnectableState.Disconnected ? UnknownState() : currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.subState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: break;
            case LogicConnectableState.Disconnected: EnterDisconnected(); break;
            default: LogUnknownState("[ LOGIC WHEEL  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterIdle()
    {
        Knob?.SetButtonAnimation("BinaryRemote");
        mSprite.SetAnimation("Connected");
        // Brings the devices back to the dial's number on entering this state.
        SetValue(mValue);
    }

    private void EnterDisconnected()
    {
        mSprite.SetAnimation("Disconnected");
        Knob?.SetButtonAnimation("BinaryDisconnected");
        UpdateWheelHudsAndMax();
    }

    private void Turn(int value)
    {
        // Has to compare before mValue is overwritten; a sound that still plays is not started
        // over.
        if (value != mValue && mFxWheel?.IsPlaying() == false)
            mFxWheel.Play();
        mValue = value;
        UpdateWheelHudsAndMax();
    }

    private void UpdateWheelHudsAndMax()
    {
        mValue = mValue >= mMaxValue ? mMaxValue : Math.Max(mValue, mMinValue);
        ShowHints(mValue < mMaxValue, mValue > mMinValue);
        // At 4 of 10 the gauge gets 1 - 0.4 = 0.6, and without power or with a maximum of 0 it
        // gets 1. The cast matters, since whole-number division would give 0 for all values below
        // the maximum.
        mGauge?.Truncate(mIsPowered && mMaxValue > 0 ? 1 - (float)mValue / mMaxValue : 1, OrientationBasic.Up);
    }
}
