namespace NightShift.Game;

/// <summary>The gesture that a device asks of the player's character: once, or held from its start to its end.</summary>
public enum ActivateTabletMode { OneTime, PressStart, PressEnd, TerminalOneTime, TerminalPressStart, TerminalPressEnd }
