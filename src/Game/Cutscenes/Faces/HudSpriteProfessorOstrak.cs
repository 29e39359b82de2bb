namespace NightShift.Game;

/// <summary>The intern's boss talks.</summary>
public sealed class HudSpriteProfessorOstrak : HudSpriteFace
{
    protected override (string[], FaceSpriteController) CreateFace() =>
        (["base", "boca", "cejas", "cerrarojos"], new FaceSpriteControllerProfessorOstrak());
}
