namespace NightShift.Game;

/// <summary>Pilot, the walking fire, talks.</summary>
public sealed class HudSpriteFire : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerFire());
}
