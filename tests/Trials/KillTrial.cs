using System.Diagnostics;
using NightShift.Proofs;

namespace NightShift.Trials;

/// <summary>Kills the game while it writes a save, at a level's end and in the options by turns, and starts it again.</summary>
internal sealed class KillTrial(string folder)
{
    private static readonly string[] sFiles = ["Global.save", "Global_Backup.save", "Profile1.save", "Profile1_Backup.save"];

    private readonly Random mChance = new(7);
    private int mSaved;

    /// <summary>Kills that left an unfinished file behind; the others came between two files.</summary>
    public int CutOff { get; private set; }

    public List<string> Losses { get; } = [];

    /// <summary>The program that calls this hands <see cref="EndlessSaver.Word"/> and what follows on to <see cref="EndlessSaver"/>.</summary>
    public void Run(int times)
    {
        SavedProfiles.Write(folder);
        for (var round = 0; round < times; round++)
        {
            Kill(round % 2 == 0 ? "Menu" : Campaign.Levels[0]);
            var unfinished = Directory.GetFiles(folder, "*.new");
            CutOff += unfinished.Length > 0 ? 1 : 0;
            Check(round);
            Array.ForEach(unfinished, File.Delete);
        }
    }

    private void Kill(string place)
    {
        var start = new ProcessStartInfo("dotnet", ["exec", typeof(KillTrial).Assembly.Location, EndlessSaver.Word, folder, place])
        {
            RedirectStandardOutput = true,
        };
        using var game = Process.Start(start)!;
        if (!ReadSaved(game))
            throw new InvalidOperationException("The game never got to save.");
        var unfinished = Path.Combine(folder, sFiles[mChance.Next(sFiles.Length)] + ".new");
        for (var clock = Stopwatch.StartNew(); !File.Exists(unfinished) && clock.Elapsed.TotalSeconds < 10;)
            Thread.Yield();
        Thread.SpinWait(mChance.Next(5000));
        game.Kill();
        while (ReadSaved(game)) { }
        game.WaitForExit();
    }

    private bool ReadSaved(Process game)
    {
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.Split(' ') is not ["saved", var count])
                continue;
            mSaved = int.Parse(count);
            return true;
        }
        return false;
    }

    private void Check(int round)
    {
        var faults = SavedProfiles.StartGame(folder);
        Losses.AddRange(faults.Select(fault => $"round {round}: {fault}"));
        // The save that was cut off may have made it.
        if (EndlessSaver.Count - mSaved is not (0 or 1))
            Losses.Add($"round {round}: {mSaved} was saved, {EndlessSaver.Count} is there");
        if (!SavedProfiles.AreWhole())
            Losses.Add($"round {round}: a profile has changed");
    }
}
