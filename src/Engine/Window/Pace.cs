using System.Globalization;

namespace NightShift.Engine;

/// <summary>How long the frames of a machine take, and the taps of whoever sits in front of it. All in seconds.</summary>
public sealed record Pace(string Name, float Shortest, float Longest, float Tap = 0.1f, float HitchesASecond = 0)
{
    private const float ShortestHitch = 0.035f;

    public static readonly Pace Slow = new("slow", 1 / 40f, 1 / 25f);

    public static readonly Pace Hitches = new("hitches", Rehearsal.FrameTime, Rehearsal.FrameTime, HitchesASecond: 1);

    /// <summary>Even frames, and taps as short as a test needs them.</summary>
    public static readonly Pace Perfect = new("perfect", Rehearsal.FrameTime, Rehearsal.FrameTime, Tap: 0.03f);

    /// <summary>"slow", "hitches", or a number of even frames a second.</summary>
    /// <exception cref="FormatException">It is none of these.</exception>
    public static Pace Read(string name) => name switch
    {
        "slow" => Slow,
        "hitches" => Hitches,
        _ when float.TryParse(name, CultureInfo.InvariantCulture, out var frames) && frames >= 1 / Time.LongestDelta => new(name, 1 / frames, 1 / frames),
        _ => throw new FormatException($"'{name}' is no speed: it may be slow, hitches, or 10 and more frames a second."),
    };

    /// <summary>The length of the next frame.</summary>
    public float NextFrame(Random chance) => chance.NextSingle() < HitchesASecond * Shortest
        ? Between(ShortestHitch, Time.LongestDelta, chance)
        : Between(Shortest, Longest, chance);

    private static float Between(float least, float most, Random chance) => least + chance.NextSingle() * (most - least);
}
