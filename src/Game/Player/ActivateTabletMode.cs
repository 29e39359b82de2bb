namespace NightShift.Game;

/// <summary>What the intern does with the tablet.</summary>
public enum ActivateTabletMode { OneTime, PressStart, PressEnd, TerminalOneTime, TerminalPressStart, TerminalPressEnd }
