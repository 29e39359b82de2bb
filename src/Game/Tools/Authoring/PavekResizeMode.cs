namespace NightShift.Game;

/// <summary>The corner that stays where it is when a map gets another size.</summary>
public enum PavekResizeMode
{
    ANCHOR_BOTTOM_LEFT,
    ANCHOR_BOTTOM_RIGHT,
    ANCHOR_TOP_LEFT,
    ANCHOR_TOP_RIGHT,
}
