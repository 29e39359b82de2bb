using NightShift.Engine;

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

    public void ClearGraphicsObjects() { }

    public void ForceHudEffect() { }

    public void ForceSetCenterJoystick() { }

    public void SetTextureToEffectMaterialsSwitch(Texture? t) { }

    public bool IsInfraredActive() => false;

    public void SubscribeToInfraredChanges(LogicInGame aLogicInGame) { }

    public void UnSubscribeToInfraredChanges(LogicInGame aLogicInGame) { }

    public bool Fullscreen = true;

    public EQuality Quality;

    public int GetResolutionWidth() => Screen.Width;

    public int GetResolutionHeight() => Screen.Height;

    public void SetHasChangedResolution(bool b) { }

    public EQuality StringToQuality(string q) => Enum.Parse<EQuality>(q);
}
