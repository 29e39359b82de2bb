using SkiaSharp;

namespace NightShift.Content;

/// <summary>One colour everywhere: the shape around it cuts it out.</summary>
public sealed class FillItem(SKColor colour) : DrawItem
{
    public override void Draw(SKCanvas canvas, Pose pose) => canvas.DrawColor(colour);
}
