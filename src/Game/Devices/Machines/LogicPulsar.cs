using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Charges while its button is held, and then sends a pulse through the whole level: "OnPulsar", for the creatures.</summary>
public class LogicPulsar : LogicMachine
{
    public sealed class LogicPulsarState : LogicConnectableState
    {
        /// <summary>Charging.</summary>
        public const int Opening = 4;
        public const int Closed = 5;

        /// <summary>Running down.</summary>
        public const int Closing = 6;

        /// <summary>The pulse itself.</summary>
        public const int Charge = 7;
    }

    private const string Charging = "ConnectedActivation";
    private const string ChargingRemote = "RemoteActivation";

    // Widths of the first wave, in screens.
    private const float WidthOfSignal = 0.6f;
    private const float WidthOfEnd = 2;

    /// <summary>Seconds.</summary>
    public float mTimeToCharge = 5;
    public float mTimeToDischarge = 1;
    public float mFlashTime = 0.2f;

    /// <summary>Up to this share of the charge it goes on although it is let go.</summary>
    public float mMinChargeToDischarge = 0.25f;

    public float mWavesSpeed = 2;
    public EWireOption mWireOption;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite[] mWaveSprites = [];
    private DeviceWire mWire;
    private AudioComponent? mFxCharging;
    private AudioComponent? mFxPulse;
    private float mCurrentTimeToCharge;
    private int mCurrentChargeFrame;
    private bool mSentPulsarSignal;
    private bool mForceActivation;

    protected override string LogPrefix => "[ LOGIC PULSAR ]";

    protected override Vector2? ButtonPlace => new(0, -165);

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Child("Sprite");
        mWaveSprites = [Child("Wave1"), Child("Wave2"), Child("Wave3")];
        mWire = new DeviceWire(Child("Wire"), mWireOption);
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, mPhysicsParent);
        mFxCharging = FindSound("FxCharging");
        mFxPulse = FindSound("FxPulse");

        GraphicsSprite Child(string name) => Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/" + name);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCurrentTimeToCharge = 0;
        mForceActivation = false;
        mCurrentChargeFrame = 0;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mWire.Lay();
    }

    /// <summary>Starts a charge without the button, or takes that back.</summary>
    public override void ForceActivation()
    {
        if (SubState != LogicPulsarState.Charge)
            mForceActivation = !mForceActivation;
    }

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        base.OnRemoteControlChange(aIsRemoteControlled);
        if (SubState is LogicState.Idle or LogicConnectableState.Disconnected or LogicPulsarState.Closing)
            SetNewState(currentState);
    }

    public override void OnInfraredDisabled() => ReturnFromInfrared();

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicPulsarState.Opening, LogicPulsarState.Closed, LogicPulsarState.Closing, LogicPulsarState.Charge);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => To(LogicPulsarState.Closed),
        LogicState.Deactivated => currentState,
        LogicConnectableState.Disconnected => UpdateDisconnected(),
        LogicPulsarState.Opening => UpdateOpening(),
        LogicPulsarState.Closed => mActivateSignalRecieved || mForceActivation ? To(LogicPulsarState.Opening) : currentState,
        LogicPulsarState.Closing => UpdateClosing(),
        LogicPulsarState.Charge => UpdateCharge(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        foreach (var wave in mWaveSprites)
            wave.Disable();
        mIsFunctionActivated = newState.subState == LogicPulsarState.Charge;
        switch (newState.subState)
        {
            case LogicState.Idle: break;
            case LogicState.Deactivated: mCurrentChargeFrame = 0; break;
            case LogicConnectableState.Disconnected: EnterDisconnected(); break;
            case LogicPulsarState.Opening: EnterOpening(); break;
            case LogicPulsarState.Closed: EnterClosed(); break;
            case LogicPulsarState.Closing: EnterClosing(); break;
            case LogicPulsarState.Charge: EnterCharge(); break;
            default: LogUnknownState("[ LOGIC PULSAR  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterDisconnected()
    {
        mFxCharging?.Stop();
        mForceActivation = false;
        if (mCurrentTimeToCharge > 0)
        {
            mCurrentChargeFrame = mSprite.GetCurrentFrame();
            ShowCharge(mTimeToDischarge, isReversed: true, hasPower: false);
        }
        else
        {
            mCurrentChargeFrame = 0;
            ShowDark();
        }
        ShowButton("PressDisconnected");
    }

    private StatePair UpdateDisconnected()
    {
        if (mSprite.IsAnimationDone())
            ShowDark();
        return currentState;
    }

    private void EnterOpening()
    {
        mFxCharging?.Play();
        ShowCharge(mTimeToCharge, isReversed: false, hasPower: true);
        ShowButton("Press", true);
    }

    private StatePair UpdateOpening()
    {
        if (!mIsRemoteControlled || mForceActivation)
            mCurrentTimeToCharge += Time.Delta;
        var isLetGo = !mActivateSignalRecieved && !mIsRemoteControlled && !mForceActivation;
        if (isLetGo && mCurrentTimeToCharge >= mMinChargeToDischarge * mTimeToCharge)
            return TurnRound(LogicPulsarState.Closing);
        return mCurrentTimeToCharge >= mTimeToCharge && mSprite.IsAnimationDone() ? To(LogicPulsarState.Charge) : currentState;
    }

    private void EnterClosed()
    {
        mFxCharging?.Stop();
        mCurrentChargeFrame = 0;
        mCurrentTimeToCharge = 0;
        mSprite.SetAnimation(mIsRemoteControlled ? "RemoteIdle" : "Connected");
        ShowButton("Press", false);
        if (!mIsRemoteControlled)
            mWire.Show(true);
    }

    private void EnterClosing()
    {
        mFxCharging?.Stop();
        ShowCharge(mTimeToDischarge, isReversed: true, hasPower: true);
        ShowButton("Press", false);
    }

    private StatePair UpdateClosing()
    {
        if (mActivateSignalRecieved)
            return TurnRound(LogicPulsarState.Opening);
        return mSprite.IsAnimationDone() ? To(LogicPulsarState.Closed) : currentState;
    }

    private void EnterCharge()
    {
        if (!mHudManager.GetIgnoreMoveVavoveForResetConnectable())
            mHudManager.ResetCurrentConnectable();
        mFxCharging?.Stop();
        mFxPulse?.Play();
        mSentPulsarSignal = false;
        mForceActivation = false;
        foreach (var wave in mWaveSprites)
        {
            wave.Enable();
            wave.SetSize(143, 143);
        }
        mCurrentChargeFrame = 0;
        mCurrentTimeToCharge = 0;
        mSprite.SetAnimation("Active");
        ShowButton("Press", true);
        mGameManager.StartScreenFade(
            LogicScreenFade.EFadeMode.FADE_TO_BLACK_AND_FADE_TO_GAME, mFlashTime, null, null, Color.White, "");
    }

    private StatePair UpdateCharge()
    {
        var growth = Time.Delta * mWavesSpeed * 5000 * CameraManager.GetInstance().mZoom;
        for (var i = 0; i < mWaveSprites.Length; i++)
            mWaveSprites[i].SetSize(mWaveSprites[i].GetSize() + new Vector2(growth * (1 + 0.1f * i)));
        var screens = mWaveSprites[0].GetWidth() / mHudManager.GetHudSize().X;
        if (!mSentPulsarSignal && screens >= WidthOfSignal)
            SendSignal();
        return screens >= WidthOfEnd ? To(LogicPulsarState.Closing) : currentState;
    }

    private void SendSignal()
    {
        mSentPulsarSignal = true;
        LogicManager.GetInstance().SendMessageToAllComponents("OnPulsar");
        mSprite.SetAnimation("Connected");
        mWire.Show(true);
        if (mIsRemoteControlled)
            ShowButton("PressRemote");
    }

    private StatePair TurnRound(int state)
    {
        mCurrentChargeFrame = mSprite.GetCurrentFrame();
        return To(state);
    }

    private void ShowCharge(float seconds, bool isReversed, bool hasPower)
    {
        if (mSprite.GetCurrentAnimation() == Charging)
            mCurrentChargeFrame = mSprite.GetCurrentFrame();
        mSprite.SetAnimationTime(Charging, seconds);
        mSprite.SetAnimationTime(ChargingRemote, seconds);
        mSprite.PlayFrom(mIsRemoteControlled ? ChargingRemote : Charging, mCurrentChargeFrame, isReversed);
        if (!mIsRemoteControlled)
            mWire.Show(hasPower);
    }

    private void ShowDark()
    {
        mSprite.SetAnimation("DisconnectedIdle");
        mWire.Show(false);
    }
}
