using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace NightShift.Desktop;

/// <summary>The system's own message box, for when the game cannot show anything. Who starts it by a click sees no console.</summary>
internal static class SystemBox
{
    private const uint ErrorInFront = 0x10 | 0x40000;

    public static void Show(string title, string text)
    {
        if (OperatingSystem.IsWindows())
            _ = MessageBoxW(0, text, title, ErrorInFront);
        else if (OperatingSystem.IsMacOS())
            Run("/usr/bin/osascript", "-e", "on run said", "-e", "display alert (item 1 of said) message (item 2 of said)", "-e", "end run", title, text);
        else
            _ = Run("zenity", "--error", "--no-markup", "--title", title, "--text", text)
                || Run("kdialog", "--title", title, "--error", text)
                || Run("xmessage", "-center", "-title", title, text);
    }

    /// <summary>False when there is no such program.</summary>
    private static bool Run(string program, params string[] arguments)
    {
        try
        {
            using var box = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true })!;
            box.StandardError.ReadToEnd();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    private static extern int MessageBoxW(nint owner, string text, string title, uint kind);
}
