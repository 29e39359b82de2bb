using System.Numerics;

namespace NightShift.Game;

/// <summary>Switches the infrared view of the whole level, and follows it when anything else does.</summary>
public class LogicInfrared : LogicMachine
{
    public sealed class LogicInfraredState : LogicConnectableState
    {
        /// <summary>The view is on.</summary>
        public const int Open = 3;
        public const int Closed = 5;
    }

    public EWireOption mWireOption;

    private GraphicsSprite mSprite = null!;
    private DeviceWire mWire;
    private AudioComponent? mFxStartStop;
    private AudioComponent? mFxOn;

    protected override string LogPrefix => "[ LOGIC INFRARED ]";

    protected override Vector2? ButtonPlace => new(0, -165);

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mWire = new DeviceWire(Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Wire"), mWireOption);
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, mPhysicsParent);
        mFxStartStop = FindSound("FxStartStop");
        mFxOn = FindSound("FxOn");
    }

    // Not earlier: while a level loads, the view forgets its subscribers once more.
    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mGameManager.SubscribeToInfraredChanges(this);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mWire.Lay();
        if (mDefaultNotActivated)
            mGraphicsManager.ForceDeactivateInfrared();
        else
            mGraphicsManager.ForceActivateInfrared();
    }

    public void ForceOpen()
    {
        SetNewState(To(LogicInfraredState.Open));
        SetLatches(true);
    }

    public void ForceClose()
    {
        SetNewState(To(LogicInfraredState.Closed));
        SetLatches(false);
    }

    public override void OnInfraredEnabled()
    {
        base.OnInfraredEnabled();
        if (State is LogicInfraredState.Closed or LogicState.Idle)
            ForceOpen();
    }

    public override void OnInfraredDisabled()
    {
        ReturnFromInfrared();
        if (State is LogicInfraredState.Open or LogicState.Idle)
            ForceClose();
    }

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        base.OnRemoteControlChange(aIsRemoteControlled);
        if (State is LogicInfraredState.Open or LogicInfraredState.Closed)
            SetNewState(currentState);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicInfraredState.Open, LogicInfraredState.Closed);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => To(mIsFunctionActivated ? LogicInfraredState.Open : LogicInfraredState.Closed),
        LogicState.Deactivated or LogicConnectableState.Disconnected => currentState,
        LogicInfraredState.Open => mDeactivateSignalRecieved ? Switch(false) : currentState,
        LogicInfraredState.Closed => mActivateSignalRecieved ? Switch(true) : currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        // The view tells every device of its change, this one too: it must already be in its new state.
        currentState = newState;
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicState.Deactivated: break;
            case LogicConnectableState.Disconnected: EnterDisconnected(); break;
            case LogicInfraredState.Open: EnterOpen(); break;
            case LogicInfraredState.Closed: EnterClosed(); break;
            default: LogUnknownState("[ LOGIC INFRARED  ]", "ChangeState", newState.subState); break;
        }
    }

    private StatePair Switch(bool isOn)
    {
        mFxStartStop?.Play();
        if (isOn)
            mFxOn?.Play();
        return To(isOn ? LogicInfraredState.Open : LogicInfraredState.Closed);
    }

    private void EnterDisconnected()
    {
        mSprite.SetAnimation(mIsFunctionActivated ? "DisconnectedActivated" : "DisconnectedDeactivated");
        ShowButton("BinaryDisconnected");
        mWire.Show(false);
    }

    private void EnterOpen()
    {
        Show(true);
        mGraphicsManager.ActivateInfrared();
    }

    private void EnterClosed()
    {
        // Also when it was another device that ended the view.
        mFxOn?.Stop();
        Show(false);
        mGraphicsManager.DeactivateInfrared();
    }

    private void Show(bool isOn)
    {
        mSprite.SetAnimation(SpriteNames.Get(mIsRemoteControlled ? "Remote" : "Connected", isOn ? "Activated" : "Deactivated"));
        ShowButton("Binary", isOn);
        mWire.Show(true);
        mIsFunctionActivated = isOn;
    }
}
