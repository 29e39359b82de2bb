/*
 * Plays three levels in one window with the same scripted input and prints the frame times of
 * each. Play counts in frames and not in seconds, so a slow machine gets the same 1,567 frames a
 * level as a fast one. Its gestures are placed around the middle of the screen, and the wheel is
 * turned back after the zoom.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Bench;

/// <summary>The first levels and the boss in their window, with a player who walks, drags and zooms: how long each picture takes.</summary>
internal static class PlayBench
{
    public static void Run()
    {
        using var window = new BenchWindow();
        foreach (var level in (ReadOnlySpan<string>)["NivellAigua7Simple", "NivellNegre3", "rooms/Boss"])
        {
            window.Load(level);
            Play(window);
            window.Print(level);
        }
    }

    private static void Play(BenchWindow window)
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        window.Frames(120);
        Tap(middle + new Vector2(-100, 0));
        window.Frames(240);
        Drag(middle + new Vector2(300, 0), middle - new Vector2(300, 0));
        window.Frames(60);
        Input.TurnWheel(-1);
        window.Frames(240);
        Input.TurnWheel(1);
        window.Frames(240);
        Tap(middle + new Vector2(300, 0));
        window.Frames(600);

        void Tap(Vector2 place)
        {
            Input.PressFinger(0, place);
            // The finger stays down for three frames, so that the game sees the press before the
            // release.
            window.Frames(3);
            Input.ReleaseFinger(0, place);
        }

        void Drag(Vector2 from, Vector2 to)
        {
            Input.PressFinger(0, from);
            // Both ends are included: 61 moves of one frame each, the first at the start and then
            // 10 units apart for the 600 asked for here.
            for (var i = 0; i <= 60; i++)
            {
                Input.MoveFinger(0, Vector2.Lerp(from, to, i / 60f));
                window.Frames(1);
            }
            Input.ReleaseFinger(0, to);
        }
    }
}
