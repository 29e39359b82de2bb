using System.Numerics;

namespace NightShift.Game;

/// <summary>What a designer sets on the solid part of a piece of scenery.</summary>
public sealed class CConfigurePhysics
{
    public Vector2 CorrectionPhysics;

    /// <summary>The colliders keep the sizes they have in the scene.</summary>
    public bool PhysicsSizeConfiguredByColliders;

    public float PhysicsSphereSize = 83;
    public Vector2 PhysicsBoxSize = new(166, 166);

    /// <summary>Stops what flies; otherwise it is a hole that only walkers have to go round.</summary>
    public bool CanProjectilesCrash = true;
}
