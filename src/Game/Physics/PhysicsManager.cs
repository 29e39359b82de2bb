namespace NightShift.Game;

/// <summary>All physics components; the only manager whose components get fixed steps.</summary>
public partial class PhysicsManager : ComponentManager
{
    private static PhysicsManager mInstance = null!;

    public static PhysicsManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public override void FindComponentsAndInitializeThem() =>
        FindAndAddComponentsOfTypeAndInitializeThem(typeof(PhysicsComponent));
}
