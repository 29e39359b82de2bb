using SkiaSharp;

namespace NightShift.Content;

/// <summary>A painted frame, trimmed: its pixels, multiplied by their alpha, and where they lie from the origin.</summary>
public sealed record SpritePiece(int X, int Y, int Width, int Height, byte[] Pixels, bool Tile)
{
    public static readonly SpritePiece Empty = new(0, 0, 1, 1, new byte[4], false);

    /// <summary>The sheet holds it the other way round.</summary>
    public bool IsTurned { get; private init; }

    /// <summary>Mirrored by the game, this looks as the piece itself does now.</summary>
    public SpritePiece Turned() => this with { X = -X - Width, IsTurned = true };

    public SKRectI Bounds => SKRectI.Create(X, Y, Width, Height);
}
