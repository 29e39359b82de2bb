/*
 * Moves a door through four states of its own, with the entry work in ChangeState and the choice
 * of the next state in UpdateState. Closed waits for the activate signal, Opening and Closing wait
 * for the animation to end, and Open waits for the deactivate signal; Idle only passes on to Open
 * or Closed by mIsFunctionActivated. StartMoving clears that flag and Rest sets it to match the
 * resting position, so a door that enters Idle halfway through opening ends up closed. ForceOpen
 * and ForceClose skip the move and its sound.
 */
namespace NightShift.Game;

/// <summary>
/// A heavy door of the ship itself. It has no button and cannot be broken; its group or a script moves it, slowly, and
/// it lets nobody through until it is fully open.
/// </summary>
public partial class LogicSystemDoor : LogicDoorBase
{
    /// <summary>
    /// A new state also needs a line in InitializeValidStates, UpdateState and ChangeState; without
    /// one in UpdateState the door stays in it.
    /// </summary>
    public sealed class LogicSystemDoorState : LogicConnectableState
    {
        public const int Closed = 3;
        public const int Open = 4;
        public const int Opening = 5;
        public const int Closing = 6;
    }

    /// <summary>The frame in which it hits the floor, seen edge on.</summary>
    public int mCreateCloseEffectFrameVertical = 15;

    /// <summary>The same seen from the front.</summary>
    public int mCreateCloseEffectFrameHoritzontal = 14;

    private AudioComponent? mFxOpenClose;
    private bool mCreatedDoorCloseEffect;

    /// <summary>This move has made its sound.</summary>
    private bool mIsOpeningClosing;

    public override void Initialize()
    {
        FindLights();
        base.Initialize();
        mFxOpenClose = FindSound("FxOpenClose");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mLightsAreOnPermanently = mNeedsToCloseWhenAlarmIsOff = false;
    }

    public override bool IsOpen() => State == LogicSystemDoorState.Open;

    public override bool IsClosed() => State == LogicSystemDoorState.Closed;

    public override bool IsOpenOrOpening() => State is LogicSystemDoorState.Open or LogicSystemDoorState.Opening;

    public override bool IsClosedOrClosing() => State is LogicSystemDoorState.Closed or LogicSystemDoorState.Closing;

    public void ForceOpen() => Force(isOpen: true);

    public void ForceClose()
    {
        // Read before Force, because resting closed clears the flag. Entering Closed tells nobody,
        // so the notice is given here, and only if the door had been open.
        var wasOpen = mIsFunctionActivated;
        Force(isOpen: false);
        if (wasOpen)
            NotifyDoorChange(isOpen: false, isForced: true);
    }

    /// <summary>
    /// Default gives 0, so the effect comes with the first update of the closing; otherwise it is
    /// 15 sideways and 14 from the front, unless changed.
    /// </summary>
    public int GetCloseEffectFrame() =>
        InitialOrientation == Orientation8.Default ? 0 : IsSideways ? mCreateCloseEffectFrameVertical : mCreateCloseEffectFrameHoritzontal;

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        mSpriteX.OnInsideWater();
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        mSpriteX.OnOutsideWater();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicSystemDoorState.Closed, LogicSystemDoorState.Open, LogicSystemDoorState.Opening, LogicSystemDoorState.Closing);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        FollowAlarm();
        return State switch
        {
            LogicState.Idle => AtRest(mIsFunctionActivated),
            LogicSystemDoorState.Closed => UpdateClosed(),
            LogicSystemDoorState.Open => UpdateOpen(),
            LogicSystemDoorState.Opening => UpdateMoving(opens: true),
            LogicSystemDoorState.Closing => UpdateClosing(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // Locked first for every state; only Rest with an open door and EnterDeactivated make the
        // tiles clickable again.
        SetTilesClicable(false);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicSystemDoorState.Disconnected: EnterDisconnected(); break;
            case LogicSystemDoorState.Closed: Rest(isOpen: false); break;
            case LogicSystemDoorState.Open: EnterOpen(); break;
            case LogicSystemDoorState.Opening: StartMoving(opens: true); break;
            case LogicSystemDoorState.Closing: EnterClosing(); break;
        }
    }

    private static StatePair AtRest(bool isOpen) => To(isOpen ? LogicSystemDoorState.Open : LogicSystemDoorState.Closed);

    private void Force(bool isOpen)
    {
        SetLatches(isOpen);
        mCurrentTimeLightsOnAfterClose = 0;
        SetNewState(AtRest(isOpen));
    }

    private void EnterIdle()
    {
        LightsOffExceptIfAlarmActive();
        Rest(mIsFunctionActivated);
        mCurrentTimeLightsOnAfterClose = 0;
    }

    private void EnterDeactivated()
    {
        SetSolid(false);
        SetTilesClicable(true);
    }

    // It stands still in the middle of a move, so that it never looks open and lets nobody through.
    private void EnterDisconnected()
    {
        LightsOffExceptIfAlarmActive();
        Array.ForEach(mSprites, static sprite => sprite.PauseAnim());
    }

    private void Rest(bool isOpen)
    {
        SetDoorAnimation(isOpen ? "Open" : "Closed");
        SetSolid(!isOpen);
        SetTilesClicable(isOpen);
        mIsFunctionActivated = isOpen;
    }

    private StatePair UpdateClosed()
    {
        mIsOpeningClosing = false;
        UpdateTimeAfterClose();
        // Asked again in each update, so a character in the way only delays the move for as long
        // as the signal stands.
        return mActivateSignalRecieved && !CharacterIsBlockingClosedDoor() ? To(LogicSystemDoorState.Opening) : currentState;
    }

    private void EnterOpen()
    {
        Rest(isOpen: true);
        NotifyDoorChange(isOpen: true, isForced: false);
    }

    private StatePair UpdateOpen()
    {
        mIsOpeningClosing = false;
        UpdateTimeAfterClose();
        return mDeactivateSignalRecieved && !CharacterIsBlockingOpenDoor() ? To(LogicSystemDoorState.Closing) : currentState;
    }

    private void StartMoving(bool opens)
    {
        LightsOn();
        SetDoorAnimation("Opening", !opens);
        SetSolid(true);
        mIsFunctionActivated = false;
        mCurrentTimeLightsOnAfterClose = mTimeLightsOnAfterClose;
    }

    private StatePair UpdateMoving(bool opens)
    {
        if (!mIsOpeningClosing)
            mFxOpenClose?.Play();
        // Cleared by UpdateClosed and UpdateOpen, so the sound plays in the first update of a move
        // and not again until the door has rested.
        mIsOpeningClosing = true;
        return IsAnimationDone() ? AtRest(opens) : currentState;
    }

    private void EnterClosing()
    {
        mCreatedDoorCloseEffect = false;
        StartMoving(opens: false);
        // Given at the start of closing, while EnterOpen gives its notice at the end of opening,
        // so the door is announced as open only for the time it is fully so.
        NotifyDoorChange(isOpen: false, isForced: false);
    }

    private StatePair UpdateClosing()
    {
        // The test is not for one exact frame, since a slow update may jump from 13 to 16; the
        // flag then keeps it to one effect. It is set during a reset cutscene too, so a suppressed
        // effect does not come later.
        if (!mCreatedDoorCloseEffect && GetCurrentFrame() >= GetCloseEffectFrame())
        {
            mCreatedDoorCloseEffect = true;
            if (!mGameManager.IsResetLevelCutsceneFrames())
                DoorCloseEffect.CreateNewCloseEffect(GetPosition(), InitialOrientation);
        }
        return UpdateMoving(opens: false);
    }
}
