using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Bench;

/// <summary>All ways of all proofs, as on machines and by hands that are not perfect.</summary>
internal static class SpeedBench
{
    private static readonly string[] sSpeeds = ["60", "slow", "hitches", "30"];

    /// <summary>All scenes and speeds, unless some are named.</summary>
    public static void Run(IReadOnlyCollection<string> names)
    {
        var ways = Chosen(Proof.AllScenes).SelectMany(static scene => Proof.Load(scene)!.Ways).ToList();
        foreach (var speed in Chosen(sSpeeds))
        {
            var failures = ways.Select(way => (way, Failure: Play(way, Pace.Read(speed)))).Where(static played => played.Failure is not null).ToList();
            Console.WriteLine($"{(failures.Count == 0 ? "ok  " : "BAD ")} {speed}: {failures.Count} of {ways.Count} ways fail");
            foreach (var (way, failure) in failures)
                Console.WriteLine($"       {way.Scene} {way.Name}: {failure}");
        }

        IEnumerable<string> Chosen(IEnumerable<string> all) => all.Any(names.Contains) ? all.Where(names.Contains) : all;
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
