namespace NightShift.Game;

/// <summary>All that is drawn in a level and on the HUD.</summary>
public partial class GraphicsManager : ComponentManager
{
    private static GraphicsManager mInstance = null!;

    public static GraphicsManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public override void FindComponentsAndInitializeThem() =>
        FindAndAddComponentsOfTypeAndInitializeThem(typeof(GraphicsComponent));

    public void PauseLayer(BasicComponent.ELayer aLayer) => PauseLayerInside(aLayer);

    public void UnpauseLayer(BasicComponent.ELayer aLayer) => UnPauseLayerInside(aLayer);
}
