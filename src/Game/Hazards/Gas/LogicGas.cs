namespace NightShift.Game;

/// <summary>A cloud of gas on a tile.</summary>
[Placeholder]
public partial class LogicGas : LogicInGame
{
    public static readonly TileTable<LogicGas> sGasInstances = [];
    public static ObjectPool? sGasPool;
    public static int sDoingExplosionCount;

    public bool IsGasEnd() => false;
}
