namespace NightShift.Game;

/// <summary>A flame on a tile.</summary>
public partial class LogicFlame : LogicInGame
{
    public static readonly Dictionary<Tile, LogicFlame> sFlameInstances = [];
    public static ObjectPool? sFlamePool;
}
