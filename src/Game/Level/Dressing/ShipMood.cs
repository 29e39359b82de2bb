namespace NightShift.Game;

/// <summary>The night that a level plays in: its light, its lamps, and the rooms that it is guessed to have.</summary>
public enum ShipMood
{
    ByChapter,

    /// <summary>Sodium lamps and violet shade.</summary>
    Service,

    /// <summary>Tubes and blue shade.</summary>
    Cold,

    /// <summary>Lanterns, hedges and moonlight.</summary>
    Garden,

    /// <summary>Beacons and girders.</summary>
    Alarm,
}
