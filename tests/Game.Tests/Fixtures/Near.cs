using System.Numerics;

namespace NightShift.Game.Tests;

/// <summary>Vectors that lie within some distance of each other count as equal.</summary>
internal sealed class Near(float distance) : IEqualityComparer<Vector2>
{
    public static Near By(float distance) => new(distance);

    public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) <= distance;

    public int GetHashCode(Vector2 vector) => 0;
}
