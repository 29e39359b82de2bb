namespace NightShift.Game;

/// <summary>How far the player may move the map.</summary>
public enum MapControllerMode { JustZoom, LockedFarView, NonLockedFarView }
