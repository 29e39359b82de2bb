using SkiaSharp;

namespace NightShift.Content;

/// <summary>How a part is drawn in one frame.</summary>
public readonly record struct PartPose(SKMatrix Matrix, bool Shown, float Alpha)
{
    public static readonly PartPose Rest = new(SKMatrix.Identity, true, 1);
}

/// <summary>The state of all parts in one frame. Parts it does not name stay as drawn.</summary>
public sealed class Pose
{
    private readonly SKPoint mPixelsPerUnit;
    private readonly Dictionary<string, PartPose> mParts;

    public Pose(SKPoint pixelsPerUnit) : this(pixelsPerUnit, [])
    {
    }

    private Pose(SKPoint pixelsPerUnit, Dictionary<string, PartPose> parts) => (mPixelsPerUnit, mParts) = (pixelsPerUnit, parts);

    public SKPoint PixelsPerUnit => mPixelsPerUnit;

    /// <summary>The game will mirror the picture, so its light comes from the upper right until then.</summary>
    public bool IsForMirroring { get; private init; }

    public PartPose this[string part]
    {
        get => mParts.GetValueOrDefault(part, PartPose.Rest);
        set => mParts[part] = value;
    }

    public Pose ForMirroring() => new(mPixelsPerUnit, mParts) { IsForMirroring = true };
}
