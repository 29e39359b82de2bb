using System.Collections.Concurrent;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>
/// A drawing or one of its animations, once or many times. Repetitions are spread over a width and come one after
/// the other, each a little different.
/// </summary>
public sealed class PictureLayer : FilmLayer
{
    private readonly SpriteAnimation animation;
    private readonly Curve x, y, size, stretch, turn, alpha;
    private readonly float across, late, vary;
    private readonly (float Place, float Delay, float Size, float Turn)[] copies;
    private readonly bool adds;

    // Pictures that stand still are drawn once for the whole film; more than a few would fill the memory.
    private const int MostKept = 12;
    private readonly ConcurrentDictionary<SpriteFrame, SKImage>? kept;
    private readonly SKSizeI screen;

    public PictureLayer(RecipeLine line, float length, SpriteAnimation animation, SKSizeI screen) : base(line, length)
    {
        this.animation = animation;
        this.screen = screen;
        x = line.Curve("x", 0);
        y = line.Curve("y", 0);
        size = line.Curve("size", 1);
        stretch = line.Curve("stretch", 1);
        turn = line.Curve("turn", 0);
        alpha = line.Curve("alpha", 1);
        across = line.Number("across", 0);
        late = line.Number("late", 0);
        vary = line.Number("vary", 0);
        adds = line.Text("light", "no") == "yes";
        int times = (int)line.Number("times", 1);
        bool isStill = times == 1 && new[] { x, y, size, stretch, turn }.All(curve => curve.IsSteady);
        if (isStill && animation.Frames.Distinct().Count() <= MostKept)
            kept = [];
        var chance = new Chance(line.Word + line.Line);
        copies = [.. Enumerable.Range(0, times).Select(i => (
            (i + 0.5f + chance.Next() * 0.4f) / times - 0.5f, chance.Part() * late, chance.Near(1, vary), chance.Next() * vary * 60))];
    }

    protected override void Draw(SKCanvas canvas, float time, float part)
    {
        SpriteFrame frame = animation.Frames[(int)(time * animation.Rate) % animation.Frames.Count];
        foreach ((float place, float delay, float scale, float lean) in copies)
        {
            float at = late > 0 ? Math.Clamp((part - delay) / (1 - late), 0, 1) : part;
            float opacity = Math.Clamp(alpha.Linear(at), 0, 1);
            if (opacity <= 0)
                continue;
            using var paint = new SKPaint
            {
                Color = SKColors.White.WithAlpha((byte)(255 * opacity)),
                BlendMode = adds ? SKBlendMode.Plus : SKBlendMode.SrcOver,
            };
            if (kept is not null)
            {
                canvas.DrawImage(kept.GetOrAdd(frame, Keep), 0, 0, SKSamplingOptions.Default, paint);
                continue;
            }
            if (opacity < 1 || adds)
                canvas.SaveLayer(paint);
            Draw(canvas, frame, at, place, scale, lean);
            if (opacity < 1 || adds)
                canvas.Restore();
        }
    }

    private void Draw(SKCanvas canvas, SpriteFrame frame, float at, float place, float scale, float lean)
    {
        canvas.Save();
        canvas.Translate(x.Smooth(at) + place * across, y.Smooth(at));
        canvas.RotateDegrees(turn.Smooth(at) + lean);
        canvas.Scale(size.Smooth(at) * scale, size.Smooth(at) * scale * stretch.Smooth(at));
        if (frame.Outline > 0)
            frame.Picture.DrawOutline(canvas, frame.Pose, frame.Outline);
        frame.Picture.Draw(canvas, frame.Pose);
        canvas.Restore();
    }

    private SKImage Keep(SpriteFrame frame)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(screen.Width, screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        (float place, _, float scale, float lean) = copies[0];
        Draw(surface.Canvas, frame, 0, place, scale, lean);
        return surface.Snapshot();
    }
}
