/*
 * Runs the creature as a state machine. UpdateState calls the update method of the current state,
 * which returns either currentState or the state to go to; ChangeState then clears up after the
 * old state and calls the entry method of the new one. State still names the old state during that
 * entry, and several entry methods choose by it. Two paths are in play: mClosestPath, which leads
 * to the prey, and Route, which the creature walks and which takes a copy of the other when a
 * sniff starts. The level reset methods drop victims, paths and effects, and put the creature back
 * on its tile.
 */
namespace NightShift.Game;

/// <summary>
/// Removals. It is blind, and tours the rooms or keeps watch over a few tiles. What it smells it charges, along the very steps
/// of its prey and through whatever door is on them.
/// </summary>
public partial class LogicUltor : LogicCreature
{
    /// <summary>
    /// These numbers follow on from those of LogicState and run up to 31, with 6, 7, 14 and 15 left
    /// out. A new one needs an entry in UpdateState and in ChangeState, a place in the range of
    /// InitializeValidStates and, if it is a death, in IsDead.
    /// </summary>
    public sealed class LogicUltorState : LogicState
    {
        /// <summary>
        /// Lowest number that InitializeValidStates registers from this class; its loop starts
        /// here.
        /// </summary>
        public const int Chase = 3;
        public const int GuardIdle = 4;
        public const int GuardWalk = 5;

        /// <summary>To the next room.</summary>
        public const int Walk = 8;

        public const int TransformToChase = 9;

        /// <summary>It calms down, and looks round if its prey got away.</summary>
        public const int TransformToIdle = 10;

        public const int Die = 11;
        public const int Smell = 12;
        public const int EscapeFromShower = 13;
        public const int WalkToPosition = 16;
        /// <summary>
        /// Adrift but still alive for IsDead, unlike DieByVoid, although both share the same
        /// update.
        /// </summary>
        public const int InsideVoid = 17;
        public const int HitObstacle = 18;
        public const int HitProtectedSagitta = 19;
        public const int HitTarget = 20;
        public const int DieByParvus = 21;
        public const int HitVermis = 22;
        public const int DieByBabas = 23;
        public const int DieByFlame = 24;
        public const int DieByGas = 25;
        public const int DieByVoid = 26;

        /// <summary>It makes sure of the intern.</summary>
        public const int KillVavoveEnd = 27;

        /// <summary>
        /// Held by a stream; the three states after it belong to a flood.
        /// </summary>
        public const int InsideWaterTongue = 28;
        public const int InsideWater = 29;
        public const int InsideWaterStart = 30;
        public const int InsideWaterEnd = 31;
    }

    /// <summary>What it adds to the level's pools of marks and of goo.</summary>
    public int mPrecreatedTrailInstances = 20, mPrecreatedBabasInstances = 10;

    /// <summary>Walking and charging, in multiples of the intern's speed.</summary>
    public float mSpeed = 0.5f, mChaseSpeed = 1;

    /// <summary>
    /// Null until Initialize has run.
    /// </summary>
    private TileZonesController mTileZonesController = null!;

    protected override string LogPrefix => "[ LOGIC ULTOR ]";

    /// <summary>
    /// Its own path, which must exist before any route code runs. It is not mClosestPath, from
    /// which StartRoute copies the tiles.
    /// </summary>
    private KM_Path Route => mPath!;

    /// <summary>
    /// Asks about the current state, where IsHit can be asked about the coming one.
    /// </summary>
    private bool IsHitState => IsHit(State);

    /// <summary>
    /// A hit counts as part of the chase, so the trails stay and doors can still cut the way while
    /// it batters something.
    /// </summary>
    private bool IsChaseState => State == LogicUltorState.Chase || IsHitState;

    /// <summary>What stops it whatever it does.</summary>
    private int SolidMask => mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskEnergyDoor;

    /// <summary>
    /// The base goes first; the looks, the nose and the guarding are set up after the zone
    /// controller and the speed are in place.
    /// </summary>
    public override void Initialize()
    {
        base.Initialize();
        mVoidRotationTime = 0.35f;
        mTileZonesController = TileZonesController.GetInstance();
        SetSpeedFactor(mSpeed);
        InitializeLooks();
        InitializeNose();
        InitializeGuarding();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // OnDoorChange depends on this subscription to hear of doors that shut on the scent.
        mGameManager.SubscribeToDoorChanges(this);
        // Gathered once here for the level, after the base has put things in their initial state.
        mAllLevelTargets = FindAllOfKinds(sPreyKinds);
    }

    public override void PreResetLevel()
    {
        // Only the reference is dropped here; EndWaterEffects is the one that also disables the
        // splash.
        mWaterSplash = null;
        // Whether a victim goes free depends on mHasCreatedDieBaba; the reference is cleared
        // afterwards in either case, so that nothing of the last try carries over.
        LetGoOfUnharmedVictim(ref mTargetToKillOnAttack, mHasCreatedDieBaba);
        mTargetToKillOnAttack = null;
        ResetLooks();
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        // Stops its own path before the guard, nose, charge and hazard resets set their values.
        StopPathfind();
        ResetGuarding();
        ResetNose();
        ResetCharge();
        ResetHazards();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Without a current tile it stays where it is.
        if (GetCurrentTile() is { } tile)
            MoveToPosition(tile, true, true);
        // The detector takes the longer side of a tile: with tiles of 100 by 80 and a chase
        // distance of 3 the size is 300. Without a wrapper this is skipped.
        mTriggerEnemyDetector.GetMainWrapper()?.SetSphereSize(
            MathF.Max(mGameManager.GetTileXSize(), mGameManager.GetTileYSize()) * mChaseTileDistance);
        // A reset in the middle of a sniff would otherwise leave whiffs hanging in the air.
        HideSmellParticles();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateGuardCenterNode();
    }

    public bool IsSmelling() => State == LogicUltorState.Smell;

    /// <summary>
    /// Covers the time from the first sniff to the last hit, when there is a smelt way that a door
    /// can cut.
    /// </summary>
    public bool IsSmellingOrChasing() => IsChaseState || State is LogicUltorState.TransformToChase or LogicUltorState.Smell;

    /// <summary>
    /// An errand ends in Idle, so whoever sent it by WalkToPosition can wait for this. It is
    /// equally true when it idles for any other reason.
    /// </summary>
    public override bool HasFinishedWalk() => State == LogicState.Idle;

    /// <summary>
    /// A disabled creature counts as dead too, whatever its state; WalkToPosition and
    /// OnOutsideWaterTongue then refuse to change it.
    /// </summary>
    public override bool IsDead() => !IsEnabled() || State is LogicState.Deactivated or LogicUltorState.Die or LogicUltorState.DieByParvus
        or LogicUltorState.DieByBabas or LogicUltorState.DieByFlame or LogicUltorState.DieByGas or LogicUltorState.DieByVoid;

    /// <summary>
    /// Takes the state as a number so that ChangeState can ask about the one that is about to
    /// begin.
    /// </summary>
    private static bool IsHit(int state) => state is LogicUltorState.HitObstacle or LogicUltorState.HitProtectedSagitta
        or LogicUltorState.HitTarget or LogicUltorState.HitVermis;

    /// <summary>Nobody pushes it about.</summary>
    public override void CenterInTile(Tile aTile) { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        // Registers 3 to 31 apart from the four unused numbers. A state outside this range isn't
        // registered here.
        for (var state = LogicUltorState.Chase; state <= LogicUltorState.InsideWaterEnd; state++)
        {
            if (state is not (6 or 7 or 14 or 15))
                AddStates(state);
        }
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Runs before the state's own update, and in all states, so that the update works with
        // this frame's result.
        UpdateNose();
        // The update methods only name the next state; the entry work is done in ChangeState. Die
        // passes to Deactivated on its first update, while the deaths by goo and flame stay as
        // they are.
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicUltorState.Walk => UpdateWalk(),
            LogicUltorState.GuardIdle => UpdateGuardIdle(),
            LogicUltorState.GuardWalk => UpdateGuardWalk(),
            LogicUltorState.WalkToPosition => UpdateWalkToPosition(),
            LogicUltorState.EscapeFromShower => UpdateEscapeFromShower(),
            LogicUltorState.Smell => UpdateSmell(),
            LogicUltorState.TransformToChase => UpdateTransformToChase(),
            LogicUltorState.Chase => UpdateChase(),
            LogicUltorState.TransformToIdle => UpdateTransformToIdle(),
            LogicUltorState.HitObstacle => UpdateHitObstacle(),
            LogicUltorState.HitProtectedSagitta => UpdateHitProtectedSagitta(),
            LogicUltorState.HitTarget => UpdateHitTarget(),
            LogicUltorState.HitVermis => UpdateHitVermis(),
            LogicUltorState.KillVavoveEnd => UpdateKillVavoveEnd(),
            LogicUltorState.InsideWaterStart => UpdateInsideWaterStart(),
            LogicUltorState.InsideWater => UpdateInWater(),
            LogicUltorState.InsideWaterEnd => UpdateInsideWaterEnd(),
            LogicUltorState.InsideWaterTongue => UpdateInStream(),
            LogicUltorState.InsideVoid or LogicUltorState.DieByVoid => UpdateAdrift(),
            LogicUltorState.DieByParvus or LogicUltorState.DieByGas => UpdateFallingApart(),
            LogicUltorState.Die => Deactivated,
            LogicState.Deactivated or LogicUltorState.DieByBabas or LogicUltorState.DieByFlame => currentState,
            _ => UnknownState(),
        };
    }

    /// <summary>
    /// Clears up first and enters last. The order matters: entry methods start sounds, splashes and
    /// routes that the clearing would otherwise undo.
    /// </summary>
    protected override void ChangeState(StatePair newState)
    {
        // Runs on each change, so going from one water state to another also stops the old sounds
        // before the new ones start.
        EndWaterEffects();
        LetGoOfUnharmedVictim(ref mTargetToKillOnAttack, mHasCreatedDieBaba);
        // Going into Smell the whiffs are about to be released anew, so they aren't hidden here.
        if (newState.mainState != LogicUltorState.Smell)
            StopSniffing();
        // The way that it has smelt leads off from here, and it is about to get elsewhere.
        if (newState.mainState is LogicUltorState.WalkToPosition or LogicUltorState.EscapeFromShower or LogicUltorState.InsideVoid
            or LogicUltorState.InsideWaterTongue)
            mClosestPath.StopPathfind();
        // Planned anew, the way that it smelt would end at the first shut door.
        SetPathfindRecalculateBlocked(newState.mainState == LogicUltorState.TransformToChase || IsHit(newState.mainState));
        // Undoes the factor that Plod left from its last frame; an entry method may set another
        // one below.
        SetSpeedFactor(mSpeed);
        // What an entry method sets overrides the lines above. For Smell, the recalculation flag
        // is lowered above and raised again by StartRoute.
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: break;
            case LogicUltorState.Walk: EnterWalk(); break;
            case LogicUltorState.GuardIdle: EnterGuardIdle(); break;
            // These two need nothing but the animation, as their path is searched by whoever asks
            // for the state.
            case LogicUltorState.GuardWalk or LogicUltorState.WalkToPosition: SetWalkAnimation(); break;
            case LogicUltorState.EscapeFromShower: EnterEscapeFromShower(); break;
            case LogicUltorState.Smell: EnterSmell(); break;
            case LogicUltorState.TransformToChase: EnterTransformToChase(); break;
            case LogicUltorState.Chase: EnterChase(); break;
            case LogicUltorState.TransformToIdle: EnterTransformToIdle(); break;
            case LogicUltorState.HitObstacle: EnterHitObstacle(); break;
            // mSagittaCollided must be set before this state is asked for.
            case LogicUltorState.HitProtectedSagitta: StartBattering(mSagittaCollided!); break;
            case LogicUltorState.HitTarget: EnterHitTarget(); break;
            case LogicUltorState.HitVermis: EnterHitVermis(); break;
            case LogicUltorState.KillVavoveEnd: EnterKillVavoveEnd(); break;
            case LogicUltorState.InsideWaterStart: EnterInsideWaterStart(); break;
            case LogicUltorState.InsideWater: EnterInWater(); break;
            case LogicUltorState.InsideWaterEnd: EnterInsideWaterEnd(); break;
            case LogicUltorState.InsideWaterTongue: EnterStream(); break;
            case LogicUltorState.InsideVoid: EnterAdrift(); break;
            case LogicUltorState.Die or LogicUltorState.DieByBabas: DieCommon(); break;
            case LogicUltorState.DieByFlame: EnterDieByFlame(); break;
            case LogicUltorState.DieByVoid: EnterDieByVoid(); break;
            case LogicUltorState.DieByGas: EnterDieByGas(); break;
            case LogicUltorState.DieByParvus: EnterDieByParvus(); break;
            default: UnknownState(newState); break;
        }
    }
}
