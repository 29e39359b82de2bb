using System.Diagnostics;
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>The first levels and the boss in their window, with a player who walks, drags and zooms: how long each picture takes.</summary>
internal static class PlayBench
{
    private const double SlowFrame = 33;

    public static void Run()
    {
        GameSetup.Forget();
        App.DataFolder = Directory.CreateTempSubdirectory("bench").FullName;
        using var window = new GameWindow("Benchmark", 1280, 720);
        App.VSync = false;
        foreach (var level in (ReadOnlySpan<string>)["NivellAigua7Simple", "NivellNegre3", "rooms/Boss"])
        {
            Scenes.Load(level);
            do
                window.RunOnce();
            while (!ManagerController.LevelIsLoaded || !GameManager.GetInstance().IsNotResetingOrLoadingNextLevel());
            // No clock between the pictures.
            App.TargetFrameRate = 0;
            Play(window, level);
        }
        GameSetup.Forget();
        Directory.Delete(App.DataFolder, recursive: true);
    }

    private static void Play(GameWindow window, string level)
    {
        var times = new List<double>();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        Frames(120);
        Tap(middle + new Vector2(-100, 0));
        Frames(240);
        Drag(middle + new Vector2(300, 0), middle - new Vector2(300, 0));
        Frames(60);
        Input.TurnWheel(-1);
        Frames(240);
        Input.TurnWheel(1);
        Frames(240);
        Tap(middle + new Vector2(300, 0));
        Frames(600);

        times.Sort();
        var mean = times.Average();
        var slow = times.Count(t => t > SlowFrame);
        Console.WriteLine($"{(mean <= 1000 / 60.0 && slow == 0 ? "ok  " : "SLOW")} {level}: {1000 / mean:0} pictures a second, wanted 60; " +
            $"{slow} of {times.Count} took over {SlowFrame} ms");
        Console.WriteLine($"     mean {mean:0.0} ms, 99 of 100 within {times[times.Count * 99 / 100]:0.0} ms, longest {times[^1]:0.0} ms");

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                var start = Stopwatch.GetTimestamp();
                window.RunOnce();
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }

        void Tap(Vector2 place)
        {
            Input.PressFinger(0, place);
            Frames(3);
            Input.ReleaseFinger(0, place);
        }

        void Drag(Vector2 from, Vector2 to)
        {
            Input.PressFinger(0, from);
            for (var i = 0; i <= 60; i++)
            {
                Input.MoveFinger(0, Vector2.Lerp(from, to, i / 60f));
                Frames(1);
            }
            Input.ReleaseFinger(0, to);
        }
    }
}
