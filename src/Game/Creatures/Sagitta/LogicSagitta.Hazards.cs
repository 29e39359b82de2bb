/*
 * Handles what streams, the void, fire, shots and insects do to a creature that can curl up. The
 * overrides mostly just ask for a state or note a flag or count; the Enter and Update methods then
 * carry the state out. Stream and void share one scheme: CurlUpIfOpen starts the closing if
 * needed, and ShowCarried waits for it before showing the carried picture. Most of the deaths that
 * are acted out here end in DieCommon, which turns off physics and counts the death once.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Water, streams and the void, and all that kills it.
public partial class LogicSagitta
{
    /// <summary>
    /// The second crunch sounds on the first update that finds a later frame than this, so from
    /// frame 14 on.
    /// </summary>
    private const int FrameOfSecondCrunch = 13;

    /// <summary>Shots of a guard that kill it.</summary>
    public int mShotsToDie = 2;

    private BounceEffect? mParvusBounce;
    /// <summary>
    /// Shots still to be taken, counted down from mShotsToDie; it may go below zero.
    /// </summary>
    private int mCurrentShots;
    private bool mInvulnerableToShots;
    private bool mHasToDieByParvus;
    private bool mHasSetKillAnimation;
    private bool mPlayedSecondFx;
    private float mCurrentTimeToKill;

    /// <summary>Carried off by the void or a stream, it has curled up by now.</summary>
    private bool mHasDoneTransformWhenInsideVoid;

    /// <summary>
    /// Any state not named here burns, WalkToPosition included, although it rolls there too.
    /// </summary>
    private bool IsImmuneToFire => State is LogicSagittaState.Chase or LogicSagittaState.TransformWalkClose
        or LogicSagittaState.ReturnToInitialChasePosition or LogicSagittaState.ReturnToNearestTile or LogicSagittaState.AttackEnd;

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        SetSpeedFactor(LogicWaterTongue.GetSpeed());
        SetStateIfAlive(LogicSagittaState.InsideWaterTongue);
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        // Undoes the stream's speed set on the way in; without it the creature would keep the pace
        // of the water.
        SetSpeedFactor(mSpeed);
        if (IsAtEndOfStream)
            SetStateIfAlive(LogicSagittaState.EndWaterTongue);
        else
            SitDown();
    }

    public override void OnBounceMiddle()
    {
        // It opens in the middle of the bounce and gets back its size on land, as the carried
        // picture in a stream is wider.
        PlayUncurling();
        SetSize(isInStream: false);
    }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        SetStateIfAlive(LogicSagittaState.InsideVoid);
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        // It was curled up while adrift, so it has to uncurl before it can go on.
        SetStateIfAlive(LogicSagittaState.TransformWalkOpen);
    }

    public override void KillByVoidStart() => SetStateUnlessGone(LogicSagittaState.DieByVoid);

    public override void KillByVoidEnd() { }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => SetStateUnlessGone(LogicSagittaState.DieByFlame);

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) => SetStateIfAlive(LogicSagittaState.DieByBabas);

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        SetStateUnlessGone(LogicState.Deactivated);
        StopForcedDisplacement();
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision) => SetStateUnlessGone(LogicSagittaState.Die);

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        // Without this test a dead one lying on the trap would be given another killer.
        if (!IsDead())
            LogicBabas.CreateDieBaba(aTrap, this);
    }

    /// <summary>The swarm gets at it once it has shut.</summary>
    public override void KillByParvus() => mHasToDieByParvus = true;

    public override void OnShotBySoldier(CollisionInfo? aCollision)
    {
        // Touching its own enemy detector is no hit, as that trigger reaches beyond the body. A
        // shot without collision data does count.
        if (aCollision is null || aCollision.otherPhysics != mTriggerEnemyDetector)
            mCurrentShots--;
    }

    /// <summary>
    /// Shots are counted even while it is invulnerable. With two to die, two shots in that time
    /// leave 0, and it dies of them as soon as EndMakeInvulnerableToShots is called.
    /// </summary>
    public override bool HasToDieBySoldier() => mCurrentShots < 1 && !mInvulnerableToShots;

    public void MakeInvulnerableToShots() => mInvulnerableToShots = true;

    public void EndMakeInvulnerableToShots() => mInvulnerableToShots = false;

    public void TakeUltorHit() => CreateHitBounce(isSwarm: false);

    /// <summary>
    /// The two flags of the kill animation are left out, because the death by insects clears each
    /// of them before reading it.
    /// </summary>
    private void ResetDeaths()
    {
        mHasToDieByParvus = mInvulnerableToShots = false;
        mParvusBounce = null;
        mCurrentShots = mShotsToDie;
    }

    private void SitDown()
    {
        if (IsDead())
            return;
        SetNewState(To(LogicState.Idle));
        ForceLookAtDown();
    }

    /// <summary>Rolling, it smothers the flame instead.</summary>
    private bool CatchesFire()
    {
        // True means that a killing flame was created, so the caller can stop there; smothering a
        // flame gives false.
        if (!IsInsideFlame() || IsDead())
            return false;
        if (!IsImmuneToFire)
        {
            LogicFlame.CreateDieFlame(this, this);
            return true;
        }
        // The tile may have no flame on record. It is taken out of the fire either way, or the
        // same flame would be met again on the next update.
        LogicFlame.sFlameInstances.At(GetCurrentTile())?.SagittaEntersFlame();
        ForceOutisdeFlame();
        return false;
    }

    private void EnterStream()
    {
        ComeLoose();
        SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);
        InitInsideWaterTongue();
        // Must come before ShowCarried, which reads the flag set here.
        CurlUpIfOpen();
        ShowCarried(isInStream: true);
    }

    private StatePair UpdateInStream()
    {
        // The result is ignored: the water carries it on, whomever it kills. In any state but
        // InsideWaterTongue, killing is all that happens here.
        KillsHuman();
        if (State == LogicSagittaState.InsideWaterTongue)
        {
            mHasDoneTransformWhenInsideVoid |= mSprite.IsAnimationDone();
            ShowCarried(isInStream: true);
            UpdateInsideWaterTongue();
        }
        return currentState;
    }

    private void EnterAdrift()
    {
        ComeLoose();
        mFxRoll?.Stop();
        CurlUpIfOpen();
        ShowCarried(isInStream: false);
    }

    private StatePair UpdateAdrift()
    {
        UpdateInsideVoid();
        // Once true it stays true. The pictures that follow are not done at every moment, and a
        // plain assignment would bring the closing back into question.
        mHasDoneTransformWhenInsideVoid |= mSprite.IsAnimationDone();
        ShowCarried(isInStream: false);
        return currentState;
    }

    private void CurlUpIfOpen()
    {
        // Already shut, it skips the closing and the carried picture shows at once. Open, it plays
        // TransformWalk first, and ShowCarried does nothing until that is done.
        mHasDoneTransformWhenInsideVoid = IsProtected();
        if (!mHasDoneTransformWhenInsideVoid)
            Play("TransformWalk");
    }

    private void ShowCarried(bool isInStream)
    {
        if (!mHasDoneTransformWhenInsideVoid)
            return;
        mSprite.SetAnimation(isInStream ? "InsideWaterTongue" : "Walk", mLastIdleOrientation, SpriteNamesOrientationMode.XUpDown);
        SetSize(isInStream);
    }

    private void EnterDieByVoid()
    {
        var frame = mSprite.GetCurrentFrame();
        mSprite.ForceEndAnimation();
        // A fifth slower than usual: a roll of 1 second takes 1.2. ResetLooks restores the usual
        // time.
        SetWalkTime(mOriginalWalkAnimationTime * 1.2f);
        mSprite.SetAnimation("Walk", mLastIdleOrientation, SpriteNamesOrientationMode.XUpDown);
        // Keeps the frame so that the roll does not jump, but within the new animation: frame 20
        // in a roll of 12 frames becomes 11.
        mSprite.SetCurrentFrame(Math.Min(frame, mSprite.GetNumberOfFrames() - 1));
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        DisablePhysics();
        mFxRoll?.Stop();
    }

    private void EnterDieByFlame()
    {
        LeaveVoidAtOnce();
        mFxDie?.Play();
        mFxDieByFlame?.Play();
        Play("TransformWalk");
        DieCommon();
    }

    private void EnterDieByParvus()
    {
        mParvusBounce = CreateHitBounce(isSwarm: true);
        mHasSetKillAnimation = false;
        mCurrentTimeToKill = LogicParvus.mAttackTimeSagittaStatic;
        PlayShutting();
        DieCommon();
    }

    private StatePair UpdateDieByParvus()
    {
        // Three stages follow. It stays shut until this reaches zero, then DieByBugs starts with a
        // crunch, and when that animation is done it is deactivated. Puffs of insects are renewed
        // through all of them, each when the last one has ended.
        mCurrentTimeToKill = MathF.Max(0, mCurrentTimeToKill - Time.Delta);
        if (mParvusBounce == null || !mParvusBounce.IsEnabled())
            mParvusBounce = CreateHitBounce(isSwarm: true);
        if (mCurrentTimeToKill > 0)
        {
            StayShut();
            return currentState;
        }
        if (!mHasSetKillAnimation)
        {
            (mHasSetKillAnimation, mPlayedSecondFx) = (true, false);
            mFxOssos?.Play();
            Play("DieByBugs");
            // Leaves at once, so that the end of the animation is judged from the next update on
            // and not in the one that started it.
            return currentState;
        }
        if (!mPlayedSecondFx && mSprite.GetCurrentFrame() > FrameOfSecondCrunch)
        {
            mPlayedSecondFx = true;
            mFxOssos?.Play();
        }
        return mSprite.IsAnimationDone() ? Deactivated : currentState;
    }

    private void DieCommon()
    {
        mFxRoll?.Stop();
        DisablePhysics();
        if (CountsAsNewDeath())
            StatsModule.GetInstance().AddSagittaDeath();
    }

    /// <summary>
    /// Scatters the puffs around the body: up to 35 to either side, and 55 to 125 along Y from its
    /// position.
    /// </summary>
    private BounceEffect? CreateHitBounce(bool isSwarm) => BounceEffect.CreateNewBounceEffect(
        GetPosition() + new Vector3(Dice.Range(-35f, 35f), 90 + Dice.Range(-35f, 35f), 0), 0.5f + Dice.Value, Orientation8.Down, isSwarm);
}
