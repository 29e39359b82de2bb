using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Play.Tests;

/// <summary>The pointer of the screen that the tests play on. Places are pixels from the window's lower left corner.</summary>
internal sealed class Mouse(string windowTitle, Action runFrame)
{
    private const string LeftButton = "1";

    /// <summary>The button is down for a few frames.</summary>
    internal void Click(Vector2 place)
    {
        MoveTo(place);
        Press();
        Release();
    }

    internal void Drag(Vector2 from, Vector2 to)
    {
        MoveTo(from);
        Press();
        for (var i = 1; i <= 10; i++)
            MoveTo(Vector2.Lerp(from, to, i / 10f));
        Release();
    }

    internal void TurnWheel(bool towardsPlayer)
    {
        Tell("click", towardsPlayer ? "5" : "4");
        Frames(3);
    }

    internal void MoveTo(Vector2 place)
    {
        Tell("search", "--name", $"^{windowTitle}$", "mousemove", "--window", "%1", Number(place.X), Number(Screen.Height - place.Y));
        Frames(2);

        static string Number(float value) => ((int)value).ToString(CultureInfo.InvariantCulture);
    }

    internal void Press()
    {
        Tell("mousedown", LeftButton);
        Frames(3);
    }

    internal void Release()
    {
        Tell("mouseup", LeftButton);
        Frames(3);
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            runFrame();
    }

    private static void Tell(params string[] words)
    {
        using var tool = Process.Start("xdotool", words);
        tool.WaitForExit();
    }
}
