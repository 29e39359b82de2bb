namespace NightShift.Game;

/// <summary>A flame on a tile.</summary>
[Placeholder]
public partial class LogicFlame : LogicInGame
{
    public static readonly TileTable<LogicFlame> sFlameInstances = [];
    public static ObjectPool? sFlamePool;

    public bool IsFlameEnd() => false;

    /// <summary>A flame that burns the victim.</summary>
    public static void CreateDieFlame(LogicInGame aKiller, LogicInGame aVictim) { }
}
