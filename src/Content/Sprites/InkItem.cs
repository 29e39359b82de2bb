using SkiaSharp;

namespace NightShift.Content;

/// <summary>
/// A flat shape that gets its ink line and its light: a shade at the lower right and a rim at the upper left,
/// both copies of the shape cut to the shape. The light keeps its side however the shape is turned or mirrored.
/// </summary>
public sealed class InkItem : DrawItem
{
    private static readonly SKColor sShade = new(0x2a, 0x0d, 0x5a, 92);
    private static readonly SKColor sRim = new(0xff, 0xf4, 0xcf, 107);
    private const float RimShare = .42f;

    private readonly SKPath mPath;
    private readonly SKPath mOutside;
    private readonly SKMatrix mTransform;
    private readonly DrawItem mFill;
    private readonly IReadOnlyList<DrawItem> mInside;
    private readonly float mInk;
    private readonly SKPoint mLight;
    private readonly bool mOutlined;

    public InkItem(SKPath path, SKMatrix transform, DrawItem fill, IReadOnlyList<DrawItem> inside, float ink, SKPoint light, bool outlined)
    {
        mPath = path;
        mTransform = transform;
        mFill = fill;
        mInside = inside;
        mInk = ink;
        mLight = light;
        mOutlined = outlined;
        mOutside = new SKPath(path) { FillType = path.FillType == SKPathFillType.EvenOdd ? SKPathFillType.InverseEvenOdd : SKPathFillType.InverseWinding };
        _ = path.Bounds; // computed lazily; frames are painted on several threads
        _ = mOutside.Bounds;
    }

    public override void Draw(SKCanvas canvas, Pose pose)
    {
        canvas.Save();
        canvas.Concat(mTransform);
        canvas.Save();
        canvas.ClipPath(mPath, antialias: true);
        mFill.Draw(canvas, pose);
        foreach (DrawItem item in mInside)
            item.Draw(canvas, pose);
        if (mLight != SKPoint.Empty)
        {
            SKPoint shift = TowardsLight(canvas.TotalMatrix, pose);
            Light(canvas, -shift.X, -shift.Y, sShade);
            Light(canvas, shift.X * RimShare, shift.Y * RimShare, sRim);
        }
        canvas.Restore();
        if (mInk > 0)
            Stroke(canvas, mInk, SKPaintStyle.Stroke);
        canvas.Restore();
    }

    public override void DrawOutline(SKCanvas canvas, Pose pose, float outline)
    {
        canvas.Save();
        canvas.Concat(mTransform);
        if (mOutlined)
            Stroke(canvas, mInk + outline, SKPaintStyle.StrokeAndFill);
        else if (mInk == 0)
        {
            // It is only a window: the figure behind it keeps its own outline.
            canvas.ClipPath(mPath, antialias: true);
            foreach (DrawItem item in mInside)
                item.DrawOutline(canvas, pose, outline);
        }
        canvas.Restore();
    }

    private void Light(SKCanvas canvas, float x, float y, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.DrawPath(mOutside, paint);
        canvas.Restore();
    }

    private void Stroke(SKCanvas canvas, float width, SKPaintStyle style)
    {
        using var paint = new SKPaint { Color = Ink, IsAntialias = true, Style = style, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        canvas.DrawPath(mPath, paint);
    }

    // The light's offset is given on the finished picture; this finds it in the shape's own, perhaps turned, space.
    private SKPoint TowardsLight(SKMatrix total, Pose pose)
    {
        float det = total.ScaleX * total.ScaleY - total.SkewX * total.SkewY;
        if (MathF.Abs(det) < 1e-6f)
            return SKPoint.Empty;
        float x = mLight.X * pose.PixelsPerUnit.X * (pose.IsForMirroring ? -1 : 1), y = mLight.Y * pose.PixelsPerUnit.Y;
        return new((total.ScaleY * x - total.SkewX * y) / det, (total.ScaleX * y - total.SkewY * x) / det);
    }
}
