using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>
/// Tells the usual C library of Linux when to give freed memory back: not in play, where fresh memory takes ten times as long
/// to fill as used one, but between scenes and after large pictures.
/// </summary>
internal static class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MappingThreshold = -3;
    private const int MostArenas = -8;

    private static readonly bool sCanBeTold = OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out _);

    internal static void KeepFreedMemory()
    {
        if (!sCanBeTold)
            return;
        _ = SetOption(MappingThreshold, 32 << 20);
        _ = SetOption(TrimThreshold, 128 << 20);
        // Or every thread that has once read a page keeps megabytes of its own.
        _ = SetOption(MostArenas, 1);
    }

    /// <summary>On another thread, for it takes as long as several pictures.</summary>
    internal static void GiveBack()
    {
        if (sCanBeTold)
            ThreadPool.QueueUserWorkItem(static _ => Trim(0));
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int Trim(nuint spare);
}
