using System.Numerics;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>Where the window stands and how large it is: as wished, over the whole screen, and back.</summary>
internal sealed class WindowPlace
{
    // A higher one would push its own title bar off the screen.
    private const float HighestShare = 0.86f;

    private Rectangle mBefore;
    private bool mWasMaximized;

    /// <summary>The size of the window, the mouse and the monitor come in points; only macOS has several pixels to one.</summary>
    internal static float PixelsPerPoint => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;

    internal static bool IsFullScreen => Raylib.IsWindowFullscreen() || Raylib.IsWindowState(ConfigFlags.UndecoratedWindow);

    /// <summary>As large as on a screen that is not scaled. Where that leaves no room for the frame, it fills the screen.</summary>
    internal static void SuitScreen(int width, int height)
    {
        var scale = OperatingSystem.IsMacOS() ? 1 : Raylib.GetWindowScaleDPI().X;
        var screen = MonitorArea(Raylib.GetCurrentMonitor());
        if (width * scale > screen.Width || height * scale > screen.Height * HighestShare)
            Raylib.MaximizeWindow();
        else if (scale != 1)
            Center(new Vector2(width, height) * scale, screen);
    }

    /// <summary>Back from the full screen the window is as it was, whatever size is wished.</summary>
    internal void Change(int width, int height, bool fullScreen)
    {
        if (fullScreen == IsFullScreen)
        {
            if (!fullScreen)
                Raylib.SetWindowSize(width, height);
        }
        else if (fullScreen)
            Fill(MonitorArea(Raylib.GetCurrentMonitor()));
        else
            GoBack();
    }

    private void Fill(Rectangle screen)
    {
        mWasMaximized = Raylib.IsWindowMaximized();
        mBefore = new Rectangle(Raylib.GetWindowPosition(), new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) / PixelsPerPoint);
        // The desktop has to know of it there, or it may never let the player back.
        if (OperatingSystem.IsLinux())
        {
            Raylib.SetWindowSize((int)screen.Width, (int)screen.Height);
            Raylib.ToggleFullscreen();
            return;
        }
        // A window without borders: changing to another program stays quick.
        Raylib.SetWindowState(ConfigFlags.UndecoratedWindow);
        Put(screen);
    }

    private void GoBack()
    {
        if (OperatingSystem.IsLinux())
            Raylib.ToggleFullscreen();
        else
            Raylib.ClearWindowState(ConfigFlags.UndecoratedWindow);
        Put(mBefore);
    }

    private static void Center(Vector2 size, Rectangle screen) => Put(new Rectangle(screen.Position + (screen.Size - size) / 2, size));

    private static void Put(Rectangle place)
    {
        Raylib.SetWindowSize((int)place.Width, (int)place.Height);
        Raylib.SetWindowPosition((int)place.X, (int)place.Y);
    }

    private static Rectangle MonitorArea(int monitor) =>
        new(Raylib.GetMonitorPosition(monitor), Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
}
