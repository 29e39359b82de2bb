using System.Diagnostics;
using NightShift.Proofs;

namespace NightShift.Trials;

/// <summary>
/// Kills the game while it writes a save, at a level's exit and in the options by turns, and starts it again. There is a game for
/// each folder, and they run side by side.
/// </summary>
internal sealed class KillTrial(params string[] folders)
{
    private static readonly string[] sFiles = ["Global.save", "Global_Backup.save", "Profile1.save", "Profile1_Backup.save"];

    private readonly Random mChance = new(7);

    /// <summary>Kills that left an unfinished file behind; the others came between two files.</summary>
    public int CutOff { get; private set; }

    public List<string> Losses { get; } = [];

    /// <summary>The program that calls this hands <see cref="EndlessSaver.Word"/> and what follows on to <see cref="EndlessSaver"/>.</summary>
    public void Run(int times)
    {
        Array.ForEach(folders, SavedProfiles.Write);
        foreach (var (turn, rounds) in Enumerable.Range(0, times).Chunk(folders.Length).Index())
        {
            var place = turn % 2 == 0 ? "Menu" : Campaign.Levels[0];
            var kills = folders.Take(rounds.Length).Select(folder => StartKill(folder, place)).ToArray();
            // This program has room for one game at a time.
            foreach (var (i, kill) in kills.Index())
                Check(rounds[i], folders[i], kill.Result);
        }
    }

    private Task<int> StartKill(string folder, string place)
    {
        var (file, delay) = (sFiles[mChance.Next(sFiles.Length)], mChance.Next(5000));
        return Task.Factory.StartNew(() => Kill(folder, place, file, delay), TaskCreationOptions.LongRunning);
    }

    /// <summary>Answers the last count that the game had saved.</summary>
    private static int Kill(string folder, string place, string file, int delay)
    {
        var start = new ProcessStartInfo("dotnet", ["exec", typeof(KillTrial).Assembly.Location, EndlessSaver.Word, folder, place])
        {
            RedirectStandardOutput = true,
        };
        using var game = Process.Start(start)!;
        var saved = ReadSaved(game) ?? throw new InvalidOperationException("The game never got to save.");
        var unfinished = Path.Combine(folder, file + ".new");
        for (var clock = Stopwatch.StartNew(); !File.Exists(unfinished) && clock.Elapsed.TotalSeconds < 10;)
            Thread.Yield();
        Thread.SpinWait(delay);
        if (game.HasExited)
            throw new InvalidOperationException("The game ended by itself.");
        game.Kill();
        while (ReadSaved(game) is { } later)
            saved = later;
        game.WaitForExit();
        return saved;
    }

    private static int? ReadSaved(Process game)
    {
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.Split(' ') is ["saved", var count])
                return int.Parse(count);
        }
        return null;
    }

    private void Check(int round, string folder, int saved)
    {
        var unfinished = Directory.GetFiles(folder, "*.new");
        CutOff += unfinished.Length > 0 ? 1 : 0;
        var faults = SavedProfiles.StartGame(folder);
        Losses.AddRange(faults.Select(fault => $"round {round}: {fault}"));
        // The save that was cut off may have made it.
        if (EndlessSaver.Count - saved is not (0 or 1))
            Losses.Add($"round {round}: {saved} was saved, {EndlessSaver.Count} is there");
        if (!SavedProfiles.AreWhole())
            Losses.Add($"round {round}: a profile has changed");
        Array.ForEach(unfinished, File.Delete);
    }
}
