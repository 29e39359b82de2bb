namespace NightShift.Game;

/// <summary>A round that the level's author drew.</summary>
public partial class LogicCircuitVermisManual : LogicInGame
{
    public void AddToLevelCircuits() { }
}
