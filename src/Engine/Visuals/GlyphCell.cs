namespace NightShift.Engine;

/// <summary>A glyph's place on a sheet, in pixels.</summary>
internal sealed record GlyphCell(GlyphSheet Sheet, int X, int Y, int Width, int Height);
