/*
 * Answers what a circle on the plane overlaps, or meets first on its way. A search brings the grid
 * up to date, has it put candidates into the shared list sNear, and tests these by layer and exact
 * shape. Rays and lines end in CastSphere with radius 0. One search must be done with sNear before
 * the next begins, since that empties it.
 */
using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Questions about what is where. A mask has one bit for each layer, see <see cref="Layers.Mask"/>. Triggers are
/// found too. Casts do not see what they start in.
/// </summary>
public static partial class Physics
{
    public const int AllLayers = -1;

    // A long cast looks at one stretch after the other: most of them end early.
    private const float CastStretch = 256;

    private static readonly List<Collider> sNear = [];

    /// <summary>Whether anything touches the sphere.</summary>
    public static bool OverlapsSphere(Vector3 center, float radius, int mask = AllLayers)
    {
        var shape = FindNear(center, radius);
        foreach (var collider in sNear)
        {
            // A gap of exactly 0 is no overlap. A sphere that misses the plane has the radius
            // Shape.Nothing, which leaves a huge gap.
            if (IsIn(mask, collider) && shape.GapTo(collider.Shape) < 0)
                return true;
        }
        return false;
    }

    /// <summary>Fills the list, emptied first, with all colliders that touch the sphere.</summary>
    public static void FindInSphere(Vector3 center, float radius, int mask, List<Collider> found)
    {
        found.Clear();
        var shape = FindNear(center, radius);
        foreach (var collider in sNear)
        {
            if (IsIn(mask, collider) && shape.GapTo(collider.Shape) < 0)
                found.Add(collider);
        }
    }

    public static bool CastSphere(Vector3 origin, float radius, Vector3 direction, float distance, int mask, out Hit hit)
    {
        hit = default;
        var heading = direction.ToVector2();
        var length = heading.Length();
        // A direction straight along z has no heading on the plane. The negated test turns away a
        // NaN distance too.
        if (length == 0 || !(distance > 0))
            return false;
        heading /= length;
        Refresh();

        var shape = new Shape(origin.ToVector2(), Vector2.Zero, SectionRadius(origin.Z, radius));
        var nearest = distance;
        Collider? met = null;
        Vector2 normal = default;
        // A collider found in the first stretch may be met only at 270; as the limit is nearest,
        // 256 to 270 is still searched for a closer one.
        for (var done = 0f; done < nearest; done += CastStretch)
        {
            var from = shape.Center + heading * done;
            var to = shape.Center + heading * MathF.Min(done + CastStretch, nearest);
            sNear.Clear();
            Grid.Find(Vector2.Min(from, to) - shape.Reach, Vector2.Max(from, to) + shape.Reach, sNear);
            foreach (var collider in sNear)
            {
                // The way counts from the start of the cast, not of the stretch, so hits of
                // different stretches compare directly.
                if (IsIn(mask, collider) && shape.Meets(collider.Shape, heading, nearest, out var way, out var side))
                    (nearest, met, normal) = (way, collider, side);
            }
        }
        if (met is null)
            return false;
        // Radius 1 going right towards an edge at x = 10 stops at 9 with normal -1, so the point
        // is 9 + 1 = 10.
        var point = shape.Center + heading * nearest - normal * shape.Round;
        hit = new Hit(met, new Vector3(point, 0), new Vector3(normal, 0), nearest);
        return true;
    }

    /// <summary>
    /// At any other height a radius of 0 would count as not reaching the plane.
    /// </summary>
    public static bool CastRay(Vector3 origin, Vector3 direction, float distance, int mask, out Hit hit) =>
        CastSphere(origin with { Z = 0 }, 0, direction, distance, mask, out hit);

    public static bool CastLine(Vector3 from, Vector3 to, int mask, out Hit hit) =>
        CastRay(from, to - from, Vector2.Distance(from.ToVector2(), to.ToVector2()), mask, out hit);

    public static bool CastLine(Vector3 from, Vector3 to, int mask) => CastLine(from, to, mask, out _);

    private static Shape FindNear(Vector3 center, float radius)
    {
        Refresh();
        var shape = new Shape(center.ToVector2(), Vector2.Zero, SectionRadius(center.Z, radius));
        sNear.Clear();
        Grid.Find(shape.Center - shape.Reach, shape.Center + shape.Reach, sNear);
        return shape;
    }

    private static bool IsIn(int mask, Collider collider) => (mask & 1 << collider.Owner.Layer) != 0;
}
