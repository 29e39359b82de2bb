namespace NightShift.Game;

public enum LightState
{
    Idle,
    FadeIn,
    FadeOut,
    Blink,
    Off,

    /// <summary>From a dark shape to full light, as a spider climbs out of the depth.</summary>
    DoAraneaFadeIn,

    FadeOutExponential,
    FadePerc,

    /// <summary>Exactly the given colour, alpha and all.</summary>
    BasicColorWithAlpha,
}
