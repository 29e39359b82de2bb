namespace NightShift.Game;

/// <summary>Where one tile lies, seen from another.</summary>
public enum Quadrant { BottomLeft, BottomRight, TopLeft, TopRight, Center }
