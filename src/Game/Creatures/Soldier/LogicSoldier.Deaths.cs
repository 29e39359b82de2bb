using NightShift.Engine;

namespace NightShift.Game;

// The void, and all that kills him.
public partial class LogicSoldier
{
    private const float UsualTimeDying = 0.8f;
    private const float TimeDyingOfBlast = 0.4f;

    private readonly WormBite mWormBite = new(WormBite.OfGrownUp);
    private LogicInGame? mBabasKiller;
    private float mTimeDying;
    private float mCurrentTimeSinceDead;

    public override bool IsDead() => !IsEnabled() || State is LogicState.Deactivated or LogicSoldierState.Die
        or LogicSoldierState.DieByBabas or LogicSoldierState.DieByOsculum or LogicSoldierState.DieByBestiolaTrapStart
        or LogicSoldierState.DieByFlame or LogicSoldierState.DieByVoid;

    /// <summary>This death is the one that other guards hear.</summary>
    public override bool IsDying() => State == LogicSoldierState.Die;

    public override void KillMe() => SetStateIfAlive(LogicSoldierState.Die);

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        if (!IsDead())
            LogicFlame.CreateDieFlame(this, this);
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => SetStateIfAlive(LogicSoldierState.DieByFlame);

    public override void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation) => SetNewState(Deactivated);

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        SetStateIfAlive(LogicSoldierState.InsideVoid);
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        SetStateIfAlive(LogicState.Idle);
    }

    public override void KillByVoidStart() => SetNewState(To(LogicSoldierState.DieByVoid));

    public override void KillByVoidEnd() { }

    public override void KillByOsculum() => SetStateIfAlive(LogicSoldierState.DieByOsculum);

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        if (State is LogicState.Deactivated or LogicSoldierState.DieByBabas)
            return;
        mBabasKiller = aKiller;
        SetNewState(To(LogicSoldierState.DieByBabas));
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        SetStateUnlessGone(LogicState.Deactivated);
        StopForcedDisplacement();
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        if (IsDead() && State != LogicSoldierState.DieByOsculum)
            return;
        SetNewState(To(LogicSoldierState.Die));
        mTimeDying = TimeDyingOfBlast;
    }

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrap(aTrap, aCollision);
        LogicBabas.CreateDieBaba(aTrap, this);
    }

    private void DieCommon()
    {
        if (CountsAsNewDeath())
            StatsModule.GetInstance().AddSoldierDeath();
        mTimeDying = UsualTimeDying;
        mCurrentTimeSinceDead = 0;
        DisableFuraxBlocker();
        MoveToLayer(triggerDetectableLayer);
        SayDiePhrase();
        mSprite.SetAnimation("Die", Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right);
        mFxWalk?.Stop();
    }

    private StatePair UpdateDie()
    {
        mCurrentTimeSinceDead += Time.Delta;
        // For the rest of the time a cloud takes his place.
        if (mSprite.IsAnimationDone() && mSprite.IsEnabled())
            mSprite.Disable();
        return mCurrentTimeSinceDead >= mTimeDying ? Deactivated : currentState;
    }

    private void EnterDieByBabas()
    {
        DieCommon();
        mWormBite.Start(mSprite, mBabasKiller);
        if (mBabasKiller?.mType != InGameType.Vermis)
            mSprite.Disable();
    }

    private StatePair UpdateDieByBabas()
    {
        mWormBite.Update(mSprite, mBabasKiller);
        return currentState;
    }

    private void EnterDieByOsculum()
    {
        DieCommon();
        Play("DieByOsculum");
    }

    private void EnterDieByFlame()
    {
        LeaveVoidAtOnce();
        DieCommon();
        mFxDieByFlame?.Play();
    }

    private void EnterDieByVoid()
    {
        DieCommon();
        mPhysicsComponent?.Disable();
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }

    private StatePair UpdateAdrift()
    {
        UpdateInsideVoid();
        return IsDead() ? currentState : Stand();
    }

    private void EnterDeactivated()
    {
        mFxWalk?.Stop();
        SayPhrase("");
        if (mFuraxBlocker != null)
            mFuraxBlocker.Disable();
    }
}
