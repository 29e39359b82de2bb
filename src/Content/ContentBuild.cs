/*
 * Gathers the steps of every content kind, adds a plain copy for files that none of them converts,
 * and builds those that no longer match the record of the last run. Run first sorts the steps in
 * parallel: unchanged ones go straight into the new record, stale ones into a queue that is then
 * built in parallel. Last, it deletes files that only the old record names and saves the new one.
 * The threads share the new record and the error list, each guarded by a lock on itself.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace NightShift.Content;

/// <summary>Runs the steps whose inputs changed, side by side, and removes what no step makes any more.</summary>
public sealed class ContentBuild(ContentFolder content, string outputRoot, IReadOnlyList<IContentKind> kinds)
{
    private string RecordPath => Path.Combine(outputRoot, ".record");

    /// <summary>Told of each step that was built, and of how many are left.</summary>
    public Action<string, int>? Progress { get; init; }

    public int Built { get; private set; }
    /// <summary>
    /// Counts every step found, also those that are up to date or left out by the pattern.
    /// </summary>
    public int Total { get; private set; }

    /// <summary>Returns every mistake found. A step with mistakes is tried again by the next build.</summary>
    public IReadOnlyList<ContentError> Run(string? only = null)
    {
        Directory.CreateDirectory(outputRoot);
        var steps = FindSteps();
        var record = BuildRecord.Load(RecordPath);
        var next = new BuildRecord();
        var errors = new List<ContentError>();
        Total = steps.Count;

        var stale = new ConcurrentQueue<(IContentStep Step, string Key)>();
        Parallel.ForEach(steps, step =>
        {
            record.Steps.TryGetValue(step.Name, out BuildRecord.Entry? known);
            if (only != null && !step.Name.Contains(only, StringComparison.OrdinalIgnoreCase))
            {
                // A step outside the pattern carries its old entry over unchecked. Without the
                // entry, the clean-up below would delete its files.
                if (known != null)
                    lock (next)
                        next.Steps[step.Name] = known;
                return;
            }
            string key = KeyOf(step);
            // The same key is not enough: a step is also stale when one of its recorded files has
            // gone from the output folder.
            if (known == null || known.Key != key || !known.Files.All(f => File.Exists(Path.Combine(outputRoot, f))))
                stale.Enqueue((step, key));
            else
                lock (next)
                    next.Steps[step.Name] = known;
        });

        // One at a time to each thread: the slow steps stand side by side in the list.
        var cores = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        Parallel.ForEach(Partitioner.Create(stale, EnumerablePartitionerOptions.NoBuffering), cores, work =>
        {
            if (Build(work.Step, work.Key, record.Steps.GetValueOrDefault(work.Step.Name), errors) is { } built)
                lock (next)
                    next.Steps[work.Step.Name] = built;
            // Enumerating the queue does not empty it, so its count stays that of all stale steps:
            // with 10 stale and 3 built, 7 are left.
            Progress?.Invoke(work.Step.Name, stale.Count - Built);
        });

        // Compares files, not steps, so a file that moved from one step to another stays.
        var kept = next.Steps.Values.SelectMany(e => e.Files).ToHashSet();
        foreach (string old in record.Steps.Values.SelectMany(e => e.Files).Where(f => !kept.Contains(f)))
            File.Delete(Path.Combine(outputRoot, old));
        // Saved after everything else: if the run breaks off earlier, the old record still stands
        // and the changed steps are stale again next time.
        next.Save(RecordPath);
        return [.. errors.OrderBy(e => e.File, StringComparer.Ordinal).ThenBy(e => e.Line)];
    }

    private List<IContentStep> FindSteps()
    {
        var steps = kinds.SelectMany(k => k.FindSteps(content)).ToList();
        // Only converted files are taken. An input that a step does not list there gets a copy
        // step as well.
        var taken = steps.SelectMany(s => s.Converted).ToHashSet();
        steps.AddRange(content.Files.Where(f => !taken.Contains(f) && !IsOnlyForBuilding(f)).Select(f => new CopyStep(content.Relative(f), f)));
        return steps;
    }

    private static bool IsOnlyForBuilding(string file) => Path.GetFileName(file) is "package.json" or "package-lock.json";

    /// <summary>
    /// Returns the entry for the new record. After a mistake that is the earlier entry's file list,
    /// which keeps those files from the clean-up, or null if the step has no earlier entry.
    /// </summary>
    private BuildRecord.Entry? Build(IContentStep step, string key, BuildRecord.Entry? before, List<ContentError> errors)
    {
        var output = new StepOutput(outputRoot);
        try
        {
            step.Build(output);
        }
        catch (ContentError error)
        {
            // A thrown mistake ends the step but joins those it had already reported, so both
            // kinds are treated alike.
            output.Report(error);
        }
        lock (errors)
        {
            Built++;
            errors.AddRange(output.Errors);
        }
        // After a mistake the game keeps what was there before, and the next build tries again.
        return output.Errors.Count == 0 ? new(key, [.. output.Files]) : before == null ? null : before with { Key = "" };
    }

    /// <summary>
    /// Hashes the step's type, version and excerpt, then the relative path and content hash of each
    /// input in order. A renamed input therefore changes the key as much as an edited one, while
    /// moving the whole project does not.
    /// </summary>
    private string KeyOf(IContentStep step)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes($"{step.GetType().Name} {step.Version}{step.Excerpt}"));
        foreach (string input in step.Inputs)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(content.Relative(input)));
            hash.AppendData(SHA256.HashData(File.ReadAllBytes(input)));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
