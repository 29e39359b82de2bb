using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A pool of light. Place and reach are in tiles.</summary>
public readonly record struct Light(Vector2 Place, Color Colour, float Reach, float Strength, LightKind Kind = LightKind.Lamp)
{
    /// <summary>The floor is seen a little from the front, so a pool is wider than high.</summary>
    private static readonly Vector2 sSquash = new(1, 1.15f);

    /// <summary>From 1 in its core to 0 at its reach.</summary>
    public float ShareAt(Vector2 place)
    {
        var near = Math.Clamp((1 - ((place - Place) * sSquash).Length() / Reach) / 0.9f, 0, 1);
        return near * near * (3 - 2 * near);
    }

    /// <summary>Its core is whiter.</summary>
    public Color ColourAt(float share) => Color.Lerp(Colour, Color.White, 0.25f * share * share);
}
