namespace NightShift.Game;

/// <summary>The spray of a water stream.</summary>
[Placeholder]
public partial class LogicWaterTongueJet : LogicInGame
{
    public static readonly TileTable<LogicWaterTongueJet> sWaterTongueJetInstances = [];
    public static ObjectPool? sWaterTongueJetPool;
}
