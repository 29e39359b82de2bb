namespace NightShift.Game;

/// <summary>Where the spider leaves its heat.</summary>
public enum AraneaHeatMode { CharacterZone, AraneaZone }
