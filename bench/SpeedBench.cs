using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Bench;

/// <summary>All ways of all proofs, as on machines and by hands that are not perfect.</summary>
internal static class SpeedBench
{
    private static readonly string[] sUsualSpeeds = ["60", "slow", "hitches", "30"];

    /// <summary>All scenes at the usual speeds, unless some are named; any number is a speed.</summary>
    public static void Run(IReadOnlyCollection<string> names)
    {
        var all = Proof.AllScenes.ToList();
        var scenes = all.Where(names.Contains).ToList();
        var speeds = names.Except([.. scenes, "speeds"]).ToList();
        var ways = (scenes.Count > 0 ? scenes : all).SelectMany(static scene => Proof.Load(scene)!.Ways).ToList();
        foreach (var pace in (speeds.Count > 0 ? speeds : [.. sUsualSpeeds]).ConvertAll(Pace.Read))
        {
            var failures = ways.Select(way => (way, Failure: Play(way, pace))).Where(static played => played.Failure is not null).ToList();
            Console.WriteLine($"{(failures.Count == 0 ? "ok  " : "BAD ")} {pace.Name}: {failures.Count} of {ways.Count} ways fail");
            foreach (var (way, failure) in failures)
                Console.WriteLine($"       {way.Scene} {way.Name}: {failure}");
        }
    }

    /// <summary>None when it goes as written and nothing is logged.</summary>
    private static string? Play(Way way, Pace pace)
    {
        string? fault = null;
        void Note(string text) => fault ??= text;
        using var content = new BenchContent();
        Log.Faulted += Note;
        try
        {
            new Variation(pace.Name, Pace: pace).Play(way);
            return fault;
        }
        catch (ProofFailure failure)
        {
            return failure.Message;
        }
        finally
        {
            Log.Faulted -= Note;
        }
    }
}
