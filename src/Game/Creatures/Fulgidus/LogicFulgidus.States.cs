/*
 * Runs the creature as a state machine: UpdateState does the work of the current state and returns
 * the next, and ChangeState prepares the one being entered. While ChangeState runs, State still
 * names the state being left, which IsShocked relies on there. Rest and crawl last up to mTimeMove
 * and end in a shock, or sooner on contact with a victim; the shock leads back to the crawl if
 * there is a way to prey, otherwise to rest. All three count with mActualTime.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The beat: rest or crawl, then shock.
public partial class LogicFulgidus
{
    public sealed class LogicFulgidusState : LogicState
    {
        public const int Move = 3;
        public const int Shock = 4;
        public const int Die = 5;
        public const int DoorPassStart = 6;
        public const int DoorPass = 7;
        public const int DoorPassEnd = 8;
        public const int InsideWaterTongue = 10;
        public const int DieByFlame = 11;
        public const int EndWaterTongue = 12;
        public const int DieByBabas = 13;

        /// <summary>Rolled flat.</summary>
        public const int DieAplastat = 14;

        public const int DoorPassEndGoToTileCenter = 15;
    }

    private const float BaseCorrection = -80;
    /// <summary>
    /// With a beat of 2 seconds, a jerk takes about 0.67 seconds.
    /// </summary>
    private const float JerksPerBeat = 3;
    private const float CrawlFactor = 0.85f;

    /// <summary>The share of a jerk after which it gathers sparks for the next.</summary>
    private const float EndOfJerk = 0.95f;

    private static readonly Vector2 sSize = new(193, 224.5f);

    /// <summary>Seconds into the rest, the crawl or the shock.</summary>
    private float mActualTime;

    /// <summary>
    /// Keeps the idle animation from covering a warning that is still playing.
    /// </summary>
    private bool mDoingIntermitente;
    /// <summary>
    /// Copied from mShockingPhase at each reset and used up by the first update in which the
    /// creature is not dead.
    /// </summary>
    private bool _startWithShock;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicFulgidusState.Move, LogicFulgidusState.Shock, LogicFulgidusState.Die, LogicFulgidusState.DoorPassStart,
            LogicFulgidusState.DoorPass, LogicFulgidusState.DoorPassEnd, LogicFulgidusState.InsideWaterTongue,
            LogicFulgidusState.DieByFlame, LogicFulgidusState.EndWaterTongue, LogicFulgidusState.DieByBabas,
            LogicFulgidusState.DieAplastat, LogicFulgidusState.DoorPassEndGoToTileCenter);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Off screen, the count of loud shocks is filled up again. With 2, the next two shocks
        // play at full volume and the third at QuieterShock.
        if (_fxShock?.IsInsideScreenAllConditions() == false)
            mTimesToPlayShock = mMaxTimesToPlayShock;
        LeaveWetTrail();
        BringAlong(mTriggerShock);
        // Dead or carried by a stream, it neither searches nor touches its path.
        var hasPrey = !IsDead() && !mIsInsideWaterTongue && TakeWayToPrey();
        if (_startWithShock && !IsDead())
        {
            _startWithShock = false;
            return To(LogicFulgidusState.Shock);
        }
        // Returning currentState means staying. EndWaterTongue and DieByFlame do nothing else
        // here, so this switch does not end them.
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicFulgidusState.Move => UpdateMove(hasPrey),
            LogicFulgidusState.Shock => UpdateShock(hasPrey),
            LogicFulgidusState.DoorPassStart => UpdateDoorPass(LogicFulgidusState.DoorPass),
            LogicFulgidusState.DoorPass => UpdateDoorPass(LogicFulgidusState.DoorPassEnd),
            LogicFulgidusState.DoorPassEnd => UpdateDoorPassEnd(),
            LogicFulgidusState.DoorPassEndGoToTileCenter => UpdateLeavingDoor(hasPrey),
            LogicFulgidusState.InsideWaterTongue => UpdateInStream(),
            LogicFulgidusState.EndWaterTongue or LogicFulgidusState.DieByFlame => currentState,
            LogicFulgidusState.Die => UpdateDie(),
            LogicFulgidusState.DieByBabas => UpdateDieByBabas(),
            LogicFulgidusState.DieAplastat => mSprite.IsAnimationDone() ? Deactivated : currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // These resets clear what the last state left behind. They must come before the switch,
        // because EnterShock turns the trigger on again and sets its own graphics position.
        mTriggerShock.Disable();
        mDoingIntermitente = false;
        mSprite.SetSize(sSize);
        mPassDoorSprite.SetSize(sSize);
        mSprite.SetOffset(new Vector3(0, 100, 0));
        SetGraphicsPositionParams(BaseCorrection, mGraphicsPositionParamsZ);
        // The state being left is asked: at the end of a shock the water gets it once more, unless
        // that shock began during the level reset.
        if (IsShocked() && !mDontShockWaterFirstTime)
            ShockWater();
        // Cleared after the test above has read it, and before EnterShock may set it again.
        mDontShockWaterFirstTime = false;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicFulgidusState.Move: EnterMove(); break;
            case LogicFulgidusState.Shock: EnterShock(); break;
            case LogicFulgidusState.DoorPassStart: EnterDoorPassStart(); break;
            case LogicFulgidusState.DoorPass: EnterDoorPass(); break;
            case LogicFulgidusState.DoorPassEnd: EnterDoorPassEnd(); break;
            case LogicFulgidusState.DoorPassEndGoToTileCenter: EnterLeavingDoor(); break;
            case LogicFulgidusState.InsideWaterTongue: EnterStream(); break;
            case LogicFulgidusState.EndWaterTongue: ShowSweptAlong(); break;
            case LogicFulgidusState.Die: EnterDie(); break;
            case LogicFulgidusState.DieByFlame: EnterDieByFlame(); break;
            case LogicFulgidusState.DieByBabas: DieCommon(); break;
            case LogicFulgidusState.DieAplastat: EnterDieAplastat(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterDeactivated()
    {
        HideSparks();
        StopPathfind();
    }

    private void EnterIdle()
    {
        _fxShock?.Stop();
        HideSparks();
        mActualTime = 0;
        StopPathfind();
        ShowWhole();
    }

    private StatePair UpdateIdle()
    {
        ShowWading(mSprite, IsInsideWater());
        // Contact comes before the clock, so a victim that touches it sets off the shock before
        // the beat is over.
        if (HasToShockByContact())
            return To(LogicFulgidusState.Shock);
        // The times before and after this step span the frame, so a warning mark between them is
        // noticed even if no frame falls exactly on it.
        var lastTime = mActualTime;
        if ((mActualTime += Time.Delta) >= mTimeMove)
            return To(LogicFulgidusState.Shock);
        // A warning that begins now is left alone. The flag stays set until the next ChangeState,
        // so after a first warning Idle is started again only when an animation has ended.
        if (!UpdateIntermediates(lastTime) && (mSprite.IsAnimationDone() || !mDoingIntermitente))
            PlayFacing(mSprite, "Idle");
        // Tested last, so a shock that is due goes before a door.
        return PassDoorConditions() ? StartDoorPass() : currentState;
    }

    /// <summary>The warnings before a shock. True when one begins.</summary>
    private bool UpdateIntermediates(float aLastTime)
    {
        // If a short and a big mark fall into the same frame, the short one wins.
        var isShort = FulgidusFlickerConfig.CrossesAny(_intermitenteTimeMarks, aLastTime, mActualTime);
        if (!isShort && !FulgidusFlickerConfig.Crosses(_bigIntermitenteTimeMark, aLastTime, mActualTime))
            return false;
        mSprite.SetAnimation(isShort ? "Intermitente" : "IntermitenteBig");
        (isShort ? mFxFlicker : mFxBigFlicker)?.Play();
        mDoingIntermitente = true;
        return true;
    }

    private void EnterMove()
    {
        _fxShock?.Stop();
        HideSparks();
        ShowWhole();
        _haltfirstFrameForChorro = true;
        // Only a shock restarts the clock here. Coming from another state, the crawl takes over
        // the time already counted, so entering it does not lengthen the beat.
        if (IsShocked())
            mActualTime = 0;
    }

    private StatePair UpdateMove(bool hasPrey)
    {
        if (HasToShockByContact())
            return To(LogicFulgidusState.Shock);
        // This also advances mActualTime, so it must run before the beat is tested.
        SetWalkAnimation();
        if (mActualTime >= mTimeMove)
            return To(LogicFulgidusState.Shock);
        ShowWading(mSprite, IsInsideWater());
        ProcessPathfindOrWait();
        if (PassDoorConditions())
            return StartDoorPass();
        // Losing the way is not enough to give up: the path must also be finished, the prey gone,
        // or an energy door in the way.
        var givesUp = !hasPrey && (HasFinishedPathfind() || !IsLiving(mTarget) || PathNeedToCrossEnergyDoorTile(mPath!));
        return givesUp ? To(LogicState.Idle) : currentState;
    }

    /// <summary>One frame of the crawl: each jerk starts fast and runs out.</summary>
    private void SetWalkAnimation()
    {
        mPassDoorSprite.Truncate(1, mCutOfHalfBefore);
        // The share of the current jerk, from 0 up to but not including 1. At 0.5 seconds of a 2
        // second beat it is 0.5 * 3 / 2 = 0.75.
        var jerk = mActualTime * JerksPerBeat / mTimeMove % 1;
        // With a beat of 2 and mSpeed 0.5, the factor falls from 0.85 at the start of a jerk to
        // about 0.21 at a share of 0.75.
        SetSpeedFactor(mTimeMove * (1 - jerk) * CrawlFactor * mSpeed);
        mActualTime += Time.Delta;
        // The name is checked so that a strong jet already playing is not started again in each
        // frame of the jerk's end.
        if (jerk >= EndOfJerk && !mChorroSprite.GetCurrentAnimation().Contains("Super", StringComparison.Ordinal))
            DoSuperChorro();
        PlayFacing(mSprite, "Walk");
        if (_haltfirstFrameForChorro)
            _haltfirstFrameForChorro = false;
        else
            UpdateChorroAnimation();
    }
}
