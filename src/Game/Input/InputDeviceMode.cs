namespace NightShift.Game;

/// <summary>How the game is held and steered.</summary>
public enum InputDeviceMode { HandheldOnlyTouch, Handheld, TVJoyConRight, TVBothJoycon }
