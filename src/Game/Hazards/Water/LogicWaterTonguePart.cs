namespace NightShift.Game;

/// <summary>One tile of a water stream.</summary>
[Placeholder]
public partial class LogicWaterTonguePart : LogicInGame
{
    public static readonly TileTable<LogicWaterTonguePart> sWaterTonguePartInstances = [];
    public static ObjectPool? sWaterTonguePartPool;
}
