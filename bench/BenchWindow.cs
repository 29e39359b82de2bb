using System.Diagnostics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A fresh game in a window of 1280 x 720, which times its pictures.</summary>
internal sealed class BenchWindow : IDisposable
{
    private const double SlowFrame = 33;

    private readonly BenchContent mContent = new();
    private readonly GameWindow mWindow = new("Benchmark", 1280, 720);
    private readonly List<double> mTimes = [];
    private TimeSpan mWorkedBefore;

    public void Load(string level)
    {
        App.VSync = false;
        Scenes.Load(level);
        do
            mWindow.RunOnce();
        while (!ManagerController.LevelIsLoaded || !GameManager.GetInstance().IsNotResetingOrLoadingNextLevel());
        // No clock between the pictures.
        App.TargetFrameRate = 0;
        StartOver();
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var start = Stopwatch.GetTimestamp();
            mWindow.RunOnce();
            mTimes.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    /// <summary>For so much of the game's time.</summary>
    public void Seconds(float seconds)
    {
        for (; seconds > 0; seconds -= Time.Delta)
            Frames(1);
    }

    /// <summary>The pictures so far do not count.</summary>
    public void StartOver()
    {
        mTimes.Clear();
        mWorkedBefore = Environment.CpuUsage.TotalTime;
    }

    public void Print(string work)
    {
        mTimes.Sort();
        var mean = mTimes.Average();
        // Unlike the clock, this hardly depends on what else the machine has to do.
        var worked = (Environment.CpuUsage.TotalTime - mWorkedBefore).TotalMilliseconds / mTimes.Count;
        var slow = mTimes.Count(static time => time > SlowFrame);
        Console.WriteLine($"{(mean <= 1000 / 60.0 && slow == 0 ? "ok  " : "SLOW")} {work}: {1000 / mean:0} pictures a second, wanted 60; " +
            $"{slow} of {mTimes.Count} took over {SlowFrame} ms");
        Console.WriteLine($"     mean {mean:0.0} ms, 99 of 100 within {mTimes[mTimes.Count * 99 / 100]:0.0} ms, longest {mTimes[^1]:0.0} ms; " +
            $"all cores together worked {worked:0.0} ms a picture");
        StartOver();
    }

    public void Dispose()
    {
        mContent.Dispose();
        mWindow.Dispose();
    }
}
