namespace NightShift.Game;

/// <summary>A round that the level's author drew.</summary>
[Placeholder]
public partial class LogicCircuitVermisManual : LogicInGame
{
    public void AddToLevelCircuits() { }
}
