using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Two ends between which a value is drawn.</summary>
internal readonly record struct GlitchRange(float Min, float Max)
{
    public float Pick() => Dice.Range(Min, Max);
}
