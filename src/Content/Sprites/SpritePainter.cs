/*
 * Renders a frame with Skia and returns the part that has pixels, with its place relative to the
 * origin. Paint picks the area to render: the exact cell, the cell with room around it, or what
 * Probe finds in a small rendering. Trim then draws that area at full size, measures it with Used
 * and copies it out with Crop. Areas are in pixels and the picture in drawing units; the scale
 * links them.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>Paints frames into trimmed pieces.</summary>
public static class SpritePainter
{
    /// <summary>
    /// Probe looks this many pixels to each side of the origin; what lies farther out is not found.
    /// </summary>
    private const int Reach = 4096;
    private const int ProbeStep = 16;
    private const int Spread = 90;

    /// <param name="scale">Pixels a drawing unit.</param>
    /// <param name="cell">Where the frame is expected to lie.</param>
    /// <param name="cut">Exactly the cell is wanted, nothing trimmed.</param>
    public static SpritePiece Paint(SpriteFrame frame, SKPoint scale, SKRect? cell, bool cut)
    {
        if (cell is not { } expected)
            return Trim(frame, scale, Probe(frame, scale));
        SKRectI area = Pixels(expected, scale);
        if (cut)
        {
            using SKBitmap painted = Draw(frame, scale, area, 1);
            return new(area.Left, area.Top, area.Width, area.Height, painted.Bytes, true);
        }
        area.Inflate(Spread, Spread);
        SpritePiece piece = Trim(frame, scale, area);
        // Ink in the area's outermost row or column pushes the rim past it: with area.Left at
        // -100, ink in column 0 gives piece.X = -101. The frame may go on outside, so it is probed
        // and painted again.
        bool spreads = piece.X < area.Left || piece.Y < area.Top || piece.X + piece.Width > area.Right || piece.Y + piece.Height > area.Bottom;
        return spreads ? Trim(frame, scale, Probe(frame, scale)) : piece;
    }

    // The piece keeps an empty rim, so that its edge fades out when the sprite is scaled.
    private static SpritePiece Trim(SpriteFrame frame, SKPoint scale, SKRectI area)
    {
        if (area.IsEmpty)
            return SpritePiece.Empty;
        using SKBitmap painted = Draw(frame, scale, area, 1);
        byte[] pixels = painted.Bytes;
        SKRectI used = Used(pixels, area.Width, area.Height);
        if (used.IsEmpty)
            return SpritePiece.Empty;
        used.Inflate(1, 1);
        return new(area.Left + used.Left, area.Top + used.Top, used.Width, used.Height, Crop(pixels, area.Width, area.Height, used), false);
    }

    /// <summary>
    /// Width and height are rounded on their own, so cells of one size get one pixel size wherever
    /// they lie: at scale 1, left -1.3 and width 2.6 give -1 and 3.
    /// </summary>
    public static SKRectI Pixels(SKRect area, SKPoint scale) => SKRectI.Create(
        (int)MathF.Round(area.Left * scale.X), (int)MathF.Round(area.Top * scale.Y), (int)MathF.Round(area.Width * scale.X), (int)MathF.Round(area.Height * scale.Y));

    // Paints small first to find where the frame has anything at all.
    private static SKRectI Probe(SpriteFrame frame, SKPoint scale)
    {
        const int half = Reach / ProbeStep;
        using SKBitmap small = Draw(frame, scale, new(-half, -half, half, half), 1f / ProbeStep);
        SKRectI used = Used(small.Bytes, small.Width, small.Height);
        if (used.IsEmpty)
            return used;
        // Probe pixel 260 alone becomes 259 to 262, then 3 to 6 from the origin, and 48 to 96 in
        // full pixels.
        used.Inflate(1, 1);
        used.Offset(-half, -half);
        return new(used.Left * ProbeStep, used.Top * ProbeStep, used.Right * ProbeStep, used.Bottom * ProbeStep);
    }

    /// <summary>
    /// The caller disposes the bitmap.
    /// </summary>
    private static SKBitmap Draw(SpriteFrame frame, SKPoint scale, SKRectI area, float shrink)
    {
        var bitmap = new SKBitmap(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        // Skia applies the later call to points first: units are scaled to pixels, then moved so
        // that the area's corner lies at 0, 0.
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(scale.X * shrink, scale.Y * shrink);
        if (frame.Outline > 0)
            frame.Picture.DrawOutline(canvas, frame.Pose, frame.Outline);
        frame.Picture.Draw(canvas, frame.Pose);
        canvas.Flush();
        return bitmap;
    }

    private static SKRectI Used(byte[] rgba, int width, int height)
    {
        // A fully transparent premultiplied pixel is four zero bytes, so any non-zero uint is ink.
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(rgba);
        int left = width, top = height, right = 0, bottom = 0;
        for (int y = 0; y < height; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * width, width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        return right == 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }

    private static byte[] Crop(byte[] pixels, int width, int height, SKRectI area)
    {
        var result = new byte[area.Width * area.Height * 4];
        // The rim can lie one pixel outside the source; nothing is copied there, and the new
        // array's zeros stay transparent.
        for (int y = Math.Max(0, area.Top); y < Math.Min(height, area.Bottom); y++)
        {
            int from = Math.Max(0, area.Left), to = Math.Min(width, area.Right);
            pixels.AsSpan((y * width + from) * 4, (to - from) * 4).CopyTo(result.AsSpan(((y - area.Top) * area.Width + from - area.Left) * 4));
        }
        return result;
    }
}
