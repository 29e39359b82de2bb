namespace NightShift.Game;

/// <summary>A point of the view.</summary>
public enum EHudPosition
{
    CENTER,
    TOP_LEFT,
    TOP_RIGHT,
    BOTTOM_LEFT,
    BOTTOM_RIGHT,
}
