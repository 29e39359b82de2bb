namespace NightShift.Game;

/// <summary>What the far view shows.</summary>
public enum DefaultFarViewLimit { UseTileMap, CustomQuad }
