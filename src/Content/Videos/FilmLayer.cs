using SkiaSharp;

namespace NightShift.Content;

/// <summary>Something that moves through a film.</summary>
public abstract class FilmLayer(RecipeLine line, float length)
{
    private readonly float from = line.Number("from", 0);
    private readonly float to = line.Number("to", length);

    public void Draw(SKCanvas canvas, float time)
    {
        if (time >= from && time < to)
            Draw(canvas, time - from, (time - from) / (to - from));
    }

    /// <param name="time">Seconds since the layer appeared.</param>
    /// <param name="part">0 when it appears, 1 when it goes.</param>
    protected abstract void Draw(SKCanvas canvas, float time, float part);
}
