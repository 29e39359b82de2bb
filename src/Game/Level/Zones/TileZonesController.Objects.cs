/*
 * Keeps one object per tile in tables for doors, showers, terminals and falling parts, so that
 * later questions are lookups by tile. The tables are emptied at level start and filled by the
 * reset to the initial state, which searches the level and files each object under the tile of its
 * drawn position. The zones are cut along the door table, so it must be filled before
 * CalculateLevelTileZones runs; otherwise a door counts as plain floor and its rooms merge. An
 * object that moves afterwards stays filed under its old tile until the next reset.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What stands on a tile, without asking the physics.</summary>
public sealed partial class TileZonesController
{
    private static readonly Orientation8[] sSides = [Orientation8.Up, Orientation8.Down, Orientation8.Left, Orientation8.Right];

    private readonly TileTable<LogicFallingParts> mFallingParts = [];
    private readonly TileTable<LogicShower> mShowerTiles = [];
    private readonly TileTable<LogicDoorBase> mDoorTiles = [];
    private readonly TileTable<LogicTerminal> mTerminaltiles = [];

    public readonly List<LogicTerminal> AllTerminals = [];

    public void SetupDoorTilesOnStartLevel()
    {
        ClearObjects();
        // Zone updates stay off until CalculateLevelTileZones finds a breach in the new level.
        mHasToUpdate = false;
        mHasToManageAraneaHeat = false;
    }

    /// <summary>Objects may have been moved since the last run of the level: looks for all of them again.</summary>
    public void SetupDoorTilesResetToInitialLevelState()
    {
        ClearObjects();
        Register<LogicDoor, LogicDoorBase>(mDoorTiles, "doors");
        // Shares the table with the ordinary doors, which go first and so keep a tile that both
        // kinds claim.
        Register<LogicSystemDoor, LogicDoorBase>(mDoorTiles, "doors");
        Register<LogicShower, LogicShower>(mShowerTiles, "showes");
        Register<LogicFallingParts, LogicFallingParts>(mFallingParts, "FallingParts");
        Register<LogicTerminal, LogicTerminal>(mTerminaltiles, "terminals");
        // Taken from the table, so a terminal refused for a tile already in use is missing here
        // too.
        AllTerminals.AddRange(mTerminaltiles.Values);
    }

    private void ClearObjects()
    {
        mFallingParts.Clear();
        mShowerTiles.Clear();
        mDoorTiles.Clear();
        mTerminaltiles.Clear();
        AllTerminals.Clear();
    }

    /// <summary>
    /// TFound is the type searched for, TKept the one the table holds, so two door types can fill
    /// one table. An object whose position has no tile is left out without a warning.
    /// </summary>
    private void Register<TFound, TKept>(TileTable<TKept> aTable, string aKind)
        where TFound : LogicInGame, TKept
        where TKept : LogicInGame
    {
        foreach (var found in LogicManager.GetInstance().FindAllInLevel<TFound>())
        {
            if (GetTileOf(found) is { } tile && !aTable.TryAdd(tile, found))
                Log.Warning($"[ TileZonesController ] Error two {aKind} are on the same tile: {tile.Print()} {found.Name}");
        }
    }

    private Tile? GetTileOf(LogicInGame aLogic) => mTileMapModule.GetTile(aLogic.GetGraphicsWorldPosition().ToVector2());

    public LogicDoorBase? GetDoor(Tile? aTile) => mDoorTiles.At(aTile);

    public bool IsDoorTile(Tile? aTile) => GetDoor(aTile) is not null;

    public bool IsEnergyDoorTile(Tile? aTile) => GetDoor(aTile) is { mType: InGameType.EnergyDoor };

    public bool IsEnergyClosedDoorTile(Tile? aTile) =>
        GetDoor(aTile) is { mType: InGameType.EnergyDoor } door && door.IsClosedBase();

    /// <summary>One of the four neighbours holds a door.</summary>
    public bool IsNearDoorTile(Tile? aTile)
    {
        foreach (var side in sSides)
        {
            if (IsDoorTile(mTileMapModule.GetTile(aTile, side)))
                return true;
        }
        return false;
    }

    public bool IsOpenDoorTile(Tile? aTile) => IsOpenDoorTile(aTile, true);

    /// <summary>
    /// Without a door the answer is false, here as in IsClosedDoorTile, so neither is the negation
    /// of the other.
    /// </summary>
    public bool IsOpenDoorTile(Tile? aTile, bool aAcceptCrashedOrDestroyedAsOpen) =>
        GetDoor(aTile) is { mIsFunctionActivated: true } door
        && (aAcceptCrashedOrDestroyedAsOpen || !door.IsCrashedOrDestroyed());

    public bool IsClosedDoorTile(Tile? aTile) => GetDoor(aTile) is { mIsFunctionActivated: false };

    /// <summary>
    /// Energy doors go through IsClosedOrClosing, which does not count them as closed; others are
    /// judged by their activation.
    /// </summary>
    public bool IsClosedDoorTileExceptEnergyDoor(Tile? aTile) => GetDoor(aTile) is { } door
        && (door.mType == InGameType.EnergyDoor ? door.IsClosedOrClosing() : !door.mIsFunctionActivated);

    /// <summary>Energy doors never count: one walks through them.</summary>
    public bool IsClosedOrClosingDoorTile(Tile? aTile) => GetDoor(aTile) is { } door && door.IsClosedOrClosing();

    public bool IsClosedOrClosingDoorTileIncludingEnergyDoor(Tile? aTile) => GetDoor(aTile) is { } door
        && (door.mType == InGameType.EnergyDoor ? door.IsClosedOrClosingBase() : door.IsClosedOrClosing());

    public bool IsTerminalTile(Tile? aTile) => mTerminaltiles.At(aTile) is not null;

    /// <summary>
    /// Also false without a terminal, so it is not simply the opposite of IsTerminalDown.
    /// </summary>
    public bool IsTerminalNotDown(Tile? aTile) =>
        mTerminaltiles.At(aTile) is { } terminal && terminal.InitialOrientation != Orientation8.Down;

    public bool IsTerminalDown(Tile? aTile) => mTerminaltiles.At(aTile) is { InitialOrientation: Orientation8.Down };

    public bool IsActivatedShowerTile(Tile? aTile) =>
        mShowerTiles.At(aTile) is { mIsFunctionActivated: true } shower && shower.IsEnabled();

    public bool IsFallingPart(Tile? aTile) => mFallingParts.At(aTile) is not null;
}
