namespace NightShift.Game;

/// <summary>What a room looks like: its floor, its walls and what hangs there.</summary>
public enum ShipTheme
{
    Corridor,
    Lab,
    Wet,
}
