using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Its object throws a pool of light on floor and walls. As it comes, it is the white light on what matters to a puzzle.</summary>
public sealed class LightSource : Component
{
    public static readonly Color SpotColour = Color.FromRgb(0xf0ecff);
    public const float SpotReach = 1.9f;
    public const float SpotStrength = 0.75f;

    private static readonly List<LightSource> sAll = [];

    public Color Colour = SpotColour;

    /// <summary>In tiles.</summary>
    public float Reach = SpotReach;

    public float Strength = SpotStrength;

    /// <summary>It moves, or comes and goes with its object. Otherwise it shines for good where the level puts it.</summary>
    public bool IsLive;

    /// <summary>The share of a live light's strength that wavers, as a flame's does.</summary>
    public float Flicker;

    /// <summary>The live ones, also those that are off.</summary>
    public static IReadOnlyList<LightSource> Live => sAll;

    public Light On(ShipPlan plan)
    {
        var place = plan.PlaceOf(this);
        var phase = (float)(Time.SinceStart % 1000) * 9 + place.X * 1.3f + place.Y * 2.1f;
        var waver = Flicker * (0.5f + 0.3f * MathF.Sin(phase) + 0.2f * MathF.Sin(phase * 2.3f));
        return new(place, Colour, Reach, Strength * (1 - waver), LightKind.Spot);
    }

    protected override void OnCreated()
    {
        if (IsLive)
            sAll.Add(this);
    }

    protected override void OnDestroyed() => sAll.Remove(this);
}
