/*
 * Turns one tile from wall into open breach and back. SetInitialTile, SetVoidTile and
 * SetTileGraphics supply what it works on; StartBreakTile, ForceBreakTileIdle and RestoreTile then
 * just ask for a state. ChangeState first takes away the void tile and breach of the state before,
 * and the Enter methods set pictures, tile information and collider anew. Breaking has two steps:
 * BrokeStart hides the wall pieces, BrokeIdle opens the hole.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A piece of hull that the spider can break. Broken, it is a hole with a breach in it, until the next reset.</summary>
public class LogicBreakableTile : LogicInGame
{
    public sealed class LogicBreakableTileState : LogicState
    {
        /// <summary>No longer seen, but still a wall.</summary>
        public const int BrokeStart = 2;

        /// <summary>
        /// Open: the collider is off, the tile is walkable and marked as temporary void, and a
        /// breach is registered on it.
        /// </summary>
        public const int BrokeIdle = 3;
    }

    public static readonly List<LogicBreakableTile> sAllBreakableTiles = [];
    public static readonly TileTable<LogicBreakableTile> sBreakableTileInstances = [];
    public static ObjectPool? sBreakableTilePool;

    /// <summary>The edges of the fan in which things fly off through it.</summary>
    public Node? OutOfShipDirection1, OutOfShipDirection2;

    public Tile? mInitialTile;

    private List<Renderer> mTileGraphicsRenderers = [];
    private List<Renderer> mTileGraphicsRenderersForAfterBreak = [];
    private Collider mCollider = null!;
    private LogicVoidTile? mVoidTile;
    private LogicVoidStartPoint? mVoidStartPoint;
    private bool mHasDoneInstaExpand;
    /// <summary>
    /// PreResetLevel sets this to true, so whoever puts back old damage has to set it to false
    /// after that and before asking for BrokeIdle.
    /// </summary>
    private bool mOpenVoidDueToWallBreakAllowed;

    protected override string LogPrefix => "[ LOGIC BREAKABLE TILE ]";

    public override void Initialize()
    {
        base.Initialize();
        mCollider = Part<BoxCollider>("PhysicsParent");
    }

    public override void PreResetLevel()
    {
        mHasDoneInstaExpand = false;
        mOpenVoidDueToWallBreakAllowed = true;
        base.PreResetLevel();
    }

    /// <summary>
    /// Lets go of the level's renderers; with empty lists, later state changes have no pictures to
    /// switch.
    /// </summary>
    public override void OnEndLevel()
    {
        base.OnEndLevel();
        SetTileGraphics([], []);
    }

    public void SetVoidTile(LogicVoidTile aVoidTile)
    {
        mVoidTile = aVoidTile;
        aVoidTile.Enable();
    }

    public void SetInitialTile(Tile t)
    {
        mInitialTile = t;
        BeWall();
    }

    public Tile? GetInitialTile() => mInitialTile;

    /// <summary>What goes when it begins to break, and the floor around it, which goes once it is broken.</summary>
    public void SetTileGraphics(List<Renderer> aTileGraphics, List<Renderer> aTileGraphicsForAfterBreak) =>
        (mTileGraphicsRenderers, mTileGraphicsRenderersForAfterBreak) = (aTileGraphics, aTileGraphicsForAfterBreak);

    public void StartBreakTile() => SetNewState(To(LogicBreakableTileState.BrokeStart));

    public void ForceBreakTileIdle() => SetNewState(To(LogicBreakableTileState.BrokeIdle));

    public void RestoreTile() => SetNewState(To(LogicState.Idle));

    /// <summary>
    /// Already true in BrokeStart, while the tile still blocks the way.
    /// </summary>
    public bool IsBroken() => State is LogicBreakableTileState.BrokeStart or LogicBreakableTileState.BrokeIdle;

    /// <summary>False while damage from before a reset is put back: then nothing is torn out a second time.</summary>
    public void SetOpenVoidDueToWallBreakAllowed(bool aAllowed) => mOpenVoidDueToWallBreakAllowed = aAllowed;

    public bool HasDoneInstaExpand() => mHasDoneInstaExpand;

    public void SetHasDoneInstaExpand() => mHasDoneInstaExpand = true;

    /// <summary>
    /// Does nothing, so a kill leaves the wall standing; it breaks through its state requests.
    /// </summary>
    public override void KillMe() { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicBreakableTileState.BrokeStart, LogicBreakableTileState.BrokeIdle);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicState.Idle || IsBroken() ? currentState : UnknownState();

    protected override void ChangeState(StatePair newState)
    {
        // This comes before the switch because EnterBroken registers the void tile and a new
        // breach; run afterwards, it would take both away again. For Deactivated it is all that
        // happens: pictures and tile information stay as they were.
        RemoveVoidTileAndStartPoint();
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterWhole(); break;
            case LogicState.Deactivated: break;
            case LogicBreakableTileState.BrokeStart: EnterBreaking(); break;
            case LogicBreakableTileState.BrokeIdle: EnterBroken(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterWhole()
    {
        Show(mTileGraphicsRenderers, true);
        Show(mTileGraphicsRenderersForAfterBreak, true);
        BeWall();
    }

    private void EnterBreaking()
    {
        Show(mTileGraphicsRenderers, false);
        BeWall();
    }

    private void EnterBroken()
    {
        // CreateBreach stands last so that no breach is spawned when the tile or void tile is
        // missing. If any of the three is null, pictures, tile and collider are left alone.
        if (mInitialTile is not { } tile || mVoidTile == null || CreateBreach(tile) is not { } breach)
            return;
        Show(mTileGraphicsRenderers, false);
        Show(mTileGraphicsRenderersForAfterBreak, false);
        tile.SetIsTemporaryVoid(true);
        tile.SetTileInformation(ETileInformation.WALKABLE);
        tile.SetSpecialTileOptions(SpecialTileOptions.CanBeTurnedIntoVoid);
        mCollider.Enabled = false;
        // The same void tile serves each break, so it is reset before it registers again.
        mGameManager.ResetGameObject(mVoidTile);
        mVoidTile.Register();
        if (mOpenVoidDueToWallBreakAllowed)
            breach.OpenDueToWallBreak();
        else
            breach.OpenOnResetLevelAraneaStuff();
        // Its own plate flies out; the void goes on through its neighbours.
        mVoidTile.ConnectToVoidStartPoint();
        mVoidTile.SetDisappearedForever();
    }

    /// <summary>
    /// Gives null if there is no pool or nothing is spawned. The two directions are read here, so
    /// Aim must have set them before the wall breaks. The breach is set to start deactivated;
    /// EnterBroken opens it afterwards.
    /// </summary>
    private LogicVoidStartPoint? CreateBreach(Tile tile)
    {
        mVoidStartPoint = LogicVoidStartPoint.sVoidStartPointPool?.Spawn<LogicVoidStartPoint>(tile.GetTileCenterWorldPosition(), breach =>
        {
            breach.Owner.Name = $"VoidStartPoint-BreakableTile{tile.Print()}";
            breach.mDefaultNotActivated = false;
            breach.SetDoor(null);
            breach.CalculateOutOfShipDirection(tile, OutOfShipDirection1, OutOfShipDirection2);
            breach.SetStartsDeactivated(true);
        });
        mVoidStartPoint?.Enable();
        mVoidStartPoint?.Register(tile);
        return mVoidStartPoint;
    }

    private void RemoveVoidTileAndStartPoint()
    {
        mVoidTile?.Unregister();
        mVoidStartPoint?.Unregister();
        mVoidStartPoint = null;
    }

    /// <summary>
    /// Undoes what EnterBroken did to tile and collider. It also gives the tile the AraneaBreakable
    /// option, by which BakedPieces knows whose pieces to collect. Without a tile, just the
    /// collider is switched on.
    /// </summary>
    private void BeWall()
    {
        mInitialTile?.SetIsTemporaryVoid(false);
        mInitialTile?.SetTileInformation(ETileInformation.WALL);
        mInitialTile?.SetSpecialTileOptions(SpecialTileOptions.AraneaBreakable);
        mCollider.Enabled = true;
    }

    private static void Show(List<Renderer> pieces, bool isShown)
    {
        foreach (var piece in pieces)
            piece.Enabled = isShown;
    }
}
