namespace NightShift.Game;

/// <summary>What a <see cref="LightController"/> does with its light.</summary>
public enum LightState
{
    Idle,
    FadeIn,
    FadeOut,
    Blink,
    Off,
    DoAraneaFadeIn,
    FadeOutExponential,
    FadePerc,
    BasicColorWithAlpha,
}
