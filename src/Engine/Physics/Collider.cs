using System.Numerics;

namespace NightShift.Engine;

/// <summary>A shape that stops bodies, or, as a trigger, only notices them.</summary>
public abstract class Collider : Component
{
    private Vector3 mCenter;

    /// <summary>Offset from the object's own position, in its scale.</summary>
    public Vector3 Center
    {
        get => mCenter;
        set
        {
            mCenter = value;
            MarkChanged();
        }
    }

    public bool IsTrigger { get; set; }

    /// <summary>The box it fills in the world, right at once after any change.</summary>
    public abstract Bounds Bounds { get; }

    protected void MarkChanged() { }
}
