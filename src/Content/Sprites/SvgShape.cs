/*
 * Turns the attributes of SVG elements into path text, numbers and matrices. PathData rewrites
 * each basic shape as path commands, so that callers need to handle only paths. A missing
 * attribute gives null or a default, while a number or transform that cannot be read throws an
 * error that names the element. Numbers are read and written with the invariant culture, so the
 * result does not depend on the machine's language.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>Reads the geometry of SVG elements.</summary>
public static class SvgShape
{
    /// <summary>The outline of a basic shape, or none when the element is not one.</summary>
    public static string? PathData(XElement e)
    {
        float F(string name, float otherwise = 0) => Number(e, name) ?? otherwise;
        switch (e.Name.LocalName)
        {
            case "path":
                // A path without data is still a shape, so it gives an empty text and not null.
                return (string?)e.Attribute("d") ?? "";
            case "rect":
                float x = F("x"), y = F("y"), w = F("width"), h = F("height");
                // One radius serves both directions: rx, or else ry, and at most half the shorter
                // side. A rect of 10 by 4 with rx 5 gets 2, which leaves its upright edges no
                // length.
                float r = Math.Min(F("rx", F("ry")), Math.Min(w, h) / 2);
                return r <= 0
                    ? Text($"M{x},{y}h{w}v{h}h{-w}Z")
                    : Text($"M{x + r},{y}h{w - 2 * r}a{r},{r} 0 0 1 {r},{r}v{h - 2 * r}a{r},{r} 0 0 1 {-r},{r}h{2 * r - w}a{r},{r} 0 0 1 {-r},{-r}v{2 * r - h}a{r},{r} 0 0 1 {r},{-r}Z");
            case "circle" or "ellipse":
                float cx = F("cx"), cy = F("cy"), rx = F("rx", F("r")), ry = F("ry", F("r"));
                // Two half arcs, because an arc that ends where it starts draws nothing. With cx 5
                // and r 3 the path starts at x = 2, goes 6 to the right and 6 back.
                return Text($"M{cx - rx},{cy}a{rx},{ry} 0 1 1 {2 * rx},0a{rx},{ry} 0 1 1 {-2 * rx},0Z");
            case "polygon":
                // Pairs that follow the first one after M are read as lines, so the points can be
                // used as they are.
                return "M" + (string?)e.Attribute("points") + "Z";
            case "polyline":
                return "M" + (string?)e.Attribute("points");
            case "line":
                return Text($"M{F("x1")},{F("y1")}L{F("x2")},{F("y2")}");
            default:
                return null;
        }
    }

    public static float? Number(XElement e, string attribute) =>
        e.Attribute(attribute) is { } a
            ? float.TryParse(a.Value, CultureInfo.InvariantCulture, out float value) ? value : throw Drawing.Error(e, $"'{a.Value}' is no number for {attribute}")
            : null;

    /// <summary>Numbers separated by spaces or commas.</summary>
    public static float[]? Numbers(XElement e, string attribute)
    {
        if (e.Attribute(attribute) is not { } a)
            return null;
        var numbers = new List<float>();
        foreach (string word in a.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries))
            numbers.Add(float.TryParse(word, CultureInfo.InvariantCulture, out float value) ? value : throw Drawing.Error(e, $"'{word}' is no number for {attribute}"));
        return [.. numbers];
    }

    public static SKMatrix Transform(XElement e)
    {
        var matrix = SKMatrix.Identity;
        string text = (string?)e.Attribute("transform") ?? "";
        foreach (string call in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            string[] parts = call.Split('(');
            string name = parts[0].Trim(' ', ',');
            // A missing or doubled bracket gives no numbers and an unreadable word gives NaN, so
            // both end in the error below.
            float[] n = parts.Length == 2
                ? [.. parts[1].Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(w => float.TryParse(w, CultureInfo.InvariantCulture, out float v) ? v : float.NaN)]
                : [];
            if (n.Length == 0 || n.Any(float.IsNaN))
                throw Drawing.Error(e, $"cannot read transform '{text}'");
            float At(int i, float otherwise = 0) => i < n.Length ? n[i] : otherwise;
            // A single scale factor counts for both axes. SVG lists a matrix column by column and
            // SKMatrix takes it row by row, hence the order 0, 2, 4, 1, 3, 5.
            SKMatrix next = name switch
            {
                "translate" => SKMatrix.CreateTranslation(n[0], At(1)),
                "scale" => SKMatrix.CreateScale(n[0], At(1, n[0])),
                "rotate" => SKMatrix.CreateRotationDegrees(n[0], At(1), At(2)),
                "skewX" => SKMatrix.CreateSkew(MathF.Tan(n[0] * MathF.PI / 180), 0),
                "skewY" => SKMatrix.CreateSkew(0, MathF.Tan(n[0] * MathF.PI / 180)),
                "matrix" when n.Length == 6 => new(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                _ => throw Drawing.Error(e, $"cannot read transform '{text}'"),
            };
            // The last function in the text acts on a point first: "translate(10) scale(2)" takes
            // x = 3 to 6 and then to 16.
            matrix = matrix.PreConcat(next);
        }
        return matrix;
    }

    /// <summary>
    /// Taking a FormattableString delays the formatting until the culture is given; a decimal comma
    /// would split a coordinate in two.
    /// </summary>
    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
