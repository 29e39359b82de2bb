namespace NightShift.Game;

/// <summary>The spider's warmth on a tile.</summary>
[Placeholder]
public partial class LogicAraneaHeat : LogicInGame
{
    public static readonly TileTable<LogicAraneaHeat> sAraneaHeatInstances = [];
    public static ObjectPool? sAraneaHeatPool;

    public static bool TryCreateNewAraneaHeat(Tile referenceTile) => false;
}
