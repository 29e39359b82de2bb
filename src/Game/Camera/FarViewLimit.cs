namespace NightShift.Game;

/// <summary>What the far view shows on devices of one size.</summary>
public enum FarViewLimit { Default, UseTileMap, CustomQuad }
