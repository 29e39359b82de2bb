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
        Parallel.For(0, jobs.Length, i => pieces[i] = SpritePainter.Paint(jobs[i].Frame, ScaleOf(jobs[i].Animation, scale), jobs[i].Animation.Tile ? jobs[i].Animation.Cell : null));

        var painted = new List<PaintedAnimation>();
        int next = 0;
        foreach (SpriteAnimation animation in animations)
        {
            SpritePiece[] own = pieces[next..(next += animation.Frames.Count)];
            painted.Add(new(animation, CellOf(animation, own, scale), own));
        }
        return painted;
    }

    private static SKPoint ScaleOf(SpriteAnimation animation, float scale) => new(scale * animation.Stretch.X, scale * animation.Stretch.Y);

    private static SKRectI CellOf(SpriteAnimation animation, SpritePiece[] pieces, float scale)
    {
        if (animation.Cell is { } c)
            return SpritePainter.Pixels(c, ScaleOf(animation, scale));
        SKRectI cell = pieces[0].Bounds;
        foreach (SpritePiece piece in pieces)
            cell = SKRectI.Union(cell, piece.Bounds);
        return cell;
    }
}
