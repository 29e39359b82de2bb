/*
 * Runs the ordinary door: its answers to who asks whether it is open, and its dealings with level
 * resets, power, remote control and water. Whether it counts as open is held in
 * mIsFunctionActivated, while State tells which wait, move or damage it is in; the query methods
 * read one or both. ForceOpen and ForceClose share Force, which sets the latches, notifies the
 * game and then takes a state of rest. CheckWater compares the neighbouring tiles with
 * mInsideWater and acts only on a change; sprites, sounds and the bubble follow from that.
 */
namespace NightShift.Game;

/// <summary>
/// The door that the player opens and shuts, at once, after a count, or for as long as its button is held. Its function
/// is to be open.
/// </summary>
public partial class LogicDoor : LogicDoorBase
{
    public sealed class LogicDoorState : LogicConnectableState
    {
        public const int Closed = 3;
        public const int Open = 4;
        public const int Opening = 5;
        public const int Closing = 6;

        /// <summary>Asked to move: counting, or held back by somebody.</summary>
        public const int WaitForOpen = 7;
        public const int WaitForClose = 8;

        /// <summary>Another door of its group is counting.</summary>
        public const int Locked = 9;
        public const int Crash = 10;
        public const int DestroyStart = 11;
        public const int DestroyIdle = 12;
        public const int CrashIdle = 13;

        /// <summary>Dented and shut; it bursts by itself after a while.</summary>
        public const int DestroyedByUltor = 14;
        public const int DestroyedByAraneaStart = 15;
        public const int DestroyedByAranea = 16;
    }

    public static readonly List<LogicDoor> AllDoors = [];

    /// <summary>Seconds that it waits before each move.</summary>
    public float mTimeToOpenOrClose;

    /// <summary>A timer door: its button shows those seconds.</summary>
    public bool mAlwaysShowTime;

    /// <summary>Seconds after which a door that has to be held goes back.</summary>
    public float mTimeForActivateWhilePressedDoors = 2;

    /// <summary>Never lets a stream of water out.</summary>
    public bool mForceNeveCreateTongue;

    private HudElementConnectableButton? mHudElement;
    private AudioComponent? mFxOpenClose;
    private AudioComponent? mFxOpenCloseUnderWater;
    /// <summary>
    /// Silences Notify, for forced moves too, until EnableNotify or the next PreResetLevel.
    /// </summary>
    private bool mNotifyDisabled;

    /// <summary>A held door has left its place, and comes back also without power.</summary>
    private bool mHasToOpenOrCloseEvenDisconnected;

    protected override string LogPrefix => "[ LOGIC DOOR ]";

    public override void Initialize()
    {
        LoadDoorLight();
        mHudElement = OptionalPart<HudElementConnectableButton>("HudElement");
        mFxOpenClose = FindSound("FxOpenClose");
        mFxOpenCloseUnderWater = FindSound("FxOpenCloseWater");
        // Has to be set before base.Initialize, so that the base finds it in place. A door that
        // does not work while pressed keeps the value it came with.
        if (WorksWhilePressed)
            mDefaultNotActivated = mConnectableActivationMode == ConnectableActivationMode.ActivateWhilePressed;
        base.Initialize();
        InitializeDamage();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        AllDoors.Add(this);
        FillConnectedDoors();
    }

    public override void PreResetLevel()
    {
        mHasPassedHudButton = mIsBrokenByAranea = mIsSpoiled = mNotifyDisabled = false;
        base.PreResetLevel();
        mHasToOpenOrCloseEvenDisconnected = false;
        mPiezasRotasPuerta?.MoveToPosition(mInitialPosition, true, true);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetDamage();
        mHasToLockConnectedDoors = false;
        mLockList.Clear();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Smoke goes back to the door's default here, whatever the last run left behind.
        if (mDefaultShowSmoke)
            ShowSmoke();
        else
            HideSmoke();
        SetInfoLightPosition();
        mHudElement?.RecalculateTransforms();
        HidePieces();
        EndDelayOfHeldDoor();
    }

    public override bool IsOpen() => mIsFunctionActivated;

    public override bool IsClosed() => !mIsFunctionActivated;

    /// <summary>
    /// Not the opposite of IsClosedOrClosing: in Opening with the flag still unset, both are true,
    /// and so they are in Closing with the flag still set. A caller that needs one answer asks
    /// IsOpen or IsClosed.
    /// </summary>
    public override bool IsOpenOrOpening() => mIsFunctionActivated || State == LogicDoorState.Opening;

    public override bool IsClosedOrClosing() => !mIsFunctionActivated || State == LogicDoorState.Closing;

    /// <summary>
    /// Takes in the wait before the move, which IsClosing does not do for its own side.
    /// </summary>
    public override bool IsOpening() => State is LogicDoorState.Opening or LogicDoorState.WaitForOpen;

    public override bool IsClosing() => State == LogicDoorState.Closing;

    public bool IsWaitingForOpen() => State == LogicDoorState.WaitForOpen;

    public bool IsWaitingForClose() => State == LogicDoorState.WaitForClose;

    public bool IsWaiting() => IsWaitingForOpen() || IsWaitingForClose();

    public override HudElementConnectableButton? GetHudElement() => mHudElement;

    public override bool AllowHudWhenDisconnected() => mHasToOpenOrCloseEvenDisconnected;

    public override bool IsAvailableForTerminal() => !IsCrashedOrDestroyed() && IsEnabled() &&
        State is not (LogicDoorState.DestroyedByAraneaStart or LogicDoorState.DestroyedByAranea);

    /// <summary>The longest timer wins.</summary>
    public override void GetInfoForTerminal(out float aPriority, out bool aIsFunctionActivated)
    {
        // The base fills both values, and only the priority of a timer door is replaced. The
        // seconds are rounded up: 2.3 gives 3 + 2 = 5, which then goes through
        // PriorityWithPosition.
        base.GetInfoForTerminal(out aPriority, out aIsFunctionActivated);
        if (mAlwaysShowTime)
            aPriority = PriorityWithPosition(MathF.Ceiling(mTimeToOpenOrClose) + 2);
    }

    public void ForceOpen() => Force(isOpen: true);

    public void ForceClose() => Force(isOpen: false);

    public void SetTimeToOpenOrClose(float aTime)
    {
        // The count is set to zero along with the new time, so that seconds counted under the old
        // one do not shorten or lengthen the next wait.
        mTimeToOpenOrClose = aTime;
        SetCount(0);
    }

    public void EnableNotify() => mNotifyDisabled = false;

    public void DisableNotify() => mNotifyDisabled = true;

    // Power changes no state here: a door that counts or moves finishes first.
    public override void PowerOn(bool aIsVavove) => mIsPowered |= !mIgnorePowerOff;

    /// <summary>
    /// With mIgnorePowerOff set, PowerOn ORs with false and PowerOff ANDs with true, so mIsPowered
    /// keeps its value either way. Without it the one sets the flag and the other clears it.
    /// </summary>
    public override void PowerOff(bool aIsVavove) => mIsPowered &= mIgnorePowerOff;

    /// <summary>Takes on the other look, and keeps its count.</summary>
    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        // Only a door at rest or waiting may enter its state again. For one that moves or is
        // damaged, that would begin the move or the damage anew.
        if (State is not (LogicDoorState.Closed or LogicDoorState.Open) && !IsWaiting())
            return;
        // Kept aside because the state is entered afresh; a door that had counted 1.5 seconds goes
        // on from 1.5.
        var counted = mCurrentTime;
        SetNewState(currentState);
        SetCount(counted);
    }

    public override void CheckWater()
    {
        if (!mGameManager.LevelContainsWater())
            return;
        // Water below is enough; water at the sides counts only when it stands on both; water
        // above counts only while the door is open or opening. Flooded on the left alone gives
        // false, on left and right true. IsOpenOrOpening is virtual, so a kind of door that
        // answers false there is not entered from above.
        var isInside = IsFlooded(Orientation8.Down) || (IsFlooded(Orientation8.Right) && IsFlooded(Orientation8.Left)) ||
            (IsFlooded(Orientation8.Up) && IsOpenOrOpening());
        // Without this stop, each check would tell the water and the sprites again, and ask for
        // another bubble.
        if (isInside == mInsideWater)
            return;
        if (isInside)
            OnInsideWater();
        else
            OnOutsideWater();
        if (!mUseUnderWaterEffect)
            return;
        if (isInside)
            mWaterBubble = LogicWaterBubble.CreateWaterBubble(this);
        else if (mWaterBubble != null)
            mWaterBubble.UnFollow(this);
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        foreach (var sprite in mSprites)
            sprite.OnInsideWater();
        // CheckWater compares against this flag and PlayOpenOrCloseFX picks its sound by it, so it
        // has to change together with the sprites.
        mInsideWater = true;
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        foreach (var sprite in mSprites)
            sprite.OnOutsideWater();
        mInsideWater = false;
    }

    public virtual void PlayOpenOrCloseFX(bool aOpen)
    {
        // aOpen makes no difference here: both ways sound the same. A door that lacks the sound
        // for where it stands stays silent and does not fall back on the other.
        if (!mGameManager.IsRotationSwitchSilenced())
            (mInsideWater ? mFxOpenCloseUnderWater : mFxOpenClose)?.Play();
    }

    private void Force(bool isOpen)
    {
        SetLatches(isOpen);
        Notify(isOpen, isForced: true);
        SetNewState(AtRest(isOpen));
    }

    private void Notify(bool isOpen, bool isForced = false)
    {
        if (!mNotifyDisabled)
            NotifyDoorChange(isOpen, isForced);
    }

    /// <summary>Water that stands on one side only pours through.</summary>
    private void LetWaterThrough()
    {
        // GetWaterDirection gives Default when no side or more than one is flooded, and then
        // nothing pours. With water on the left only, the direction is right, away from it.
        if (!mForceNeveCreateTongue && GetWaterDirection() is not Orientation8.Default and var direction && GetCurrentTile() is { } tile)
            LogicWaterTongue.CreateNewWaterTongue(GetPosition(), direction, true, tile, false);
    }
}
