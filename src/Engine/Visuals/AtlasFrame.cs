namespace NightShift.Engine;

/// <summary>Where a frame lies on its page, and how far its trimmed picture lies from the top left corner of the cell, in pixels.</summary>
public readonly record struct AtlasFrame(int Page, int X, int Y, int Width, int Height, int OffsetX, int OffsetY)
{
    /// <summary>Its left side lies at the right on the page.</summary>
    public bool IsTurned { get; init; }
}
