namespace NightShift.Game;

/// <summary>Points of an object's outline.</summary>
public enum OrientationGraphics { Up, Down, Left, Right, UpLeft, UpRight, DownLeft, DownRight, Center }
