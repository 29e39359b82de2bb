/*
 * Drives the fish's charge from first lunge to bite or miss. ChargeAtFood puts the chosen food
 * path into mPath and enters Attack; UpdateAttack then swims along it each frame until a collision
 * starts the bite or a lost path or target leads to SlowDown, which returns to Attack or falls
 * back to PatrolMove. A second charge follows a ring of nodes and shares the wind-up, speed curve
 * and bite. Update methods return the next state, or currentState to stay; Enter methods still see
 * the state being left in State.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The fish in anger: the charge, the miss and the bite.
public partial class LogicOrbis
{
    private const float TimeBetweenNewWays = 0.5f;

    /// <summary>The share of its swimming speed that braking ends at.</summary>
    private const float SpeedAfterBraking = 0.3f;

    private static readonly InGameType[] sBitten = [InGameType.Vavove, InGameType.RandomGuy, InGameType.Soldier, InGameType.Spore];

    /// <summary>
    /// SlowDown brakes from this value, so it must hold the speed last set by the charge.
    /// </summary>
    private float mCurrentAttackSpeed;
    private float mCurrentTimeBeforeAttack;
    /// <summary>
    /// Runs on during the transformation and the hesitation too, so both use up part of the time at
    /// top speed.
    /// </summary>
    private float mTimeAttacking;
    private bool mHasDoneSpeedReduction;
    private bool mWaterSplashDone;
    /// <summary>
    /// Counts down to zero, despite its name; zero or less lets the next chosen way be taken.
    /// </summary>
    private float mTimeSinceLastClonePath;
    private bool mHasBeenCoordinated;
    private int mCurrentNodeCoordinated;
    private LogicInGame? mCaught;

    private bool IsNodeChargeCancelled => mTriggerToCancelCoordinate != null && mTriggerToCancelCoordinate.IsActivated();

    /// <summary>
    /// The test for a non-empty node list protects SetNextNodeCoordinated, which indexes the array
    /// and takes a remainder by its length.
    /// </summary>
    private bool IsNodeChargePending => IsCoordinatedByNodes && IsInsideWater() && !mHasBeenCoordinated && !IsNodeChargeCancelled
        && IsLiving(mLogicHasToKillFirst) && mNodesToDoWhenCoordinated.Length > 0;

    private StatePair ChargeAtFood()
    {
        CloneFoodPath();
        return To(LogicOrbisState.Attack);
    }

    private void CloneFoodPath() => mPath!.ClonePath(mFoodPath);

    private void EnterAttack()
    {
        BareTeeth();
        // A charge that comes from the nodes keeps its present speed and its spent hesitation;
        // marking the reduction as done stops UpdateChargeSpeed from altering that speed.
        if (State == LogicOrbisState.CoordinatedByNodes)
            mHasDoneSpeedReduction = true;
        else
            WindUp();
        // Holds back Advance until Swim sees the end of the transformation, so the fish bares its
        // teeth before it moves.
        mJustEnterAttack = true;
        CloneFoodPath();
        if (mTarget != null)
            mPathSearch.FindPathfind(mTarget);
    }

    private StatePair UpdateAttack()
    {
        Swim("WaterAttack");
        UpdateChargeSpeed();
        ProvokeUltor();
        if (HasCaughtPrey())
            return StartBite();
        if (mTarget != null && !IsWading(mTarget))
            return To(LogicOrbisState.SlowDown);
        // Asked once and kept, because each call steps the searches and a choice restarts them; a
        // second call in the same frame could lose the answer.
        var hasChosen = FoodInSight();
        if (hasChosen)
            TakeNewWayNowAndThen();
        if (!IsPathInsideWater())
        {
            _fxTransform?.Play();
            return To(LogicOrbisState.SlowDown);
        }
        if (!mJustEnterAttack)
            Advance();
        // The prey has left the tile that the path ends at, so a new way is sought while the old
        // one is still followed.
        if (mTarget != null && mPath!.GetEndTile() != mTarget.GetCurrentTile())
            GetPathToTarget(mTarget);
        if (!HasFinishedPathfind() && !PathfindPathIsIntermediatePosition() && IsLiving(mTarget))
            return currentState;
        StopPathfind();
        // Food chosen in this very frame keeps the charge alive even though its path has just been
        // stopped; without it the fish brakes.
        return hasChosen ? currentState : To(LogicOrbisState.SlowDown);
    }

    private void BareTeeth()
    {
        _fxSwimSmall?.Stop();
        _fxTransform?.Play();
        mTimeSinceLastClonePath = 0;
        mWaterSplashDone = false;
        mSpriteSombra.SetAnimation(BigShadow);
        MakeRipple();
        CreateBigBaba();
        PlayFacing("WaterTransformToAttack");
    }

    private void WindUp()
    {
        mHasDoneSpeedReduction = false;
        mTimeAttacking = 0;
        mCurrentAttackSpeed = mAttackSpeedMax;
        SetSpeedFactor(mAttackSpeedMax);
        mCurrentTimeBeforeAttack = mTimeBeforeAttack;
    }

    private void UpdateChargeSpeed()
    {
        if (mHasDoneSpeedReduction)
            return;
        if (mPath!.GetTileAfterCurrentOne() is { } ahead)
            SetLookAtRotation(ahead.GetTileCenterWorldPosition().ToVector3());
        var easing = (mTimeAttacking += Time.Delta) - mTimeAttackSpeedMax;
        if (easing <= 0)
            return;
        // Easing is above zero here, so a reduction time of zero gives infinity, which Min turns
        // into 1. With 1 second at top speed and 2 of reduction, second 2 gives 0.5: halfway
        // between both speeds, and the moment of the splash.
        var eased = MathF.Min(easing / mTimeReduceToCrucero, 1);
        mCurrentAttackSpeed = float.Lerp(mAttackSpeedMax, mAttackSpeedCrucero, eased);
        SetSpeedFactor(mCurrentAttackSpeed);
        if (eased >= 0.5f && !mWaterSplashDone)
        {
            mWaterSplashDone = true;
            LogicWaterSplash.CreateNewWaterSplashNormal(GetPosition(), Backwards);
        }
        // Set after the speed, and only once eased has reached 1, so the last step lands exactly
        // on mAttackSpeedCrucero.
        mHasDoneSpeedReduction = easing > mTimeReduceToCrucero;
    }

    private void ProvokeUltor()
    {
        if (HasCollidedWith(InGameType.Ultor) && mLogicInGameCollided is LogicUltor ultor)
            ultor.ForceHitMe(this);
    }

    /// <summary>
    /// Called only in frames that chose food, so the half second is counted in those frames alone.
    /// At 0.02 seconds a frame, about 25 further choices pass before the way is replaced again,
    /// which keeps the fish from switching paths at each choice.
    /// </summary>
    private void TakeNewWayNowAndThen()
    {
        if (mTimeSinceLastClonePath > 0)
        {
            mTimeSinceLastClonePath -= Time.Delta;
            return;
        }
        CloneFoodPath();
        mTimeSinceLastClonePath = TimeBetweenNewWays;
    }

    /// <summary>
    /// An empty path passes, as TrueForAll is true for no tiles; door tiles pass as well.
    /// </summary>
    private bool IsPathInsideWater() => mPath!.mTilesPath.TrueForAll(CanSwimOver);

    /// <summary>
    /// Works over several frames: it starts a search, waits while that runs, then clones the result
    /// into mPath. Stopping the search afterwards makes the next call begin a new one instead of
    /// taking the old result again.
    /// </summary>
    private void GetPathToTarget(LogicInGame target)
    {
        if (mPathSearch.IsSearchingPathfind())
            return;
        if (!mPathSearch.HasNonIntermediatePathfind())
        {
            mPathSearch.FindPathfind(target);
            return;
        }
        mPath!.ClonePath(mPathSearch);
        mPathSearch.StopPathfind();
    }

    /// <summary>Hesitates first: that is the time one has to get out.</summary>
    private void Advance()
    {
        mCurrentTimeBeforeAttack = MathF.Max(mCurrentTimeBeforeAttack - Time.Delta, 0);
        if (mCurrentTimeBeforeAttack > 0)
            return;
        ProcessPathfindOrWait();
        // A missing sound gives null, which is not false, so the block is skipped and the wave
        // countdown runs on from its old value.
        if (_fxSwimShark?.IsPlaying() == false)
        {
            _fxSwimShark.Play();
            mTimeTillNextOnda = sChargeWaves.NextGap();
        }
        MakeWaves(sChargeWaves);
    }

    private void EnterNodeCharge()
    {
        mHasBeenCoordinated = true;
        mCurrentNodeCoordinated = 0;
        SetNextNodeCoordinated();
        BareTeeth();
        WindUp();
        // UpdateNodeCharge neither waits for the transformation nor reads this flag, so it must
        // not stay set from an earlier state.
        mJustEnterAttack = false;
    }

    private StatePair UpdateNodeCharge()
    {
        PlaySwimming("WaterAttack");
        UpdateChargeSpeed();
        ProvokeUltor();
        if (HasCaughtPrey())
            return StartBite();
        // FoodInSight stands first so that the searches advance each frame, even while the trigger
        // has not cancelled the node charge.
        if ((FoodInSight() && IsNodeChargeCancelled) || !IsLiving(mLogicHasToKillFirst))
            return ChargeAtFood();
        if (HasNonIntermediatePathfind())
            Advance();
        else if (!IsSearchingPathfind())
            SetNextNodeCoordinated();
        return currentState;
    }

    /// <summary>
    /// Three nodes are visited as 0, 1, 2, 0; a single node is simply sought again, since 1 % 1 is
    /// 0.
    /// </summary>
    private void SetNextNodeCoordinated()
    {
        SearchPathfind(mNodesToDoWhenCoordinated[mCurrentNodeCoordinated]);
        mCurrentNodeCoordinated = (mCurrentNodeCoordinated + 1) % mNodesToDoWhenCoordinated.Length;
    }

    private void EnterSlowDown()
    {
        _fxSwimShark?.Stop();
        _fxSwimSmall?.Play();
        mCurrentTime = 0;
    }

    private StatePair UpdateSlowDown()
    {
        if (FoodInSight())
            return ChargeAtFood();
        // Leaving comes before the division below, so the fraction stays under 1 and a braking
        // time of zero never divides.
        if ((mCurrentTime += Time.Delta) >= mSlowDownAfterMissAttackTime || !HasPathfind())
        {
            _fxTransform?.Play();
            return To(LogicOrbisState.PatrolMove);
        }
        // From a charge speed of 300 with a normal speed of 100, half the braking time gives 165,
        // midway between 300 and 30.
        SetSpeedFactor(float.Lerp(mCurrentAttackSpeed, SpeedAfterBraking * mNormalSpeed, mCurrentTime / mSlowDownAfterMissAttackTime));
        ProcessPathfindOrWait();
        Swim("WaterAttack");
        return currentState;
    }

    /// <summary>
    /// Overwrites mCaught on each call, with null when nothing is touched; EnterBite relies on the
    /// value from the call that started the bite.
    /// </summary>
    private bool HasCaughtPrey() => (mCaught = FindVictim(sBitten)) != null;

    private StatePair StartBite()
    {
        _fxSwimShark?.Stop();
        return To(LogicOrbisState.MakeAttack);
    }

    private void EnterBite()
    {
        _fxEat?.Play();
        mSpriteSombra.SetAnimation(BigShadow);
        mTarget = null;
        if (IsWorthKilling(mCaught))
            LogicBabas.CreateDieBaba(this, mCaught)?.SetUnderWater();
        // Facing down, the prey lies in front of the body, so separate jaws are drawn over it;
        // otherwise the one body sprite grows to bite size.
        if (GetOrientation8() == Orientation8.Down)
            ShowJawsOverPrey();
        else
            mSprite.SetSize(sBiteSize);
        SetGraphicsPositionParams(BaseCorrection - mBiteLead, GraphicsZ.PERSONAJES);
        PlayFacing("WaterDoAttack");
        if (GetCurrentTile() is { } tile)
            LogicWaterSplash.CreateNewWaterSplashOnda(tile.GetTileCenterWorldPosition().ToVector3(), Orientation8.Up);
    }

    private void ShowJawsOverPrey()
    {
        mSprite.SetOffset(new Vector3(0, -60, 0));
        mSpriteMandibula.Enable();
        mSpriteMandibula.SetSize(sBiteSize);
        mSpriteMandibula.PlayFrom("WaterDoAttackDown", 0, isReversed: false);
        mSpriteMandibula.ForceOnInsideWater();
    }

    private StatePair UpdateBite()
    {
        if (!mSprite.IsAnimationDone())
            return currentState;
        _fxEat?.Stop();
        _fxTransform?.Play();
        return SwimOn;
    }
}
