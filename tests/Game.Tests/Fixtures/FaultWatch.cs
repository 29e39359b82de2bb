using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Listens for errors and warnings. At its end the test fails unless they were just the expected ones.</summary>
public sealed class FaultWatch : IDisposable
{
    private readonly List<string> mFaults = [];
    private readonly HashSet<string> mMistakesInFiles = [];
    private readonly List<string> mExpected = [];
    private readonly List<string> mAllowed = [];

    public FaultWatch() => Log.Faulted += Note;

    /// <summary>A fault with these words in it must be logged, before or after this call.</summary>
    public void Expect(string part) => mExpected.Add(part);

    /// <summary>A fault with these words in it may be logged or not.</summary>
    public void Allow(string part) => mAllowed.Add(part);

    /// <summary>The faults so far, each once. Judging them is now up to the caller.</summary>
    public List<string> Take()
    {
        var faults = FindCauses(mFaults);
        mFaults.Clear();
        return faults;
    }

    public void Dispose()
    {
        Log.Faulted -= Note;
        var missing = mExpected.Where(part => !mFaults.Exists(fault => fault.Contains(part))).Select(static part => $"Never logged: {part}");
        Mistakes.AssertNone(FindCauses(mFaults.Where(fault => !mExpected.Exists(fault.Contains))).Concat(missing));
    }

    private void Note(string fault)
    {
        mFaults.Add(fault);
        if (ContentProblems.All.Contains(fault))
            mMistakesInFiles.Add(fault);
    }

    /// <summary>Mistakes in files come alone: whatever else was logged most likely follows from them.</summary>
    private List<string> FindCauses(IEnumerable<string> faults)
    {
        var all = faults.Distinct().Where(fault => !mAllowed.Exists(fault.Contains)).ToList();
        return all.Exists(mMistakesInFiles.Contains) ? all.FindAll(mMistakesInFiles.Contains) : all;
    }
}
