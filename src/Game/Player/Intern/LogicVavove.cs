/*
 * Sets the intern up once, puts him back in order around every level reset, and answers whether he
 * is dead, can be killed or carries insects. Initialize fetches the parts and controllers first,
 * then prepares sounds, alert, speed, paths and markers. A reset has two halves: PreResetLevel
 * clears what the last attempt left and calls ResetLevel itself, and PostResetLevel places him on
 * his tile and chooses his layer and look. Death is read from the current state, so a new deadly
 * state must also be named in IsDead. God mode and physics both decide his collision layer and are
 * tied together by mPhysicsEnabled.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The intern: walks where the player taps, works devices, hides, and dies of nearly everything. Each of its topics has
/// a file: walk orders, walking, states, deaths, the camera, looks, hiding, terminals and the tablet.
/// </summary>
public partial class LogicVavove : LogicInGame
{
    /// <summary>
    /// Adds to the states of LogicState, such as Idle, which the walking code returns to. A new
    /// number must differ from the others and also be entered in sStates, which is what gets
    /// registered.
    /// </summary>
    public class LogicVavoveState : LogicState
    {
        public const int Walk = 3;
        public const int Die = 4;
        public const int DieByBabas = 5;
        public const int DieByDisabling = 6;

        /// <summary>Dead for good; waits for the level to start over.</summary>
        public const int ResetLevel = 7;

        public const int InsideElevator = 12;
        public const int InsideVoid = 13;
        public const int StartDieByGas = 14;
        public const int DieByGas = 15;
        public const int DieByFlame = 16;
        public const int DieByVoid = 17;
        public const int DyingByVoid = 18;
        public const int DieByShot = 19;
        public const int DieByParvus = 20;

        /// <summary>Caught, but not dead.</summary>
        public const int DieByBestiolaTrapStart = 21;

        /// <summary>
        /// Held by the tongue he still counts as alive: neither this state nor EndWaterTongue is
        /// listed in IsDead.
        /// </summary>
        public const int InsideWaterTongue = 22;
        public const int DieByAraneaWeb = 23;

        /// <summary>Caught, but not dead.</summary>
        public const int StartBestiolaTongue = 24;

        public const int DieByAranea = 25;
        public const int EndWaterTongue = 26;
        public const int DieByOrbisRoll = 27;
        public const int DieByShock = 28;
        public const int DieByPinchos = 29;
    }

    /// <summary>
    /// Holds each state declared above; InitializeValidStates registers them after those of the
    /// base class. The order here is not the numeric one.
    /// </summary>
    private static readonly int[] sStates =
    [
        LogicVavoveState.Walk, LogicVavoveState.Die, LogicVavoveState.DieByBabas, LogicVavoveState.DieByDisabling,
        LogicVavoveState.ResetLevel, LogicVavoveState.InsideElevator, LogicVavoveState.InsideVoid,
        LogicVavoveState.StartDieByGas, LogicVavoveState.DieByGas, LogicVavoveState.DieByFlame,
        LogicVavoveState.DieByVoid, LogicVavoveState.DyingByVoid, LogicVavoveState.DieByShot,
        LogicVavoveState.DieByParvus, LogicVavoveState.DieByAraneaWeb, LogicVavoveState.DieByBestiolaTrapStart,
        LogicVavoveState.InsideWaterTongue, LogicVavoveState.StartBestiolaTongue, LogicVavoveState.DieByAranea,
        LogicVavoveState.EndWaterTongue, LogicVavoveState.DieByOrbisRoll, LogicVavoveState.DieByShock,
        LogicVavoveState.DieByPinchos,
    ];

    /// <summary>Share of the reference speed.</summary>
    public float mSpeed = 1;

    /// <summary>Shots of a soldier that kill.</summary>
    public int mShotsToDie = 1;

    public GraphicsSprite mSprite = null!;
    protected CameraManager mCameraManager = null!;
    private LuaModule mLuaModule = null!;
    private GraphicsSprite? mSpriteGodMode;
    private Renderer? mSpriteRenderer;
    private TileZonesController mTileZoneController = null!;
    /// <summary>
    /// The last wish of EnablePhysics or DisablePhysics. It is noted even in god mode, when the
    /// layer is left alone, so that SetGodModeActive can carry it out once god mode ends.
    /// </summary>
    private bool mPhysicsEnabled;
    /// <summary>
    /// Null when no insects sit on him. There is room for one swarm only, and a later SetBugs
    /// replaces the earlier one.
    /// </summary>
    private LogicParvus? mBugs;

    protected override string LogPrefix => "[ LOGIC VAVOVE ]";

    public override void Initialize()
    {
        base.Initialize();
        mTileZoneController = TileZonesController.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        mLuaModule = LuaModule.GetInstance();
        mPhysicsEnabled = true;
        mSpeakMode = SpeakMode.Auto;
        mVoidRotationTime = 0.15f;
        SetInitialRotation(Quaternion.Identity);

        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        mSprite.SetTurnDownAnimationHasMiddleFrame();
        mSpriteRenderer = mSprite.GetRenderer();
        mSpriteGodMode = OptionalPart<GraphicsSprite>("GraphicsParent/GraphicsScaler/SpriteGodMode");

        OnBounceEnded = LandAfterRide;
        InitializeSounds();
        InitializeAlert();
        SetWalkSpeed(mSpeed);
        InitializePaths();
        InitializeWalkMarkers();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(sStates);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        // Inactive blockers are collected too, so one that is switched off when the level starts
        // is not missed.
        mLevelPathBlockers = World.FindAll<LogicVavovePathBlocker>(includeInactive: true);
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mLastTrigger = null;
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mHasDiedThisLevel = false;
        mGameManager.SetLastDeadVavovePosition(GetPosition());
        mSprite.SetAllowInvertedXOnUpDownForTurns();
        // A snapshot: a void tile that is enabled later does not enter this list by itself.
        mLevelVoidTiles = LogicVoidTile.sAllVoidTiles.FindAll(static t => t.IsEnabled());
    }

    public override void PreResetLevel()
    {
        if (GameManager.IsDLC)
            mFxInsideWaterAndMoving?.Stop();
        mHasBeenBlocked = false;
        mSteps.Clear();
        mIgnoreHideWalkPositionMarker = false;
        mWasDoingPuzzle = false;
        mLastTrySearchPathfindDirection = Orientation8.Default;
        mSpeakMode = SpeakMode.Auto;
        PreResetCamera();
        PreResetLooks();
        PreResetDeath();
        PreResetTerminals();
        EnablePhysics();
        mSprite.SetOffset(Vector3.Zero);
        UnBlockPath();
        ResetLevel();
        // An answer left from the last attempt could otherwise be taken for the next order, since
        // standing and walking both choose from these variants.
        foreach (var path in mPathVariants)
            path.ResetLevel();
        mPathToCloneWhenPathIsBlocked.ResetLevel();
        mPathToLevelTarget.ResetLevel();
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetVoidTileSearch();
        mReachedTerminalTile = null;
        mBugs = null;
        mCurrentTerminal = null;
        mLastTerminal = null;
        mAvoidHide = false;
        mSearchingPathAfterUnblock = false;
        mScriptedWalkAfterRide = null;
        mCurrentShots = mShotsToDie;
        // The goal becomes the place where he stands, so no old goal is left to walk to.
        // PostResetLevel looks up its tile from this value.
        mCurrentPathfindPosition = GetFloorPhysicsWorldPosition();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Only now all of them know their tiles.
        ResetObstacles();
        DisableVavovePathBlockersAtTile(mTilemapModule.GetTile(mCurrentPathfindPosition.ToVector2()));
        // These are the same three masks that NextTileIsValidForWalk tests before a step. Change
        // them together, or a search may lead him over a tile he then refuses to enter.
        SetPathfindLayerMask(
            mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskCharacters);
        if (GetCurrentTile() is { } tile)
            MoveToPosition(tile, true, true);
        mHasToResetLevel = false;
        EnablePhysics();
        // Comes after EnablePhysics, because with god mode off it reads mPhysicsEnabled to decide
        // which layer he gets.
        SetGodModeActive(mGameManager.mIsGodModeActive);

        // Raised only while he is turned and his animation chosen, and lowered below. A return
        // added in between would leave it set.
        mForceIdleAnimation = true;
        ForceSetRotation(InitialOrientation);
        SetRegularSize();
        SetIdleOrAlert();
        mLastPathfindIsJoystick = false;
        mForceIdleAnimation = false;
        if (IsInsideWater())
            mSprite.ForceOnInsideWater();
        else
            mSprite.ForceOnOutsideWater();
    }

    /// <summary>The camera triggers it stands in go on counting.</summary>
    public override void Reiniciar(Vector3 aPosition)
    {
        // The base call may clear these four, so they are kept aside and written back in the same
        // order. With a count of 2 before, it is 2 afterwards, whatever the base did.
        var (trigger, count, node, zoom) =
            (mLastTrigger, mDontMoveCameraFollow, mNodeToMoveCameraInstead, mHasToSetDefaultZoomOnThisNode);
        base.Reiniciar(aPosition);
        (mLastTrigger, mDontMoveCameraFollow, mNodeToMoveCameraInstead, mHasToSetDefaultZoomOnThisNode) =
            (trigger, count, node, zoom);
    }

    public override void TempDisableHudElements() => mHudManager.HudTempDisableElement(WalkController);

    public override void EndTempDisableHudElements() => mHudManager.HudEndTempDisableElement(WalkController);

    /// <summary>
    /// Being disabled counts as dead as well. The caught states do not: in DieByBestiolaTrapStart
    /// this is false in spite of the name.
    /// </summary>
    public override bool IsDead() => !IsEnabled() || State
        is LogicVavoveState.Die or LogicVavoveState.DieByBabas or LogicVavoveState.DieByDisabling
        or LogicVavoveState.ResetLevel or LogicVavoveState.StartDieByGas or LogicVavoveState.DieByGas
        or LogicVavoveState.DieByFlame or LogicVavoveState.DieByVoid or LogicVavoveState.DyingByVoid
        or LogicVavoveState.DieByShot or LogicVavoveState.DieByParvus or LogicVavoveState.DieByAraneaWeb
        or LogicVavoveState.DieByAranea or LogicVavoveState.DieByOrbisRoll or LogicVavoveState.DieByShock
        or LogicVavoveState.DieByPinchos;

    /// <summary>
    /// Leaves out the disabled case, where IsDead is true although no death is playing.
    /// </summary>
    public override bool IsAboutToRestartLevel => IsEnabled() && IsDead();

    /// <summary>
    /// A disabled intern cannot be killed either, because IsDead is true for him.
    /// </summary>
    public bool CanBeKilled() =>
        !mGameManager.mIsGodModeActive && !mGameManager.mIsLeavingLevel && !IsDead() && State != LogicVavoveState.InsideElevator;

    /// <summary>Nothing harms or stops it.</summary>
    public void SetGodModeActive(bool aGodMode)
    {
        if (aGodMode)
        {
            mPhysicsComponent?.MoveToLayer(triggerDetectableLayer);
            mPhysicsComponent?.SetOriginalLayer(triggerDetectableLayer);
            mPhysicsMovableGuided?.SetAsTrigger();
            // AuxLayer is a layer number, while a mask has one bit for each layer: number 3 would
            // give 8.
            mPathDirect.SetLayerMask(1 << mGameManager.AuxLayer);
            mSpriteGodMode?.Enable();
            return;
        }
        mSpriteGodMode?.Disable();
        mPathDirect.SetLayerMask(mOriginalDirectLayer);
        // Must come before EnablePhysics below, which returns him to his original layer; the other
        // way round he would go back to the one god mode had set.
        mPhysicsComponent?.SetOriginalLayer(Layers.Find("Vavove"));
        mPhysicsMovableGuided?.SetAsNotTrigger();
        // Both methods ask mGameManager.mIsGodModeActive, not aGodMode. The manager's flag must
        // already be false here, or his layer is not changed.
        if (mPhysicsEnabled)
            EnablePhysics();
        else
            DisablePhysics();
    }

    public void EnablePhysics()
    {
        if (!mGameManager.mIsGodModeActive)
            RestoreToOriginalLayer();
        mPhysicsEnabled = true;
    }

    /// <summary>Nobody touches it any more.</summary>
    public void DisablePhysics()
    {
        if (!mGameManager.mIsGodModeActive)
            MoveToLayer(mGameManager.AuxLayer);
        mPhysicsEnabled = false;
    }

    public override void BlockMovement()
    {
        if (!mGameManager.mIsGodModeActive)
            base.BlockMovement();
    }

    /// <summary>
    /// A factor of 1 gives the reference speed, 0.5 half of it. Without a guided physics part
    /// nothing happens.
    /// </summary>
    private void SetWalkSpeed(float aFactor) =>
        mPhysicsMovableGuided?.SetSpeed(mGameConstants.Gameplay_ReferenceVelocityMovement * aFactor);

    /// <summary>Insects sit on it.</summary>
    public void SetBugs(LogicParvus aSwarm)
    {
        mBugs = aSwarm;
        // Only an idle animation is chosen anew, so a walk or a death is not cut short. The swarm
        // is stored first, so that whatever asks HasBugs during this call gets the new answer.
        if (IsIdleAnimation())
            SetIdleAnimation();
    }

    public void RemoveBugs(LogicParvus aSwarm)
    {
        // A swarm can only take itself away. If A was replaced by B, a late call from A changes
        // nothing and B stays.
        if (!ReferenceEquals(mBugs, aSwarm))
            return;
        mBugs = null;
        if (IsIdleAnimation())
            SetIdleAnimation();
    }

    public bool HasBugs() => mBugs is not null;

    public bool HasBugsAndIsNotDead() => mBugs is not null && !IsDead();

    public LogicParvus? GetBugs() => mBugs;

    public void DisperseBugsDueToAccelerometer() => mBugs?.DisperseDueToAccelerometer();

    public void ForceOneFly() => mBugs?.ForceOneFly();

    /// <summary>For the clone, which has one.</summary>
    public virtual void PlayCritCascada() { }

    /// <summary>For the clone, who mourns it.</summary>
    public virtual void OnRoIsDead(LogicFire aRo) { }
}
