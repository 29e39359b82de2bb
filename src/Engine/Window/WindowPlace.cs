using System.Numerics;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>Where the window stands and how large it is: as wished, over the whole screen, and back.</summary>
internal sealed class WindowPlace
{
    // Of the screen. The rest is for the frame and the bars of the desktop.
    private static readonly Vector2 sLargest = new(0.98f, 0.86f);

    private Rectangle mBefore;
    private Rectangle mFilled;
    private bool mWasMaximized;
    private bool mHadFrame;

    /// <summary>The size of the window, the mouse and the monitor come in points; only macOS has several pixels to one.</summary>
    internal static float PixelsPerPoint => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;

    internal bool IsFullScreen { get; private set; }

    private static Rectangle CurrentScreen
    {
        get
        {
            var monitor = Raylib.GetCurrentMonitor();
            return new(Raylib.GetMonitorPosition(monitor), Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        }
    }

    /// <summary>As large as on a screen that is not scaled. Where that leaves no room for the frame, it fills the screen.</summary>
    internal static void SuitScreen(int width, int height)
    {
        var size = new Vector2(width, height) * (OperatingSystem.IsMacOS() ? 1 : Raylib.GetWindowScaleDPI().X);
        var screen = CurrentScreen;
        var place = InMiddle(size, screen);
        Put(place);
        if (place.Size != size)
            Raylib.MaximizeWindow();
    }

    /// <summary>Windows makes a window smaller that is larger than the screen with its frame, but not one without a frame.</summary>
    internal static void KeepSize(int width, int height)
    {
        const float highestWithFrame = 0.95f;
        var screen = CurrentScreen;
        if (!OperatingSystem.IsWindows() || (width <= screen.Width && height <= screen.Height * highestWithFrame))
            return;
        Raylib.SetWindowState(ConfigFlags.UndecoratedWindow);
        Put(new(screen.Position, width, height));
    }

    /// <summary>Back from the full screen the window is as it was, whatever size is wished.</summary>
    internal void Change(int width, int height, bool fullScreen)
    {
        if (fullScreen && !IsFullScreen)
        {
            // Linux desktops remember that themselves. Elsewhere a maximised window would leave room for the task bar.
            mWasMaximized = Raylib.IsWindowMaximized() && !OperatingSystem.IsLinux();
            if (mWasMaximized)
                Raylib.RestoreWindow();
            mHadFrame = !Raylib.IsWindowState(ConfigFlags.UndecoratedWindow);
            mBefore = new(Raylib.GetWindowPosition(), new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) / PixelsPerPoint);
            Fill(CurrentScreen);
        }
        else if (!fullScreen && IsFullScreen)
        {
            LeaveFullScreen();
            Put(mBefore);
            if (mWasMaximized)
                Raylib.MaximizeWindow();
        }
        else if (!fullScreen)
            Raylib.SetWindowSize(width, height);
    }

    /// <summary>The screen that the window fills may be unplugged, or change its size.</summary>
    internal void FollowScreen()
    {
        // A minimised window stands nowhere.
        if (!IsFullScreen || Raylib.IsWindowMinimized())
            return;
        var screen = CurrentScreen;
        if (screen.Equals(mFilled))
            return;
        mBefore = InMiddle(mBefore.Size, screen);
        LeaveFullScreen();
        Fill(screen);
    }

    private void Fill(Rectangle screen)
    {
        (mFilled, IsFullScreen) = (screen, true);
        if (OperatingSystem.IsLinux())
        {
            // The desktop has to know of it, or it may never let the player back. Another size would change the monitor's resolution.
            // The place stays: GNOME would take a window for full screen that comes back to the corner in this size.
            Raylib.SetWindowSize((int)screen.Width, (int)screen.Height);
            Raylib.ToggleFullscreen();
        }
        else
        {
            // A window without borders: changing to another program stays quick.
            Raylib.SetWindowState(ConfigFlags.UndecoratedWindow);
            Put(screen);
        }
    }

    private void LeaveFullScreen()
    {
        IsFullScreen = false;
        if (OperatingSystem.IsLinux())
            Raylib.ToggleFullscreen();
        else if (mHadFrame)
            Raylib.ClearWindowState(ConfigFlags.UndecoratedWindow);
    }

    private static Rectangle InMiddle(Vector2 size, Rectangle screen)
    {
        size = Vector2.Min(size, screen.Size * sLargest);
        return new(screen.Position + (screen.Size - size) / 2, size);
    }

    private static void Put(Rectangle place)
    {
        Raylib.SetWindowSize((int)place.Width, (int)place.Height);
        Raylib.SetWindowPosition((int)place.X, (int)place.Y);
    }
}
