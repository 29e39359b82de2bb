namespace NightShift.Game;

/// <summary>A mask in the wall that breathes gas onto the tile before it while it is open, with or without power.</summary>
public partial class LogicGasFountain : LogicConnectable
{
    public sealed class LogicGasFountainState : LogicConnectableState
    {
        public const int Open = 3;
        public const int Opening = 4;
        public const int Closed = 5;
        public const int Closing = 6;
    }

    private AudioComponent? mFxStart;

    /// <summary>A script closes it: the gas goes without fading.</summary>
    private bool mIsForceClose;

    protected override string LogPrefix => "[ LOGIC GAS FOUNTAIN ]";

    public override void Initialize()
    {
        base.Initialize();
        PlaceParts();
        mFxStart = FindSound("FxStart");
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mHasDoneInstaExpansion = false;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIsForceClose = false;
        ResetOutlet();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mBody.HideLowerPartUnlessFacingDown();
    }

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        base.OnRemoteControlChange(aIsRemoteControlled);
        if (State is LogicGasFountainState.Open or LogicGasFountainState.Closed)
            SetNewState(currentState);
    }

    public void ForceOpen()
    {
        (mActivateSignalRecieved, mDeactivateSignalRecieved) = (true, false);
        SetNewState(To(LogicGasFountainState.Open));
    }

    public void ForceClose()
    {
        (mActivateSignalRecieved, mDeactivateSignalRecieved) = (false, true);
        mIsForceClose = true;
        SetNewState(To(LogicGasFountainState.Closed));
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicGasFountainState.Open, LogicGasFountainState.Opening);
        AddStates(LogicGasFountainState.Closed, LogicGasFountainState.Closing);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        FillRoomOnce();
        return State switch
        {
            LogicState.Idle or LogicGasFountainState.Open or LogicGasFountainState.Closed when !mIsPowered =>
                To(LogicConnectableState.Disconnected),
            LogicState.Idle => To(mIsFunctionActivated ? LogicGasFountainState.Open : LogicGasFountainState.Closed),
            LogicState.Deactivated => currentState,
            LogicConnectableState.Disconnected => mIsFunctionActivated ? Feed() : currentState,
            LogicGasFountainState.Opening => To(LogicGasFountainState.Open),
            LogicGasFountainState.Open => mDeactivateSignalRecieved ? To(LogicGasFountainState.Closing) : Feed(),
            LogicGasFountainState.Closing => To(LogicGasFountainState.Closed),
            LogicGasFountainState.Closed => mActivateSignalRecieved ? To(LogicGasFountainState.Opening) : currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        var isForced = mIsForceClose;
        mIsForceClose = false;
        mSpriteGas.SetEnabled(newState.mainState is LogicState.Idle or LogicGasFountainState.Opening or LogicGasFountainState.Closed);
        switch (newState.mainState)
        {
            case LogicState.Idle: SetHudButtonAnimation(mIsFunctionActivated ? "OpenIdle" : "ClosedIdle"); break;
            case LogicState.Deactivated: break;
            case LogicConnectableState.Disconnected: EnterDisconnected(isForced); break;
            case LogicGasFountainState.Opening: EnterOpening(); break;
            case LogicGasFountainState.Open: EnterOpen(); break;
            case LogicGasFountainState.Closing: Shut("IdleDisconnected"); break;
            case LogicGasFountainState.Closed: EnterClosed(isForced); break;
            default: LogUnknownState("[ LOGIC GAS FOUNTAIN  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterDisconnected(bool isForced)
    {
        FeedAtOnce();
        SetGasFountainAnimation(mIsFunctionActivated ? "OpenDisconnected" : "IdleDisconnected");
        SetHudButtonAnimation(!mIsFunctionActivated ? "ClosedDisconnected" : mIsRemoteControlled ? "OpenRemote" : "OpenDisconnected");
        if (mIsFunctionActivated)
            OpenGas(false);
        else
            CloseGas(isForced);
    }

    private void EnterOpening()
    {
        mFxStart?.Play();
        EnterOpen();
    }

    private void EnterOpen()
    {
        mIsFunctionActivated = true;
        SetGasFountainAnimation(mIsRemoteControlled && mStartsRemote ? "OpenDisconnected" : "OpenConnected");
        SetHudButtonAnimation(mIsRemoteControlled ? "OpenRemote" : "OpenIdle");
        FeedAtOnce();
    }

    private void EnterClosed(bool isForced)
    {
        Shut(mIsRemoteControlled ? "IdleDisconnected" : "IdleConnected");
        CloseGas(isForced);
    }

    private void Shut(string animation)
    {
        mIsFunctionActivated = false;
        SetGasFountainAnimation(animation);
        SetHudButtonAnimation(mIsRemoteControlled ? "ClosedRemote" : "ClosedIdle");
    }
}
