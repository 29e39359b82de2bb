namespace NightShift.Game;

/// <summary>Copy, the intern's photocopy, talks.</summary>
public sealed class HudSpriteClon : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerClon());
}
