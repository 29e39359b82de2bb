namespace NightShift.Engine;

/// <summary>A picture that changes by itself. Whoever draws it uploads the pixels when the version has moved on.</summary>
public interface IPixelSource
{
    int PixelWidth { get; }
    int PixelHeight { get; }

    /// <summary>Four bytes a pixel, red first, top row first; empty while there is no picture.</summary>
    ReadOnlySpan<byte> Pixels { get; }

    /// <summary>Grows with each new picture; 0 while there is none.</summary>
    int PixelVersion { get; }
}
