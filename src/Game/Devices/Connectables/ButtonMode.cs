namespace NightShift.Game;

/// <summary>How a device wants its button shown: to be pressed, as a small mark of its colour, or not at all.</summary>
public enum ButtonMode { NormalButton, OnlyColor, Hide }
