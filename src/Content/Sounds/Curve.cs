using System.Globalization;

namespace NightShift.Content;

/// <summary>
/// A value that moves while a sound lasts: `200>800` rises, `0>1:.1>0` peaks after a tenth of the way.
/// Points without a place are spread evenly between their neighbours.
/// </summary>
public sealed class Curve
{
    private readonly (float At, float Value)[] mPoints;

    private Curve((float, float)[] points) => mPoints = points;

    public Curve(float value) => mPoints = [(0, value)];

    /// <summary>It is one value and does not move.</summary>
    public bool IsSteady => mPoints.Length == 1;

    public static Curve Read(string text)
    {
        string[] parts = text.Split('>');
        var points = new (float At, float Value)[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            string[] pair = parts[i].Split(':');
            points[i] = (pair.Length > 1 ? Number(pair[1]) : float.NaN, ReadValue(pair[0]));
        }
        if (float.IsNaN(points[0].At))
            points[0].At = 0;
        if (float.IsNaN(points[^1].At))
            points[^1].At = 1;
        for (int i = 1; i < points.Length; i++)
        {
            int next = i;
            while (float.IsNaN(points[next].At))
                next++;
            float step = (points[next].At - points[i - 1].At) / (next - i + 1);
            points[i].At = points[i - 1].At + step;
        }
        return new Curve(points);
    }

    /// <summary>In a straight line from point to point: for loudness.</summary>
    public float Linear(float at)
    {
        (int before, float part) = Find(at);
        return part == 0 ? mPoints[before].Value : mPoints[before].Value + (mPoints[before + 1].Value - mPoints[before].Value) * part;
    }

    /// <summary>Slows down towards each point: for things that move.</summary>
    public float Smooth(float at)
    {
        (int before, float part) = Find(at);
        if (part == 0)
            return mPoints[before].Value;
        return mPoints[before].Value + (mPoints[before + 1].Value - mPoints[before].Value) * part * part * (3 - 2 * part);
    }

    /// <summary>In equal steps for the ear: for heights and filters.</summary>
    public float Exponential(float at)
    {
        (int before, float part) = Find(at);
        if (part == 0)
            return mPoints[before].Value;
        float from = Math.Max(mPoints[before].Value, 0.01f), to = Math.Max(mPoints[before + 1].Value, 0.01f);
        return from * MathF.Pow(to / from, part);
    }

    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw new FormatException($"'{text}' is not a number");

    /// <summary>A number, or a note such as `c4` or `f#5` as its frequency.</summary>
    private static float ReadValue(string text) =>
        text.Length > 1 && char.IsAsciiLetter(text[0]) ? Pitch.Frequency(Pitch.Read(text)) : Number(text);

    private (int, float) Find(float at)
    {
        if (mPoints.Length == 1 || at <= mPoints[0].At)
            return (0, 0);
        for (int i = 0; i + 1 < mPoints.Length; i++)
        {
            if (at < mPoints[i + 1].At)
                return (i, (at - mPoints[i].At) / (mPoints[i + 1].At - mPoints[i].At));
        }
        return (mPoints.Length - 1, 0);
    }
}
