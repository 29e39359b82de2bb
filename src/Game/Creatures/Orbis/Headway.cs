using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Tells whether something that is driven one way really gets on.</summary>
public sealed class Headway
{
    private const float LeastStep = 1;

    private float mFurthest = float.MinValue;
    private float mSeconds;

    public void Reset() => (mFurthest, mSeconds) = (float.MinValue, 0);

    /// <summary>To be asked once a frame: for how long it has got no further.</summary>
    public float SecondsWithout(Vector2 position, Vector2 direction)
    {
        var reached = Vector2.Dot(position, direction);
        if (reached < mFurthest + LeastStep)
            return mSeconds += Time.Delta;
        mFurthest = reached;
        return mSeconds = 0;
    }
}
