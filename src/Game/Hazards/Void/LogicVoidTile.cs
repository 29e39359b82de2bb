namespace NightShift.Game;

/// <summary>A tile whose floor can fly out into space.</summary>
[Placeholder]
public partial class LogicVoidTile : LogicInGame
{
    public static readonly List<LogicVoidTile> sAllVoidTiles = [];
    public static readonly TileTable<LogicVoidTile> sVoidTileInstances = [];

    public bool IsRespawning() => false;

    public LogicVoidFlyingObject? GetFlyingObjectAvailableOnThisTile(Tile aTile) => null;

    public bool TileHasTurnedIntoVoid() => false;

    /// <summary>For a moment after it turned into void it can still be tapped.</summary>
    public bool IsStillClickable() => false;
}
