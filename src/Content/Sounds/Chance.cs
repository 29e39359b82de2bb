namespace NightShift.Content;

/// <summary>Chance that falls the same way in every build.</summary>
public sealed class Chance
{
    private uint state;

    public Chance(string seed)
    {
        state = 2166136261;
        foreach (char c in seed)
            state = (state ^ c) * 16777619;
        if (state == 0)
            state = 1;
    }

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / int.MaxValue);
    }

    /// <summary>From 0 to 1.</summary>
    public float Part() => (Next() + 1) / 2;

    /// <summary>The value or something near it: an amount of .1 is ten percent up or down.</summary>
    public float Near(float value, float amount) => value * (1 + Next() * amount);
}
