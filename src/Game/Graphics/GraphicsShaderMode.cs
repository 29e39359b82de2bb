namespace NightShift.Game;

/// <summary>Which family of effects a renderer takes part in.</summary>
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
