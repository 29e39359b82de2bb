/*
 * Lets FaceSpriteControllerZizeRidu, with its close-ups, drive the shared face.
 */
namespace NightShift.Game;

/// <summary>The Auditor talks.</summary>
public sealed class HudSpriteZizeRidu : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerZizeRidu());
}
