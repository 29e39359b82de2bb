namespace NightShift.Game;

/// <summary>A cell on its way into a mesh: column, row, depth and content.</summary>
public readonly record struct CellEntry(int x, int y, float z, TileInstance tile);
