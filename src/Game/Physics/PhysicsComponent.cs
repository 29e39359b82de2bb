namespace NightShift.Game;

/// <summary>The solid part of a scene object.</summary>
public partial class PhysicsComponent : BasicComponent
{
    public override void SetManager() => mComponentManager = PhysicsManager.GetInstance();
}
