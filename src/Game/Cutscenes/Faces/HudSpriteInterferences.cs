namespace NightShift.Game;

/// <summary>A voice without a picture.</summary>
public sealed class HudSpriteInterferences : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerInterferences());
}
