namespace NightShift.Game;

/// <summary>
/// Internal Mail. It sits until it has a way to a human, then curls up and rolls along just that way, over whatever is on it.
/// Near anything dangerous it shuts its shell and waits.
/// </summary>
public partial class LogicSagitta : LogicCreature
{
    public sealed class LogicSagittaState : LogicState
    {
        public const int Chase = 3;
        public const int TransformWalkOpen = 4;
        public const int TransformWalkClose = 5;

        /// <summary>It has hit something and rolls back the way it came.</summary>
        public const int ReturnToInitialChasePosition = 8;

        public const int TransformProtectOpen = 9;
        public const int TransformProtectClose = 10;
        public const int Protected = 11;
        public const int Stunt = 12;

        /// <summary>It has hit something on the way back too.</summary>
        public const int ReturnToNearestTile = 13;

        public const int Die = 14;
        public const int WalkToPositionClose = 15;
        public const int WalkToPosition = 16;
        public const int InsideVoid = 17;
        public const int DieByParvus = 18;
        public const int DieByBabas = 19;
        public const int DieByFlame = 20;

        /// <summary>It has killed a human, and rolls on to the end.</summary>
        public const int AttackEnd = 21;

        public const int DieByVoid = 22;
        public const int InsideWaterTongue = 23;
        public const int EndWaterTongue = 24;
    }

    /// <summary>In multiples of the intern's.</summary>
    public float mSpeed = 2;

    private GraphicsSprite mSprite = null!;
    private AudioComponent? mFxRoll, mFxClose, mFxStrike, mFxDie, mFxBounceWall, mFxBounceAlien, mFxDieByFlame, mFxOssos;

    protected override string LogPrefix => "[ LOGIC SAGITTA ]";

    private bool IsOnChasePath => State is LogicSagittaState.Chase or LogicSagittaState.TransformWalkOpen or LogicSagittaState.TransformWalkClose
        or LogicSagittaState.ReturnToInitialChasePosition or LogicSagittaState.ReturnToNearestTile;

    /// <summary>Curled up or shut, for whatever reason.</summary>
    public static bool IsProtectedState(int aState) => aState is LogicSagittaState.Chase or LogicSagittaState.TransformWalkOpen
        or LogicSagittaState.TransformWalkClose or LogicSagittaState.ReturnToInitialChasePosition or LogicSagittaState.TransformProtectOpen
        or LogicSagittaState.TransformProtectClose or LogicSagittaState.Protected or LogicSagittaState.ReturnToNearestTile
        or LogicSagittaState.DieByParvus or LogicSagittaState.AttackEnd or LogicSagittaState.InsideWaterTongue or LogicSagittaState.EndWaterTongue;

    public static int GetStuntStateNumber() => LogicSagittaState.Stunt;

    public override void Initialize()
    {
        base.Initialize();
        (mFxRoll, mFxClose, mFxDie) = (FindSound("FxRodolar"), FindSound("FxTancarse"), FindSound("FxMorir"));
        (mFxBounceWall, mFxBounceAlien) = (FindSound("FxRebotarPared"), FindSound("FxRebotarAlien"));
        mFxStrike = FindSound("FxStrike");
        (mFxDieByFlame, mFxOssos) = (FindSound("FxDieByFlame"), FindSound("FxOssos"));
        mSprite = Part<GraphicsSprite>();
        mOriginalWalkAnimationTime = mSprite.GetAnimationDuration("WalkUp");
        SetSpeedFactor(mSpeed);
        SetPathfindLayerMask(mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskVentilation);
        InitializeDangerSearch();
        InitializeInfraredPath();
        OnBounceEnded = SitDown;
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mSprite.SetAnimationTime("DieByBugs", LogicParvus.mAttackTimeStatic);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mGameManager.SubscribeToDoorChanges(this);
        mHumanTargets = FindAllOfKinds(InGameType.Vavove, InGameType.Fire, InGameType.RandomGuy, InGameType.Soldier);
    }

    public override void PreResetLevel()
    {
        ResetRolling();
        ResetShell();
        ResetDeaths();
        base.PreResetLevel();
        ResetLooks();
    }

    public override void PostResetLevel()
    {
        if (GetCurrentTile() is { } tile)
            CenterInTile(tile);
        UnBlockMovement();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mHasSetToLastLogicPosition = false;
    }

    public bool IsProtected() => IsProtectedState(State);

    public bool IsReallyProtected() => State == LogicSagittaState.Protected;

    public override bool NoNeedToFear() => IsReallyProtected();

    public override bool IsClosedSagittaEnemy(bool aIncludeProtected) =>
        aIncludeProtected ? IsProtected() : IsOnChasePath || State is LogicSagittaState.AttackEnd or LogicSagittaState.InsideWaterTongue;

    /// <summary>It is about to come this way.</summary>
    public bool IsTileInChasePath(Tile aTile) => HasPathfind() && IsOnChasePath && (IsTileInPath(aTile) || aTile == GetCurrentTile());

    public bool IsInIdle() => State == LogicState.Idle;

    public bool IsNotInIdle() => !IsInIdle();

    public override bool HasFinishedWalk() => IsInIdle();

    public bool IsNonMovingState() => IsInIdle() || IsReallyProtected();

    /// <summary>While the swarm eats it, it still counts as alive.</summary>
    public override bool IsDead() => !IsEnabled() || State is LogicState.Deactivated or LogicSagittaState.Die
        or LogicSagittaState.DieByBabas or LogicSagittaState.DieByFlame or LogicSagittaState.DieByVoid;

    public void DisablePhysics() => mPhysicsComponent?.Disable();

    public void EnablePhysics() => mPhysicsComponent?.Enable();

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicSagittaState.Chase, LogicSagittaState.TransformWalkOpen, LogicSagittaState.TransformWalkClose);
        for (var state = LogicSagittaState.ReturnToInitialChasePosition; state <= LogicSagittaState.EndWaterTongue; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        LeaveWetTrail();
        mCreatedBounceEffectThisFrame = false;
        UpdateShowInfraredPath();
        var isEnemyNear = SenseDanger();
        if (CatchesFire())
            return currentState;
        return State switch
        {
            LogicState.Idle => UpdateIdle(isEnemyNear),
            LogicSagittaState.TransformWalkClose => HasCurledUp() ? To(LogicSagittaState.Chase) : currentState,
            LogicSagittaState.Chase => UpdateChase(),
            LogicSagittaState.ReturnToInitialChasePosition => UpdateReturn(LogicSagittaState.ReturnToNearestTile),
            LogicSagittaState.ReturnToNearestTile => UpdateReturn(LogicSagittaState.TransformWalkOpen),
            LogicSagittaState.AttackEnd => FollowPath(),
            LogicSagittaState.TransformWalkOpen => mSprite.IsAnimationDone() ? ShutOrSit(HasEnemyNear()) : currentState,
            LogicSagittaState.WalkToPositionClose => UpdateWalkToPositionClose(),
            LogicSagittaState.WalkToPosition => UpdateWalkToPosition(),
            LogicSagittaState.TransformProtectClose => HasPlayedAll("TransformProtect") ? To(LogicSagittaState.Protected) : currentState,
            LogicSagittaState.Protected => UpdateProtected(),
            LogicSagittaState.TransformProtectOpen => mSprite.IsAnimationDone() ? ShutOrSit(isEnemyNear) : currentState,
            LogicSagittaState.Stunt => UpdateStunt(),
            LogicSagittaState.InsideVoid or LogicSagittaState.DieByVoid => UpdateAdrift(),
            LogicSagittaState.InsideWaterTongue or LogicSagittaState.EndWaterTongue => UpdateInStream(),
            LogicSagittaState.DieByParvus => UpdateDieByParvus(),
            LogicSagittaState.Die => Deactivated,
            LogicSagittaState.DieByBabas or LogicSagittaState.DieByFlame => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        RestoreLook();
        if (State == LogicSagittaState.InsideWaterTongue)
        {
            StopPathfind();
            SetSpeedFactor(mSpeed);
        }
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: StopPathfind(); break;
            case LogicSagittaState.TransformWalkClose: EnterCurlingUp(); break;
            case LogicSagittaState.Chase or LogicSagittaState.WalkToPosition: StartRolling(); break;
            case LogicSagittaState.ReturnToInitialChasePosition: EnterRollingBack(); break;
            case LogicSagittaState.ReturnToNearestTile: EnterRollingToTile(); break;
            case LogicSagittaState.AttackEnd: SetPathfindRecalculateBlocked(false); break;
            case LogicSagittaState.TransformWalkOpen: EnterUncurling(); break;
            case LogicSagittaState.WalkToPositionClose: EnterWalkToPositionClose(); break;
            case LogicSagittaState.TransformProtectClose: EnterShutting(); break;
            case LogicSagittaState.Protected: EnterProtected(); break;
            case LogicSagittaState.TransformProtectOpen: EnterOpening(); break;
            case LogicSagittaState.Stunt: EnterStunt(); break;
            case LogicSagittaState.InsideVoid: EnterAdrift(); break;
            case LogicSagittaState.InsideWaterTongue: EnterStream(); break;
            case LogicSagittaState.EndWaterTongue: break;
            case LogicSagittaState.Die or LogicSagittaState.DieByBabas: DieCommon(); break;
            case LogicSagittaState.DieByFlame: EnterDieByFlame(); break;
            case LogicSagittaState.DieByParvus: EnterDieByParvus(); break;
            case LogicSagittaState.DieByVoid: EnterDieByVoid(); break;
            default: UnknownState(newState); break;
        }
    }
}
