namespace NightShift.Engine;

/// <summary>
/// The few of many components that have work in a frame, oldest first. They may join and leave in the middle of a round:
/// it goes as if it asked every one in turn. Those created during a round wait for the next.
/// </summary>
internal sealed class Roster<T> where T : Component
{
    private readonly List<int> mIds = [];
    private readonly List<T> mMembers = [];
    private int mNext;

    // Who has the turn, and the youngest that gets one in this round.
    private int mCurrentId;
    private int mLastId;

    public void Set(T component, bool isMember)
    {
        var place = mIds.BinarySearch(component.Id);
        if (isMember == place >= 0)
            return;
        if (isMember)
        {
            mIds.Insert(~place, component.Id);
            mMembers.Insert(~place, component);
        }
        else
        {
            mIds.RemoveAt(place);
            mMembers.RemoveAt(place);
        }
        if (component.Id <= mCurrentId)
            mNext += isMember ? 1 : -1;
    }

    public void Clear()
    {
        mIds.Clear();
        mMembers.Clear();
    }

    public void BeginRound() => (mNext, mCurrentId, mLastId) = (0, 0, EngineObject.LastId);

    /// <summary>None at the end of the round.</summary>
    public T? Next()
    {
        if (mNext >= mIds.Count || mIds[mNext] > mLastId)
            return null;
        mCurrentId = mIds[mNext];
        return mMembers[mNext++];
    }
}
