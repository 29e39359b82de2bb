/*
 * Turns the animations of a rig file into sprite animations, all within the constructor. Each is
 * checked against the drawing, gets its cell and stretch, and then one pose per frame. In a pose
 * the tracks move all parts first and the limbs follow, since a limb reads the matrices of other
 * parts. An animation with an error is reported and left out, and the rest go on.
 */
using SkiaSharp;

namespace NightShift.Content;

/// <summary>Poses a drawing's parts frame by frame, as its `.anim` file says.</summary>
public sealed class Rig
{
    private readonly RigFile mFile;
    private readonly float mPixelsPerUnit;

    public Rig(RigFile file, Drawing drawing, SpriteSource source, Action<ContentError> report)
    {
        mFile = file;
        mPixelsPerUnit = source.PixelsPerUnit;
        foreach (RigAnimation animation in file.Animations)
        {
            try
            {
                Check(animation, drawing);
                SKRect? cell = Cell(animation, source.UnitsPerUnit);
                // Brings the cell to the size of the first animation's: 50 wide after a first of
                // 100 gives a stretch of 2. Without a cell here or there it stays 1.
                SKPoint stretch = cell is { } own && Animations is [{ Cell: { } first }, ..] ? new(first.Width / own.Width, first.Height / own.Height) : new(1, 1);
                var frames = Enumerable.Range(0, animation.Frames).Select(f => Frame(animation, drawing, f, stretch)).ToArray();
                Animations.Add(new(animation.Name, animation.Rate, animation.Loop, cell, false, frames)
                {
                    Stretch = stretch,
                    Margin = file.Margin / source.UnitsPerUnit,
                    Cut = file.CutCells.Contains(animation.Cell ?? ""),
                    Twins = file.Mirrored.Has(animation.Name) ? [.. frames.Select(f => f with { Pose = f.Pose.ForMirroring() })] : [],
                    IsSymmetric = file.Symmetric.Has(animation.Name),
                });
            }
            catch (ContentError error)
            {
                report(error);
            }
        }
    }

    public List<SpriteAnimation> Animations { get; } = [];

    private void Check(RigAnimation animation, Drawing drawing)
    {
        foreach ((_, string view) in animation.Views)
            if (!drawing.Pictures.ContainsKey(view))
                throw animation.Error($"no picture '{view}' in the drawing");
        // A track may name a part of any picture in the drawing, not just of the views used here.
        var parts = animation.Views.SelectMany(v => drawing.PartsOf(v.View)).Append("all").ToHashSet();
        foreach ((Track track, int line) in animation.Tracks)
            if (!parts.Contains(track.Part) && !drawing.Pictures.Keys.Any(p => drawing.PartsOf(p).Contains(track.Part)))
                throw animation.Error($"no part '{track.Part}' in the drawing", line);
    }

    // Cells are written in world units, as the game gives them.
    private SKRect? Cell(RigAnimation animation, float unit)
    {
        if (animation.Cell is not { } name)
            return null;
        SKRect cell = mFile.Cells.TryGetValue(name, out SKRect found) ? found : throw animation.Error($"no cell '{name}'");
        // With half a world unit to a drawing unit, -10 to 10 becomes -20 to 20.
        return new(cell.Left / unit, cell.Top / unit, cell.Right / unit, cell.Bottom / unit);
    }

    private SpriteFrame Frame(RigAnimation animation, Drawing drawing, int frame, SKPoint stretch)
    {
        string view = animation.ViewAt(frame);
        var pose = new Pose(new(mPixelsPerUnit * stretch.X, mPixelsPerUnit * stretch.Y));
        foreach (string part in drawing.PartsOf(view).Append("all").Distinct())
            pose[part] = new(Move(animation, view, part, frame), animation.Shown(part, frame, !mFile.Hidden.Contains(part)), animation.Value(part, "a", frame));
        // Goes in the order of the rig's lines, so a limb that hangs on or ends at another limb
        // must stand below it to see its stretched matrix.
        foreach (RigFile.Limb limb in mFile.Limbs)
            pose[limb.Part] = pose[limb.Part] with { Matrix = Stretch(pose, view, limb, animation, frame) };
        return new(drawing.Picture(view), pose, mFile.Outline);
    }

    /// <summary>
    /// The last matrix acts first: pivot to zero, scale, turn, then back with the offset. With
    /// pivot (10, 0), x 5 and r 90, the pivot lands on (15, 0) and the point (12, 0) on (15, 2).
    /// </summary>
    private SKMatrix Move(RigAnimation animation, string view, string part, int frame)
    {
        float Value(string channel) => animation.Value(part, channel, frame);
        SKPoint pivot = Pivot(view, part);
        return SKMatrix.CreateTranslation(Value("x") + pivot.X, Value("y") + pivot.Y)
            .PreConcat(SKMatrix.CreateRotationDegrees(Value("r")))
            .PreConcat(SKMatrix.CreateScale(Value("sx"), Value("sy")))
            .PreConcat(SKMatrix.CreateTranslation(-pivot.X, -pivot.Y));
    }

    private SKMatrix Stretch(Pose pose, string view, RigFile.Limb limb, RigAnimation animation, int frame)
    {
        SKPoint start0 = Pivot(view, limb.Part), end0 = Pivot(view, limb.End);
        SKPoint start = limb.Root == null ? start0 : pose[limb.Root].Matrix.MapPoint(start0);
        start.Offset(animation.Value(limb.Part, "x", frame), animation.Value(limb.Part, "y", frame));
        SKPoint end = pose[limb.End].Matrix.MapPoint(end0);
        SKPoint rest = end0 - start0, now = end - start;
        // Points 30 apart with a written length of 20 give 1.5. The floor keeps the limb from
        // vanishing when both points meet.
        float stretch = MathF.Max(.25f, now.Length / limb.Length);
        // Turning back by the first angle lays the limb along the x axis, so the scale lengthens
        // it there and y changes only its thickness; the second angle points it at its end.
        float angle0 = MathF.Atan2(rest.Y, rest.X), angle = MathF.Atan2(now.Y, now.X);
        return SKMatrix.CreateTranslation(start.X, start.Y)
            .PreConcat(SKMatrix.CreateRotation(angle))
            .PreConcat(SKMatrix.CreateScale(stretch, MathF.Pow(stretch, -.25f))) // a little fuller when squeezed
            .PreConcat(SKMatrix.CreateRotation(-angle0))
            .PreConcat(SKMatrix.CreateTranslation(-start0.X, -start0.Y));
    }

    /// <summary>
    /// The view's own pivot wins over the one for `*`; with neither it is (0, 0).
    /// </summary>
    private SKPoint Pivot(string view, string part) =>
        mFile.Pivots.TryGetValue((view, part), out SKPoint own) ? own : mFile.Pivots.GetValueOrDefault(("*", part));
}
