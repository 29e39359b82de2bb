namespace NightShift.Game;

/// <summary>The chief talks, after the yoghurt.</summary>
public sealed class HudSpriteProfessorOstrakMutante : HudSpriteFace
{
    protected override void InitLayers() => AddLayersOf(new FaceSpriteControllerProfessorOstrakMutante());
}
