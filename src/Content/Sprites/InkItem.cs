using SkiaSharp;

namespace NightShift.Content;

/// <summary>
/// A flat shape that gets its ink line and its light: a shade at the lower right and a rim at the upper left,
/// both copies of the shape cut to the shape. The light keeps its side however the shape is turned or mirrored.
/// </summary>
public sealed class InkItem : DrawItem
{
    private static readonly SKColor Shade = new(0x2a, 0x0d, 0x5a, 92);
    private static readonly SKColor Rim = new(0xff, 0xf4, 0xcf, 107);
    private const float RimShare = .42f;

    private readonly SKPath path;
    private readonly SKPath outside;
    private readonly SKMatrix transform;
    private readonly DrawItem fill;
    private readonly IReadOnlyList<DrawItem> inside;
    private readonly float ink;
    private readonly SKPoint light;
    private readonly bool outlined;

    public InkItem(SKPath path, SKMatrix transform, DrawItem fill, IReadOnlyList<DrawItem> inside, float ink, SKPoint light, bool outlined)
    {
        this.path = path;
        this.transform = transform;
        this.fill = fill;
        this.inside = inside;
        this.ink = ink;
        this.light = light;
        this.outlined = outlined;
        outside = new SKPath(path) { FillType = path.FillType == SKPathFillType.EvenOdd ? SKPathFillType.InverseEvenOdd : SKPathFillType.InverseWinding };
        _ = path.Bounds; // computed lazily; frames are painted on several threads
        _ = outside.Bounds;
    }

    public override void Draw(SKCanvas canvas, Pose pose)
    {
        canvas.Save();
        canvas.Concat(transform);
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        fill.Draw(canvas, pose);
        foreach (DrawItem item in inside)
            item.Draw(canvas, pose);
        if (light != SKPoint.Empty)
        {
            SKPoint shift = TowardsLight(canvas.TotalMatrix, pose);
            Light(canvas, -shift.X, -shift.Y, Shade);
            Light(canvas, shift.X * RimShare, shift.Y * RimShare, Rim);
        }
        canvas.Restore();
        if (ink > 0)
            Stroke(canvas, ink, SKPaintStyle.Stroke);
        canvas.Restore();
    }

    public override void DrawOutline(SKCanvas canvas, Pose pose, float outline)
    {
        canvas.Save();
        canvas.Concat(transform);
        if (outlined)
            Stroke(canvas, ink + outline, SKPaintStyle.StrokeAndFill);
        else if (ink == 0)
        {
            // It is only a window: the figure behind it keeps its own outline.
            canvas.ClipPath(path, antialias: true);
            foreach (DrawItem item in inside)
                item.DrawOutline(canvas, pose, outline);
        }
        canvas.Restore();
    }

    private void Light(SKCanvas canvas, float x, float y, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.DrawPath(outside, paint);
        canvas.Restore();
    }

    private void Stroke(SKCanvas canvas, float width, SKPaintStyle style)
    {
        using var paint = new SKPaint { Color = Ink, IsAntialias = true, Style = style, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        canvas.DrawPath(path, paint);
    }

    // The light's offset is given on the finished picture; this finds it in the shape's own, perhaps turned, space.
    private SKPoint TowardsLight(SKMatrix total, Pose pose)
    {
        float det = total.ScaleX * total.ScaleY - total.SkewX * total.SkewY;
        if (MathF.Abs(det) < 1e-6f)
            return SKPoint.Empty;
        float x = light.X * pose.PixelsPerUnit.X * (pose.IsForMirroring ? -1 : 1), y = light.Y * pose.PixelsPerUnit.Y;
        return new((total.ScaleY * x - total.SkewX * y) / det, (total.ScaleX * y - total.SkewY * x) / det);
    }
}
