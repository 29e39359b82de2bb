/*
 * Runs three long trials, each with its own content: random play, kills while saving, and damaged
 * saves. Each entry point builds a trial, runs it to the end and only then reads its findings.
 * Print turns a list of findings into a verdict, and an empty list is the good result.
 */
using NightShift.Engine;
using NightShift.Proofs;
using NightShift.Trials;

namespace NightShift.Bench;

/// <summary>Nothing breaks: the long runs of the trials that the tests run shortly.</summary>
internal static class TrialBench
{
    private const int Frames = 1_000_000;
    private const int Times = 1000;
    private const int KillsAtOnce = 4;

    public static void PlayAtRandom()
    {
        using var content = new BenchContent();
        var levels = Campaign.Levels;
        var trial = new WildTrial(seed: 1, levels);
        trial.Run(Frames);
        Console.WriteLine($"     {trial.Frames} frames of random play in {levels.Count} levels and the menus, {Time.FrameCount} frames in all");
        Print("exceptions", trial.Exceptions);
        Print("logged faults", trial.Faults);
        Print($"states without pause and restart, {trial.Restarts} with", trial.DeadEnds);
        Print("objects that multiply", trial.Growth);
        Print("deaths while a scene held the controls", trial.HelplessDeaths);
        // Compares the sample in the middle of the run with the last one, allowing a tenth more:
        // from 500.0 MB at half time, 550 MB at the end passes and 560 MB does not.
        var (half, end) = (trial.Memory[trial.Memory.Count / 2] / 1e6, trial.Memory[^1] / 1e6);
        Console.WriteLine($"{Verdict(end <= half * 1.1)} memory: {half:0.0} MB at half time, {end:0.0} MB at the end");
    }

    public static void Kill()
    {
        using var content = new BenchContent();
        // Hands the trial one folder for each kill at once, here "1" to "4" below the data folder.
        var trial = new KillTrial([.. Enumerable.Range(1, KillsAtOnce)
            .Select(static i => Directory.CreateDirectory(Path.Combine(App.DataFolder, $"{i}")).FullName)]);
        trial.Run(Times);
        Print($"losses after {Times} kills, {trial.CutOff} of them in the middle of a file", trial.Losses);
    }

    public static void Damage()
    {
        using var content = new BenchContent();
        var trial = new DamageTrial(App.DataFolder);
        // Each damaged file is logged.
        var console = Console.Error;
        Console.SetError(TextWriter.Null);
        trial.Run(Times);
        Console.SetError(console);
        Print($"failures with {Times} damaged saves; {trial.Recovered} recovered, {trial.Told} told", trial.Failures);
    }

    private static void Print(string what, List<string> findings)
    {
        Console.WriteLine($"{Verdict(findings.Count == 0)} {findings.Count} {what}");
        // The count above covers all findings, but the list stops at twenty: 35 findings print 35
        // and then 20 lines.
        foreach (var finding in findings.Take(20))
            Console.WriteLine($"       {finding}");
    }

    private static string Verdict(bool isGood) => isGood ? "ok  " : "BAD ";
}
