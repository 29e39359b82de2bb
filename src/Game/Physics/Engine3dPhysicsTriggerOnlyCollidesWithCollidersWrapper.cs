/*
 * Passes an engine contact on unless the other object's own collider is a trigger.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A zone that notices solid things only.</summary>
public class Engine3dPhysicsTriggerOnlyCollidesWithCollidersWrapper : Engine3dPhysicsWrapper
{
    protected override bool IsZone => true;

    protected override void OnTrigger(ContactPhase phase, SceneObject other)
    {
        // An object without a collider of its own passes too.
        if (other.GetComponent<Collider>() is not { IsTrigger: true })
            Report(phase, other);
    }
}
