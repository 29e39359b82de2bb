/*
 * A box along the world's axes, placed and scaled by the transform and flattened to an outline for
 * physics.
 */
using System.Numerics;

namespace NightShift.Engine;

public sealed class BoxCollider : Collider
{
    private Vector3 mSize = Vector3.One;

    public Vector3 Size
    {
        get => mSize;
        set
        {
            mSize = value;
            MarkChanged();
        }
    }

    /// <summary>
    /// Abs keeps the size positive under a mirrored scale.
    /// </summary>
    public override Bounds Bounds => Bounds.Around(Transform.ToWorld(Center), Vector3.Abs(Size * Transform.Scale));

    internal override Shape MakeShape()
    {
        var bounds = Bounds;
        return new Shape(bounds.Center.ToVector2(), bounds.Size.ToVector2() / 2, 0);
    }
}
