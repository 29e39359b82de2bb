using System.Diagnostics;
using NightShift.Engine;

namespace NightShift.Bench;

/// <summary>Counts the frames of a window that pages held up.</summary>
internal sealed class PageFrames(GpuTextures textures)
{
    private const double SlowFrame = 0.033;

    private readonly List<(double Seconds, double ForPages, int LatePages)> mFrames = [];
    private (long Time, double Spent, int Late) mStart;

    public void Begin() => mStart = (Stopwatch.GetTimestamp(), textures.SecondsSpent, textures.TimesLate);

    /// <summary>Answers the seconds that pages took in this frame, and how many it read on the spot.</summary>
    public (double ForPages, int LatePages) End()
    {
        var (forPages, late) = (textures.SecondsSpent - mStart.Spent, textures.TimesLate - mStart.Late);
        mFrames.Add((Stopwatch.GetElapsedTime(mStart.Time).TotalSeconds, forPages, late));
        return (forPages, late);
    }

    // On a busy machine frames are slow for other reasons too: those count that a late page pushed over the limit, and
    // those in which pages took half of it.
    public void Print()
    {
        var slow = mFrames.Where(frame => frame.Seconds > SlowFrame).ToArray();
        var late = slow.Count(frame =>
            frame.LatePages > 0 && frame.Seconds - frame.ForPages <= SlowFrame || frame.ForPages > SlowFrame / 2);
        var missing = textures.TimesMissing;
        var forPages = mFrames.Select(frame => frame.ForPages * 1000).Order().ToArray();
        Console.WriteLine($"{(late + missing == 0 ? "ok  " : "SLOW")} of {mFrames.Count} frames {late} took over 33 ms because of pages " +
            $"({slow.Length} for any reason), and {missing} sprites were missing");
        Console.WriteLine($"     time for pages in a frame: mean {forPages.Average():0.00} ms, " +
            $"99 of 100 within {forPages[forPages.Length * 99 / 100]:0.0} ms, longest {forPages[^1]:0.0} ms; " +
            $"{mFrames.Count(frame => frame.LatePages > 0)} frames read one on the spot");
    }
}
