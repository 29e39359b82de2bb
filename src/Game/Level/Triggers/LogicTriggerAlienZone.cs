namespace NightShift.Game;

/// <summary>One of the zones that a <see cref="LogicTriggerAlienZoneController"/> counts.</summary>
public class LogicTriggerAlienZone : LogicTrigger
{
}
