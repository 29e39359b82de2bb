/*
 * Runs the shower as a state machine that goes between closed and open through two turning states,
 * and falls to Disconnected without power. UpdateState chooses the next state from power, signals
 * and the end of the animation; ChangeState does the work of entering it. SetRunning keeps button,
 * wire, collider and mIsFunctionActivated in step, and NotifyChange then reports the tile as a
 * door. ForceOpen and ForceClose skip the turning. During ChangeState, State still holds the state
 * being left, which EnterAtRest relies on.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A shower over one tile. It does nothing to anybody: while it runs, gas, flames and some creatures take it for a closed door.
/// </summary>
public partial class LogicShower : LogicMachine
{
    public sealed class LogicShowerState : LogicConnectableState
    {
        /// <summary>Running.</summary>
        public const int Open = 3;
        /// <summary>
        /// Not running: the collider is off and the tile is reported as an open door.
        /// </summary>
        public const int Closed = 4;
        public const int Closing = 5;
        /// <summary>
        /// Already counts as running: collider and report change at the start of the turn, not at
        /// its end.
        /// </summary>
        public const int Opening = 6;
    }

    /// <summary>
    /// The sphere is 145 across, a little less than the 150 of the collider's long side.
    /// </summary>
    private const float BlockingRadius = 72.5f;

    public static readonly List<LogicShower> AllShowers = [];

    private BoxCollider mCollider = null!;
    private AudioComponent? mFxStartStop;
    private AudioComponent? mFxOn;

    /// <summary>The next change of state comes from a script.</summary>
    private bool mIsForced;

    protected override Vector2? ButtonPlace => InitialOrientation switch
    {
        Orientation8.Up => new(0, 250),
        Orientation8.Right => new(170, 85),
        Orientation8.Down or Orientation8.Default => new(0, -250),
        Orientation8.Left => new(-170, 85),
        _ => null,
    };

    /// <summary>
    /// ChangeState has no case for Disconnected, so a power cut leaves mIsFunctionActivated as it
    /// was, and a running shower comes back in Open.
    /// </summary>
    private StatePair AtRest => To(mIsFunctionActivated ? LogicShowerState.Open : LogicShowerState.Closed);

    public override void Initialize()
    {
        base.Initialize();
        // Must come before SetRotationFromOrientation, which passes over the sprites while their
        // arrays are empty.
        FindSprites();
        mCollider = Part<BoxCollider>();
        // With Default the collider keeps the size it already has.
        if (InitialOrientation != Orientation8.Default)
            mCollider.Size = IsSideways(InitialOrientation) ? new Vector3(150, 75, 128) : new Vector3(75, 150, 128);
        SetRotationFromOrientation(InitialOrientation, GetGraphicsScalerTransform(), mCollider.Transform);
        mFxStartStop = FindSound("FxStartStop");
        mFxOn = FindSound("FxOn");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        AllShowers.Add(this);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        // Otherwise SetShowerAnimation would skip the first animation after the reset if it had
        // the same name as the last one before it.
        mLastAnimation = "";
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIsForced = false;
        if (mStartsDisconnected && mConnectableColor == ConnectableColor.NONE)
            mHudElement?.SetForceNotTouchable(true);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetNewOrientation(InitialOrientation);
    }

    public void ForceOpen() => Force(true);

    public void ForceClose() => Force(false);

    public bool CharacterIsBlockingShower() => mGameManager.CheckSphere(
        GetCurrentTile(), mCollider.Transform.Position, BlockingRadius,
        mGameManager.LayerMaskCharacters | mGameManager.LayerMaskVavove);

    // Its own update finds out about the power.
    public override void PowerOn(bool aIsVavove) => mIsPowered |= !mIgnorePowerOff;

    /// <summary>
    /// With mIgnorePowerOff set, neither PowerOn nor PowerOff changes mIsPowered; without it they
    /// make it true and false.
    /// </summary>
    public override void PowerOff(bool aIsVavove) => mIsPowered &= mIgnorePowerOff;

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        base.OnRemoteControlChange(aIsRemoteControlled);
        if (State is LogicShowerState.Open or LogicShowerState.Closed)
            SetNewState(currentState);
    }

    public override Vector3 GetHelperPosition() => GetPosition();

    // It keeps its layers in the infrared view.
    public override void OnInfraredEnabled() { }

    public override void OnInfraredDisabled() { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicShowerState.Open, LogicShowerState.Closed, LogicShowerState.Closing, LogicShowerState.Opening);
    }

    /// <summary>
    /// The unpowered arm has to stay ahead of those for Idle, Open and Closed, or a signal would
    /// win over a power cut. Closing and Opening are not in it: a turn finishes first, and the
    /// power counts again once the shower is at rest.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicShowerState.Open or LogicShowerState.Closed when !mIsPowered => To(LogicConnectableState.Disconnected),
        LogicState.Idle => AtRest,
        LogicConnectableState.Disconnected => UpdateDisconnected(),
        LogicShowerState.Open when mDeactivateSignalRecieved => To(LogicShowerState.Closing),
        LogicShowerState.Closed when mActivateSignalRecieved => To(LogicShowerState.Opening),
        LogicShowerState.Closing when IsAnimationDone() => To(LogicShowerState.Closed),
        LogicShowerState.Opening when IsAnimationDone() => To(LogicShowerState.Open),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        // Taken and cleared at every change, so that the mark covers just one.
        var isForced = mIsForced;
        mIsForced = false;
        switch (newState.mainState)
        {
            case LogicState.Idle: Rest(mIsFunctionActivated); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicShowerState.Open: EnterAtRest(true, LogicShowerState.Opening, isForced); break;
            case LogicShowerState.Closed: EnterAtRest(false, LogicShowerState.Closing, isForced); break;
            case LogicShowerState.Closing: EnterTurning(false, isForced); break;
            case LogicShowerState.Opening: EnterTurning(true, isForced); break;
        }
    }

    private void EnterDeactivated()
    {
        mCollider.Enabled = false;
        mCanActivateAndDeactivateFunctions = false;
    }

    private StatePair UpdateDisconnected()
    {
        if (mIsPowered)
            return AtRest;
        // A turn that is still playing may end before the disconnected picture replaces it.
        if (IsAnimationDone() || GetCurrentAnimation() != Turning)
        {
            SetShowerAnimation(mIsFunctionActivated ? "OpenDisconnected" : "ClosedDisconnected");
            ShowButton(SpriteNames.Get(ButtonFamily, "Disconnected"));
            mWire.Show(false);
        }
        return currentState;
    }

    private void EnterAtRest(bool isRunning, int stateThatHasTold, bool isForced)
    {
        Rest(isRunning);
        // Keeps a turn from being reported twice. From Closed through Opening to Open, Opening has
        // told, so Open stays quiet. Forced from Closed straight to Open, nothing has told yet, so
        // Open does. Coming back from Disconnected, the shower runs or rests as before, and there
        // is nothing to report.
        if (State != LogicConnectableState.Disconnected && State != stateThatHasTold)
            NotifyChange(isForced);
    }

    private void Rest(bool isRunning)
    {
        SetShowerAnimation(isRunning ? "Open" : "Closed");
        SetRunning(isRunning);
        mCanActivateAndDeactivateFunctions = true;
    }

    private void EnterTurning(bool isRunning, bool isForced)
    {
        // Closing is the same animation backwards.
        SetShowerAnimation(Turning, isRunning);
        SetRunning(isRunning);
        mCanActivateAndDeactivateFunctions = false;
        if (!mIsInvisible)
            mFxStartStop?.Play();
        if (isRunning && !mIsInvisible)
        {
            mAudioManager.ResetFOSMultipleElementFadeOutAfterTime("FxShower");
            mFxOn?.Play();
        }
        NotifyChange(isForced);
    }

    private void SetRunning(bool isRunning)
    {
        ShowButton(ButtonFamily, isRunning);
        mWire.Show(true);
        // NotifyChange reads mIsFunctionActivated, so this has to run before it.
        mCollider.Enabled = mIsFunctionActivated = isRunning;
        if (!isRunning)
            mFxOn?.Stop();
    }

    /// <summary>Running, it counts as a closed door.</summary>
    private void NotifyChange(bool isForced)
    {
        if (GetCurrentTile() is { } tile)
            mGameManager.NotifyDoorChange(tile, !mIsFunctionActivated, mType, isForced);
    }

    private void Force(bool isRunning)
    {
        SetLatches(isRunning);
        // Set before SetNewState, because ChangeState reads it.
        mIsForced = true;
        SetNewState(To(isRunning ? LogicShowerState.Open : LogicShowerState.Closed));
    }
}
