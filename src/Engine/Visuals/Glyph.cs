namespace NightShift.Engine;

/// <summary>One character of a font. Lengths are parts of the font's size.</summary>
internal sealed class Glyph(Font font, int character, float advance)
{
    internal Font Font => font;

    internal int Character => character;

    internal float Advance => advance;

    /// <summary>Where its picture lies, once it was drawn the first time.</summary>
    internal GlyphCell? Cell { get; set; }
}
