/*
 * Gives scenery its colliders: Initialize collects them and sets their layer, and Reallocate
 * places and sizes the one named "Physics" from ConfigurePhysics. Initialize has to run first,
 * since Reallocate searches the list it fills.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Scenery that one can't walk through.</summary>
public class GraphicsObjectOther : GraphicsObject
{
    private const float Depth = 32;

    public CConfigurePhysics ConfigurePhysics = new();

    private List<Collider> mPhysicsChildObjects = [];

    public override void Initialize()
    {
        base.Initialize();
        mPhysicsChildObjects = [.. GetComponentsInChildren<Collider>(includeInactive: true)];
        var layer = Layers.Find(ConfigurePhysics.CanProjectilesCrash ? "GameElementWall" : "Hole");
        foreach (var collider in mPhysicsChildObjects)
            collider.Owner.Layer = layer;
    }

    public override void Reallocate()
    {
        base.Reallocate();
        if (mPhysicsChildObjects.Find(static collider => collider.Name == "Physics")?.Owner is not { } solid)
            return;
        // The offset applies even when the colliders keep their own size; only the sizing below is
        // skipped then.
        solid.Transform.LocalPosition = ConfigurePhysics.CorrectionPhysics.ToVector3();
        if (ConfigurePhysics.PhysicsSizeConfiguredByColliders)
            return;
        // A sphere takes precedence: a box is resized only if there is no sphere.
        if (solid.GetComponent<SphereCollider>() is { } sphere)
            sphere.Radius = ConfigurePhysics.PhysicsSphereSize;
        else if (solid.GetComponent<BoxCollider>() is { } box)
            box.Size = new Vector3(ConfigurePhysics.PhysicsBoxSize, Depth);
    }
}
