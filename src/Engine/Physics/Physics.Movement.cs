/*
 * Carries each body towards its target, which is used up in one step. Kinematic and jumping bodies
 * take the whole way; others go through Slide, which gathers the obstacles once and then asks
 * FreeWay how far each stretch is free. ShiftBy moves the collider shapes at once, so the next
 * stretch is tested from the new place. The transform is not written here; Shift adds up the way
 * for PlaceObjects.
 */
using System.Numerics;

namespace NightShift.Engine;

public static partial class Physics
{
    /// <summary>A mover stops this far from a wall: rounding then never puts it inside, where it would catch on the next one.</summary>
    private const float Skin = 0.01f;

    private const int MostSlides = 4;
    private static readonly List<Collider> sObstacles = [];

    private static void MoveBodies()
    {
        foreach (var body in Bodies)
        {
            body.Shift = Vector2.Zero;
            if (body.Target is not { } target)
                continue;
            body.Target = null;
            var way = target - body.Transform.Position.ToVector2();
            if (way == Vector2.Zero)
                continue;
            if (body.IsKinematic || body.IsJumping)
                body.ShiftBy(way);
            else
                Slide(body, way);
            // Bodies later in the list must find this one where it now stands.
            foreach (var collider in body.Colliders)
                Grid.Update(collider);
        }
    }

    private static void Slide(Body body, Vector2 way)
    {
        // One search does for all slides, as none is longer than what was left of the way.
        FindObstacles(body, way.Length());
        // Holds the normal of the slide before, replaced at each turn.
        var firstNormal = Vector2.Zero;
        for (var slides = 0; slides < MostSlides; slides++)
        {
            var distance = way.Length();
            if (distance < 1e-5f)
                return;
            var heading = way / distance;
            var free = FreeWay(body, heading, distance, out var normal);
            body.ShiftBy(heading * free + normal * Skin);
            if (normal == Vector2.Zero)
                return;
            way = heading * (distance - free);
            // Takes out the part that leads into the wall: a way of (6, -8) onto a floor with
            // normal (0, 1), 5 of it free, leaves (3, -4), and of that (3, 0).
            way -= normal * Vector2.Dot(way, normal);
            // Between two walls that close in there is no way left.
            if (firstNormal != Vector2.Zero && Vector2.Dot(way, firstNormal) < -1e-5f)
                return;
            firstNormal = normal;
        }
    }

    private static void FindObstacles(Body body, float distance)
    {
        sObstacles.Clear();
        var reach = new Vector2(distance + Skin);
        foreach (var collider in body.Colliders)
        {
            if (!collider.IsTrigger)
                Grid.Find(collider.Min - reach, collider.Max + reach, sObstacles);
        }
        for (var i = sObstacles.Count - 1; i >= 0; i--)
        {
            var other = sObstacles[i];
            // Bodies that can be pushed do not block the way; PartCrowd moves them apart.
            if (other.IsTrigger || other.Body == body || other.Body is { IsKinematic: false })
                sObstacles.RemoveAt(i);
        }
    }

    /// <summary>How far the body gets, and the side of what stops it; no side when nothing does.</summary>
    private static float FreeWay(Body body, Vector2 heading, float distance, out Vector2 normal)
    {
        normal = Vector2.Zero;
        foreach (var collider in body.Colliders)
        {
            if (collider.IsTrigger)
                continue;
            var shape = collider.Shape;
            foreach (var obstacle in sObstacles)
            {
                if (!DoLayersCollide(collider.Owner.Layer, obstacle.Owner.Layer))
                    continue;
                if (shape.Meets(obstacle.Shape, heading, distance, out var way, out var side))
                {
                    // Only a side that faces the heading stops the body, so it can still slide
                    // along a wall or leave it. Each hit shortens the distance for the obstacles
                    // after it.
                    if (Vector2.Dot(heading, side) < -1e-5f)
                        (distance, normal) = (way, side);
                }
                else if (shape.GapTo(obstacle.Shape, out var away) < 0 && Vector2.Dot(heading, away) < -1e-5f)
                {
                    // It is in there already: out it may, further in it may not.
                    (distance, normal) = (0, away);
                }
            }
        }
        return distance;
    }
}
