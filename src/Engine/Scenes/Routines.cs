/*
 * Keeps the unfinished routines and advances them all by the frame's length.
 */
using System.Collections;

namespace NightShift.Engine;

internal static class Routines
{
    private static readonly List<Routine> sRunning = [];

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        // The first step runs inside Start, unless the owner is inactive.
        routine.Advance(0);
        if (!routine.IsDone)
            sRunning.Add(routine);
        return routine;
    }

    internal static void Advance()
    {
        if (sRunning.Count == 0)
            return;
        // The count is taken beforehand, so routines started by a step wait for the next call.
        for (int i = 0, count = sRunning.Count; i < count; i++)
            sRunning[i].Advance(Time.Delta);
        sRunning.RemoveAll(r => r.IsDone);
    }

    internal static void Clear() => sRunning.Clear();
}
