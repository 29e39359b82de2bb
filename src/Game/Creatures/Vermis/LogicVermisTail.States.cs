namespace NightShift.Game;

// A segment lives in Idle. Whatever kills it is passed on to the head, which decides for the whole worm.
public partial class LogicVermisTail
{
    public sealed class LogicVermisTailState : LogicState
    {
        public const int Die = 2;
        public const int DieByParvus = 3;
        public const int DieByMultiExplosionStart = 4;
        public const int DieByMultiExplosionEnd = 5;
        public const int DieByFlame = 6;
        public const int InsideVoid = 7;
        public const int DieByVoid = 8;
        public const int DieByAranea = 9;
    }

    public override bool IsDead() =>
        mPiece.mDoingKillByVoidInsideShip || State is not (LogicState.Idle or LogicVermisTailState.InsideVoid) || !IsEnabled();

    /// <summary>It is still in the way.</summary>
    public bool BlocksClick() => MultiExplosionStarted() || !IsDead();

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicVermisTailState.Die; state <= LogicVermisTailState.DieByAranea; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (State is not (LogicVermisTailState.InsideVoid or LogicVermisTailState.DieByVoid))
            UpdateEffectSprites();
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicVermisTailState.Die => Deactivated,
            LogicVermisTailState.DieByParvus => Head.IsEnabled() ? currentState : Deactivated,
            LogicVermisTailState.DieByMultiExplosionStart => UpdateDieByMultiExplosionStart(),
            LogicVermisTailState.InsideVoid or LogicVermisTailState.DieByVoid => UpdateVoid(),
            LogicState.Deactivated or LogicVermisTailState.DieByMultiExplosionEnd or LogicVermisTailState.DieByFlame
                or LogicVermisTailState.DieByAranea => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Deactivated: mPiece.HideEffects(); break;
            case LogicVermisTailState.Die: EnterDie(); break;
            case LogicVermisTailState.DieByMultiExplosionStart: EnterDieByMultiExplosionStart(); break;
            case LogicVermisTailState.DieByMultiExplosionEnd: mPiece.Vanish(); break;
            case LogicVermisTailState.DieByFlame: EnterDieByFlame(); break;
            case LogicVermisTailState.DieByVoid: mPiece.LeaveShip(); break;
            case LogicVermisTailState.DieByAranea: mPiece.Splatter(); break;
            // No other way leads out of the void alive.
            case var _ when State == LogicVermisTailState.InsideVoid: OnOutsideVoid(); break;
            case LogicState.Idle: break;
            case LogicVermisTailState.DieByParvus: EnterDieByParvus(); break;
            case LogicVermisTailState.InsideVoid: EnterInsideVoid(); break;
            default: UnknownState(newState); break;
        }
    }

    private StatePair UpdateIdle()
    {
        if (Head.mIsFinalBoss && HasCollidedWith(InGameType.BossLeftArm))
            StartKillByMultiExplosion();
        if (!mGameManager.IsResetLevelCutsceneFrames() && HasCollidedWith(InGameType.Vavove))
            (mLogicInGameCollided as LogicVavove)?.StartDead();
        return currentState;
    }

    private void DieUnlessDead(int state)
    {
        if (!IsDead())
            SetNewState(To(state));
    }

    private void DieCommon()
    {
        mPiece.MoveToAuxLayer();
        mPiece.HideEffects();
    }

    public override void KillMe() => DieUnlessDead(LogicVermisTailState.Die);

    private void EnterDie()
    {
        if (State != LogicVermisTailState.InsideVoid)
            Head.KillMe();
        DieCommon();
    }

    public override void KillByParvus() => DieUnlessDead(LogicVermisTailState.DieByParvus);

    private void EnterDieByParvus()
    {
        Head.KillByParvus();
        DieCommon();
    }

    public override void KillByFlame() => DieUnlessDead(LogicVermisTailState.DieByFlame);

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller)
    {
        if (IsDead())
            return;
        KillByFlame();
        Head.KillByFlameStart(aFlame, aKiller);
    }

    private void EnterDieByFlame()
    {
        DieCommon();
        mFxDieByFlame?.Play();
    }

    public override void KillByAranea() => SetNewState(To(LogicVermisTailState.DieByAranea));

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        Head.OnInsideFlames();
    }

    public override void OnShotBySoldier(CollisionInfo? aCollision)
    {
        base.OnShotBySoldier(aCollision);
        Head.OnShotBySoldier(aCollision);
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        Head.OnBestiolaExplosion(aCollision);
    }

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrap(aTrap, aCollision);
        Head.OnBestiolaTrap(aTrap, aCollision);
    }

    public void ForceInsideVoidState()
    {
        if (State is not (LogicState.Deactivated or LogicVermisTailState.InsideVoid))
            SetNewState(To(LogicVermisTailState.InsideVoid));
    }

    private void EnterInsideVoid()
    {
        mPiece.StartSpinning();
        SetVoidAnimation();
        UpdateBasePositionCorrection();
    }

    private StatePair UpdateVoid()
    {
        mPiece.Spin();
        if (!IsDead())
            UpdateBasePositionCorrection();
        if (IsInsideVoid() && !IsMovementBlocked())
            UpdateInsideVoid();
        if (mPiece.IsOverFloor && Head.IsDoingKillByVoidInsideShip())
            OnOutsideVoid();
        return currentState;
    }

    public override void OnInsideVoid()
    {
        if (mKillByVoid || mPiece.mDoingKillByVoidInsideShip
            || State is LogicVermisTailState.InsideVoid or LogicVermisTailState.DieByAranea)
        {
            return;
        }
        base.OnInsideVoid();
        if (!Head.IsInsideVoid())
            Head.ForceInsideVoidState();
        if (!IsDead())
            ForceInsideVoidState();
    }

    public override void OnOutsideVoid()
    {
        if (mPiece.mDoingKillByVoidInsideShip || State == LogicVermisTailState.DieByAranea)
            return;
        base.OnOutsideVoid();
        mPiece.BurstAfterVoid();
    }

    public bool IsDoingKillByVoidInsideShip() => mPiece.mDoingKillByVoidInsideShip;

    public override void KillByVoidStart() => SetNewState(To(LogicVermisTailState.DieByVoid));

    public override void KillByVoidEnd() { }
}
