namespace NightShift.Game;

public enum LightKind
{
    Lamp,

    /// <summary>Swells and fades.</summary>
    Beacon,

    /// <summary>Falls on the floor only.</summary>
    Doorway,

    /// <summary>On what matters to a puzzle: it outshines the lamps and the shadow of the walls.</summary>
    Spot,
}
