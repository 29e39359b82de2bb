namespace NightShift.Engine;

/// <summary>Squared distance of every pixel to the nearest marked one, exact, in time that grows with the pixels only.</summary>
public static class DistanceField
{
    /// <summary>Marked pixels hold 0 or a small squared distance, all others a very large number.</summary>
    public static void Spread(float[] field, int width, int height)
    {
        var longest = Math.Max(width, height);
        var line = new float[longest];
        var lows = new int[longest];
        var borders = new float[longest + 1];
        for (var x = 0; x < width; x++)
            SpreadLine(field, x, width, height, line, lows, borders);
        for (var y = 0; y < height; y++)
            SpreadLine(field, y * width, 1, width, line, lows, borders);
    }

    // The answer is the lower hull of one parabola above each pixel.
    private static void SpreadLine(float[] field, int start, int step, int count, float[] line, int[] lows, float[] borders)
    {
        for (var i = 0; i < count; i++)
            line[i] = field[start + i * step];
        var last = 0;
        lows[0] = 0;
        borders[0] = float.NegativeInfinity;
        borders[1] = float.PositiveInfinity;
        for (var i = 1; i < count; i++)
        {
            var crossing = Cross(line, lows[last], i);
            while (crossing <= borders[last])
                crossing = Cross(line, lows[--last], i);
            lows[++last] = i;
            borders[last] = crossing;
            borders[last + 1] = float.PositiveInfinity;
        }
        for (int i = 0, part = 0; i < count; i++)
        {
            while (borders[part + 1] < i)
                part++;
            var way = i - lows[part];
            field[start + i * step] = line[lows[part]] + way * way;
        }
    }

    private static float Cross(float[] line, int a, int b) =>
        (line[b] - line[a] + b * b - a * a) / (2f * (b - a));
}
