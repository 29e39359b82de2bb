namespace NightShift.Game;

// A worm walks, waits and bites in Idle; every other state is an end of it.
public partial class LogicVermis
{
    public sealed class LogicVermisState : LogicState
    {
        public const int AttackVavove = 3;
        public const int AttackSagitta = 4;
        public const int Die = 10;
        public const int InsideVoid = 13;
        public const int DieByParvus = 14;
        public const int DieByMultiExplosionStart = 15;
        public const int DieByMultiExplosionEnd = 16;
        public const int DieByFlame = 17;
        public const int DieByBestiolaTrap = 18;
        public const int DieByVoid = 19;
        public const int DieByAranea = 20;

        /// <summary>The final boss, between its death and the coming of its spare.</summary>
        public const int WaitForReset = 21;
    }

    /// <summary>It may walk after this frame.</summary>
    private bool mHasToUpdateVermisPositions;

    private bool IsInVoidState => State is LogicVermisState.InsideVoid or LogicVermisState.DieByVoid;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicVermisState.AttackVavove, LogicVermisState.AttackSagitta, LogicVermisState.Die, LogicVermisState.DieByParvus,
            LogicVermisState.InsideVoid, LogicVermisState.DieByMultiExplosionStart, LogicVermisState.DieByMultiExplosionEnd,
            LogicVermisState.DieByFlame, LogicVermisState.DieByBestiolaTrap, LogicVermisState.DieByVoid,
            LogicVermisState.DieByAranea, LogicVermisState.WaitForReset);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (IsSittingOutReset)
            return currentState;
        if (!IsInVoidState)
            UpdateInShip();
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicVermisState.InsideVoid or LogicVermisState.DieByVoid => UpdateVoid(),
            LogicVermisState.Die => Deactivated,
            LogicVermisState.DieByParvus => UpdateDieByParvus(),
            LogicVermisState.DieByMultiExplosionStart => UpdateDieByMultiExplosionStart(),
            LogicVermisState.DieByMultiExplosionEnd => UpdateDieByMultiExplosionEnd(),
            LogicVermisState.WaitForReset => UpdateWaitForReset(),
            LogicState.Deactivated or LogicVermisState.DieByFlame or LogicVermisState.DieByBestiolaTrap
                or LogicVermisState.DieByAranea => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        mHasToUpdateVermisPositions = mPiece.mIsDoingTurn = false;
        switch (newState.mainState)
        {
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicVermisState.Die: EnterDie(); break;
            case LogicVermisState.DieByMultiExplosionStart: EnterDieByMultiExplosionStart(); break;
            case LogicVermisState.DieByMultiExplosionEnd: EnterDieByMultiExplosionEnd(); break;
            case LogicVermisState.DieByFlame: EnterDieByFlame(); break;
            case LogicVermisState.DieByVoid: mPiece.LeaveShip(); break;
            case LogicVermisState.DieByAranea: EnterDieByAranea(); break;
            // No other way leads out of the void alive.
            case var _ when State == LogicVermisState.InsideVoid: OnOutsideVoid(); break;
            case LogicState.Idle: mFxWalk.Play(); break;
            case LogicVermisState.InsideVoid: EnterInsideVoid(); break;
            case LogicVermisState.DieByParvus: EnterDieByParvus(); break;
            case LogicVermisState.DieByBestiolaTrap: EnterDieByBestiolaTrap(); break;
            case LogicVermisState.WaitForReset: mResetWaitTimer = 0; break;
            default: UnknownState(newState); break;
        }
    }

    private void UpdateInShip()
    {
        UpdateTransformSprite();
        GetPhysicsMovable()?.SetIsMovable(!mBlocked);
        HideConfusion();
        UpdatePulsarEffect();
        UpdateIsChasingHumans();
        UpdateFusion();
    }

    private StatePair UpdateIdle()
    {
        mHasToUpdateVermisPositions = true;
        if (mIsFinalBoss)
            UpdateFinalBoss();
        if (HasToAttack())
            Bite(mLogicInGameCollided!);
        CheckBlocked();
        return currentState;
    }

    private void EnterDeactivated()
    {
        StopShowingLife();
        ReleaseDoor();
        EndCurrentVermisTilesBlockedForClickAndWalk();
        mHasSetFusionAnimation = false;
    }

    private void StopShowingLife()
    {
        mPiece.HideEffects();
        mFxWalk.Stop();
        mIsChasingHumans = true;
        mSpriteLove.Disable();
        HideConfusion();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (IsSittingOutReset || IsInVoidState)
            return;
        if (mIsFinalBoss)
            CountTilesWalked();
        if (IsEnabled())
            WalkAndPlacePieces();
        PlaceHeart();
        if (mBlocked)
            ShowStruggle();
        if (mIsFinalBoss && mNumberOfTilesWalked >= Math.Max(mVermisTailsAndOrientations.Length - 2, 1))
            StartKillByMultiExplosion();
    }

    private void WalkAndPlacePieces()
    {
        if (mCurrentFramesToWait > 0)
            mCurrentFramesToWait--;
        else if (mHasToUpdateVermisPositions && mTilesPath.Count > 0)
            UpdateVermisPositions();
        UpdateVermisTailsZ();
        UpdateYToCalculateBPC();
        UpdateWave();
        UpdateBasePositionCorrection();
        UpdateSpriteOverPosition();
        foreach (var tail in mVermisTails)
            tail.UpdatePositionOnHeadLateUpdate();
    }

    private void EnterInsideVoid()
    {
        ReleaseDoor();
        SetUnBlocked();
        HideWave();
        mSpriteLove.Disable();
        mPiece.StartSpinning();
        mFxWalk.Stop();
        mFxTransform?.Play();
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
        if (mPiece.IsOverFloor && HasTailDyingByVoid())
            OnOutsideVoid();
        return currentState;
    }

    /// <summary>When one piece falls, all let go of each other.</summary>
    public void ForceInsideVoidState()
    {
        foreach (var tail in mVermisTails)
            tail.ForceInsideVoidState();
        if (State is not (LogicState.Deactivated or LogicVermisState.InsideVoid))
            SetNewState(To(LogicVermisState.InsideVoid));
    }

    public override void OnInsideVoid()
    {
        if (mKillByVoid || mPiece.mDoingKillByVoidInsideShip
            || State is LogicVermisState.InsideVoid or LogicVermisState.DieByAranea)
        {
            return;
        }
        base.OnInsideVoid();
        ReleaseDoor();
        foreach (var tail in mVermisTails)
            tail.ForceInsideVoidState();
        if (!IsDead())
            ForceInsideVoidState();
    }

    /// <summary>Set down again, a worm in pieces bursts.</summary>
    public override void OnOutsideVoid()
    {
        if (mPiece.mDoingKillByVoidInsideShip || State == LogicVermisState.DieByAranea)
            return;
        base.OnOutsideVoid();
        mPiece.BurstAfterVoid();
    }

    public bool IsDoingKillByVoidInsideShip() => mPiece.mDoingKillByVoidInsideShip;

    public bool HasTailDyingByVoid() =>
        mPiece.mDoingKillByVoidInsideShip || mVermisTails.Exists(static tail => tail.IsDoingKillByVoidInsideShip());

    public override void KillByVoidStart() => SetNewState(To(LogicVermisState.DieByVoid));

    public override void KillByVoidEnd() { }
}
