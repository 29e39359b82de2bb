/*
 * Runs the life cycle and shared plumbing of the tongue-throwing creature, while the Initialize
 * and Reset calls made here hand hunting, escape, wandering, line-up and looks their own setup.
 * Initialize looks up sounds and the detector, then starts each behaviour. A level reset goes
 * through PreResetLevel, which clears jump, death and walking state, then ResetLevel, which
 * centres the creature and claims its tile, then PostResetLevel, which computes its walking area.
 * Between resets, door changes arrive through OnDoorChange and can break off a chase or an escape.
 * The detector's contacts are read on demand through AddDetected.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>
/// Catering. It wanders about its home, catches humans with its tongue, runs from nearly everything else and blows up
/// at a spark. Four of them together turn a room into a trap.
/// </summary>
public partial class LogicBestiola : LogicCreature
{
    /// <summary>
    /// Shared by all instances. ResetToInitialLevelState checks Contains before adding, so a
    /// creature that is reset repeatedly is still listed once.
    /// </summary>
    public static readonly List<LogicBestiola> AllBestioles = [];

    /// <summary>Speeds are in multiples of the intern's.</summary>
    public float mSpeed = 0.5f;

    /// <summary>What it adds to the level's pool of goo.</summary>
    public int mPrecreatedBabasInstances = 5;

    private const float StandingCorrection = -60;

    private GraphicsSprite mSprite = null!;
    private PhysicsComponent mTriggerEnemyDetector = null!;
    private TileZonesController mTileZoneController = null!;
    private AudioComponent? mFxTongueStart, mFxTongueEnd, mFxAttack, mFxStunt, mFxTransform, mFxExplode;
    private AudioComponent? mFxMakeTrap, mFxGoInsideTrap, mFxLaunchTrap;
    private AudioComponentRandomFootStep? mFxCaminar;

    protected override string LogPrefix => "[ LOGIC Bestiola ]";

    public override void Initialize()
    {
        base.Initialize();
        mVoidRotationTime = 0.15f;
        mTileZoneController = TileZonesController.GetInstance();
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        SetSpeedFactor(mSpeed);
        // The same mask that Prepare gives to separate KM_Path objects, so walls and holes block
        // both kinds of search alike. Change the two together.
        SetPathfindLayerMask(mGameManager.LayerMaskWallsAndHoles);
        (mFxTongueStart, mFxTongueEnd) = (FindSound("FxTirarLlengua"), FindSound("FxLlenguaSenganxa"));
        (mFxAttack, mFxStunt) = (FindSound("FxAtacar"), FindSound("FxCop"));
        (mFxTransform, mFxExplode) = (FindSound("FxTransform"), FindSound("FxExplotar"));
        (mFxMakeTrap, mFxGoInsideTrap) = (FindSound("FxConstruirTrampa"), FindSound("FxEntrarTrampa"));
        mFxLaunchTrap = FindSound("FxDispararTrampa");
        mFxCaminar = OptionalPart<AudioComponentRandomFootStep>("FxCaminar");
        InitializeLooks();
        InitializeTongue();
        InitializeExplosion();
        InitializeWandering();
        InitializeHunting();
        InitializeEscape();
        InitializeLineUp();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Whatever touches the tip of the tongue touches the creature.
        TongueMover?.SetLogicAssociated(this);
        TongueMover?.SetSpeed(mGameConstants.Gameplay_ReferenceVelocityMovement * mJumpSpeed);
        if (!AllBestioles.Contains(this))
            AllBestioles.Add(this);
        mGameManager.SubscribeToDoorChanges(this);
        var tile = MathF.Max(mGameManager.GetTileXSize(), mGameManager.GetTileYSize());
        // The sphere must cover the farther of the two distances, measured with the longer tile
        // side. With sides of 100 and 80, a chase distance of 4 and an escape distance of 5, it
        // gets 100 * max(4, 6) = 600.
        mTriggerEnemyDetector.GetMainWrapper()?.SetSphereSize(tile * Math.Max(mIDLEChaseTileDistance, mEscapeTileDistance + 1));
    }

    public override void PreResetLevel()
    {
        mTimeToHideForever = 0;
        mHasToWalkToPositionAfterTransform = false;
        ResetJump();
        ResetWandering();
        ResetDeaths();
        ResetLooks();
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetHunting();
        ResetEscape();
        ResetLineUp();
        ResetDrool();
        // Centring comes before the claim below, so the tile is claimed from the final position.
        // Without a current tile the creature stays where it is.
        if (GetCurrentTile() is { } tile)
            CenterInTile(tile);
        sClaims.Enter(this, GetCurrentTile());
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetInitialTile(GetCurrentTile(), true);
        // The walking area is built round mInitialTile, so the initial tile has to be set before
        // these two lines.
        mWalkTileCenter = mInitialTile;
        CalculateWalkTiles(mInitialTile, false, false);
        BringAlong(mTriggerEnemyDetector);
        DisableAllTongue();
        HideDrool();
    }

    /// <summary>A script may put it elsewhere in the middle of a meal.</summary>
    public override void ReiniciarSaveNewPosition(Vector3 aPosition)
    {
        // The attack is left before the base call, while the creature still stands at its old
        // position.
        LeaveAttack(LogicState.Idle);
        base.ReiniciarSaveNewPosition(aPosition);
    }

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        // Only a door that closes on the creature's own path matters; openings, other kinds of
        // object and doors elsewhere are ignored.
        if (aIsOpen || aType is not (InGameType.Door or InGameType.SystemDoor) || !IsTileInPath(aTile))
            return;
        if (State == LogicBestiolaState.Escape)
        {
            FindAnotherEscape();
        }
        else if (State == LogicBestiolaState.Chase && !mIgnoreDoorsClosedOnChase)
        {
            // When the closed door is on the creature's own tile it does not settle there, but the
            // chase is given up in either case.
            if (aTile != GetCurrentTile())
                SettleHere();
            SetNewState(GiveUpChase());
        }
    }

    private KM_Path NewPath(LogicInGame owner, bool ignoresFacing = false)
    {
        var path = new KM_Path(owner);
        Prepare(path, ignoresFacing);
        return path;
    }

    private void Prepare(KM_Path path, bool ignoresFacing)
    {
        path.SetLayerMask(mGameManager.LayerMaskWallsAndHoles);
        path.SetIgnoreOrientationForLinePath(ignoresFacing);
    }

    /// <summary>Lists what the detector touches now, each once, in the order of contact.</summary>
    private void AddDetected(List<LogicInGame> found, Predicate<LogicInGame> isWanted)
    {
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            var other = contact.otherPhysics.GetLogicAssociated();
            // Ended contacts and physics without a logic object are skipped. The Contains test
            // also covers entries that the caller had already put in the list.
            if (contact.colPhase != CollisionPhase.CollisionExit && other != null && isWanted(other) && !found.Contains(other))
                found.Add(other);
        }
    }

    private void SetCollider(bool isOn)
    {
        if (isOn)
            mPhysicsMainWrapper?.Enable();
        else
            mPhysicsMainWrapper?.Disable();
    }

    private void StartSteps()
    {
        mFxCaminar?.ResetFadeOutAfterTime();
        mFxCaminar?.Play();
    }
}
