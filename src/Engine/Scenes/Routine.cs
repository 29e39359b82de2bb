/*
 * Steps an iterator by elapsed seconds: a yielded float is the wait before the next step, anything
 * else resumes on the next call.
 */
using System.Collections;

namespace NightShift.Engine;

/// <summary>Work of a component that is spread over frames.</summary>
public sealed class Routine
{
    private readonly IEnumerator mSteps;
    private float mWait;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        mSteps = steps;
    }

    public Component Owner { get; }

    public bool IsDone { get; private set; }

    public void Stop() => IsDone = true;

    internal void Advance(float elapsed)
    {
        if (Owner.IsDestroyed)
            IsDone = true;
        // An inactive owner pauses the countdown too.
        if (IsDone || !Owner.Owner.ActiveInHierarchy)
            return;
        // A yielded 0.05 with calls of 0.02 resumes on the third.
        mWait -= elapsed;
        if (mWait > 0)
            return;
        if (!mSteps.MoveNext())
            IsDone = true;
        else
            mWait = mSteps.Current is float seconds ? seconds : 0;
    }
}
