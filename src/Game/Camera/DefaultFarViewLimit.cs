namespace NightShift.Game;

/// <summary>What the far view of a level shows.</summary>
public enum DefaultFarViewLimit { UseTileMap, CustomQuad }
