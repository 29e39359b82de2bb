using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>
/// When the graphics library gets no window it only logs that, goes on and brings the program down. So its log is read
/// while the window opens.
/// </summary>
public static unsafe class WindowFailure
{
    // The numbers stand for no OpenGL, one that is too old, and none for this screen. The last two have a window, but cannot draw in it.
    private static readonly string[] sWithoutOpenGl =
    [
        "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545", "GLFW: Failed to initialize Window",
        "Failed to make context current", "PLATFORM: Failed to initialize graphics device",
    ];

    /// <summary>Told why there is no window. It has to end the program, which otherwise prints the reason and ends by itself.</summary>
    public static event Action<string>? Happened;

    internal static void Watch(Action open)
    {
        if (!GameWindow.HasScreen)
            Tell("There is no screen here: DISPLAY is not set.");
        Raylib.SetTraceLogCallback(&Read);
        open();
        Raylib.SetTraceLogCallback(null);
    }

    private static void Tell(string reason)
    {
        if (Happened is null)
        {
            Console.Error.WriteLine(reason);
            Environment.Exit(1);
        }
        Happened(reason);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Read(int level, sbyte* text, sbyte* values)
    {
        var line = Logging.GetLogMessage((nint)text, (nint)values);
        if (line == "GLFW: Failed to initialize GLFW")
            Tell($"The screen '{Environment.GetEnvironmentVariable("DISPLAY")}' cannot be reached.");
        else if (Array.Exists(sWithoutOpenGl, line.Contains))
            Tell("No window could be opened. The game needs a graphics driver with OpenGL 3.3.");
    }
}
