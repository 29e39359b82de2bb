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
        Report(work, goal, runs, run, runs / 2);
    }

    /// <summary>The same for the longest run, of work that happens once and so gets no rehearsal.</summary>
    public static void PrintLongest(string work, double goal, int runs, Action run) => Report(work, goal, runs, run, runs - 1);

    private static void Report(string work, double goal, int runs, Action run, int rank)
    {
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
        var time = times[rank];
        Console.WriteLine(
            $"{(time <= goal ? "ok  " : "SLOW")} {work,-58} {time,8:0.000} ms of {goal} ms, {allocated / runs} bytes a run");
    }
}
