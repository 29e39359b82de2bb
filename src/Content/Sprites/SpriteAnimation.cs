using SkiaSharp;

namespace NightShift.Content;

/// <summary>An animation ready to be painted.</summary>
/// <param name="Cell">Its frame in drawing units around the origin; none: just large enough for all frames.</param>
/// <param name="Tile">The picture fills its cell edge to edge: it is cut there, and its edge pixels are repeated outwards so that no seam shows.</param>
public sealed record SpriteAnimation(string Name, float Rate, bool Loop, SKRect? Cell, bool Tile, IReadOnlyList<SpriteFrame> Frames)
{
    /// <summary>
    /// The game measures a sprite by its first animation and stretches all others alike. One that it gives a size of its own
    /// is painted stretched the other way, so that it comes out as drawn.
    /// </summary>
    public SKPoint Stretch { get; init; } = new(1, 1);

    /// <summary>Empty room around the cell, in drawing units: what the game cuts off an edge comes out of this first.</summary>
    public float Margin { get; init; }

    /// <summary>The cell stays as it is, and the game shows nothing outside.</summary>
    public bool Cut { get; init; }

    /// <summary>The same frames lit from the other side, for where the game mirrors them. Empty when nobody would notice.</summary>
    public IReadOnlyList<SpriteFrame> Twins { get; init; } = [];

    /// <summary>Left and right look alike: the frames are shown as they are where the game mirrors them.</summary>
    public bool IsSymmetric { get; init; }
}

public sealed record SpriteFrame(DrawItem Picture, Pose Pose, float Outline);
