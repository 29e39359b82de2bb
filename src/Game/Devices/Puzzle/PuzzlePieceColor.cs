namespace NightShift.Game;

/// <summary>What lies in a cell of the sliding puzzle: blue blocks, yellow conducts.</summary>
public enum PuzzlePieceColor { Blue, Yellow, Hole }
