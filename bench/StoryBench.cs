using System.Diagnostics;
using NightShift.Engine;
using NightShift.Game;
using NightShift.Proofs;

namespace NightShift.Bench;

/// <summary>Every level in the window while its winning way plays: how soon it is ready, how fast it is drawn, what it takes.</summary>
internal sealed class StoryBench(GameWindow window, Stage stage)
{
    /// <summary>Drawing every frame of forty levels would take a quarter of an hour.</summary>
    private const int FramesForOnePicture = 6;

    /// <summary>All levels, unless some are named.</summary>
    public static void Run(IReadOnlyList<string> levels)
    {
        using var content = new BenchContent();
        using var window = new GameWindow("Benchmark", 1280, 720);
        var stage = new Stage(Rehearsal.Show(window, isHurried: false));
        Scenes.Load("Menu");
        window.RunByTheClockUntil(static () => Scenes.ActiveName == "Menu" && ManagerController.LevelIsLoaded);
        // As long as a quick player takes to press the button.
        var inMenu = Stopwatch.StartNew();
        window.RunByTheClockUntil(() => inMenu.Elapsed.TotalSeconds > 2);
        stage.Arrive("Menu");
        foreach (var level in levels.Count > 0 ? levels : Campaign.Levels)
            new StoryBench(window, stage).Measure(level);
    }

    private void Measure(string level)
    {
        var ready = SecondsToLoad(window, level);
        stage.Arrive(level);

        var (frames, seconds, resident) = (0, new List<double>(), 0L);
        var clock = Stopwatch.StartNew();
        void Count()
        {
            if (stage.Play.IsDrawing)
                seconds.Add(clock.Elapsed.TotalSeconds);
            if (frames % 60 == 0)
                resident = Math.Max(resident, Environment.WorkingSet);
            stage.Play.IsDrawing = ++frames % FramesForOnePicture == 0;
            (App.VSync, App.TargetFrameRate) = (false, 0);
            clock.Restart();
        }
        stage.Play.Stepped += Count;
        new Performance(stage).Play(Campaign.WayOf(level, "win"));
        stage.Play.Stepped -= Count;
        LeaveForTheMenu(level);

        var rate = 1 / seconds.Average();
        Console.WriteLine($"{(ready <= 0.5 && rate >= 60 && resident <= 700e6 ? "ok  " : "SLOW")} {level,-20} " +
            $"ready after {ready:0.00} s of 0.5, {rate,4:0} pictures a second of 60, {resident / 1e6:0} MB of 700");
    }

    private void LeaveForTheMenu(string level)
    {
        stage.Play.IsDrawing = false;
        stage.Until(() => Scenes.ActiveName != level && Stage.IsSettled, "what follows", Stage.LongestScene);
        GameManager.GetInstance().LoadLevel("Menu", LevelMode.REGULAR, 0);
        stage.Play.Step(2);
        stage.Arrive("Menu");
        stage.Play.IsDrawing = true;
        stage.Play.Step();
    }

    /// <summary>From the request, without a fade-out, to the first picture. By the real clock, so that it waits for its pages as a player does.</summary>
    public static double SecondsToLoad(GameWindow window, string level)
    {
        var clock = Stopwatch.StartNew();
        GameManager.GetInstance().LoadLevel(level, LevelMode.REGULAR, 0);
        window.RunByTheClockUntil(() => Scenes.ActiveName == level && ManagerController.LevelIsLoaded);
        return clock.Elapsed.TotalSeconds;
    }
}
