namespace NightShift.Game;

/// <summary>Biscuit, the dog, talks.</summary>
public sealed class HudSpriteRo : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerRo());
}
