namespace NightShift.Game;

/// <summary>How wide the screen is, by hand.</summary>
public enum DeviceSize { Small, Medium, Large }
