using System.Numerics;

namespace NightShift.Engine;

public static class PlaneMath
{
    /// <summary>The point without its depth.</summary>
    public static Vector2 OnPlane(this Vector3 point) => new(point.X, point.Y);
}
