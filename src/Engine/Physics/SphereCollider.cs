/*
 * Gives a sphere its box in the world and, from that box, the circle in which it cuts the plane,
 * which is the shape the physics tests.
 */
using System.Numerics;

namespace NightShift.Engine;

public sealed class SphereCollider : Collider
{
    private float mRadius = 0.5f;

    public float Radius
    {
        get => mRadius;
        set
        {
            mRadius = value;
            MarkChanged();
        }
    }

    public override Bounds Bounds
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            // The largest axis counts, so it stays a sphere: radius 0.5 at scale (1, -3, 2) gives
            // 3.
            var size = 2 * Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
            return Bounds.Around(Transform.ToWorld(Center), new Vector3(size));
        }
    }

    internal override Shape MakeShape()
    {
        var bounds = Bounds;
        return new Shape(bounds.Center.ToVector2(), Vector2.Zero, Physics.SectionRadius(bounds.Center.Z, bounds.Size.X / 2));
    }
}
