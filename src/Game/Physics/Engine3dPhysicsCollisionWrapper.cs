namespace NightShift.Game;

/// <summary>Solid, and deaf: it learns of contacts from the other side.</summary>
public class Engine3dPhysicsCollisionWrapper : Engine3dPhysicsWrapper
{
    protected override bool IsZone => false;
}
