/*
 * Readies the tearable part of a level and keeps its breaches in step with its doors. OnStartLevel
 * empties the shared tables of void tiles and breaches, then walks the tile map and fills it
 * through CreateFloor and CreateWall. ResetToInitialLevelState matches breaches to doors, and
 * marks the void tiles under them, so those must be registered by then. PreResetLevel lowers a
 * flag; the first Update outside the reset cutscene expands the breaches and raises it again.
 * Initialize must come before all of these, for it fetches the singletons they use.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Builds the part of a level that can be torn open: a void tile for all such floor, a breach under each door on it, and the
/// walls that can break. After a reset it lets the void in at once wherever a breach stands open.
/// </summary>
public class VoidController
{
    private static VoidController? mInstance;

    private TilemapModule mTileMapModule = null!;
    private GameManager mGameManager = null!;
    private TileZonesController mTileZoneController = null!;
    /// <summary>
    /// It starts false, so the first Update of all expands the breaches even without a
    /// PreResetLevel.
    /// </summary>
    private bool mHasDoneInstaExpand;

    public static VoidController GetInstance() => mInstance ??= new VoidController();

    public void Initialize()
    {
        mTileMapModule = TilemapModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        mTileZoneController = TileZonesController.GetInstance();
    }

    public void OnStartLevel()
    {
        // These tables are static and outlive a level, so they are emptied before the early
        // return: even without a tile map nothing of the last level stays in them.
        LogicVoidTile.sVoidTileInstances.Clear();
        LogicVoidTile.sAllVoidTiles.Clear();
        LogicVoidStartPoint.sVoidStartPointInstances.Clear();
        LogicVoidStartPoint.sAllVoidStartPoints.Clear();
        if (mTileMapModule.GetTileMapGame() is not { } map)
            return;
        var changers = World.FindAll<NodeTileTypeChanger>(includeInactive: true);
        // Made at the first tile that needs it and shared by the rest. If it is still null after
        // the loop, nothing here can be torn or broken and the doors need no check.
        BakedPieces? pieces = null;
        for (var x = 0; x < map.tileMapSizeX; x++)
        {
            for (var y = 0; y < map.tileMapSizeY; y++)
            {
                var tile = map.GetTile(x, y)!;
                // A changer that makes the tile tearable is enough by itself; otherwise the tile
                // must both accept void and be walkable.
                if (IsMadeVoidable(tile, changers) || (tile.CanBeTurnedIntoVoid() && tile.IsWalkable()))
                    CreateFloor(tile, pieces ??= new BakedPieces(map));
                // Not an alternative to the floor above: one tile may get both.
                if (tile.CanBeBreaked())
                    CreateWall(tile, pieces ??= new BakedPieces(map));
            }
        }
        if (pieces is not null)
            CheckDoors();
    }

    public void ResetToInitialLevelState()
    {
        LogicBreakableTile.sAllBreakableTiles.ForEach(static wall => wall.RestoreTile());
        var doors = FindDoors();
        var breaches = LogicVoidStartPoint.sAllVoidStartPoints;
        // From the end, so that a breach leaving the list as it is unregistered does not shift
        // those still to come.
        for (var i = breaches.Count - 1; i >= 0; i--)
        {
            var breach = breaches[i];
            if (!doors.Exists(door => VoidableTileOf(door) is { } tile && tile == breach.GetCurrentTile()))
                RemoveBreach(breach);
        }
        foreach (var door in doors)
        {
            // Doors on other floor, or outside the map, get no breach.
            if (VoidableTileOf(door) is { } tile)
                PlaceBreach(door, tile);
        }
    }

    public void PreResetLevel() => mHasDoneInstaExpand = false;

    public bool HasDoneInstaExpand() => mHasDoneInstaExpand;

    public void Update()
    {
        if (mHasDoneInstaExpand || mGameManager.IsResetLevelCutsceneFrames())
            return;
        foreach (var voidTile in LogicVoidTile.sAllVoidTiles)
            voidTile.StopPathfind();
        foreach (var breach in LogicVoidStartPoint.sAllVoidStartPoints)
            breach.DoInstaExpand();
        // The zones are brought up to date only after every breach has expanded, and the flag goes
        // up last, so this happens once per reset.
        mTileZoneController.UpdateVoidStartPoints();
        mHasDoneInstaExpand = true;
    }

    /// <summary>What flew out through that breach looks for another.</summary>
    public void OnCloseVoidStartPoint(LogicVoidStartPoint? aStartPoint)
    {
        foreach (var voidTile in LogicVoidTile.sAllVoidTiles)
        {
            if (voidTile.TileHasTurnedIntoVoid())
                voidTile.OnCloseVoidStartPoint(aStartPoint);
        }
    }

    /// <summary>None where the game manager has no broken plates: then they fly whole.</summary>
    public Mesh? GetRandomBrokenTileMesh(int x, int y) =>
        mGameManager.TilesRotas is { Length: > 0 } plates ? plates[(x + y) % plates.Length] : null;

    private static List<LogicDoorBase> FindDoors()
    {
        var logic = LogicManager.GetInstance();
        return [.. logic.FindAllInLevel<LogicDoor>(), .. logic.FindAllInLevel<LogicSystemDoor>()];
    }

    /// <summary>Without a door on floor that can be torn out a level has no zones, and a hole heals as soon as it opens.</summary>
    private void CheckDoors()
    {
        // One door on such floor is enough to keep it quiet.
        if (!FindDoors().Exists(door => VoidableTileOf(door) is not null))
        {
            ContentProblems.Add(
                mGameManager.mManagerController.Owner,
                "the level has floor that can be torn out or a wall that can break, but no door on such floor");
        }
    }

    /// <summary>
    /// Of several changers on one tile the last in the list decides. With none FindLast gives null,
    /// which does not match the pattern.
    /// </summary>
    private static bool IsMadeVoidable(Tile tile, List<NodeTileTypeChanger> changers) =>
        changers.FindLast(changer => changer.GetCurrentTile() == tile) is { MakesTearable: true };

    private void CreateFloor(Tile tile, BakedPieces pieces)
    {
        if (CreateVoidTile(tile, "", pieces) is not { } voidTile)
            return;
        mGameManager.ResetGameObject(voidTile);
        voidTile.Register();
    }

    private void CreateWall(Tile tile, BakedPieces pieces)
    {
        // Without a wall from the pool or a void tile from the template the tile stays as it is.
        // Unlike CreateFloor, this hands the void tile to the wall and does not register it here.
        if (LogicBreakableTile.sBreakableTilePool?.Take<LogicBreakableTile>() is not { } wall ||
            CreateVoidTile(tile, "-Breakable", pieces) is not { } voidTile)
            return;
        World.FindFirst<BreakableTileOutOfShipDirections>()?.Aim(wall, tile);
        voidTile.SetIsBreakableTile();
        wall.SetVoidTile(voidTile);
        wall.SetInitialTile(tile);
        wall.SetInitialPosition(tile.GetTileCenterWorldPosition());
        pieces.HandTo(wall, tile);
        // By now the wall has its void tile, initial tile and position; only after the reset is it
        // entered in the tables.
        mGameManager.ResetGameObject(wall);
        LogicBreakableTile.sBreakableTileInstances[tile] = wall;
        LogicBreakableTile.sAllBreakableTiles.Add(wall);
    }

    /// <summary>
    /// The void tile is created deactivated, and null means the template was not found. The suffix
    /// keeps the names apart where a tile has both floor and wall.
    /// </summary>
    private LogicVoidTile? CreateVoidTile(Tile tile, string suffix, BakedPieces pieces)
    {
        if (mGameManager.FindTemplate("GameElements/VoidTile") is not { } template)
            return null;
        var created = mGameManager.CreateDeactivatedGameObject(template, $"VoidTile-{tile.Print()}{suffix}", Vector3.Zero, Vector3.Zero, true);
        created.SetParent(mGameManager.Owner);
        var voidTile = created.GetComponent<LogicVoidTile>()!;
        voidTile.SetInitialTile(tile);
        voidTile.SetInitialPosition(tile.GetTileCenterWorldPosition());
        // The broken shape follows from the position: with 4 plates, tile (3, 6) takes number 9 %
        // 4 = 1, and takes it again on each load. A tile without a plate gets no graphics.
        if (pieces.PlateOf(tile) is { } plate)
            voidTile.SetTileGraphics(plate, GetRandomBrokenTileMesh(tile.mPosX, tile.mPosY), pieces.PaintingsOf(tile));
        return voidTile;
    }

    private Tile? VoidableTileOf(LogicDoorBase door) =>
        mTileMapModule.GetTile(door.GetFloorPhysicsWorldPosition().ToVector2()) is { } tile && tile.CanBeTurnedIntoVoid() ? tile : null;

    private void RemoveBreach(LogicVoidStartPoint breach)
    {
        // The void tile is found through the breach's current tile, so its mark is removed while
        // the breach is still in place.
        LogicVoidTile.sVoidTileInstances.At(breach.GetCurrentTile())?.SetIsVoidDoorStartPointTile(false);
        mGameManager.DeactivateGameObject(breach);
        breach.Unregister();
    }

    private void PlaceBreach(LogicDoorBase door, Tile tile)
    {
        // A breach already listed for the tile is used again, so repeated resets do not drain the
        // pool. With an empty pool the door goes without.
        var breach = LogicVoidStartPoint.sVoidStartPointInstances.At(tile) ??
            LogicVoidStartPoint.sVoidStartPointPool?.Take<LogicVoidStartPoint>();
        if (breach == null)
            return;
        breach.Register(tile);
        breach.Owner.Name = $"VoidStartPoint-{door.Name}";
        breach.SetInitialPosition(tile.GetTileCenterWorldPosition());
        breach.mDefaultNotActivated = door.mDefaultNotActivated;
        breach.CalculateOutOfShipDirection(tile, door.OutOfShipDirection1, door.OutOfShipDirection2);
        breach.SetDoor(door);
        LogicVoidTile.sVoidTileInstances.At(tile)?.SetIsVoidDoorStartPointTile(true);
        mGameManager.ResetGameObject(breach);
    }
}
