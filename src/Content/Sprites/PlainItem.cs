using SkiaSharp;

namespace NightShift.Content;

/// <summary>A run of ordinary SVG, parsed once and replayed.</summary>
public sealed class PlainItem(SKPicture picture) : DrawItem
{
    /// <summary>Pictures are recorded on a sheet whose middle is the drawing's origin.</summary>
    public const int HalfSheet = 4000;

    public override void Draw(SKCanvas canvas, Pose pose) => canvas.DrawPicture(picture, -HalfSheet, -HalfSheet);
}
