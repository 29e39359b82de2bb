namespace NightShift.Game;

/// <summary>
/// Finds out which of some candidates is nearest on foot, with one path search at a time. It works in passes over all of
/// them; the answer is that of the last finished pass. Of two equally near ones the earlier wins.
/// </summary>
public sealed class NearestByPath
{
    private readonly List<LogicInGame> mWaiting = [];
    private readonly Action<List<LogicInGame>> mFill;
    private readonly Predicate<LogicInGame> mIsValid;
    private readonly Action<KM_Path, LogicInGame> mSearch;
    private LogicInGame? mSearched;

    /// <param name="fill">Lists the candidates of a new pass.</param>
    /// <param name="isValid">Asked when a candidate's turn comes.</param>
    /// <param name="search">Starts the probe's search towards a candidate.</param>
    public NearestByPath(LogicInGame owner, Action<List<LogicInGame>> fill, Predicate<LogicInGame> isValid, Action<KM_Path, LogicInGame> search)
    {
        (mFill, mIsValid, mSearch) = (fill, isValid, search);
        Probe = new KM_Path(owner);
        Shortest = new KM_Path(owner);
    }

    /// <summary>Set its mask and limits.</summary>
    public KM_Path Probe { get; }

    /// <summary>The best path of the running pass.</summary>
    public KM_Path Shortest { get; }

    /// <summary>May have become invalid since its pass.</summary>
    public LogicInGame? Nearest { get; private set; }

    /// <summary>The nearest of the running pass.</summary>
    public LogicInGame? NearestSoFar { get; private set; }

    /// <summary>When a pass has ended, before its <see cref="Shortest"/> path is dropped.</summary>
    public Action? PassEnded { get; set; }

    /// <summary>One that is invalid at its turn gets no second chance in that pass.</summary>
    public bool DropsInvalid { get; init; }

    /// <summary>Drops the last answer; the running pass goes on.</summary>
    public void Forget() => Nearest = null;

    /// <summary>Whether a candidate wins against an equally near earlier one after all.</summary>
    public Predicate<LogicInGame>? WinsTies { get; init; }

    /// <summary>Takes a finished search, or starts the next, or ends the pass and begins another.</summary>
    public void Step()
    {
        if (Probe.HasNonIntermediatePathfind())
        {
            KeepIfShortest();
        }
        else if (!Probe.IsSearchingPathfind() && !SearchNext())
        {
            Nearest = NearestSoFar;
            PassEnded?.Invoke();
            Restart();
        }
    }

    /// <summary>Begins a new pass; the last answer stays.</summary>
    public void Restart()
    {
        DropPass();
        Probe.StopPathfind();
        Shortest.SetLayerMask(Probe.GetLayerMask());
        mFill(mWaiting);
    }

    /// <summary>The pass ends as soon as it can, with nobody but the one being searched for just now.</summary>
    public void DropPass()
    {
        NearestSoFar = null;
        mWaiting.Clear();
        Shortest.StopPathfind();
    }

    /// <summary>The running pass ends with those that it has searched.</summary>
    public void SkipRest() => mWaiting.Clear();

    public void ResetLevel()
    {
        Nearest = NearestSoFar = mSearched = null;
        mWaiting.Clear();
        Probe.ResetLevel();
        Shortest.ResetLevel();
    }

    private bool SearchNext()
    {
        var next = mWaiting.FindIndex(mIsValid);
        if (next < 0)
            return false;
        mSearched = mWaiting[next];
        mWaiting.RemoveAt(next);
        if (DropsInvalid)
            mWaiting.RemoveRange(0, next);
        mSearch(Probe, mSearched);
        return true;
    }

    private void KeepIfShortest()
    {
        var lead = Shortest.GetPathTileLength() - Probe.GetPathTileLength();
        if (!Shortest.HasPathfind() || lead > 0 || (lead == 0 && WinsTies?.Invoke(mSearched!) == true))
        {
            // A copy takes the limit along, and whoever walks it later must not be held to that.
            var limit = Probe.GetMaxTileLength();
            Probe.SetMaxTileLength(-1);
            Shortest.ClonePath(Probe);
            Probe.SetMaxTileLength(limit);
            NearestSoFar = mSearched;
        }
        Probe.StopPathfind();
    }
}
