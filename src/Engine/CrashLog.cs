using System.Reflection;
using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>What is known of an exception that nobody caught, in a file that a player can send us.</summary>
public static class CrashLog
{
    /// <summary>Answers the file: in the data folder, else among the temporary files; none when neither can be written.</summary>
    public static string? Write(object exception)
    {
        var text = $"""
            {DateTimeOffset.Now:yyyy-MM-dd HH:mm:ss zzz}
            version {typeof(CrashLog).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion}
            {RuntimeInformation.OSDescription}, {RuntimeInformation.FrameworkDescription}
            scene '{Scenes.ActiveName}', frame {Time.FrameCount}
            {exception}


            """;
        return TryAppend(() => Directory.CreateDirectory(App.DataFolder), text)
            ?? TryAppend(() => Directory.CreateTempSubdirectory("NightShiftIntern-"), text);
    }

    private static string? TryAppend(Func<DirectoryInfo> makeFolder, string text)
    {
        try
        {
            var file = Path.Combine(makeFolder().FullName, "crash.log");
            File.AppendAllText(file, text);
            return file;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
