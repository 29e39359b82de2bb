namespace NightShift.Game;

/// <summary>The four main directions.</summary>
public enum OrientationBasic
{
    Up,
    Down,
    Left,
    Right,
}
