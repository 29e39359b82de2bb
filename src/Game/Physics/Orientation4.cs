namespace NightShift.Game;

/// <summary>The diagonals, clockwise.</summary>
public enum Orientation4 { UpRight, DownRight, DownLeft, UpLeft, Default }
