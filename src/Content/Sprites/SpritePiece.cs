using SkiaSharp;

namespace NightShift.Content;

/// <summary>A painted frame, trimmed: straight-alpha pixels and where they lie from the origin.</summary>
public sealed record SpritePiece(int X, int Y, int Width, int Height, byte[] Pixels, bool Tile)
{
    public static readonly SpritePiece Empty = new(0, 0, 1, 1, new byte[4], false);

    public SKRectI Bounds => SKRectI.Create(X, Y, Width, Height);
}
