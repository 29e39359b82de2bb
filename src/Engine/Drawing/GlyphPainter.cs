/*
 * Turns letters into signed distance fields and writes them to their cells on the glyph sheets.
 * PaintWaiting takes each sheet's waiting glyphs; for each, Paint has Draw render the letter
 * enlarged, spreads distances from its outline both ways, and averages them down to the pixels of
 * the cell.
 */
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>Fills the places on glyph sheets with the distance fields of their letters.</summary>
internal static unsafe class GlyphPainter
{
    // Letters are drawn that much larger first, so that the distances are exact to a fraction of a pixel.
    private const int Detail = 2;

    /// <summary>
    /// Beyond any squared distance in a cell, yet finite: in DistanceField.Cross, infinity minus
    /// infinity would give no number.
    /// </summary>
    private const float Far = 1e10f;

    internal static void PaintWaiting(Font font)
    {
        foreach (var sheet in font.Sheets)
        {
            if (sheet.Unpainted.Count == 0)
                continue;
            var pixels = sheet.Texture.EditPixels();
            // The glyphs write to one array without a lock, which relies on cells that do not
            // overlap. The list is cleared only after all are painted.
            Parallel.ForEach(sheet.Unpainted, glyph => Paint(glyph, pixels, sheet.Texture.Width));
            sheet.Unpainted.Clear();
        }
    }

    private static void Paint(Glyph glyph, byte[] sheet, int sheetWidth)
    {
        var cell = glyph.Cell!;
        var (width, height) = (cell.Width * Detail, cell.Height * Detail);
        var coverage = new byte[width * height];
        Draw(glyph, coverage, width, height);

        var outside = new float[coverage.Length];
        var inside = new float[coverage.Length];
        for (var i = 0; i < coverage.Length; i++)
        {
            // On the edge itself the grey tells how far the outline lies from the middle of the pixel.
            var part = coverage[i] / 255f;
            // Grey 51 is a part of 0.2: the middle lies 0.3 outside, so outside gets 0.09 and
            // inside 0. Grey 204, a part of 0.8, gives the reverse.
            outside[i] = part == 0 ? Far : part == 1 ? 0 : Square(Math.Max(0, 0.5f - part));
            inside[i] = part == 1 ? Far : part == 0 ? 0 : Square(Math.Max(0, part - 0.5f));
        }
        DistanceField.Spread(outside, width, height);
        DistanceField.Spread(inside, width, height);

        for (var y = 0; y < cell.Height; y++)
        {
            for (var x = 0; x < cell.Width; x++)
            {
                var sum = 0f;
                // Walks the block of fine pixels under one sheet pixel: with a Detail of 2, part 3
                // is its second row and second column.
                for (var part = 0; part < Detail * Detail; part++)
                {
                    var at = (y * Detail + part / Detail) * width + x * Detail + part % Detail;
                    sum += MathF.Sqrt(inside[at]) - MathF.Sqrt(outside[at]);
                }
                // Two factors of Detail average the block, the third turns fine pixels into sheet
                // pixels. Four samples, each 4 fine pixels inside, sum to 16, and 16 / 8 is 2
                // sheet pixels. The outline lands on 127.5, a depth of Spread on 255, and the same
                // distance outside on 0.
                var distance = sum / (Detail * Detail * Detail * GlyphSheet.Spread);
                var value = (byte)Math.Clamp(127.5f + distance * 127.5f, 0, 255);
                sheet.AsSpan(((cell.Y + y) * sheetWidth + cell.X + x) * 4, 4).Fill(value);
            }
        }
    }

    private static void Draw(Glyph glyph, byte[] coverage, int width, int height)
    {
        // Without a file or a drawn letter the coverage stays 0, every pixel counts as far
        // outside, and the cell is filled with 0.
        if (glyph.Font.File is not { } file)
            return;
        const int size = GlyphSheet.Size * Detail;
        var character = glyph.Character;
        fixed (byte* data = file.Data)
        {
            var lineHeight = (int)MathF.Round(size * file.Height);
            var drawn = Raylib.LoadFontData(data, file.Data.Length, lineHeight, &character, 1, FontType.Default);
            if (drawn == null)
                return;
            // Its place counts from the top of the line, ours from the top of the cell.
            var scale = lineHeight / file.Height;
            var left = GlyphSheet.Spread * Detail + drawn->OffsetX;
            // Taking off the ascent makes the offset count from the baseline, which lies Spread
            // plus Above times Size sheet pixels below the top of the cell.
            var top = (int)MathF.Round((GlyphSheet.Spread + GlyphSheet.Above * GlyphSheet.Size) * Detail)
                + drawn->OffsetY - (int)(file.Ascent * scale);
            var image = drawn->Image;
            for (var y = 0; y < image.Height; y++)
            {
                for (var x = 0; x < image.Width; x++)
                {
                    // Whatever reaches beyond the cell is dropped; the offsets can make left or
                    // top negative.
                    if (left + x >= 0 && left + x < width && top + y >= 0 && top + y < height)
                        coverage[(top + y) * width + left + x] = ((byte*)image.Data)[y * image.Width + x];
                }
            }
            Raylib.UnloadFontData(drawn, 1);
        }
    }

    private static float Square(float value) => value * value;
}
