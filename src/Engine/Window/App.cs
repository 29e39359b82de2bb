using System.Diagnostics;

namespace NightShift.Engine;

/// <summary>The running program as the system sees it.</summary>
public static class App
{
    private const string DataFolderVariable = "NIGHTSHIFT_DATA";

    private static string? sDataFolder;

    /// <summary>Pictures a second; 0 or less leaves it to the screen.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    public static bool VSync { get; set; } = true;

    /// <summary>Plays on while another window is in front.</summary>
    public static bool RunInBackground { get; set; } = true;

    public static bool IsCursorVisible { get; set; } = true;

    /// <summary>The window is in front.</summary>
    public static bool IsFocused { get; internal set; } = true;

    public static bool IsQuitting { get; private set; }

    /// <summary>
    /// While it answers true, frames run as fast as they can, with a picture now and then. The game must keep the screen covered:
    /// large textures that are still being read are left out.
    /// </summary>
    public static Func<bool>? IsBusy { get; set; }

    /// <summary>While it answers true, touches and keys mean nothing: a scene fades in, or begins again.</summary>
    public static Func<bool>? IsDeaf { get; set; }

    /// <summary>Asked when the player closes the window. After a no the game ends itself, or says what keeps it.</summary>
    public static Func<bool>? MayClose { get; set; }

    /// <summary>Called before a command goes to another scene, in the middle of this one.</summary>
    public static Action? EndScene { get; set; }

    /// <summary>
    /// Where saved games go; it may not be there yet. The variable NIGHTSHIFT_DATA or the option --data sets another folder.
    /// </summary>
    public static string DataFolder
    {
        get => sDataFolder ??= Environment.GetEnvironmentVariable(DataFolderVariable) is { Length: > 0 } set
            ? Path.GetFullPath(set)
            : Path.Combine(LocalData, "NightShiftIntern");
        set => sDataFolder = Path.GetFullPath(value);
    }

    // On a new account it does not exist yet, and only unverified is it named all the same.
    private static string LocalData =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>Opens a web page in the player's browser; anything but a web address is refused.</summary>
    public static void OpenLink(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("http" or "https"))
        {
            Log.Warning($"'{address}' is not a web address");
            return;
        }
        try
        {
            Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            Log.Warning($"No browser opened {link.AbsoluteUri}: {error.Message}");
        }
    }

    internal static void Reset()
    {
        IsQuitting = false;
        ForgetScene();
        IsCursorVisible = true;
    }

    /// <summary>The next scene may be one that nobody answers for.</summary>
    internal static void ForgetScene()
    {
        IsBusy = IsDeaf = MayClose = null;
        EndScene = null;
    }
}
