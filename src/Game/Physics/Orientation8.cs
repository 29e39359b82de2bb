namespace NightShift.Game;

/// <summary>A facing on the grid, clockwise from up (+y).</summary>
public enum Orientation8
{
    Up,
    UpRight,
    Right,
    DownRight,
    Down,
    DownLeft,
    Left,
    UpLeft,

    /// <summary>No facing.</summary>
    Default,
}
