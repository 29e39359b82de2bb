namespace NightShift.Game;

/// <summary>What the far view shows on one class of devices.</summary>
public enum FarViewLimit { Default, UseTileMap, CustomQuad }
