namespace NightShift.Game;

/// <summary>Chance that depends on the place alone: a level looks the same each time it is entered.</summary>
public readonly struct TileDice(int seed)
{
    public static TileDice For(string level)
    {
        var seed = 17;
        foreach (var letter in level)
            seed = unchecked(seed * 31 + letter);
        return new(seed);
    }

    /// <summary>From 0 up to 1. Each <paramref name="question"/> gets an answer of its own.</summary>
    public float Roll(int x, int y, int question)
    {
        unchecked
        {
            var h = (uint)seed * 0x9E3779B1u ^ (uint)x * 0x85EBCA77u ^ (uint)y * 0xC2B2AE3Du ^ (uint)question * 0x27D4EB2Fu;
            h = (h ^ h >> 15) * 0x2C1B3C6Du;
            h = (h ^ h >> 12) * 0x297A2D39u;
            return ((h ^ h >> 15) >> 8) / (float)(1 << 24);
        }
    }

    public bool Chance(int x, int y, int question, float part) => Roll(x, y, question) < part;

    public int Between(int x, int y, int question, int from, int to) => from + (int)(Roll(x, y, question) * (to - from + 1));

    /// <summary>A number below the count of weights, the heavier the likelier.</summary>
    public int Pick(int x, int y, int question, ReadOnlySpan<int> weights)
    {
        var sum = 0;
        foreach (var weight in weights)
            sum += weight;
        var left = Roll(x, y, question) * sum;
        for (var i = 0; i < weights.Length - 1; i++)
        {
            left -= weights[i];
            if (left < 0)
                return i;
        }
        return weights.Length - 1;
    }
}
