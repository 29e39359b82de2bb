namespace NightShift.Game;

/// <summary>The ship makes an announcement.</summary>
public sealed class HudSpriteDefaultInterfaceVoice : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerDefaultInterfaceVoice());
}
