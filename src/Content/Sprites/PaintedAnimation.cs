using SkiaSharp;

namespace NightShift.Content;

/// <summary>An animation as pixels.</summary>
/// <param name="Cell">In pixels around the origin.</param>
public sealed record PaintedAnimation(SpriteAnimation Source, SKRectI Cell, IReadOnlyList<SpritePiece> Pieces, IReadOnlyList<SpritePiece> Twins)
{
    private const string MeasureName = "Cell";

    /// <summary>Paints all frames on all cores.</summary>
    public static IReadOnlyList<PaintedAnimation> Paint(IReadOnlyList<SpriteAnimation> animations, float scale)
    {
        var jobs = animations.SelectMany(a => a.Frames.Concat(a.Twins).Select(f => (Animation: a, Frame: f))).ToArray();
        var pieces = new SpritePiece[jobs.Length];
        Parallel.For(0, jobs.Length, i => pieces[i] = SpritePainter.Paint(jobs[i].Frame, ScaleOf(jobs[i].Animation, scale), jobs[i].Animation.Cell, jobs[i].Animation.Tile));

        var painted = new List<PaintedAnimation>();
        int next = 0;
        foreach (SpriteAnimation animation in animations)
        {
            SpritePiece[] own = pieces[next..(next += animation.Frames.Count)], twins = pieces[next..(next += animation.Twins.Count)];
            if (animation.IsSymmetric)
                twins = [.. own.Select(p => p.Turned())];
            painted.Add(new(animation, CellOf(animation, [.. own, .. twins], scale), own, twins));
        }
        return Measured(painted, scale);
    }

    private static SKPoint ScaleOf(SpriteAnimation animation, float scale) => new(scale * animation.Stretch.X, scale * animation.Stretch.Y);

    // A frame must lie inside its cell, so a cell grows with its frames unless it is to cut them.
    private static SKRectI CellOf(SpriteAnimation animation, SpritePiece[] pieces, float scale)
    {
        SKRectI cell = animation.Cell is { } wanted ? SpritePainter.Pixels(wanted, ScaleOf(animation, scale)) : pieces[0].Bounds;
        cell.Inflate((int)(animation.Margin * scale), (int)(animation.Margin * scale));
        if (!animation.Tile && !animation.Cut)
            foreach (SpritePiece piece in pieces)
                cell = SKRectI.Union(cell, piece.Bounds);
        return cell;
    }

    // The game measures a sprite by the cell of its first animation. When that one has grown, an empty one goes before it.
    private static List<PaintedAnimation> Measured(List<PaintedAnimation> painted, float scale)
    {
        if (painted is [{ Source.Cell: { } wanted } first, ..] && SpritePainter.Pixels(wanted, new(scale, scale)) is var exact && exact != first.Cell)
            painted.Insert(0, new(new(MeasureName, 1, false, wanted, false, []), exact, [SpritePiece.Empty], []));
        return painted;
    }
}
