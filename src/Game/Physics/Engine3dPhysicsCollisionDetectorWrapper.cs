/*
 * Sends solid contacts and trigger contacts alike to the inherited Report, with phase and other
 * object unchanged, so both are handled the same way.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Solid, and hears of everything it touches.</summary>
public class Engine3dPhysicsCollisionDetectorWrapper : Engine3dPhysicsWrapper
{
    protected override bool IsZone => false;

    protected override void OnContact(ContactPhase phase, SceneObject other) => Report(phase, other);

    protected override void OnTrigger(ContactPhase phase, SceneObject other) => Report(phase, other);
}
