namespace NightShift.Game;

/// <summary>What a room looks like: its floor, its walls and what hangs there.</summary>
public enum ShipTheme
{
    Corridor,
    Lab,
    Wet,
    Laundry,
    Kitchen,
    Post,
    Garden,

    /// <summary>The chief's office.</summary>
    Lounge,

    Shaft,
}
