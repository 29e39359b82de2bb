namespace NightShift.Game;

/// <summary>The corner of the screen that holds an element.</summary>
public enum HudAlignment
{
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
    Center,
    None,
}
