namespace NightShift.Game;

/// <summary>Shows how many of the zones around it are taken.</summary>
[Placeholder]
public partial class LogicAlienZoneLight : LogicInGame
{
    public LogicTriggerAlienZoneController? mZone;
}
