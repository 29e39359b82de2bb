/*
 * Drives a terminal through its states as the intern approaches, stands at it and leaves.
 * UpdateState picks the next StatePair on each pass, where returning currentState means staying,
 * and ChangeState runs the matching Enter method. The usual path is Idle, ActivatedWhenReached,
 * then Powered, with Puzzle and PuzzleSolved in between while a puzzle locks it. During an Enter
 * method State still names the state being left, until ChooseCurrentButtonAs overwrites it, so the
 * order of lines there matters.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Coming to it, standing at it, leaving it.
public partial class LogicTerminal
{
    /// <summary>
    /// These numbers share one int with those inherited from LogicConnectableState, so a new value
    /// must differ from both sets. It also has to be registered in InitializeValidStates, and
    /// handled in ChangeState if entering it does anything.
    /// </summary>
    public sealed class LogicTerminalState : LogicConnectableState
    {
        /// <summary>Somebody is at it, and the group has power.</summary>
        public const int Powered = 4;

        /// <summary>He is on his way; it works when he arrives.</summary>
        public const int ActivatedWhenReached = 5;

        public const int Puzzle = 6;
        public const int Crash = 7;
        public const int CrashIdle = 8;

        /// <summary>Switched off by a script.</summary>
        public const int NotActive = 9;

        public const int Spoiled = 11;

        /// <summary>Waits for a countdown of the group.</summary>
        public const int BlockedDueToTemporizer = 12;

        public const int PuzzleSolved = 13;
        public const int Shocked = 14;
    }

    /// <summary>He was sent here while somebody else had the terminal.</summary>
    private bool mHasToActivateWhenReachedAfterRemoteControl;

    /// <summary>The button was pressed while he floated.</summary>
    private bool mHasToActivateWhenReachedWhenWalkable;

    /// <summary>
    /// Set on each entry to Powered: true when the state being left was PuzzleSolved.
    /// </summary>
    private bool mComesFromPuzzle;

    /// <summary>
    /// Remote control is enough by itself, with nobody there. Otherwise the intern must be in
    /// place, which also proves that Intern is not null, and be able to work it.
    /// </summary>
    private bool Connects => mRemoteControlEnabled || (IsInternInPlace && Intern!.CanActivateTerminal());

    public bool IsActivated() => State == LogicTerminalState.Powered;

    public bool IsActivatedOnReach() => State == LogicTerminalState.ActivatedWhenReached;

    /// <summary>
    /// Wider than IsActivated: the two puzzle states count as connected as well.
    /// </summary>
    public bool IsConnected() => State is LogicTerminalState.Powered or LogicTerminalState.Puzzle or LogicTerminalState.PuzzleSolved;

    public bool IsHudElementTouchable() => State != LogicState.Deactivated && !IsCrashedOrNotAvailable();

    public void SetActive() => SetNewState(To(LogicState.Idle));

    public void SetNotActive() => SetNewState(To(LogicTerminalState.NotActive));

    public void SetBlockedDueToTemporizer()
    {
        // From other states, such as Powered or Puzzle, the call is ignored.
        if (State is LogicState.Idle or LogicConnectableState.Disconnected or LogicTerminalState.ActivatedWhenReached)
            SetNewState(To(LogicTerminalState.BlockedDueToTemporizer));
    }

    /// <summary>Sends the intern there; the terminal works when he arrives. False when he cannot stand there, or it is shocked.</summary>
    public bool SetActivateWhenReached(bool aPlayFx)
    {
        // GetTerminalTile prefers the faced tile when it is walkable, so the walkable test fails
        // only after falling back to the terminal's own tile. Nothing has been changed yet when
        // this returns false.
        if (IsShocked() || Intern is not { } intern || GetTerminalTile() is not { } tile || !tile.IsWalkable())
            return false;
        var place = tile.GetTileCenterWorldPosition().ToVector3();
        intern.SearchPathfind(place);
        // IsInternSentHere looks for this tile. Without it, UpdateActivatedWhenReached would take
        // him for having gone elsewhere and cancel.
        intern.SetReachedTerminalTile(tile);
        intern.ShowWalkPositionMarker(place);
        if (aPlayFx && (State == LogicState.Idle || mIsRemoteControlled))
            mFxFar?.Play();
        // Only Idle changes state here. Under remote control in another state the wish is kept in
        // a flag instead; in the remaining cases he just walks there, and the result is still
        // true.
        if (State == LogicState.Idle)
        {
            SetNewState(To(LogicTerminalState.ActivatedWhenReached));
        }
        else if (mIsRemoteControlled)
        {
            mHasToActivateWhenReachedAfterRemoteControl = true;
            SetHudButtonAnimation("ClosedIdleMovingUpDown");
        }
        mGameManager.ForceHudEffect();
        return true;
    }

    public override void UpdateComponent()
    {
        // The wish lasts only as long as the button is held; letting go drops it.
        mHasToActivateWhenReachedWhenWalkable &= mHudElement.IsClickedDownOrStay();
        if (mHasToActivateWhenReachedWhenWalkable && GetTerminalTile()?.IsWalkable() == true &&
            Intern?.GetCurrentTile()?.IsWalkable() == true)
        {
            // Cleared before the call, so he is sent once, and a refusal is not tried again.
            mHasToActivateWhenReachedWhenWalkable = false;
            SetActivateWhenReached(true);
        }
        base.UpdateComponent();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicTerminalState.Powered, LogicTerminalState.ActivatedWhenReached, LogicTerminalState.Puzzle,
            LogicTerminalState.PuzzleSolved, LogicTerminalState.Crash, LogicTerminalState.CrashIdle, LogicTerminalState.NotActive,
            LogicTerminalState.Spoiled, LogicTerminalState.BlockedDueToTemporizer, LogicTerminalState.Shocked);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (VavoveIsInValidTileForPressA())
            Intern!.SetTerminalToActivateIfAIsPressed(this);
        if (mHoldPressed)
            SendActivateToActivateWhilePressed();
        // When UpdateButton returns false, the rest of the pass is skipped and the terminal
        // crashes without opening doors, unlike the HasToCrash paths below, which do open them.
        if (!UpdateButton())
            return CrashAndThen(opensDoors: false);
        SettleFadeIn();
        if (IsEnabled())
            UpdateSmoke();
        // A blocked terminal acts like an idle one once mWaitingForCountDownTerminal is cleared;
        // until then it falls through to the last arm and stays. NotActive, Deactivated, Spoiled
        // and Shocked also stay, so leaving them takes a call from elsewhere, such as SetActive.
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicTerminalState.Powered => UpdatePowered(),
            LogicTerminalState.ActivatedWhenReached => UpdateActivatedWhenReached(),
            LogicTerminalState.BlockedDueToTemporizer when !mWaitingForCountDownTerminal => UpdateIdle(),
            LogicTerminalState.Puzzle => UpdatePuzzle(),
            LogicTerminalState.PuzzleSolved => UpdatePuzzleSolved(),
            LogicTerminalState.Crash => UpdateCrash(),
            LogicTerminalState.CrashIdle => UpdateCrashIdle(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        mVavoveHasTurnedAfterConnect = false;
        // Has to come before the Enter methods, some of which overwrite the old state.
        LeavePuzzleStates(newState.mainState);
        if (IsDestroyed())
            SetNormalSpriteSize();
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicTerminalState.Powered: EnterPowered(); break;
            case LogicTerminalState.ActivatedWhenReached: EnterActivatedWhenReached(); break;
            case LogicTerminalState.NotActive: EnterNotActive(); break;
            case LogicTerminalState.BlockedDueToTemporizer: EnterBlocked(); break;
            case LogicTerminalState.Puzzle: EnterPuzzle(); break;
            case LogicTerminalState.PuzzleSolved: EnterPuzzleSolved(); break;
            case LogicTerminalState.Crash: EnterCrash(); break;
            case LogicTerminalState.CrashIdle: EnterCrashIdle(); break;
            case LogicTerminalState.Spoiled: EnterSpoiled(); break;
            case LogicTerminalState.Shocked: EnterShocked(); break;
        }
    }

    private void EnterIdle()
    {
        HideSmoke();
        DealAgainIfUnsolved();
        if (!mIsRemoteControlled)
            SetTerminalAnimation(IsLockedByPuzzle ? "Error" : "Disconnected");
        DisconnectConnectables();
        ReleaseIntern();
        RecalculateButton();
        // Between PreResetLevel and PostResetLevel mIsReset is true, and the marker stays where it
        // is.
        if (!mIsReset)
            HandOver(LogicState.Idle);
    }

    private StatePair UpdateIdle()
    {
        if (HasToCrash())
            return CrashAndThen(opensDoors: true);
        if (!Connects)
        {
            // Cleared only once nothing connects. While the flag is set, an intern standing at a
            // locked terminal leaves it as it is; when he steps away the flag falls, and when he
            // returns the puzzle opens.
            mIgnoreVavoveConnected = false;
            return To(LogicState.Idle);
        }
        if (!IsLockedByPuzzle)
            return To(LogicTerminalState.Powered);
        return mIgnoreVavoveConnected ? currentState : To(LogicTerminalState.Puzzle);
    }

    private void EnterDeactivated()
    {
        SetTerminalAnimation("Disconnected");
        DealAgainIfUnsolved();
        ReleaseIntern();
        HandOver(LogicState.Deactivated);
    }

    private void EnterPowered()
    {
        // Must be read before ChooseCurrentButtonAs below, which makes State Powered.
        mComesFromPuzzle = State == LogicTerminalState.PuzzleSolved;
        // Taken before the group gets power, so it describes the devices as they were. With no
        // connected devices it is false, and activation is not held back.
        var isBusy = mConnectedTo.Exists(static device => device.IsWaitingForCountDownAndNotMemory()) ||
            (!mHudElement.ButtonToFollowIsTouchable() && mConnectedTo.Count > 0);
        ConnectConnectables();
        // Under remote control neither the intern nor the marker is touched, and nothing is
        // activated from here.
        if (mIsRemoteControlled)
        {
            SetTerminalAnimation("ActiveRemote");
            mHudElement.ForceUpdateClickQuadOffset();
            return;
        }
        if (IsInternInPlace)
        {
            Intern!.SetIsOnTerminal(this, true);
            // Coming from Idle, he gets only the sound and the button waits for a press. Coming
            // from ActivatedWhenReached or PuzzleSolved, there is no sound, and the device is
            // activated unless the group is busy.
            if (!IsActivatedOnReach() && !mComesFromPuzzle)
                mFxFront?.Play();
            else if (!isBusy)
                ActivateOncePossible();
        }
        SetTerminalAnimation("Active");
        mHudElement.ForceUpdateClickQuadOffset();
        ChooseCurrentButtonAs(LogicTerminalState.Powered);
    }

    private StatePair UpdatePowered()
    {
        if (HasLostCopiedDevice)
            SetHudButtonAnimation("OpenIdle");
        if (HasToCrash())
            return CrashAndThen(opensDoors: true);
        // Looser than Connects: CanActivateTerminal is needed to get power from Idle but not to
        // keep it.
        return IsInternInPlace || mRemoteControlEnabled ? currentState : To(LogicState.Idle);
    }

    private void EnterActivatedWhenReached()
    {
        SetTerminalAnimation(IsLockedByPuzzle ? "Error" : "ActivateWhenReached");
        DisconnectConnectables();
        // If he already stands here, he must not be marked as having left.
        if (!IsInternInPlace)
            ReleaseIntern();
        RecalculateButton();
    }

    private StatePair UpdateActivatedWhenReached()
    {
        if (HasToCrash())
            return CrashAndThen(opensDoors: true);
        // If he cannot activate it, arriving still counts while the terminal's own tile is void. A
        // missing tile counts as not void.
        if (IsInternInPlace && (Intern!.CanActivateTerminal() || mValidTile1?.IsVoid(false) == true))
        {
            // mIgnoreVavoveConnected is not consulted, so sending him here opens the puzzle even
            // where UpdateIdle would hold it back.
            if (IsLockedByPuzzle)
                return To(LogicTerminalState.Puzzle);
            if (mHudElement.ButtonToFollowIsTouchable())
                mAudioManager.PlayFx("FxButton");
            return To(LogicTerminalState.Powered);
        }
        // Tested after arrival, so this concerns only an intern still on his way. A new
        // destination or the water tongue cancels the order, with a sound, and the terminal goes
        // back to Idle.
        if (IsInternSentHere() && !Intern!.HasToDeactivateTerminalReachDueToWaterTongue())
            return currentState;
        mFxCancel?.Play();
        return To(LogicState.Idle);
    }

    // Powering off enters Disconnected, and that is where it ends up.
    private void EnterNotActive()
    {
        SetTerminalAnimation(mIsRemoteControlled ? "ActiveRemote" : "Disconnected");
        PowerOff();
        DealAgainIfUnsolved();
        ReleaseIntern();
        HandOver(LogicTerminalState.NotActive);
    }

    private void EnterBlocked()
    {
        // Holds the terminal in this state, since UpdateState leaves it alone while this is true.
        // PreResetLevel clears it too.
        mWaitingForCountDownTerminal = true;
        SetTerminalAnimation(mIsRemoteControlled ? "ActiveRemote" : "Active");
    }

    private bool IsInternSentHere() => Intern is { } intern && intern.GetReachedTerminalTile() == GetTerminalTile();

    private void ReleaseIntern()
    {
        if (!mIsRemoteControlled)
            Intern?.SetIsOnTerminal(this, false);
    }

    /// <summary>Lets the controller's marker go elsewhere, unless the player has placed it by hand.</summary>
    private void HandOver(int state)
    {
        if (!mHudManager.GetIgnoreMoveVavoveForResetConnectable())
            ChooseCurrentButtonAs(state);
    }

    // The HUD manager asks for the state, which would still be the old one.
    private void ChooseCurrentButtonAs(int state)
    {
        if (mIsRemoteControlled)
            return;
        // Written ahead of the normal change so that the manager sees the new state. Whatever in
        // an Enter method depends on the old state must run before this.
        currentState = To(state);
        mHudManager.ResetCurrentConnectable();
    }
}
