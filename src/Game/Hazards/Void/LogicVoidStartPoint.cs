namespace NightShift.Game;

/// <summary>A breach in the hull.</summary>
[Placeholder]
public partial class LogicVoidStartPoint : LogicInGame
{
    public static readonly TileTable<LogicVoidStartPoint> sVoidStartPointInstances = [];
    public static readonly List<LogicVoidStartPoint> sAllVoidStartPoints = [];
    public static ObjectPool? sVoidStartPointPool;
}
