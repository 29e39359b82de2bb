namespace NightShift.Game;

/// <summary>A group of cells in the table of what is to be baked again.</summary>
public readonly record struct TRedrawGroupControlKey(int GroupX, int GroupY);
