namespace NightShift.Game;

/// <summary>Helpdesk, the ship's computer, talks.</summary>
public sealed class HudSpritePlato : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerPlato());
}
