using SkiaSharp;

namespace NightShift.Content;

/// <summary>How a part is drawn in one frame.</summary>
public readonly record struct PartPose(SKMatrix Matrix, bool Shown, float Alpha)
{
    public static readonly PartPose Rest = new(SKMatrix.Identity, true, 1);
}

/// <summary>The state of all parts in one frame. Parts it does not name stay as drawn.</summary>
public sealed class Pose(SKPoint pixelsPerUnit)
{
    private readonly Dictionary<string, PartPose> parts = [];

    public SKPoint PixelsPerUnit => pixelsPerUnit;

    public PartPose this[string part]
    {
        get => parts.GetValueOrDefault(part, PartPose.Rest);
        set => parts[part] = value;
    }
}
