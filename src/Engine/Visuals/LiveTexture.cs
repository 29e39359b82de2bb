namespace NightShift.Engine;

/// <summary>Shows a picture that changes by itself, such as a video.</summary>
public sealed class LiveTexture(IPixelSource source) : Texture("live", 1, 1)
{
    public override int Width => Math.Max(1, source.PixelWidth);

    public override int Height => Math.Max(1, source.PixelHeight);

    // It has no see-through pixels.
    internal override bool IsPremultiplied => true;

    internal override ReadOnlySpan<byte> Pixels => source.Pixels;

    internal override int Version => source.PixelVersion;
}
