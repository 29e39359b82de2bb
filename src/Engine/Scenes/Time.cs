using System.Diagnostics;

namespace NightShift.Engine;

/// <summary>The game's clocks.</summary>
public static class Time
{
    /// <summary>Length of a physics step in seconds.</summary>
    public const float FixedDelta = 0.02f;

    /// <summary>Longer frames count as this long: a hiccup slows the game down instead of making it jump.</summary>
    public const float LongestDelta = 0.1f;

    private const float ShortestDelta = 0.0001f;

    /// <summary>Length of this frame in seconds, never 0.</summary>
    public static float Delta { get; private set; } = 1f / 60;

    /// <summary>Game seconds since the start of the program.</summary>
    public static double SinceStart { get; private set; }

    public static int FrameCount { get; private set; }

    /// <summary>
    /// Real seconds since the start of the program, to measure work with. Without a window every look at this clock moves
    /// it on by a tenth of a millisecond, and nothing else: so a seed always plays out the same, on any machine.
    /// </summary>
    public static double Real => HasWindow
        ? Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency - sStart
        : SinceStart + ++sLooks * SecondsPerLook;

    /// <summary>The player's date and time of day. Without a window the program always starts on the same evening.</summary>
    public static DateTime Date => HasWindow ? DateTime.Now : new DateTime(2025, 3, 14, 22, 0, 0).AddSeconds(SinceStart);

    internal static bool HasWindow { get; set; }

    private const double SecondsPerLook = 0.0001;

    private static long sLooks;

    private static readonly double sStart = Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    internal static void Advance(float elapsed)
    {
        Delta = Math.Clamp(elapsed, ShortestDelta, LongestDelta);
        SinceStart += Delta;
        FrameCount++;
    }

    internal static void Reset()
    {
        Delta = 1f / 60;
        SinceStart = 0;
        FrameCount = 0;
        sLooks = 0;
    }
}
