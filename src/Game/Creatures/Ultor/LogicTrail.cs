namespace NightShift.Game;

/// <summary>A mark of smell.</summary>
[Placeholder]
public partial class LogicTrail : LogicInGame
{
    public static readonly Dictionary<Tile, LogicTrail> sTrailInstances = [];
    public static ObjectPool? sTrailPool;
}
