namespace NightShift.Game;

/// <summary>One of the board talks.</summary>
public sealed class HudSpriteWarlord : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerWarlord());
}
