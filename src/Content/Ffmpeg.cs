using System.ComponentModel;
using System.Diagnostics;

namespace NightShift.Content;

/// <summary>The program that packs sounds and videos.</summary>
public static class Ffmpeg
{
    /// <summary>Writes to it and reads what it answers; false when it is missing or fails.</summary>
    public static bool Run(IEnumerable<string> arguments, Action<Stream> write, Stream? answer)
    {
        var info = new ProcessStartInfo("ffmpeg")
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            UseShellExecute = false,
        };
        foreach (string argument in arguments)
            info.ArgumentList.Add(argument);
        try
        {
            using Process process = Process.Start(info)!;
            process.ErrorDataReceived += (_, line) =>
            {
                if (!string.IsNullOrEmpty(line.Data))
                    Console.Error.WriteLine($"ffmpeg: {line.Data}");
            };
            process.BeginErrorReadLine();
            Task reading = Task.Run(() => process.StandardOutput.BaseStream.CopyTo(answer ?? Stream.Null));
            try
            {
                write(process.StandardInput.BaseStream);
                process.StandardInput.Close();
            }
            catch (IOException)
            {
                // It gave up before it had read everything; its exit code says so too.
            }
            reading.Wait();
            process.WaitForExit();
            return process.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
