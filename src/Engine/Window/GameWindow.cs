using System.Diagnostics;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>The game on a real screen: input in, frames run, picture out.</summary>
public sealed class GameWindow : IDisposable
{
    private const double LongestBusyTime = 0.15;

    private readonly SceneDrawer mDrawer;
    private readonly WindowPlace mPlace = new();
    private readonly Stopwatch mClock = Stopwatch.StartNew();
    private double mLastFrame;
    private double mNextPicture;
    private double mNextStill;
    private double mNextLookAtMonitor;
    private float mMonitorDpi;
    private bool mIsPaused;
    private bool mWasFocused;

    /// <summary>Without one, no window may even be tried: the system's part of it would bring the program down.</summary>
    public static bool HasScreen => !OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));

    private static PictureArea Area => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    /// <param name="suitsScreen">It becomes larger on a scaled screen, and fills one that is too small for it.</param>
    public GameWindow(string title, int width = 1280, int height = 720, bool fullScreen = false, bool suitsScreen = false)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Else the library itself would stop a minimised window, before the game and its sound could be paused.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow;
        // A fine screen shows all its pixels. Elsewhere that comes by itself, and the library would scale the mouse.
        if (OperatingSystem.IsMacOS())
            flags |= ConfigFlags.HighDpiWindow;
        Raylib.SetConfigFlags(App.VSync ? flags | ConfigFlags.VSyncHint : flags);
        WindowFailure.Watch(() => Raylib.InitWindow(width, height, title));
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("No window could be opened: is there a screen?");
        PadFirmware.Learn();
        ShortClicks.Forget();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        Screen.Wished = mPlace.Change;
        if (suitsScreen)
            WindowPlace.SuitScreen(width, height);
        else
            WindowPlace.KeepSize(width, height);
        if (fullScreen)
            mPlace.Change(width, height, fullScreen: true);
        ReportScreen();
        mDrawer = new SceneDrawer();
        SoundEngine.OpenDevice();
        VideoPlayer.ShowsPictures = true;
        Time.HasWindow = true;
    }

    /// <summary>Calls to the graphics card for the last picture.</summary>
    public int DrawCallCount => mDrawer.CallCount;

    public GpuTextures Textures => mDrawer.Textures;

    /// <summary>A PNG file for the title bar and the task bar. On macOS the app's bundle has the icon.</summary>
    public static void SetIcon(string path)
    {
        if (OperatingSystem.IsMacOS() || !File.Exists(path))
            return;
        var image = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(path));
        Raylib.SetWindowIcon(image);
        Raylib.UnloadImage(image);
    }

    /// <summary>One picture, and the frames up to it; while the game is busy, as many as fit in between.</summary>
    public void RunOnce()
    {
        Raylib.PollInputEvents();
        if (Raylib.WindowShouldClose())
            Close();
        ReportScreen();
        FollowFocus();
        if (mIsPaused)
        {
            ShortClicks.Forget();
            ShowStill();
            Thread.Sleep(50);
            mLastFrame = mClock.Elapsed.TotalSeconds;
            return;
        }
        WindowInput.Read(Area);
        GameLoop.RunToPicture(TakeElapsed());
        var busyUntil = mClock.Elapsed.TotalSeconds + LongestBusyTime;
        while (App.IsBusy?.Invoke() == true && !App.IsQuitting && mClock.Elapsed.TotalSeconds < busyUntil)
            GameLoop.RunFrame(TakeElapsed());
        Show(1.0 / App.TargetFrameRate);
    }

    /// <summary>From now on no real clock has a say in the game.</summary>
    internal void StartRehearsal(bool isHurried)
    {
        Time.HasWindow = false;
        if (isHurried)
            SoundEngine.CloseDevice();
    }

    /// <summary>In the middle of a rehearsal: plays as for a player, who has to wait for files.</summary>
    public void RunByTheClockUntil(Func<bool> isDone)
    {
        Time.HasWindow = true;
        while (!isDone())
            RunOnce();
        Time.HasWindow = false;
    }

    /// <summary>One frame of that length, deaf to the real mouse and keys.</summary>
    internal void RunRehearsed(float frameTime, bool isShown)
    {
        GameLoop.RunToPicture(frameTime);
        if (!isShown || App.IsBusy?.Invoke() == true)
            return;
        Raylib.PollInputEvents();
        if (Raylib.WindowShouldClose())
            throw new OperationCanceledException("The window was closed.");
        Show(frameTime);
    }

    /// <summary>Draws what shows now into a PNG file; throws when that cannot be written.</summary>
    public void SavePicture(string path) => File.WriteAllBytes(path, TakeSnapshot().ToPng());

    /// <summary>What shows now, bars included.</summary>
    public unsafe Snapshot TakeSnapshot()
    {
        var area = Area;
        mDrawer.Draw(area);
        var pixels = Rlgl.ReadScreenPixels(area.Width, area.WindowHeight);
        var copy = new ReadOnlySpan<byte>(pixels, area.Width * area.WindowHeight * 4).ToArray();
        Raylib.MemFree(pixels);
        return new Snapshot(area.Width, area.WindowHeight, copy);
    }

    public void Dispose()
    {
        Screen.Wished = null;
        VideoPlayer.ShowsPictures = false;
        Time.HasWindow = false;
        SoundEngine.CloseDevice();
        mDrawer.Dispose();
        Raylib.CloseWindow();
    }

    /// <param name="seconds">Until the next picture may follow.</param>
    private void Show(double seconds)
    {
        ShowPicture();
        WaitForNextPicture(seconds);
    }

    // Another window that was moved across may have wiped the picture out. Often enough for that, and the processor rests.
    private void ShowStill()
    {
        if (Raylib.IsWindowMinimized() || mClock.Elapsed.TotalSeconds < mNextStill)
            return;
        mNextStill = mClock.Elapsed.TotalSeconds + 0.25;
        ShowPicture();
    }

    private void ShowPicture()
    {
        mDrawer.Draw(Area);
        Raylib.SwapScreenBuffer();
    }

    // Where the screen sets no pace, a clock does; a late picture does not hurry the next ones.
    private void WaitForNextPicture(double seconds)
    {
        if (App.TargetFrameRate <= 0)
            return;
        var now = mClock.Elapsed.TotalSeconds;
        var wait = mNextPicture - now;
        if (wait > 0)
            Raylib.WaitTime(wait);
        mNextPicture = Math.Max(mNextPicture, now) + seconds;
    }

    private float TakeElapsed()
    {
        var now = mClock.Elapsed.TotalSeconds;
        var elapsed = now - mLastFrame;
        mLastFrame = now;
        // Measured times tremble around the true length of a picture, which shows when things glide.
        var steady = App.TargetFrameRate > 0 ? 1.0 / App.TargetFrameRate : elapsed;
        return (float)(Math.Abs(elapsed - steady) < steady * 0.2 ? steady : elapsed);
    }

    private static void Close()
    {
        if (App.MayClose?.Invoke() != false)
            App.Quit();
        else if (Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
        else
            Raylib.SetWindowFocused();
    }

    private void FollowFocus()
    {
        // A screen without a window manager gives nobody the focus: the game plays there all the same.
        mWasFocused |= Raylib.IsWindowFocused();
        var isFocused = !mWasFocused || Raylib.IsWindowFocused();
        if (isFocused != App.IsFocused)
        {
            App.IsFocused = isFocused;
            if (!isFocused)
                Input.ReleaseAll();
        }
        var isPaused = (!isFocused && !App.RunInBackground) || Raylib.IsWindowMinimized();
        if (isPaused != mIsPaused)
        {
            mIsPaused = isPaused;
            GameLoop.Pause(isPaused);
        }
        // The game draws its own pointer only while it runs.
        var isCursorVisible = App.IsCursorVisible || mIsPaused;
        if (Raylib.IsCursorHidden() == isCursorVisible)
        {
            if (isCursorVisible)
                Raylib.ShowCursor();
            else
                Raylib.HideCursor();
        }
    }

    private void ReportScreen()
    {
        // The system takes its time to tell of a monitor, and hardly any window moves to another one.
        if (mClock.Elapsed.TotalSeconds >= mNextLookAtMonitor)
        {
            mNextLookAtMonitor = mClock.Elapsed.TotalSeconds + 1;
            mPlace.FollowScreen();
            var monitor = Raylib.GetCurrentMonitor();
            var inches = Raylib.GetMonitorPhysicalWidth(monitor) / 25.4f;
            mMonitorDpi = inches > 0 ? Raylib.GetMonitorWidth(monitor) / inches : 0;
        }
        Screen.Report(Area.Width, Area.Height, mMonitorDpi * WindowPlace.PixelsPerPoint, mPlace.IsFullScreen);
    }
}
