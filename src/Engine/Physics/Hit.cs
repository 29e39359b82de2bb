using System.Numerics;

namespace NightShift.Engine;

/// <summary>Where a cast first met a collider. The normal points away from it, towards where the cast came from.</summary>
public readonly record struct Hit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Owner;
}
