using SkiaSharp;

namespace NightShift.Content;

/// <summary>Something of a drawing that can be painted in a pose.</summary>
public abstract class DrawItem
{
    public static readonly SKColor Ink = new(0x1b, 0x10, 0x30);

    public abstract void Draw(SKCanvas canvas, Pose pose);

    /// <summary>Paints the inked shapes in plain ink, wider by <paramref name="outline"/>: what makes a figure read on any floor.</summary>
    public virtual void DrawOutline(SKCanvas canvas, Pose pose, float outline)
    {
    }
}
