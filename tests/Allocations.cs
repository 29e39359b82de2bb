namespace NightShift;

/// <summary>The one way to ask whether something makes garbage.</summary>
internal static class Allocations
{
    /// <summary>The first runs may fill caches and pools; a hundred more must allocate nothing.</summary>
    internal static void AssertNone(Action work, int warmUps = 1)
    {
        for (var i = 0; i < warmUps; i++)
            work();
        // A thread gets its memory 8 KB at a time. A background collection takes the unused rest away and leaves it counted
        // as allocated. After a collection of our own this thread has no such rest.
        GC.Collect(0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            work();
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Assert.True(bytes == 0, $"A hundred runs allocated {bytes} bytes.");
    }
}
