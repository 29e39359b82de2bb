namespace NightShift.Engine;

/// <summary>The picture's size and sharpness. Without a window it keeps what a test sets.</summary>
public static class Screen
{
    private const float UsualDpi = 100;

    /// <summary>Width in pixels.</summary>
    public static int Width { get; private set; } = 1280;

    public static int Height { get; private set; } = 720;

    public static float Aspect => (float)Width / Height;

    /// <summary>Pixels in an inch; that of a usual monitor where the system tells none.</summary>
    public static float Dpi { get; private set; } = UsualDpi;

    public static bool IsFullScreen { get; private set; }

    /// <summary>Whoever started the game has named size or full screen: a wish that was saved has to wait.</summary>
    public static bool IsGiven { get; set; }

    /// <summary>After the size or the full-screen state has changed, between two frames.</summary>
    public static event Action? Changed;

    /// <summary>Asks the window for another size; without one it holds at once.</summary>
    public static void SetResolution(int width, int height, bool fullScreen)
    {
        if (Wished is { } window)
            window(width, height, fullScreen);
        else
            Report(width, height, Dpi, fullScreen);
    }

    /// <summary>The window that carries out size changes.</summary>
    internal static Action<int, int, bool>? Wished { get; set; }

    /// <summary>What the window has become.</summary>
    internal static void Report(int width, int height, float dpi, bool fullScreen)
    {
        if (width <= 0 || height <= 0)
            return;
        dpi = dpi > 0 ? dpi : UsualDpi;
        if ((width, height, dpi, fullScreen) == (Width, Height, Dpi, IsFullScreen))
            return;
        (Width, Height, Dpi, IsFullScreen) = (width, height, dpi, fullScreen);
        Changed?.Invoke();
    }
}
