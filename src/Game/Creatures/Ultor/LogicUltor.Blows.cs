/*
 * Plays out the blow at whatever it has run into: a door or other obstacle, prey, a shut shell or
 * a worm. Strike picks the state by the kind of prey; StartBattering and the Enter methods prepare
 * the fields, and the Update methods read them and return the next state. LandsBlow and
 * SwingAgainIfDone share mHasDoneHitThisIteration, so that one swing counts as one hit. Once
 * mWaitingToEndHitAnimation is set, no further hit lands in the battering states and
 * ChargeOnWhenDone takes over. HitTarget leads on to KillVavoveEnd when the victim is mVavove.
 */
using System.Numerics;

namespace NightShift.Game;

// What it does to that which it has run into.
public partial class LogicUltor
{
    private const float SecondsOfSulking = 6;

    /// <summary>Seconds of its blow at a worm, which begins to burst after them.</summary>
    public static float VermisHitTime = 0.2f;

    /// <summary>The blow after these breaks a door; the last of them kills what is in a shell.</summary>
    public int mNumberOfHitsToBreakObstacles = 5;

    /// <summary>A blow lands after this picture of its animation.</summary>
    public int mHitFrame = 3;

    /// <summary>It gives up on a system door instead of battering it for ever.</summary>
    public bool DoEndHitDoorAfterTime;

    private LogicInGame? mObstableToKill;
    private LogicDoor? mDoorObstacleToKill;
    private LogicInGame? mTargetToKillOnAttack;
    private LogicInGame? mPreyTouched;
    private LogicSagitta? mSagittaCollided;
    private LogicBabas? mKillVavoveEndBabas;
    private Vector3 mObstacleOrTargetStartHitPosition;
    private int mCurrentNumberOfHits;
    private bool mHasDoneHitThisIteration;
    private bool mHasCreatedDieBaba;

    /// <summary>The battering is over; the last blow swings out.</summary>
    private bool mWaitingToEndHitAnimation;

    /// <summary>
    /// With mHitFrame 3 the blow lands from frame 4 on. A finished animation counts too, so one
    /// that is too short, or whose late frames were skipped, still hits.
    /// </summary>
    private bool IsHitMoment => mSprite.GetCurrentFrame() > mHitFrame || mSprite.IsAnimationDone();

    /// <summary>Somebody has run into it, and gets the blow for that.</summary>
    public void ForceHitMe(LogicInGame aIngame)
    {
        // A shut shell gives null and leaves the state as it is, whereas Strike answers the same
        // null by battering the shell.
        if (!IsDead() && StrikeUnlessShut(aIngame) is { } blow)
            SetNewState(blow);
    }

    private StatePair Strike(LogicInGame prey)
    {
        if (prey.mType is InGameType.Vermis or InGameType.VermisTail)
            return Ram(prey);
        // Must be set before HitProtectedSagitta, whose update relies on it not being null.
        mSagittaCollided = prey as LogicSagitta;
        return StrikeUnlessShut(prey) ?? To(LogicUltorState.HitProtectedSagitta);
    }

    private StatePair? StrikeUnlessShut(LogicInGame prey)
    {
        (mPreyTouched, mHasLostTarget) = (prey, false);
        return prey.IsClosedSagittaEnemy(true) ? null : To(LogicUltorState.HitTarget);
    }

    private StatePair Ram(LogicInGame worm)
    {
        mHasLostTarget = false;
        StopPathfind();
        // The worm's own tile has to be on the route before KillByMultiExplosion receives it, so
        // that the route reaches the worm.
        if (worm.GetCurrentTile() is { } tile)
            Route.AddTileAtTheEnd(tile);
        Route.ForceHasPath();
        (worm as LogicVermis)?.KillByMultiExplosion(Route, this);
        (worm as LogicVermisTail)?.KillByMultiExplosion(Route, this);
        return To(LogicUltorState.HitVermis);
    }

    private void StartBattering(LogicInGame thing)
    {
        mFxWalk.DontPlayNextSoundAndStop();
        mCurrentNumberOfHits = 0;
        mHasDoneHitThisIteration = mWaitingToEndHitAnimation = false;
        // Later blows compare against this place; a thing that has shifted from it ends the
        // battering.
        mObstacleOrTargetStartHitPosition = thing.GetPosition();
        SetChargeAttackAnimation(fadeoutfx: false);
    }

    /// <summary>True once in each swing.</summary>
    private bool LandsBlow()
    {
        if (mWaitingToEndHitAnimation || mHasDoneHitThisIteration || !IsHitMoment)
            return false;
        return mHasDoneHitThisIteration = true;
    }

    private void SwingAgainIfDone(bool isTiring)
    {
        if (mWaitingToEndHitAnimation || !mHasDoneHitThisIteration || !mSprite.IsAnimationDone())
            return;
        SetChargeAttackAnimation(isTiring);
        mHasDoneHitThisIteration = false;
    }

    private void KeepTrailUp()
    {
        UpdateTrails();
        UpdatePathToTarget();
    }

    private void EnterHitObstacle()
    {
        StartBattering(mObstableToKill!);
        // Stays null for anything but an ordinary door, which is how system doors and other
        // obstacles miss the damage pictures and Destroy.
        mDoorObstacleToKill = mObstableToKill!.mType == InGameType.Door ? mObstableToKill as LogicDoor : null;
        // The count is already 0 here, so the door starts from its undamaged picture.
        UpdateDoorDestroyed();
    }

    private StatePair UpdateHitObstacle()
    {
        KeepTrailUp();
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        // With water on either side of the door, the rest of the route is cut at its first flooded
        // tile.
        if (mDoorObstacleToKill != null && HasWaterNear(mDoorObstacleToKill))
            CutFromFirst(Route.GetTilesPath(), Route.GetCurrentPathPos(), static tile => tile.IsFlooded(true));
        if (LandsBlow() && GivesUpAtThisBlow())
            return To(LogicUltorState.TransformToIdle);
        SwingAgainIfDone(isTiring: mCurrentNumberOfHits >= mNumberOfHitsToBreakObstacles);
        return mWaitingToEndHitAnimation ? ChargeOnWhenDone() : currentState;
    }

    /// <summary>
    /// True only when it lets go of the obstacle for good. With 5 hits set, blows 1 to 5 are
    /// counted and the sixth destroys a door.
    /// </summary>
    private bool GivesUpAtThisBlow()
    {
        if (mDoorObstacleToKill?.IsWreck() == true || (mObstableToKill as LogicDoorBase)?.IsOpen() == true)
        {
            mWaitingToEndHitAnimation = true;
        }
        else if (mCurrentNumberOfHits < mNumberOfHitsToBreakObstacles)
        {
            mCurrentNumberOfHits++;
            mGameManager.ForceHudEffect();
            UpdateDoorDestroyed();
        }
        else if (mDoorObstacleToKill is { } door)
        {
            // A door whose destruction is blocked leaves the flag false, so the swings go on and
            // each later blow tries again.
            mWaitingToEndHitAnimation = !door.IsDestructionBlocked();
            if (mWaitingToEndHitAnimation)
                door.Destroy();
        }
        else if (DoEndHitDoorAfterTime)
        {
            (mTimeToSmellAfterHitSystemDoor, mHasLostTarget) = (SecondsOfSulking, true);
            // Leaves with the target lost and 6 seconds put into the smell timer; without
            // DoEndHitDoorAfterTime it would go on battering.
            return true;
        }
        mWaitingToEndHitAnimation |= mObstableToKill!.GetPosition() != mObstacleOrTargetStartHitPosition;
        return false;
    }

    private void UpdateDoorDestroyed()
    {
        if (mDoorObstacleToKill is not { } door)
            return;
        // The division is between integers: 5 / 2 is 2, so smoke starts at the second hit, when
        // the damage is 0.4.
        if (mCurrentNumberOfHits >= mNumberOfHitsToBreakObstacles / 2 && !door.HasSmoke())
            door.ShowSmoke();
        // At least 1 in the divisor, so that a setting of 0 does not divide by zero.
        var damage = mCurrentNumberOfHits / (float)Math.Max(1, mNumberOfHitsToBreakObstacles);
        door.SetDestroyClosedFrame(Math.Clamp(damage, 0, 1));
        if (damage < 1)
            door.SetDestroyedByUltor();
    }

    private bool HasWaterNear(LogicInGame aDoor)
    {
        var facing = aDoor.GetOrientation8();
        // Looks at the tiles before and behind the door; a missing tile counts as dry.
        return mTilemapModule.GetTile(aDoor.GetCurrentTile(), facing)?.IsFlooded(true) == true ||
            mTilemapModule.GetTile(aDoor.GetCurrentTile(), GetReverseOrientation(facing))?.IsFlooded(true) == true;
    }

    private StatePair UpdateHitProtectedSagitta()
    {
        KeepTrailUp();
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        if (HasToEscapeFromShower())
            return To(LogicUltorState.TransformToIdle);
        var shell = mSagittaCollided!;
        if (LandsBlow())
            HitShell(shell);
        SwingAgainIfDone(isTiring: mCurrentNumberOfHits > 5);
        return mWaitingToEndHitAnimation || shell.IsDead() ? ChargeOnWhenDone() : currentState;
    }

    private void HitShell(LogicSagitta shell)
    {
        mGameManager.ForceHudEffect();
        // Counts before comparing, unlike the door: with 5 set, blows 1 to 4 go to TakeUltorHit
        // and the fifth kills.
        if (++mCurrentNumberOfHits < mNumberOfHitsToBreakObstacles)
        {
            shell.TakeUltorHit();
            mWaitingToEndHitAnimation = shell.IsDead() || shell.GetPosition() != mObstacleOrTargetStartHitPosition;
            return;
        }
        LogicBabas.CreateDieBaba(this, shell);
        (mCurrentNumberOfHits, mWaitingToEndHitAnimation) = (0, true);
    }

    private void EnterHitTarget()
    {
        mFxWalk.DontPlayNextSoundAndStop();
        mHasCreatedDieBaba = mWaitingToEndHitAnimation = false;
        // Kept apart from mPreyTouched, which StrikeUnlessShut overwrites even when the newcomer
        // is shut and no new blow begins.
        mTargetToKillOnAttack = mPreyTouched;
        mTargetToKillOnAttack?.BlockMovement();
        SetChargeAttackAnimation(fadeoutfx: false);
    }

    private StatePair UpdateHitTarget()
    {
        KeepTrailUp();
        // Comes before the gas check, so a blow that is due still lands in the update in which the
        // gas takes it.
        if (!mHasCreatedDieBaba && IsHitMoment)
            Smash(mTargetToKillOnAttack);
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        if (!mSprite.IsAnimationDone())
            return currentState;
        if (mIsInsideWaterTongue)
            return To(LogicUltorState.InsideWaterTongue);
        if (mTargetToKillOnAttack == mGameManager.mVavove)
            return To(LogicUltorState.KillVavoveEnd);
        // Prey that merely stood in the way does not end the chase; only the smelled target makes
        // it stop and guard.
        if (mTargetToKillOnAttack != mSmellTarget)
            return To(LogicUltorState.Chase);
        GuardHere();
        return To(LogicUltorState.TransformToIdle);
    }

    private void Smash(LogicInGame? victim)
    {
        mHasCreatedDieBaba = true;
        mGameManager.ForceHudEffect();
        mKillVavoveEndBabas = victim == null ? null : LogicBabas.CreateDieBaba(this, victim);
    }

    private void EnterHitVermis()
    {
        mFxWalk.DontPlayNextSoundAndStop();
        mMinTrailsToShow = 0;
        SetChargeAttackAnimationVermis();
        mEndSmell = mNeedsToUpdatePathToTarget = false;
        mTilesToAddAtTheEndWhenChaseStart.Clear();
        UpdateTrails();
    }

    private StatePair UpdateHitVermis()
    {
        // Leaves out UpdatePathToTarget, unlike KeepTrailUp, so the route that Ram has laid is not
        // recalculated.
        UpdateTrails();
        return ChargeOnWhenDone();
    }

    private void EnterKillVavoveEnd()
    {
        mFxWalk.DontPlayNextSoundAndStop();
        mCurrentNumberOfHits = 0;
        // The blow of HitTarget has already made the goo, so mHasCreatedDieBaba starts as true and
        // the next hit waits for a new swing.
        mTargetToKillOnAttack = null;
        (mWaitingToEndHitAnimation, mHasCreatedDieBaba) = (false, true);
    }

    private StatePair UpdateKillVavoveEnd()
    {
        if (!mHasCreatedDieBaba && IsHitMoment)
        {
            mKillVavoveEndBabas?.Disable();
            Smash(mGameManager.mVavove);
            // The count rises as each swing starts: the first extra hit lands at 1 and goes on,
            // the second at 2 and ends it.
            if (mCurrentNumberOfHits > 1)
                return To(LogicUltorState.TransformToIdle);
        }
        // The next swing waits until enabled goo has reached frame 4; missing or disabled goo does
        // not hold it up.
        if (mSprite.IsAnimationDone() && !(mKillVavoveEndBabas is { } goo && goo.IsEnabled() && goo.GetCurrentFrame() < 4))
        {
            mHasCreatedDieBaba = false;
            mCurrentNumberOfHits++;
            SetChargeAttackAnimation(fadeoutfx: true);
        }
        return currentState;
    }
}
