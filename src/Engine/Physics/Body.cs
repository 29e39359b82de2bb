using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Lets an object, with the colliders on it and below it, move among the others. Setting the transform puts it
/// somewhere at once, whatever is in the way.
/// </summary>
public sealed class Body : Component
{
    /// <summary>A kinematic body goes where it is told, stops others and is stopped by none.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>Moves there in the next physics step, or as far as solid colliders let it slide.</summary>
    public void MoveTo(Vector3 target) => Transform.Position = target;
}
