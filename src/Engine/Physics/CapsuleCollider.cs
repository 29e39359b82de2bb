using System.Numerics;

namespace NightShift.Engine;

/// <summary>A stick with round ends along one axis.</summary>
public sealed class CapsuleCollider : Collider
{
    private float mRadius = 0.5f;
    private float mHeight = 1;
    private int mAxis = 1;

    public float Radius
    {
        get => mRadius;
        set
        {
            mRadius = value;
            MarkChanged();
        }
    }

    /// <summary>From end to end, round ends included.</summary>
    public float Height
    {
        get => mHeight;
        set
        {
            mHeight = value;
            MarkChanged();
        }
    }

    /// <summary>0, 1 or 2 for x, y or z. Along z it stands on the floor and counts as a circle.</summary>
    public int Axis
    {
        get => mAxis;
        set
        {
            mAxis = value;
            MarkChanged();
        }
    }

    public override Bounds Bounds
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            var size = new Vector3(2 * Radius);
            size[Axis] = MathF.Max(size[Axis], Height);
            return Bounds.Around(Transform.ToWorld(Center), size * scale);
        }
    }

    internal override Shape MakeShape()
    {
        var bounds = Bounds;
        var half = bounds.Size.ToVector2() / 2;
        var round = MathF.Min(half.X, half.Y);
        return new Shape(bounds.Center.ToVector2(), half - new Vector2(round), round);
    }
}
