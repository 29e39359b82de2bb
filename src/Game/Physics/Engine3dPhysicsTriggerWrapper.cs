using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A zone that notices whatever enters it.</summary>
public class Engine3dPhysicsTriggerWrapper : Engine3dPhysicsWrapper
{
    protected override bool IsZone => true;

    protected override void OnTrigger(ContactPhase phase, SceneObject other) => Report(phase, other);
}
