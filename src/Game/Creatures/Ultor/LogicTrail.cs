namespace NightShift.Game;

/// <summary>A mark of smell.</summary>
[Placeholder]
public partial class LogicTrail : LogicInGame
{
    public static readonly TileTable<LogicTrail> sTrailInstances = [];
    public static ObjectPool? sTrailPool;
}
