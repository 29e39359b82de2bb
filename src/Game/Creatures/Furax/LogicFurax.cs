using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Sales. It knows where everybody is and goes for the best prey that it has a way to; at a closed door it waits, or works the
/// terminal. Two that meet have a word, and take a door each from then on. All its searches go one step a frame.
/// </summary>
public partial class LogicFurax : LogicCreature
{
    public class LogicFuraxState : LogicState
    {
        public const int Chase = 2;
        public const int ChaseWaitingForOpenDoorIdle = 3;
        public const int ChaseWaitingForOpenDoorWalk = 4;
        public const int Attack = 6;
        public const int Die = 7;
        public const int Speak = 8;
        public const int EscapeToShower = 9;
        public const int Escape = 10;
        public const int AttackVermisTail = 12;

        /// <summary>It hammers on a shell.</summary>
        public const int WaitingForSagitta = 13;

        public const int InsideVoid = 14;
        public const int WalkToPosition = 15;
        public const int ChaseOpenDoorWithTerminalActivate = 16;
        public const int Transform = 19;
        public const int UnTransform = 20;
        public const int Stop = 21;
        public const int GuardUntilDirectPath = 22;
        public const int DieByParvus = 23;
        public const int DieByFlame = 24;
        public const int DieByGas = 25;
        public const int DieByBabas = 26;

        /// <summary>It has given the shell up, and watches it from a distance.</summary>
        public const int GoToWaitingSagittaNode = 27;

        public const int DieByVoid = 28;

        /// <summary>A script has put it into something that carries it.</summary>
        public const int InsideShip = 29;

        public const int InsideWaterTongue = 30;
        public const int WaterTongueEnd = 31;
    }

    public static readonly List<LogicFurax> sAllFurax = [];

    /// <summary>In multiples of the intern's.</summary>
    public float mSpeed = 1;

    /// <summary>Blobs that it adds to the level's pool.</summary>
    public int mPrecreatedBabasInstances = 10;

    protected bool mIsBlackFurax;
    protected TileZonesController mTileZoneController = null!;

    private readonly List<KM_Path> mProbes = [];

    protected override string LogPrefix => "[ LOGIC FURAX ]";

    protected KM_Path OwnPath => mPath!;

    /// <summary>What stops it even with all doors open.</summary>
    private int MaskOfBlockers => mGameManager.LayerMaskFuraxBlockersNotSoldiers | mGameManager.LayerMaskBlockedCharacters;

    private int MaskForWalking => MaskOfBlockers | mGameManager.LayerMaskWallsAndHoles;

    private bool IsInDuct => IsDuct(GetCurrentTile());

    public override void Initialize()
    {
        base.Initialize();
        mVoidRotationTime = 0.15f;
        mTileZoneController = TileZonesController.GetInstance();
        mStartsTransformedAfterReset = mStartsTransformed;
        SetSpeedFactor(mSpeed);
        InitializeLooks();
        InitializeSounds();
        InitializeTargets();
        InitializeDoors();
        InitializeEscape();
        mPathToNodeToGoAfterSagittaProtects = NewProbe();
        OnBounceEnded = GetUp;
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (!sAllFurax.Contains(this))
            sAllFurax.Add(this);
        mGameManager.SubscribeToDoorChanges(this);
        FindPrey();
        FindMenaces();
        FindDoors();
    }

    public override void PreResetLevel()
    {
        LetGoOfTerminal();
        LetGoOfUnharmedVictim(ref mLogicInGameAttacked, mHasCreatedDieBaba);
        ResetLooks();
        ResetForm();
        mLogicInGameAttacked = mPreyTouched = null;
        mIsInsideWaterTongue = false;
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetSpeedFactor(mSpeed);
        mDieBabas = null;
        mIsDoingWalkToPosition = mHasToAmbush = false;
        mNotAllowedVentilation = null;
        mDrool.NoticeFacing(GetOrientation8(), turnEndsDrip: false);
        ResetThinking();
        ResetSounds();
        ResetDeaths();
        ResetTargets();
        ResetWormBites();
        ResetShells();
        ResetDoors();
        ResetPack();
        ResetEscape();
        foreach (var probe in mProbes)
            probe.ResetLevel();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetIsCoordinated(mDefaultIsCoordinated);
        mCanOpenDoors = mDefaultCanOpenDoors;
        SetUnderPulsarEffect(mDefaultUnderPulsarEffect);
        sClaims.Enter(this, GetCurrentTile());
        mDrool.Sprite.Disable();
        mPreyIcon.Prepare();
        mVictoryIcon.Prepare();
        HideThoughts();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mPreyIcon.LateUpdate();
        mVictoryIcon.LateUpdate();
    }

    public override bool IsDead() => !IsEnabled() || IsDeathState(State)
        || (State == LogicFuraxState.Transform && mStateAfterTransform == LogicFuraxState.DieByParvus);

    private static bool IsDeathState(int state) => state is LogicState.Deactivated or LogicFuraxState.Die
        or LogicFuraxState.DieByParvus or LogicFuraxState.DieByFlame or LogicFuraxState.DieByGas or LogicFuraxState.DieByBabas
        or LogicFuraxState.DieByVoid;

    private static bool IsDuct(Tile? tile) => tile is { mSpecialTileOptions: SpecialTileOptions.VentilationTile };

    private static float DistanceBetween(LogicInGame a, LogicInGame b) => (a.GetPosition() - b.GetPosition()).ToVector2().Length();

    private static List<T> FindAll<T>(InGameType kind) => FindAllOfKinds(kind).OfType<T>().ToList();

    /// <summary>A path request beside the one it walks; every reset stops it.</summary>
    private KM_Path NewProbe()
    {
        mProbes.Add(new KM_Path(this));
        return mProbes[^1];
    }

    private void ResetSearches() => mHasToResetSearchTarget = mHasToResetSearchDoor = true;
}
