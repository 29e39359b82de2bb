using System.ComponentModel;
using System.Diagnostics;

namespace NightShift.Content;

/// <summary>The program that packs sounds.</summary>
public static class Ffmpeg
{
    /// <summary>False when it is missing or fails.</summary>
    public static bool Run(IEnumerable<string> arguments)
    {
        try
        {
            using Process process = Process.Start("ffmpeg", arguments);
            process.WaitForExit();
            return process.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
