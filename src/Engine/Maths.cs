/*
 * Compares floats and vectors with a tolerance, converts between two and three dimensions, and
 * normalizes without dividing by a vanishing length.
 */
using System.Numerics;

namespace NightShift.Engine;

public static class Maths
{
    /// <summary>Equal but for rounding.</summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>
    /// The limit is on the squared distance, so points less than 1e-5 apart are equal, however
    /// large their coordinates.
    /// </summary>
    public static bool Approximately(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-10f;

    public static bool Approximately(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    public static Vector2 ToVector2(this Vector3 v) => new(v.X, v.Y);

    public static Vector3 ToVector3(this Vector2 v, float z = 0) => new(v, z);

    /// <summary>Length 1, or zero when there is no direction.</summary>
    public static Vector2 NormalizedOrZero(this Vector2 v) => v.LengthSquared() < 1e-10f ? Vector2.Zero : Vector2.Normalize(v);

    public static Vector3 NormalizedOrZero(this Vector3 v) => v.LengthSquared() < 1e-10f ? Vector3.Zero : Vector3.Normalize(v);
}
