/*
 * Hands a FaceSpriteControllerVavove to HudSpriteFace, which builds and moves the sprites.
 */
namespace NightShift.Game;

/// <summary>The intern talks.</summary>
public sealed class HudSpriteVavove : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerVavove());
}
