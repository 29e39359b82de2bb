namespace NightShift.Game;

/// <summary>The intern talks.</summary>
public sealed class HudSpriteVavove : HudSpriteFace
{
    protected override (string[], FaceSpriteController) CreateFace() => (["base", "ojos", "cejas", "boca"], new FaceSpriteControllerVavove());
}
