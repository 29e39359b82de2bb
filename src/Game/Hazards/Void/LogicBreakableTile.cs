namespace NightShift.Game;

/// <summary>A piece of hull that the spider can break.</summary>
[Placeholder]
public partial class LogicBreakableTile : LogicInGame
{
    public static readonly List<LogicBreakableTile> sAllBreakableTiles = [];
    public static readonly TileTable<LogicBreakableTile> sBreakableTileInstances = [];
    public static ObjectPool? sBreakableTilePool;

    public Tile? mInitialTile;

    public bool IsBroken() => false;

    public Node? OutOfShipDirection1;

    public Node? OutOfShipDirection2;
}
