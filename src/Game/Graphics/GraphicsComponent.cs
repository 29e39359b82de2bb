namespace NightShift.Game;

/// <summary>Something drawn on a scene object.</summary>
public abstract class GraphicsComponent : BasicComponent
{
    public override void SetManager() => mComponentManager = GraphicsManager.GetInstance();

    public void ForceOnInsideWater() { }

    public void ForceOnOutsideWater() { }

    public void OnInsideWater() { }

    public void OnOutsideWater() { }
}
