using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Listens for errors and warnings. At its end the test fails unless they were just the expected ones.</summary>
public sealed class FaultWatch : IDisposable
{
    private readonly List<string> mFaults = [];
    private readonly List<string> mExpected = [];
    private readonly List<string> mAllowed = [];

    public FaultWatch() => Log.Faulted += mFaults.Add;

    /// <summary>A fault with these words in it must be logged, before or after this call.</summary>
    public void Expect(string part) => mExpected.Add(part);

    /// <summary>A fault with these words in it may be logged or not.</summary>
    public void Allow(string part) => mAllowed.Add(part);

    /// <summary>The faults so far, each once. Judging them is now up to the caller.</summary>
    public List<string> Take()
    {
        var faults = mFaults.Distinct().Where(fault => !mAllowed.Exists(fault.Contains)).ToList();
        mFaults.Clear();
        return faults;
    }

    public void Dispose()
    {
        Log.Faulted -= mFaults.Add;
        var faults = Take();
        var missing = mExpected.Where(part => !faults.Exists(fault => fault.Contains(part))).Select(static part => $"Never logged: {part}");
        Mistakes.AssertNone(faults.Where(fault => !mExpected.Exists(fault.Contains)).Concat(missing));
    }
}
