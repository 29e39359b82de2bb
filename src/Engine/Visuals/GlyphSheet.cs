namespace NightShift.Engine;

/// <summary>
/// A picture that fills with the distance fields of glyphs as texts need them: a value says how far the pixel lies from the
/// letter's edge, so that one picture is sharp at every size and can carry an outline.
/// </summary>
internal sealed class GlyphSheet(string name, bool isFirst)
{
    /// <summary>Pixels of the font's size.</summary>
    internal const int Size = 48;

    /// <summary>Distance in pixels from the edge at which the field ends, and the margin around each glyph.</summary>
    internal const int Spread = 8;

    private const int Side = 1024;

    // Room above and below the baseline for accents and tails, as parts of the font's size.
    internal const float Above = 1.05f;
    internal const float Below = 0.4f;

    internal const int RowHeight = (int)(Size * (Above + Below)) + 2 * Spread;

    private readonly List<Glyph> mUnpainted = [];
    private int mX;
    private int mY;

    // Half a sheet holds an alphabet, and most fonts never show more.
    internal Texture Texture { get; } = new(name, Side, isFirst ? Side / 2 : Side, null) { Repeats = false, IsPremultiplied = true };

    /// <summary>Glyphs that have a place but no picture yet; the window paints them before it draws.</summary>
    internal List<Glyph> Unpainted => mUnpainted;

    internal bool TryAdd(Glyph glyph)
    {
        var width = Math.Min(Side, (int)Math.Ceiling(glyph.Advance * Size) + 2 * Spread);
        if (mX + width > Side)
            (mX, mY) = (0, mY + RowHeight);
        if (mY + RowHeight > Texture.Height)
            return false;
        glyph.Cell = new GlyphCell(this, mX, mY, width, RowHeight);
        mX += width;
        mUnpainted.Add(glyph);
        return true;
    }
}
