using SkiaSharp;

namespace NightShift.Content;

/// <summary>An animation as pixels.</summary>
/// <param name="Cell">In pixels around the origin.</param>
public sealed record PaintedAnimation(SpriteAnimation Source, SKRectI Cell, IReadOnlyList<SpritePiece> Pieces)
{
    /// <summary>Paints all frames on all cores.</summary>
    public static IReadOnlyList<PaintedAnimation> Paint(IReadOnlyList<SpriteAnimation> animations, float scale)
    {
        var jobs = animations.SelectMany(a => a.Frames.Select(f => (Animation: a, Frame: f))).ToArray();
        var pieces = new SpritePiece[jobs.Length];
        Parallel.For(0, jobs.Length, i => pieces[i] = SpritePainter.Paint(jobs[i].Frame, scale, jobs[i].Animation.Tile ? jobs[i].Animation.Cell : null));

        var painted = new List<PaintedAnimation>();
        int next = 0;
        foreach (SpriteAnimation animation in animations)
        {
            SpritePiece[] own = pieces[next..(next += animation.Frames.Count)];
            painted.Add(new(animation, CellOf(animation, own, scale), own));
        }
        return painted;
    }

    private static SKRectI CellOf(SpriteAnimation animation, SpritePiece[] pieces, float scale)
    {
        if (animation.Cell is { } c)
            return SKRectI.Create((int)MathF.Round(c.Left * scale), (int)MathF.Round(c.Top * scale), (int)MathF.Round(c.Width * scale), (int)MathF.Round(c.Height * scale));
        SKRectI cell = pieces[0].Bounds;
        foreach (SpritePiece piece in pieces)
            cell = SKRectI.Union(cell, piece.Bounds);
        return cell;
    }
}
