using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What guards and swarms are up to.</summary>
public static class GuardAndSwarmWords
{
    [Sight("{} aims")]
    public static bool Aims(Stage stage, LogicSoldier guard) => guard.IsLaserOn;
}
