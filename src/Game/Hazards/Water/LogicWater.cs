/*
 * Binds one water to its tile: the sprites, collider and sounds, the door it shares the tile with,
 * the neighbours around it, and the tests of its state. Initialize finds the parts and builds the
 * helpers, so it has to come before the rest. PreResetLevel then clears the flags of the last run
 * and looks up door and neighbours, and ResetLevel resets gate links and door cut and shows the
 * tile dry. Water is found by tile through sWaterInstances.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Flood water on one tile. It spreads unseen, fills together with its room, stays while a sea gate feeds it, and drains.
/// Once a tile has one it keeps it until the next reset; dry, it waits in Idle.
/// </summary>
public partial class LogicWater : LogicInGame
{
    /// <summary>
    /// State is a plain number, so these must differ from each other and from the values inherited
    /// from LogicState, such as Idle and Deactivated.
    /// </summary>
    public sealed class LogicWaterState : LogicState
    {
        /// <summary>Filling.</summary>
        public const int Start = 2;

        /// <summary>Draining.</summary>
        public const int End = 3;

        /// <summary>Full.</summary>
        public const int WaterIdle = 4;

        /// <summary>Spreading unseen, until the synchronizer starts it.</summary>
        public const int StartExpand = 5;
    }

    /// <summary>Seconds from dry to fully under water.</summary>
    public const float WaterTimeToFade = 0.5f;

    /// <summary>
    /// Water leaves this table when it is deactivated, not when it dries up, so a lookup can also
    /// give dry water.
    /// </summary>
    public static readonly TileTable<LogicWater> sWaterInstances = [];
    public static ObjectPool? sWaterPool;

    /// <summary>What a tile that can flood is drawn with.</summary>
    public static readonly Dictionary<Tile, List<UnderWaterRendererInfo>> sWaterRenderers = [];

    /// <summary>The same for the halves of vertical corridors.</summary>
    public static readonly Dictionary<Tile, List<UnderWaterRendererInfo>> sWaterRenderersRIGHT = [];

    public static readonly Dictionary<Tile, List<UnderWaterRendererInfo>> sWaterRenderersLEFT = [];

    private Collider mCollider = null!;
    private TileZonesController mTileZonesController = null!;
    private WaterExpandSynchronizerModule mExpandSynchronizer = null!;
    /// <summary>
    /// Each may be absent, hence the null checks wherever they are played or stopped.
    /// </summary>
    private AudioComponent? _fxFill, _fxDrain, _fxShock, _fxWaves;

    /// <summary>The door on its own tile.</summary>
    private LogicDoorBase? mDoor;

    /// <summary>
    /// Looked up once per reset in PreResetLevel, not each time they are needed. Null where there
    /// is no tile.
    /// </summary>
    private Tile? tUp, tDown, tLeft, tRight, tUpRight, tUpLeft, tDownRight, tDownLeft;

    protected override string LogPrefix => "[ LOGIC Water ]";

    /// <summary>
    /// Gives water in whatever state it is; ActiveWaterIn narrows this to water that is there or
    /// coming.
    /// </summary>
    public static LogicWater? GetWaterInTile(Tile? aTile) => sWaterInstances.At(aTile);

    public override void Initialize()
    {
        base.Initialize();
        mTileZonesController = TileZonesController.GetInstance();
        mExpandSynchronizer = WaterExpandSynchronizerModule.GetInstance();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteOver = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Sprite");
        mSpriteShock = Part<GraphicsSprite>("GraphicsParentShock/GraphicsScaler/Sprite");
        mSpriteBubbles = Part<GraphicsSprite>("GraphicsParentBubbles/GraphicsScaler/Sprite");
        mCollider = Part<SphereCollider>();
        _fxFill = FindSound("FxFill");
        _fxDrain = FindSound("FxDrain");
        _fxShock = FindSound("FxShock");
        _fxWaves = FindSound("FxWaves");
        mSeaGates = SourceLinks<LogicSeaGate>.Of(this);
        // Spread is handed the creating method, so new water is still made by this class.
        mSpread = new Spread(TryCreateNewWater);
        // Needs mSprite, so it comes after the parts are found. A door counts as open by the same
        // test that shows or hides the strip.
        mDoorCut = new DoorCut(mSprite, static door => door.IsOpenOrOpeningBase());
    }

    public override void PreResetLevel()
    {
        mGameManager.UnSubscribeToDoorChanges(this);
        ResetShock();
        mEnableSpriteOver = false;
        base.PreResetLevel();
        mHasToFloodLateralsLEFT = mHasToFloodLateralsRIGHT = mHasToDefloodLaterals = mNeedsToRecheckFlooded = false;
        // Below zero, so the countdown in UpdateState leaves it alone.
        mTimeSinceSplash = -1;
        // Without a tile there is no door and no neighbour to look up.
        if (GetCurrentTile() is not { } tile)
            return;
        mDoor = mTileZonesController.GetDoor(tile);
        (tUp, tDown, tLeft, tRight) = (Beside(0, 1), Beside(0, -1), Beside(-1, 0), Beside(1, 0));
        (tUpRight, tUpLeft, tDownRight, tDownLeft) = (Beside(1, 1), Beside(-1, 1), Beside(1, -1), Beside(-1, -1));
    }

    public override void ResetLevel()
    {
        mSeaGates.Reset();
        base.ResetLevel();
        mDoorCut.Reset();
        SetFloodedGraphics(0);
    }

    public Tile? GetTUp() => tUp;

    public LogicDoorBase? GetDoor() => mDoor;

    /// <summary>
    /// Water that can be seen. It counts draining water but not StartExpand; IsWaterNow does the
    /// reverse.
    /// </summary>
    public bool IsWater() => State is LogicWaterState.Start or LogicWaterState.End or LogicWaterState.WaterIdle;

    /// <summary>It is there or coming, and carries sea gates and shocks.</summary>
    public bool IsWaterNow() => State is LogicWaterState.Start or LogicWaterState.WaterIdle or LogicWaterState.StartExpand;

    /// <summary>
    /// Means full and standing, not the dry LogicState.Idle.
    /// </summary>
    public bool IsIdleWater() => State == LogicWaterState.WaterIdle;

    /// <summary>
    /// Disabled water counts as ending, but enabled water that waits dry in Idle does not.
    /// </summary>
    public bool IsEndingWater() => !IsEnabled() || State == LogicWaterState.End;

    public bool IsEndingOrDeactivated() => State is LogicState.Idle or LogicState.Deactivated or LogicWaterState.End;

    /// <summary>
    /// Stricter than IsEndingOrDeactivated: water still draining gives false.
    /// </summary>
    public bool HasDrained() => State is LogicState.Idle or LogicState.Deactivated;

    /// <summary>
    /// At rest, either dry or full. Unseen spreading water gives false as well.
    /// </summary>
    public bool IsNotStartingOrEnding() => State is LogicState.Idle or LogicState.Deactivated or LogicWaterState.WaterIdle;

    /// <summary>
    /// False without a door. It rules out Left and Right only, while FacesUpOrDown accepts just Up
    /// and Down.
    /// </summary>
    public bool IsAtAVerticalDoor() => mDoor != null && mDoor.InitialOrientation is not (Orientation8.Left or Orientation8.Right);

    /// <summary>
    /// Null for dry and draining water, so a caller need not test the state again.
    /// </summary>
    private static LogicWater? ActiveWaterIn(Tile? tile) => GetWaterInTile(tile) is { } water && water.IsWaterNow() ? water : null;

    private static bool IsFlooded(Tile? tile) => tile is not null && tile.IsFlooded(true);

    private static bool FacesUpOrDown(LogicDoorBase door) => door.InitialOrientation is Orientation8.Up or Orientation8.Down;

    /// <summary>
    /// Offsets are in tiles from its own one: (0, 1) is the tile above, (-1, 0) the one to the
    /// left.
    /// </summary>
    private Tile? Beside(int x, int y) => mTilemapModule.GetTile(GetCurrentTile(), x, y);
}
