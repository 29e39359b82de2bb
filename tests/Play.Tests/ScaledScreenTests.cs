using System.Diagnostics;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Play.Tests;

/// <summary>The screen of many laptops, on which the system draws everything half as large again.</summary>
public sealed class ScaledScreenTests : IDisposable
{
    private const string Title = "Scaled";

    public ScaledScreenTests() => SetDpi(144);

    public void Dispose()
    {
        SetDpi(96);
        GameLoop.Reset();
    }

    [Theory]
    [InlineData(true, 960, 540)]
    [InlineData(false, 640, 360)]
    public void The_pointer_is_right_in_any_window_and_a_named_size_holds(bool suitsScreen, int width, int height)
    {
        GameLoop.Reset();
        using var window = new GameWindow(Title, 640, 360, suitsScreen: suitsScreen);
        AssertPointsRight(window, width, height);
        Screen.SetResolution(width, height, fullScreen: true);
        AssertPointsRight(window, 1280, 720);
        Screen.SetResolution(1280, 720, fullScreen: false);
        AssertPointsRight(window, width, height);
        Screen.SetResolution(700, 400, fullScreen: false);
        AssertPointsRight(window, 700, 400);
    }

    private static void AssertPointsRight(GameWindow window, int width, int height)
    {
        // The window system takes its time.
        for (var i = 0; i < 100 && (Screen.Width, Screen.Height) != (width, height); i++)
            window.RunOnce();
        Assert.Equal((width, height), (Screen.Width, Screen.Height));
        var corner = new Vector2(width - 20, 20);
        var mouse = new Mouse(Title, window.RunOnce);
        for (var i = 0; i < 10 && Input.MousePosition != corner; i++)
        {
            mouse.MoveTo(corner - Vector2.One);
            mouse.MoveTo(corner);
        }
        Assert.Equal(corner, Input.MousePosition);
    }

    private static void SetDpi(int dpi)
    {
        using var tool = Process.Start(new ProcessStartInfo("xrdb", ["-merge"]) { RedirectStandardInput = true })!;
        tool.StandardInput.WriteLine($"Xft.dpi: {dpi}");
        tool.StandardInput.Close();
        tool.WaitForExit();
    }
}
