namespace NightShift.Game;

/// <summary>Where in a view something is pinned.</summary>
public enum AnchorType
{
    UpperLeft, UpperMiddle, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}
