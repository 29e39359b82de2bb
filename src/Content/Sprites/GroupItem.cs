/*
 * Draws its items under the group's own transform, and a named group also under the matrix the
 * pose holds for it. A part that is not shown ends either pass early, after undoing its save.
 */
using SkiaSharp;

namespace NightShift.Content;

/// <summary>A group of the drawing. A named one is a part that the pose moves.</summary>
public sealed class GroupItem(string? part, SKMatrix transform, float opacity, IReadOnlyList<DrawItem> items) : DrawItem
{
    public override void Draw(SKCanvas canvas, Pose pose)
    {
        float alpha = opacity;
        canvas.Save();
        if (part != null)
        {
            PartPose at = pose[part];
            if (!at.Shown)
            {
                canvas.Restore();
                return;
            }
            // Goes on before the group's own transform, so the pose moves the group in the space
            // around it.
            canvas.Concat(at.Matrix);
            alpha *= at.Alpha;
        }
        canvas.Concat(transform);
        if (alpha < 1)
        {
            // The layer fades the group as one picture; fading each item would let overlapping
            // ones show through.
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(alpha, 0, 1))) };
            canvas.SaveLayer(paint);
        }
        foreach (DrawItem item in items)
            item.Draw(canvas, pose);
        if (alpha < 1)
            canvas.Restore();
        canvas.Restore();
    }

    public override void DrawOutline(SKCanvas canvas, Pose pose, float outline)
    {
        canvas.Save();
        if (part != null)
        {
            PartPose at = pose[part];
            // An outline is never half faded: it goes at once below half opacity.
            if (!at.Shown || at.Alpha < .5f)
            {
                canvas.Restore();
                return;
            }
            canvas.Concat(at.Matrix);
        }
        canvas.Concat(transform);
        foreach (DrawItem item in items)
            item.DrawOutline(canvas, pose, outline);
        canvas.Restore();
    }
}
