namespace NightShift.Game;

/// <summary>The zoom presets a level chooses from, from near to far.</summary>
public enum DefaultCameras { Closest, Closer, Close, Far, Further, Furthest }
