using NightShift.Engine;

namespace NightShift.Desktop;

/// <summary>Two games on one folder of saves would write over each other's progress, so the first one keeps it to itself.</summary>
internal static class SoleGame
{
    /// <summary>Held until it is disposed or the program ends, however it ends. False when another game has the folder.</summary>
    public static bool TryBegin(out IDisposable? hold)
    {
        hold = null;
        var path = Path.Combine(App.DataFolder, "running");
        try
        {
            Directory.CreateDirectory(App.DataFolder);
            hold = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written there is nothing to lose either.
            return !IsHeld(path);
        }
    }

    /// <summary>It cannot even be read.</summary>
    private static bool IsHeld(string path)
    {
        try
        {
            File.OpenRead(path).Dispose();
            return false;
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
        {
            return trouble is IOException && File.Exists(path);
        }
    }
}
