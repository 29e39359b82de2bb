namespace NightShift.Game;

/// <summary>Zoom presets, from near to far.</summary>
public enum DefaultCameras { Closest, Closer, Close, Far, Further, Furthest }
