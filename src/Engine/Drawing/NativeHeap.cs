using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>
/// Tells the usual C library of Linux when to give freed memory back: not in play, where fresh memory takes ten times as long
/// to fill as used one, but between scenes.
/// </summary>
internal static unsafe class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MappingThreshold = -3;
    private const int UseHugePages = 14;
    private const nuint HugePage = 2 << 20;

    private static readonly bool sCanBeTold = OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out _);

    internal static void KeepFreedMemory()
    {
        if (!sCanBeTold)
            return;
        _ = SetOption(MappingThreshold, 32 << 20);
        _ = SetOption(TrimThreshold, 128 << 20);
    }

    /// <summary>For a picture. The system is asked to fill it in huge pages, which takes a fraction of the time.</summary>
    internal static void* Allocate(nuint size)
    {
        var block = NativeMemory.Alloc(size);
        if (sCanBeTold && size >= HugePage)
            _ = Advise((nuint)block & ~(nuint)(Environment.SystemPageSize - 1), size, UseHugePages);
        return block;
    }

    /// <summary>Only behind a black screen: meanwhile no thread gets memory.</summary>
    internal static void GiveBack()
    {
        if (sCanBeTold)
            _ = Trim(0);
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);

    [DllImport("libc", EntryPoint = "madvise")]
    private static extern int Advise(nuint start, nuint size, int advice);

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int Trim(nuint spare);
}
