using SkiaSharp;

namespace NightShift.Content;

/// <summary>Something that moves through a film.</summary>
public abstract class FilmLayer(RecipeLine line, float length)
{
    private readonly float mFrom = line.Number("from", 0);
    private readonly float mTo = line.Number("to", length);

    public void Draw(SKCanvas canvas, float time)
    {
        if (time >= mFrom && time < mTo)
            Draw(canvas, time - mFrom, (time - mFrom) / (mTo - mFrom));
    }

    /// <param name="time">Seconds since the layer appeared.</param>
    /// <param name="part">0 when it appears, 1 when it goes.</param>
    protected abstract void Draw(SKCanvas canvas, float time, float part);
}
