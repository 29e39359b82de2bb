using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Lets an object, with the colliders on it and below it, move among the others. Setting the transform puts it
/// somewhere at once; whoever then stands in something solid is pushed out in the next step.
/// </summary>
public sealed class Body : Component
{
    /// <summary>A kinematic body goes where it is told, stops others and is stopped by none.</summary>
    public bool IsKinematic { get; set; }

    internal List<Collider> Colliders { get; } = [];

    /// <summary>Where it wants to go in the next step.</summary>
    internal Vector2? Target { get; set; }

    internal bool IsJumping { get; set; }

    /// <summary>How far the present step has moved it.</summary>
    internal Vector2 Shift { get; set; }

    internal bool IsInWorld { get; private set; }

    /// <summary>Moves there in the next step, or as far as solid colliders let it slide. Its depth stays.</summary>
    public void MoveTo(Vector3 target)
    {
        Target = target.ToVector2();
        IsJumping = false;
    }

    /// <summary>Appears there in the next step, whatever lies between.</summary>
    public void JumpTo(Vector3 target)
    {
        Target = target.ToVector2();
        IsJumping = true;
    }

    internal void ShiftBy(Vector2 shift)
    {
        Shift += shift;
        foreach (var collider in Colliders)
            collider.SetShape(collider.Shape.Shifted(shift));
    }

    protected internal override void OnCreated() => OnAliveChanged();

    protected internal override void OnAliveChanged()
    {
        if (!HasBeenCreated || IsAlive == IsInWorld)
            return;
        IsInWorld = IsAlive;
        Target = null;
        if (IsInWorld)
            Physics.Bodies.Add(this);
        else
            Physics.Bodies.Remove(this);
        foreach (var collider in GetComponentsInChildren<Collider>())
            collider.FindBody();
    }
}
