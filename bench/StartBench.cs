/*
 * Launches the game as a process of its own five times, times each launch until it answers its
 * first command, and prints the median against the goal.
 */
using System.Diagnostics;

namespace NightShift.Bench;

/// <summary>From the start of the program to its first picture.</summary>
internal static class StartBench
{
    private const double Goal = 1.5;

    public static void Run()
    {
        // Sorted, so index 2 is the median: one slow start does not decide the verdict.
        var times = Enumerable.Range(0, 5).Select(_ => Measure()).Order().ToArray();
        Console.WriteLine($"{(times[2] <= Goal ? "ok  " : "SLOW")} {"start to first picture",-58} {times[2],8:0.00} s of {Goal} s");
    }

    private static double Measure()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "NightShiftIntern.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--do", "wait 0.01; quit"]) { RedirectStandardOutput = true };
        var clock = Stopwatch.StartNew();
        using var game = Process.Start(start)!;
        while (game.StandardOutput.ReadLine() is { } line && !line.StartsWith("ok wait", StringComparison.Ordinal)) { }
        // Taken before waiting for the exit, so that shutting down does not count.
        var seconds = clock.Elapsed.TotalSeconds;
        game.WaitForExit();
        return seconds;
    }
}
