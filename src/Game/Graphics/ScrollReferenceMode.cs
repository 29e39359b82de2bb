namespace NightShift.Game;

/// <summary>Where the camera stands when scrolling layers lie as their author put them.</summary>
public enum ScrollReferenceMode { UseTileMap, CustomPosition }
