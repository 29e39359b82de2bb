using System.Diagnostics;

namespace NightShift.Game.Tests;

public class KilledWhileSavingTests
{
    [Fact]
    public void Nothing_that_was_saved_is_lost()
    {
        using var folder = new SaveFolder();
        var random = new Random(7);
        var saved = 0;
        for (var round = 0; round < 20; round++)
        {
            using var saver = Process.Start(new ProcessStartInfo("dotnet", ["exec", typeof(EndlessSaver).Assembly.Location, folder.PathOf("")])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            saver.ErrorDataReceived += static (_, _) => { };
            saver.BeginErrorReadLine();
            var wait = Stopwatch.StartNew();
            TimeSpan? life = null;
            while (saver.StandardOutput.ReadLine() is { } line)
            {
                if (!line.StartsWith("saved "))
                    continue;
                saved = int.Parse(line[6..]);
                life ??= wait.Elapsed + TimeSpan.FromMilliseconds(random.NextDouble() * 20);
                if (wait.Elapsed > life && !saver.HasExited)
                    saver.Kill();
            }
            saver.WaitForExit();

            var found = SaveFolder.Start().GetParvusPoints();
            // The save that was cut off may have made it.
            Assert.InRange(found, saved, saved + 1);
        }
        Assert.Empty(Directory.GetFiles(folder.PathOf(""), "*.damaged*"));
        Assert.True(saved > 20, "the process never got to save");
    }
}
