namespace NightShift.Game;

/// <summary>Solid, and deaf: it learns of contacts from the other side.</summary>
public class Engine3dPhysicsCollisionWrapper : Engine3dPhysicsWrapper
{
    public override void Initialize()
    {
        base.Initialize();
        OverrideTrigger(false);
    }
}
