using System.Collections.Concurrent;

namespace NightShift.Engine;

/// <summary>
/// The threads that read pictures. A few of their own, not the runtime's many: each keeps the megabytes that it has once
/// unpacked with.
/// </summary>
internal static class PictureReaders
{
    private const int Count = 4;

    private static readonly BlockingCollection<PictureReading> sWaiting = [];

    static PictureReaders()
    {
        for (var i = 0; i < Count; i++)
            new Thread(Work) { IsBackground = true, Name = "Picture reader" }.Start();
    }

    internal static void Add(PictureReading reading) => sWaiting.Add(reading);

    private static void Work()
    {
        foreach (var reading in sWaiting.GetConsumingEnumerable())
            reading.Read();
    }
}
