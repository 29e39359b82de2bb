using System.Diagnostics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>The gallery of all speakers, each round in a new window: the frames from each change of speaker on.</summary>
internal static class FaceBench
{
    private const double SlowFrame = 33;
    private const int FramesOfChange = 12;
    private const int Rounds = 4;

    public static void Run()
    {
        var saves = Directory.CreateTempSubdirectory("bench");
        // A frame that only a busy machine has slowed down is in time in another round.
        var best = Enumerable.Range(0, Rounds).Select(_ => PlayGallery(saves.FullName))
            .Aggregate(static (one, other) => [.. one.Zip(other, Math.Min)]);
        GameSetup.Forget();
        saves.Delete(recursive: true);
        Console.WriteLine($"{(best.Max() <= SlowFrame ? "ok  " : "SLOW")} longest frame at {best.Count / FramesOfChange} changes of speaker: " +
            $"{best.Max():0.0} ms, wanted {SlowFrame} (half of them within {best.Order().ElementAt(best.Count / 2):0.0} ms)");
    }

    private static List<double> PlayGallery(string saves)
    {
        GameSetup.Forget();
        App.DataFolder = saves;
        using var window = new GameWindow("Benchmark");
        // Without a sound card, voices are only decoded for a listener.
        SoundEngine.Listener = static _ => { };
        var play = new Rehearsal(window);
        play.Load("rooms/Faces");
        play.WaitUntil(() => ManagerController.LevelIsLoaded && Speaker() != null, "the first speaker");
        var frames = new List<double>();
        while (Speaker() is { } speaker)
        {
            play.Play(0.5f);
            LuaModule.GetInstance().SkipText();
            for (var frame = 0; frame < FramesOfChange;)
            {
                var start = Stopwatch.GetTimestamp();
                window.RunOnce();
                var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                if (Speaker() == null)
                    break;
                if (Speaker() == speaker)
                    continue;
                frames.Add(milliseconds);
                frame++;
            }
        }
        SoundEngine.Listener = null;
        return frames;
    }

    private static HudSpriteFace? Speaker() =>
        GameManager.GetInstance().mSpriteFacesToUpdate.Find(static face => HudManager.GetInstance().IsHudElementActive(face.Name));
}
