namespace NightShift.Game;

/// <summary>Requests that wait for the <see cref="PathfindingModule"/>, each at most once.</summary>
internal sealed class PathQueue
{
    private readonly List<KM_Path> mOrder = [];
    private readonly HashSet<KM_Path> mMembers = [];

    public int Count => mOrder.Count;

    public KM_Path this[int index] => mOrder[index];

    public bool Contains(KM_Path aPath) => mMembers.Contains(aPath);

    /// <summary>Before the first one whose priority, given first, has to wait behind that of the newcomer.</summary>
    public void Insert(KM_Path aPath, Func<int, int, bool> aHasToWait)
    {
        if (!mMembers.Add(aPath))
            return;
        var place = 0;
        while (place < mOrder.Count && !aHasToWait(mOrder[place].mPriority, aPath.mPriority))
            place++;
        mOrder.Insert(place, aPath);
    }

    public void Remove(KM_Path aPath)
    {
        if (mMembers.Remove(aPath))
            mOrder.Remove(aPath);
    }

    public void Clear()
    {
        mOrder.Clear();
        mMembers.Clear();
    }
}
