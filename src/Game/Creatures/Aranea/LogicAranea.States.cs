/*
 * Drives the creature's life as a state machine, from the climb through patrol and attack to its
 * deaths. UpdateState runs the current state and returns the next one, and ChangeState does the
 * work of entering it. A climb ends in Idle, which passes straight on to Patrol, where the
 * movements take over. The climb and the movements share mCurrentTime, so each has to set it to 0
 * when it begins.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

public partial class LogicAranea
{
    public sealed class LogicAraneaState : LogicState
    {
        /// <summary>
        /// The values from here to DieByParvus must stay without gaps, since InitializeValidStates
        /// registers them by counting from 3 to 10.
        /// </summary>
        public const int Patrol = 3;

        /// <summary>Three hits against the wall or door in front.</summary>
        public const int BreakWallStart = 4;

        /// <summary>It sits at the hole and eats what the void brings.</summary>
        public const int Absorb = 5;
        public const int Chase = 6;
        public const int Die = 7;

        /// <summary>It comes up out of the dark.</summary>
        public const int Climb = 8;
        public const int DieByFlames = 9;
        public const int DieByParvus = 10;
    }

    private const float SizeAtFootOfClimb = 0.6f;

    /// <summary>Seconds of the climb, and the share of them in which it is only a dark shape.</summary>
    public float mTimeToClimb = 2, mFadeInClimbPerc = 0.8f;

    private bool mHasDoneClimbHits;
    private bool mCurrentLeftLeg;

    public void Climb() => SetStateIfAlive(LogicAraneaState.Climb);

    public bool IsAttacking() => State is LogicAraneaState.BreakWallStart or LogicAraneaState.Absorb or LogicAraneaState.Chase;

    /// <summary>An arrow points at it while it is off the screen.</summary>
    public bool HasToShowOutOfScreen() => State is not (LogicState.Deactivated or LogicAraneaState.Climb);

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicAraneaState.Patrol; state <= LogicAraneaState.DieByParvus; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Detectors and heat are updated before the state is looked at, so they go on in every
        // state in which this runs, not just on patrol.
        BringAlong(mTriggerEnemyDetector);
        BringAlong(mTriggerFireDetector);
        UpdateAraneaHeat();
        // Returning currentState means no change. Chase and DieByFlames do nothing here and can
        // only be left from elsewhere.
        return State switch
        {
            LogicState.Idle => To(LogicAraneaState.Patrol),
            LogicAraneaState.Patrol => UpdatePatrol(),
            LogicAraneaState.BreakWallStart => UpdateBreakWall(),
            LogicAraneaState.Absorb => UpdateAbsorb(),
            LogicAraneaState.Die => Deactivated,
            LogicAraneaState.Climb => UpdateClimb(),
            LogicAraneaState.DieByParvus => UpdateDieByParvus(),
            LogicAraneaState.Chase or LogicAraneaState.DieByFlames or LogicState.Deactivated => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            // Nothing is prepared for Patrol: it goes on from the movement that is already set,
            // which after Idle is a pause.
            case LogicAraneaState.Patrol or LogicAraneaState.Chase: break;
            case LogicAraneaState.BreakWallStart: EnterBreakWall(); break;
            case LogicAraneaState.Absorb: EnterAbsorb(); break;
            case LogicAraneaState.Die: EnterDie(); break;
            case LogicAraneaState.Climb: EnterClimb(); break;
            case LogicAraneaState.DieByFlames: EnterDieByFlames(); break;
            case LogicAraneaState.DieByParvus: EnterDieByParvus(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        mFxMove?.DontPlayNextSoundAndStop();
        mTileGoingTo = null;
        SetFuegoIdleAnimation();
        // Set directly, without OnStartMovement, so this pause makes no leg hits. The patrol
        // chooses the first real movement when it is over.
        mCurrentMovement = AraneaMovement.Idle;
    }

    private StatePair UpdatePatrol()
    {
        UpdateRandomFires();
        // While misplaced it stands still, but its random fires go on.
        if (!mIsMisplaced)
            UpdateAraneaMovements();
        return currentState;
    }

    private void EnterClimb()
    {
        mFxMove?.Play();
        mHasDoneClimbHits = false;
        mCurrentTime = 0;
        FadeIn();
        SetWalkAnimation();
        SetFuegoIdleAnimation();
        // Must follow SetWalkAnimation, which has just set the full size and the walking place;
        // otherwise it would show at full size for a moment.
        ShowClimb(0);
        mCurrentLeftLeg = false;
        BounceNextLeg();
    }

    private StatePair UpdateClimb()
    {
        // It grows until halfway through the part after the dark: 2 * (0.8 + 0.2 * 0.5) = 1.8
        // seconds of 2.
        var timeToGrow = mTimeToClimb * (mFadeInClimbPerc + (1 - mFadeInClimbPerc) * 0.5f);
        // The last walking run is played out before it stands, so the change to Idle may come
        // later than full size.
        if (mCurrentTime >= timeToGrow && mSprite.animationDone)
        {
            SetIdleAnimation();
            SetFuegoIdleAnimation();
            ShowClimb(1);
        }
        else if (mSprite.GetCurrentAnimation() != "Idle")
        {
            if (mSprite.animationDone)
            {
                SetWalkAnimation();
                BounceNextLeg();
            }
            // After 0.9 of 1.8 seconds the progress is 0.5. Once grown it stays at 1, also when
            // the time to grow is 0, so nothing is divided by zero.
            ShowClimb(mCurrentTime < timeToGrow ? mCurrentTime / timeToGrow : 1);
        }
        // With the defaults the legs strike at 1.7 seconds, shortly before full size; the flag
        // keeps it to one pair of hits per climb.
        if (!mHasDoneClimbHits && mCurrentTime >= mTimeToClimb * 0.85f)
        {
            DoLegHit(isLeftLeg: true);
            DoLegHit(isLeftLeg: false);
            mHasDoneClimbHits = true;
        }
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTimeToClimb ? To(LogicState.Idle) : currentState;
    }

    private void BounceNextLeg()
    {
        DoLegHit(mCurrentLeftLeg, isBounceInsteadLeg: true, mSpriteIncrFactor);
        // Each walking run bounces the other leg, beginning with the right one, as EnterClimb sets
        // the flag to false.
        mCurrentLeftLeg = !mCurrentLeftLeg;
    }

    private void ShowClimb(float progress)
    {
        // Size goes from 0.6 to 1, so halfway it is 0.8, and the shift grows from 0 alongside it.
        // At progress 1 both equal the walking pose on a floor, so nothing jumps when Idle takes
        // over.
        var share = float.Lerp(SizeAtFootOfClimb, 1, progress);
        mSprite.Transform.LocalPosition = new Vector3(WalkShift * progress, 0, 0);
        SetSize(sWalkSize * share);
        mSpriteFuego1?.SetSize(sFireSize * mSpriteIncrFactor * share);
    }
}
