namespace NightShift.Game;

/// <summary>
/// A small loop of tiles that a worm goes round for as long as its target stands where no way out leads nearer.
/// Caught in one it calms down; leaving one makes it angry.
/// </summary>
public partial class CircuitVermis
{
    private const int Unset = -1;

    public static readonly Dictionary<Tile, List<CircuitVermis>> sLevelCircuits = [];

    /// <summary>The crossroads.</summary>
    public static readonly Dictionary<Tile, bool> sLevelCruilles = [];

    public static readonly Dictionary<Tile, TileWithDoorsToCheckClosed> sLevelTunnels = [];

    /// <summary>The higher wins.</summary>
    public int Priority;

    private readonly List<TileDeCircuitVermis> mCircuitEscapeTiles = [];
    private readonly List<Tile> mCircuitAllTiles = [];
    private TilemapModule mTilemapModule = null!;
    private TileZonesController mTileZoneController = null!;
    private int mCircuitLength;

    /// <summary>Found in the shape of the grid, not drawn by hand.</summary>
    private bool mIsBasicCircuit;

    /// <summary>The column and the row in which alone a target holds the worm here.</summary>
    private int mTileToCheckTargetX, mTileToCheckTargetY;

    public void Initialize()
    {
        mTilemapModule = TilemapModule.GetInstance();
        mTileZoneController = TileZonesController.GetInstance();
        mCircuitEscapeTiles.Clear();
        mCircuitAllTiles.Clear();
        mCircuitLength = mTileToCheckTargetX = mTileToCheckTargetY = Unset;
        mIsBasicCircuit = false;
    }

    public bool HasCircuit() => mCircuitAllTiles.Count > 0;

    public int GetCircuitLength() => mCircuitLength;

    public void SetCircuitLength(int aLength) => mCircuitLength = aLength;

    public int GetNumberOfTiles() => mCircuitAllTiles.Count;

    public int GetNumberOfEscapeTiles() => mCircuitEscapeTiles.Count;

    public Tile GetCircuitAllTiles(int i) => mCircuitAllTiles[i];

    public TileDeCircuitVermis GetCircuitEscapeTiles(int i) => mCircuitEscapeTiles[i];

    public bool IsBasicCircuit() => mIsBasicCircuit;

    public void SetIsBasicCircuit(bool aIsBasic) => mIsBasicCircuit = aIsBasic;

    public void SetTileToCheckTargetX(int aX) => mTileToCheckTargetX = aX;

    public void SetTileToCheckTargetY(int aY) => mTileToCheckTargetY = aY;

    public bool TileBelongsToCircuit(Tile? t) => t is not null && mCircuitAllTiles.Contains(t);

    public void AddCircuitTile(Tile t) => mCircuitAllTiles.Add(t);

    public void AddCustomCircuitTile(Tile t)
    {
        if (!TileBelongsToCircuit(t))
            AddCircuitTile(t);
    }

    public void AddCustomCircuitEscapeTile(Tile t)
    {
        if (!mCircuitEscapeTiles.Exists(escape => escape.t == t))
            AddCircuitEscapeTile(t, false, false, false, false);
    }

    /// <summary>After all tiles of the loop. A forced side counts as a way out whatever lies there.</summary>
    public void AddCircuitEscapeTile(
        Tile t, bool aForceEscapeLeft, bool aForceEscapeRight, bool aForceEscapeUp, bool aForceEscapeDown)
    {
        var e = new TileDeCircuitVermis { t = t, DoorToCheckClosing = mTileZoneController.GetDoor(t) };
        (e.HasEscapeRight, e.DoorToCheckRight, e.HasFreeCircuitTileRight) = Side(1, 0, aForceEscapeRight);
        (e.HasEscapeLeft, e.DoorToCheckLeft, e.HasFreeCircuitTileLeft) = Side(-1, 0, aForceEscapeLeft);
        (e.HasEscapeUp, e.DoorToCheckUp, e.HasFreeCircuitTileUp) = Side(0, 1, aForceEscapeUp);
        (e.HasEscapeDown, e.DoorToCheckDown, e.HasFreeCircuitTileDown) = Side(0, -1, aForceEscapeDown);
        if (e.HasEscapeRight || e.HasEscapeLeft || e.HasEscapeUp || e.HasEscapeDown || e.DoorToCheckClosing != null)
            mCircuitEscapeTiles.Add(e);

        (bool HasEscape, LogicDoorBase? Door, bool Belongs) Side(int x, int y, bool isForced)
        {
            var beside = mTilemapModule.GetTile(t, x, y);
            var belongs = TileBelongsToCircuit(beside);
            return isForced || belongs || !IsWalkable(beside)
                ? (isForced, null, belongs)
                : (true, mTileZoneController.GetDoor(beside), false);
        }
    }

    public bool CanEscapeFromCircuit(LogicInGame aVermisTarget)
    {
        if (aVermisTarget.GetCurrentTile() is not { } target
            || (mTileToCheckTargetX != Unset && mTileToCheckTargetX != target.mPosX)
            || (mTileToCheckTargetY != Unset && mTileToCheckTargetY != target.mPosY))
        {
            return true;
        }
        foreach (var escape in mCircuitEscapeTiles)
        {
            if (escape.CanEscapeFromTile(target, mIsBasicCircuit))
                return true;
        }
        return false;
    }

    public bool IsInsideCurrentCircuit(Tile t, LogicInGame? aVermisTarget) =>
        aVermisTarget != null && TileBelongsToCircuit(t) && !CanEscapeFromCircuit(aVermisTarget);

    /// <summary>The first loop of that tile in which the target holds a worm.</summary>
    public static CircuitVermis? CheckIfItsCircuitAndItsInside(Tile t, LogicInGame? aVermisTarget)
    {
        if (!sLevelCircuits.TryGetValue(t, out var circuits))
            return null;
        foreach (var circuit in circuits)
        {
            if (circuit.IsInsideCurrentCircuit(t, aVermisTarget))
                return circuit;
        }
        return null;
    }

    /// <summary>The loop that a worm is in when it enters the tile. Leaving one for none does not count as a change.</summary>
    public static CircuitVermis? CheckIfItsInsideCurrentCircuitOrFindNewOne(
        Tile t, CircuitVermis? aCurrentCircuit, LogicInGame? aVermisTarget, out bool oChangedCircuit)
    {
        var found = CheckIfItsCircuitAndItsInside(t, aVermisTarget);
        var stays = aCurrentCircuit is not null && !(found?.Priority > aCurrentCircuit.Priority)
            && aCurrentCircuit.IsInsideCurrentCircuit(t, aVermisTarget);
        oChangedCircuit = !stays && found is not null;
        return stays ? aCurrentCircuit : found;
    }
}
