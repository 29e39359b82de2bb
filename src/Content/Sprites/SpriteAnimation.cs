using SkiaSharp;

namespace NightShift.Content;

/// <summary>An animation ready to be painted.</summary>
/// <param name="Cell">Its frame in drawing units around the origin; none: just large enough for all frames.</param>
/// <param name="Tile">The picture fills its cell edge to edge: it is cut there, and its edge pixels are repeated outwards so that no seam shows.</param>
public sealed record SpriteAnimation(string Name, float Rate, bool Loop, SKRect? Cell, bool Tile, IReadOnlyList<SpriteFrame> Frames);

public sealed record SpriteFrame(DrawItem Picture, Pose Pose, float Outline, bool Mirrored = false);
