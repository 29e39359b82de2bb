using System.Diagnostics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>The gallery of all speakers in the window: the frames around each change of speaker, every face for its first time.</summary>
internal static class FaceBench
{
    private const double SlowFrame = 33;
    private const int FramesAfter = 20;

    public static void Run()
    {
        GameSetup.Forget();
        var saves = Directory.CreateTempSubdirectory("bench");
        App.DataFolder = saves.FullName;
        // Without a sound card, voices are only decoded for a listener.
        SoundEngine.Listener = static _ => { };
        try
        {
            using var window = new GameWindow("Benchmark");
            Measure(window);
        }
        finally
        {
            SoundEngine.Listener = null;
            GameSetup.Forget();
            saves.Delete(recursive: true);
        }
    }

    private static void Measure(GameWindow window)
    {
        var play = new Rehearsal(window);
        play.Load("rooms/Faces");
        play.WaitUntil(() => ManagerController.LevelIsLoaded && Speaker() != null, "the first speaker");
        var (changes, others) = (new List<double>(), new List<double>());
        var (speaker, sinceChange, count) = (Speaker(), FramesAfter, 0);
        while (speaker != null)
        {
            var start = Stopwatch.GetTimestamp();
            window.RunOnce();
            var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (Speaker() is var now && now != speaker && (speaker = now) != null)
                (sinceChange, count) = (0, count + 1);
            (sinceChange++ < FramesAfter ? changes : others).Add(milliseconds);
        }
        others.Sort();
        Console.WriteLine($"{(changes.Max() <= SlowFrame ? "ok  " : "SLOW")} longest frame at {count} changes of speaker: " +
            $"{changes.Max():0.0} ms, wanted {SlowFrame}");
        Console.WriteLine($"     (the frames in between: half within {others[others.Count / 2]:0.0} ms, " +
            $"99 of 100 within {others[others.Count * 99 / 100]:0.0} ms)");
    }

    private static HudSpriteFace? Speaker() =>
        GameManager.GetInstance().mSpriteFacesToUpdate.Find(static face => HudManager.GetInstance().IsHudElementActive(face.Name));
}
