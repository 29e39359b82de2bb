using SkiaSharp;

namespace NightShift.Content;

/// <summary>Light or shadow drawn by hand: in a mirrored figure it keeps its side of the line at x = <paramref name="middle"/>.</summary>
public sealed class SidedItem(float middle, DrawItem item) : DrawItem
{
    public override void Draw(SKCanvas canvas, Pose pose)
    {
        canvas.Save();
        if (pose.IsForMirroring)
            canvas.Scale(-1, 1, middle, 0);
        item.Draw(canvas, pose);
        canvas.Restore();
    }

    public override void DrawOutline(SKCanvas canvas, Pose pose, float outline)
    {
        canvas.Save();
        if (pose.IsForMirroring)
            canvas.Scale(-1, 1, middle, 0);
        item.DrawOutline(canvas, pose, outline);
        canvas.Restore();
    }
}
