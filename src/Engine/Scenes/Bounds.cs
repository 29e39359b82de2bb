/*
 * An axis-aligned box kept as its two extreme corners, with ways to build, test, join and
 * transform it. The tests compare each axis by itself, so they need Min to be no greater than Max
 * on all three; Around with points keeps to that by itself, Around with a size only if the size is
 * not negative.
 */
using System.Numerics;

namespace NightShift.Engine;

/// <summary>The upright box that something fills in the world.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Size => Max - Min;

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    /// <summary>The smallest box around all points.</summary>
    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        // No points give a box of no size at the origin, which With would still count as a place.
        if (points.IsEmpty)
            return default;
        var (min, max) = (points[0], points[0]);
        foreach (var point in points[1..])
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return new(min, max);
    }

    /// <summary>Touching edges count.</summary>
    public bool Overlaps(Bounds other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X &&
        Min.Y <= other.Max.Y && Max.Y >= other.Min.Y &&
        Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;

    public bool Contains(Vector3 point) =>
        point.X >= Min.X && point.X <= Max.X &&
        point.Y >= Min.Y && point.Y <= Max.Y &&
        point.Z >= Min.Z && point.Z <= Max.Z;

    /// <summary>The smallest box around both.</summary>
    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The box around this box after it was moved, turned and scaled.</summary>
    public Bounds Transformed(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2;
        // Absolute values add up the farthest that any corner gets along each world axis. A
        // quarter turn about z makes half sizes (2, 1, 1) into (1, 2, 1).
        var reach = new Vector3(
            Math.Abs(matrix.M11) * half.X + Math.Abs(matrix.M21) * half.Y + Math.Abs(matrix.M31) * half.Z,
            Math.Abs(matrix.M12) * half.X + Math.Abs(matrix.M22) * half.Y + Math.Abs(matrix.M32) * half.Z,
            Math.Abs(matrix.M13) * half.X + Math.Abs(matrix.M23) * half.Y + Math.Abs(matrix.M33) * half.Z);
        return new(center - reach, center + reach);
    }
}
