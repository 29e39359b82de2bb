namespace NightShift.Game;

/// <summary>How far the black hunter has worn down a door that water presses against.</summary>
public enum WaterBreakState { Normal, WearOne, WearTwo, Destroyed = 4 }
