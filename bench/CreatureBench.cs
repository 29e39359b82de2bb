/*
 * Measures how long a frame takes, and how much it allocates, in a level of creatures whose doors
 * keep switching. Run plays the level twice without drawing, once as it goes and once restarted at
 * each death, and repeats both in a window if there is a screen. Both ways share Play, which takes
 * the frame to run as an action; the callers turn its times into verdicts. InLevel gives each of
 * these plays a fresh game.
 */
using System.Diagnostics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>Every kind of creature in one level, while a door opens or shuts each second.</summary>
internal static class CreatureBench
{
    private const int Frames = 1800;

    public static void Run()
    {
        var level = Resources.ReadText("scenes/rooms/Menagerie.xml")!;
        foreach (var keepsAllAlive in (bool[])[false, true])
            BenchContent.InLevel(level, () => PlayWithoutDrawing(keepsAllAlive));
        if (!GameWindow.HasScreen)
            return;
        using var window = new GameWindow("Benchmark", 1280, 720);
        foreach (var keepsAllAlive in (bool[])[false, true])
            BenchContent.InLevel(level, () => PlayInWindow(window, keepsAllAlive));
    }

    private static string How(bool keepsAllAlive) => keepsAllAlive ? "begun anew at each death" : "as they hunt each other down";

    private static void PlayInWindow(GameWindow window, bool keepsAllAlive)
    {
        (App.VSync, App.TargetFrameRate) = (false, 0);
        var rate = 1000 / Play(window.RunOnce, keepsAllAlive).Times.Average();
        Print(rate >= 60, $"in the window, {How(keepsAllAlive)}: {rate:0} pictures a second, wanted 60");
    }

    private static void PlayWithoutDrawing(bool keepsAllAlive)
    {
        var (times, bytes) = Play(static () => GameLoop.RunFrame(1f / 60), keepsAllAlive);
        // The times are sorted, so of 1800 the one at 1782 is the bound: 17 come after it.
        var (how, mean, most) = (How(keepsAllAlive), times.Average(), times[Frames * 99 / 100]);
        Print(mean <= 2 && most <= 6, $"frame, {how}: mean {mean:0.00} ms, 99 of 100 within {most:0.00} ms, wanted 2 and 6");
        Print(bytes <= 1024, $"{bytes} bytes a frame, wanted 1024");
    }

    /// <summary>Milliseconds in rising order, and the bytes of an average frame.</summary>
    private static (double[] Times, long Bytes) Play(Action frame, bool keepsAllAlive)
    {
        GameManager.GetInstance().SetGodMode(true);
        var (doors, times, bytes) = (World.FindAll<LogicDoor>(), new double[Frames], 0L);
        // The list is taken once, so a restart has to enable these same creatures again.
        var creatures = World.FindAll<LogicCreature>();
        // The first seconds warm up.
        for (var i = -300; i < Frames; i++)
        {
            // Until the last line of the method, bytes holds the count at the start, not a sum.
            // Whatever the warm-up added to it is overwritten here.
            if (i == 0)
                bytes = GC.GetAllocatedBytesForCurrentThread();
            // Adding a restart's bytes to the start value takes them out of the difference at the
            // end.
            if (keepsAllAlive && !creatures.TrueForAll(static creature => creature.IsEnabled()))
                bytes += Restart();
            // The index runs from -5 to 29, and Abs keeps it valid during the warm-up. A switch is
            // not timed, but its allocations count.
            if (i % 60 == 0)
                Switch(doors[Math.Abs(i / 60) % doors.Count]);
            var start = Stopwatch.GetTimestamp();
            frame();
            // Warm-up frames all write to the first place, which frame 0 then overwrites.
            times[Math.Max(0, i)] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames;
        Array.Sort(times);
        return (times, bytes);
    }

    /// <summary>The bytes that it took: they belong to no frame.</summary>
    private static long Restart()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        World.FindFirst<ManagerController>()!.ResetToInitialLevelState();
        // God mode is set again, so that the run does not rely on the restart keeping it.
        GameManager.GetInstance().SetGodMode(true);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Switch(LogicDoor door)
    {
        if (door.IsOpen())
            door.DeactivateFunction();
        else
            door.ActivateFunction();
    }

    private static void Print(bool isReached, string what) => Console.WriteLine($"{(isReached ? "ok  " : "SLOW")} {what}");
}
