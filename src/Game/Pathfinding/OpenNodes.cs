using System.Runtime.CompilerServices;
using static NightShift.Game.PathfindingModule;

namespace NightShift.Game;

/// <summary>
/// The tiles that a search has opened and not yet taken: the lowest score first, of equal ones that opened first.
/// A search spreads almost evenly, so a newcomer belongs near the end, and keeping them sorted costs less than a heap.
/// </summary>
internal sealed class OpenNodes
{
    // Numbers stand for the nodes while they are sorted: they are cheaper to move than references.
    private readonly List<PathfindingNodeInfo> mOpened = [];
    private (float Score, int Number)[] mSorted = new (float, int)[256];
    private int mTaken;

    public bool IsEmpty => mTaken == mOpened.Count;

    public void Clear()
    {
        mOpened.Clear();
        mTaken = 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(PathfindingNodeInfo node)
    {
        var number = node.openedAfter = mOpened.Count;
        mOpened.Add(node);
        if (number == mSorted.Length)
            Array.Resize(ref mSorted, 2 * number);
        MoveUp(number, node.f_score, number);
    }

    /// <summary>After the score of an open node has fallen.</summary>
    public void Promote(PathfindingNodeInfo node)
    {
        var place = mOpened.Count - 1;
        while (mSorted[place].Number != node.openedAfter)
            place--;
        MoveUp(place, node.f_score, node.openedAfter);
    }

    public PathfindingNodeInfo TakeBest() => mOpened[mSorted[mTaken++].Number];

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void MoveUp(int place, float score, int number)
    {
        var sorted = mSorted;
        for (; place > mTaken; place--)
        {
            var ahead = sorted[place - 1];
            if (ahead.Score < score || (ahead.Score == score && ahead.Number < number))
                break;
            sorted[place] = ahead;
        }
        sorted[place] = (score, number);
    }
}
