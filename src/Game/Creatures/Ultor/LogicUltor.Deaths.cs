/*
 * Handles the hazards that end the creature, and its time adrift in the void. The Kill and On
 * overrides mostly just ask for a state; the Enter methods prepare it and the Update methods run
 * it. The deaths entered here share DieCommon, which stops movement and steps and lets go of a
 * victim. Gas and swarm deaths also share StartFallingApart and UpdateFallingApart, where
 * mHasSetDieAnimation tells whether the last animation has begun. Gas time and shots are counted
 * here, and ResetHazards has to set them before play.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The void, and all that kills it.
public partial class LogicUltor
{
    private const string FallingApart = "DieByParvus";
    private const float SecondsOfChoking = 2;

    /// <summary>
    /// In rising order, because UpdateFallingApart tests just the next one. The crunches sound past
    /// these frames, that is from 6 and from 16 on.
    /// </summary>
    private static readonly int[] sFramesOfCrunches = [5, 15];

    /// <summary>Seconds in gas, without a break, that kill it.</summary>
    public float mTimeToDieInsideGas = 3;

    /// <summary>Shots of a guard that kill it.</summary>
    public int mShotsToDie = 3;

    private float mCurrentTimeInsideGas;
    /// <summary>
    /// Shots it can still take: with mShotsToDie at 3 it runs 3, 2, 1, 0, and at 0
    /// HasToDieBySoldier holds. ResetHazards has to fill it, since the 0 it starts with already
    /// means death.
    /// </summary>
    private int mCurrentShots;
    private int mCrunchesPlayed;
    private bool mHasSetDieAnimation;

    public override void KillByParvus() => SetStateIfAlive(LogicUltorState.DieByParvus);

    public override void KillByFlame() => SetStateIfAlive(LogicUltorState.DieByFlame);

    public override void KillMe()
    {
        if (IsDeactivated)
            return;
        mFxMorirPerExplosioBabes?.Play();
        SetNewState(To(LogicUltorState.Die));
    }

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        // A second start must not enter the state again and begin the death anew.
        if (State != LogicUltorState.DieByBabas)
            SetStateUnlessGone(LogicUltorState.DieByBabas);
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        SetStateUnlessGone(LogicState.Deactivated);
        StopForcedDisplacement();
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => SetStateUnlessGone(LogicUltorState.DieByFlame);

    public override void OnInsideFlames()
    {
        // Without the test for DieByFlame, a creature already burning would get a further flame on
        // each call.
        if (State is not (LogicState.Deactivated or LogicUltorState.DieByFlame))
            LogicFlame.CreateDieFlame(this, this);
    }

    public override void KillByVoidStart() => SetStateUnlessGone(LogicUltorState.DieByVoid);

    public override void KillByVoidEnd() { }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        SetStateIfAlive(LogicUltorState.InsideVoid);
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        SetStateIfAlive(LogicState.Idle);
    }

    public override bool HasToDieBySoldier() => mCurrentShots < 1;

    public override void OnShotBySoldier(CollisionInfo? aCollision) => mCurrentShots--;

    public override void OnBestiolaExplosion(CollisionInfo? aCollision) => SetStateUnlessGone(LogicUltorState.Die);

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        if (IsDead())
            return;
        mSprite.SetSize(mSprite.GetSize() * 0.85f);
        LogicBabas.CreateDieBaba(aTrap, this);
    }

    private void ResetHazards() => (mCurrentTimeInsideGas, mCurrentShots) = (0, mShotsToDie);

    /// <summary>
    /// Adds Time.Delta on each call, so it belongs once in a frame: two calls would halve the time
    /// it survives. A single call without gas sets the count back to 0, so two stays of 2 seconds
    /// do not kill at a limit of 3.
    /// </summary>
    private bool HasToDieByGas()
    {
        mCurrentTimeInsideGas = HasCollidedWith(InGameType.Gas, true) ? mCurrentTimeInsideGas + Time.Delta : 0;
        return mCurrentTimeInsideGas >= mTimeToDieInsideGas;
    }

    private void EnterAdrift()
    {
        LetGo();
        mFxWalk.DontPlayNextSoundAndStop();
        // State still names the state being left. Out of a charge, or half way into one, it has to
        // change back first; UpdateAdrift turns to the idle animation when that is done.
        if (IsChaseState || State == LogicUltorState.TransformToChase)
            PlayTransformation("Untransform");
        else
            SetIdleAnimation();
    }

    private StatePair UpdateAdrift()
    {
        UpdateInsideVoid();
        if (mSprite.IsAnimationDone() || !IsTransforming)
            SetIdleAnimation();
        return currentState;
    }

    /// <summary>
    /// Called on death and when it goes adrift, because a victim whose movement is blocked would
    /// otherwise stay so once its holder is out of action.
    /// </summary>
    private void LetGo()
    {
        if (mTargetToKillOnAttack != null)
            mTargetToKillOnAttack.UnBlockMovement();
    }

    private void DieCommon()
    {
        mPhysicsMovableGuided?.Disable();
        mFxWalk.Stop();
        LetGo();
    }

    private void EnterDieByFlame()
    {
        LeaveVoidAtOnce();
        mFxDieByFlame?.Play();
        ForceLookAtDown();
        DieCommon();
    }

    private void EnterDieByVoid()
    {
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        DieCommon();
    }

    private void EnterDieByGas()
    {
        mFxMorirPerGas?.Play();
        // It would fall into the door.
        if (State == LogicUltorState.HitObstacle && GetTileBackWards() is { } behind)
            MoveToPosition(behind, true, false);
        // Set on each gas death, because EnterDieByParvus gives the same animation another length.
        mSprite.SetAnimationTime(FallingApart, SecondsOfChoking);
        StartFallingApart();
        DieCommon();
    }

    /// <summary>It flies into a rage first, if it is not in one; the whole death lasts as long as the swarm's meal.</summary>
    private void EnterDieByParvus()
    {
        DieCommon();
        var isRaging = State is LogicUltorState.Chase or LogicUltorState.Smell or LogicUltorState.HitObstacle or LogicUltorState.HitProtectedSagitta;
        // The share of the transformation still to be shown. In frame 5 of 20, 0.75 is left; with
        // a transformation of 1 second and a meal of 4, falling apart would get 4 - 0.75 = 3.25
        // seconds.
        var rageLeft = isRaging ? 0
            : State == LogicUltorState.TransformToChase ? 1 - mSprite.GetCurrentFrame() / (float)mSprite.GetNumberOfFrames("TransformX")
            : 1;
        mSprite.SetAnimationTime(FallingApart, LogicParvus.mAttackTimeStatic - rageLeft * mSprite.GetAnimationDuration("TransformX"));
        // Cleared so that UpdateFallingApart knows the transformation comes first;
        // StartFallingApart sets it again. In TransformToChase the animation already running is
        // simply left to finish.
        mHasSetDieAnimation = false;
        if (isRaging)
            StartFallingApart();
        else if (State != LogicUltorState.TransformToChase)
            PlayUpright("Transform");
    }

    private void StartFallingApart()
    {
        (mHasSetDieAnimation, mCrunchesPlayed) = (true, 0);
        mSprite.SetAnimation(FallingApart);
        mSprite.SetSize(sChargingDown);
    }

    /// <summary>
    /// May see an animation end twice: first the transformation, which starts FallingApart, then
    /// FallingApart itself, which gives Deactivated.
    /// </summary>
    private StatePair UpdateFallingApart()
    {
        // The flag keeps frames of the transformation from counting, and the length test has to
        // come before the index. At most one crunch sounds in a call; if the frame has jumped past
        // both, the second follows in the next call.
        if (mHasSetDieAnimation && mCrunchesPlayed < sFramesOfCrunches.Length && mSprite.GetCurrentFrame() > sFramesOfCrunches[mCrunchesPlayed])
        {
            mCrunchesPlayed++;
            mFxOssos?.Play();
        }
        if (!mSprite.IsAnimationDone())
            return currentState;
        if (mHasSetDieAnimation)
            return Deactivated;
        StartFallingApart();
        return currentState;
    }
}
