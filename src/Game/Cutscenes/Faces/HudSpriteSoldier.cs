/*
 * Takes its layers from a FaceSpriteControllerSoldier; HudSpriteFace does the rest.
 */
namespace NightShift.Game;

/// <summary>Security talks.</summary>
public sealed class HudSpriteSoldier : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerSoldier());
}
