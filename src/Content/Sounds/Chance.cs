namespace NightShift.Content;

/// <summary>Chance that falls the same way in every build.</summary>
public sealed class Chance
{
    private uint mState;

    public Chance(string seed)
    {
        mState = 2166136261;
        foreach (char c in seed)
            mState = (mState ^ c) * 16777619;
        if (mState == 0)
            mState = 1;
    }

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        mState ^= mState << 13;
        mState ^= mState >> 17;
        mState ^= mState << 5;
        return (int)mState * (1f / int.MaxValue);
    }

    /// <summary>From 0 to 1.</summary>
    public float Part() => (Next() + 1) / 2;

    /// <summary>The value or something near it: an amount of .1 is ten percent up or down.</summary>
    public float Near(float value, float amount) => value * (1 + Next() * amount);
}
