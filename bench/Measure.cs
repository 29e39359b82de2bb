using System.Diagnostics;

namespace NightShift.Bench;

internal static class Measure
{
    /// <summary>Prints the median of many runs in milliseconds, what they allocated, and the goal.</summary>
    public static void Print(string work, double goal, int runs, Action run)
    {
        for (var i = 0; i < runs / 2 + 1; i++)
            run();
        // The compiler swaps in its best code in the background.
        Thread.Sleep(200);
        for (var i = 0; i < runs / 2 + 1; i++)
            run();
        var times = new double[runs];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        var median = times[runs / 2];
        Console.WriteLine(
            $"{(median <= goal ? "ok  " : "SLOW")} {work,-58} {median,8:0.000} ms of {goal} ms, {allocated / runs} bytes a run");
    }
}
