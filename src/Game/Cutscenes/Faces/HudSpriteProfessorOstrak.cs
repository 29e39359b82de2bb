/*
 * Sets up the shared talking face with the layers of FaceSpriteControllerProfessorOstrak.
 */
namespace NightShift.Game;

/// <summary>The intern's boss talks.</summary>
public sealed class HudSpriteProfessorOstrak : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerProfessorOstrak());
}
