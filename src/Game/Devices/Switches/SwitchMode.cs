namespace NightShift.Game;

/// <summary>Whether the selected output of a switch is the one that is on, or the one that is off.</summary>
public enum SwitchMode { ActivateSelected, DeactivateSelected }
