namespace NightShift.Game.Tests;

/// <summary>Such a light would stay dark for ever.</summary>
public class ZoneLightCheck : SceneCheck<LogicAlienZoneLight>
{
    protected override string WrongObjects => """<object template="Devices/ZoneLight" tile="5,3"/>""";

    protected override string? FindMistake(LogicAlienZoneLight light) =>
        light.mZone == null ? "the light is not inside a LogicTriggerAlienZoneController" : null;
}
