namespace NightShift.Game;

/// <summary>The family of shaders a renderer belongs to: which effects may take hold of it.</summary>
public enum GraphicsShaderMode
{
    None,
    HudDistortion,
    InfraredCold,
    InfraredHot,
    LightControllerCold,
    LightControllerHot,
    HudDistortionForBigStuff,
    HudDistortionTitle,
}
