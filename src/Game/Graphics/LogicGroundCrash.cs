namespace NightShift.Game;

/// <summary>Cracks where something heavy came down.</summary>
public partial class LogicGroundCrash : LogicInGame
{
    public static readonly List<LogicGroundCrash> sGroundCrashInstances = [];
    public static ObjectPool? sGroundCrashPool;
}
