using System.Numerics;

namespace NightShift.Engine;

/// <summary>A shape that stops bodies, or, as a trigger, only notices them.</summary>
public abstract class Collider : Component
{
    private Vector3 mCenter;
    private bool mIsOutdated;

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

    /// <summary>The body that carries it: on its own object or on the nearest one above.</summary>
    public Body? Body { get; private set; }

    internal Shape Shape { get; private set; }

    internal Vector2 Min { get; private set; }

    internal Vector2 Max { get; private set; }

    internal ColliderGrid.CellRange Cells { get; set; }

    /// <summary>Its number in the grid, -1 while it is not there.</summary>
    internal int GridIndex { get; set; } = -1;

    internal bool IsInWorld => GridIndex >= 0;

    /// <summary>Counts how often it came into the world: contacts do not outlive an absence.</summary>
    internal int Stay { get; private set; }

    /// <summary>The next collider on the same object.</summary>
    internal Collider? NextOnObject { get; private set; }

    internal bool IsNear(Vector2 min, Vector2 max) =>
        Min.X <= max.X && Max.X >= min.X && Min.Y <= max.Y && Max.Y >= min.Y;

    /// <summary>Its outline on the plane z = 0.</summary>
    internal abstract Shape MakeShape();

    protected void MarkChanged()
    {
        if (mIsOutdated || !IsInWorld)
            return;
        mIsOutdated = true;
        Physics.NoteChanged(this);
    }

    internal void NoteMoved() => MarkChanged();

    internal void Refresh()
    {
        mIsOutdated = false;
        SetShape(MakeShape());
    }

    internal void SetShape(in Shape shape)
    {
        Shape = shape;
        Min = shape.Center - shape.Reach;
        Max = shape.Center + shape.Reach;
    }

    internal void FindBody()
    {
        Body?.Colliders.Remove(this);
        Body = IsInWorld && GetComponentInParent<Body>() is { IsAlive: true } body ? body : null;
        Body?.Colliders.Add(this);
    }

    protected internal override void OnCreated()
    {
        NextOnObject = Transform.FirstCollider;
        Transform.FirstCollider = this;
        OnAliveChanged();
    }

    protected internal override void OnAliveChanged()
    {
        if (!HasBeenCreated || IsAlive == IsInWorld)
            return;
        if (IsAlive)
        {
            Stay++;
            Refresh();
            Physics.Grid.Add(this);
        }
        else
        {
            Physics.Grid.Remove(this);
        }
        FindBody();
    }

    protected internal override void OnParentsChanged()
    {
        if (IsInWorld)
            FindBody();
    }
}
