/*
 * Keeps one pool reference shared by all instances; CreateNewBounceEffect has an empty body and
 * leaves it untouched.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>Dust where something bounced.</summary>
public partial class BounceEffect : LogicInGame
{
    public static ObjectPool? sBounceEffectPool;

    public static void CreateNewBounceEffect(Vector3 aPosition, float aSize, Orientation8 aOrientation, bool aIsSecond) { }
}
