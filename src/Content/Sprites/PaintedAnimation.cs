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
        Parallel.For(0, jobs.Length, i => pieces[i] = SpritePainter.Paint(jobs[i].Frame, ScaleOf(jobs[i].Animation, scale), jobs[i].Animation.Cell, jobs[i].Animation.Tile));

        var painted = new List<PaintedAnimation>();
        int next = 0;
        foreach (SpriteAnimation animation in animations)
        {
            SpritePiece[] own = pieces[next..(next += animation.Frames.Count)];
            painted.Add(new(animation, CellOf(animation, own, scale, isMeasure: painted.Count == 0), own));
        }
        return painted;
    }

    private static SKPoint ScaleOf(SpriteAnimation animation, float scale) => new(scale * animation.Stretch.X, scale * animation.Stretch.Y);

    // The first animation's cell is what the game measures the sprite by. The others may spread: what leaves its cell is cut off.
    private static SKRectI CellOf(SpriteAnimation animation, SpritePiece[] pieces, float scale, bool isMeasure)
    {
        SKRectI cell = animation.Cell is { } wanted ? SpritePainter.Pixels(wanted, ScaleOf(animation, scale)) : pieces[0].Bounds;
        if (animation.Cell == null || (!isMeasure && !animation.Tile))
            foreach (SpritePiece piece in pieces)
                cell = SKRectI.Union(cell, piece.Bounds);
        return cell;
    }
}
