using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>
/// The window only compares how the mouse button stands from picture to picture, and so misses a click that is over in
/// between, as touchpads make them. An X server also tells of each press and release; this counts them.
/// </summary>
internal static unsafe class ShortClicks
{
    private const int GenericEvent = 35;
    private const int RawButtonPress = 15;
    private const int RawButtonRelease = 16;
    private const int AllMasterDevices = 1;
    private const uint LeftButton = 1;

    private static readonly nint sDisplay = Connect();
    private static int sUnseen;

    /// <summary>A new window has nothing to do with what was clicked before.</summary>
    internal static void Forget()
    {
        HasMissedOne(wasPressSeen: false);
        sUnseen = 0;
    }

    /// <summary>The left button has gone up and the window never saw it go down.</summary>
    /// <param name="wasPressSeen">The window has just seen some button go down.</param>
    internal static bool HasMissedOne(bool wasPressSeen)
    {
        if (sDisplay == 0)
            return false;
        if (wasPressSeen)
            sUnseen--;
        var hasMissed = false;
        while (XPending(sDisplay) > 0)
        {
            XNextEvent(sDisplay, out var happened);
            if (happened.Type != GenericEvent || XGetEventData(sDisplay, ref happened) == 0)
                continue;
            // Beyond the three buttons lies the wheel.
            if (happened.Data->Button <= 3)
                hasMissed |= Count(happened.Kind == RawButtonPress, happened.Data->Button == LeftButton);
            XFreeEventData(sDisplay, ref happened);
        }
        return hasMissed;
    }

    private static bool Count(bool isPress, bool isLeft)
    {
        if (isPress)
        {
            sUnseen++;
            return false;
        }
        var hasMissed = sUnseen > 0 && isLeft;
        sUnseen = 0;
        return hasMissed;
    }

    private static nint Connect()
    {
        if (!OperatingSystem.IsLinux())
            return 0;
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0)
                return 0;
            var (major, minor) = (2, 2);
            var wanted = 1 << RawButtonPress | 1 << RawButtonRelease;
            var mask = new EventMask { Device = AllMasterDevices, Length = sizeof(int), Mask = &wanted };
            return XIQueryVersion(display, ref major, ref minor) == 0
                && XISelectEvents(display, XDefaultRootWindow(display), ref mask, 1) == 0 ? display : 0;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return 0;
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device;
        public int Length;
        public int* Mask;
    }

    // Any event fits into 24 words.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)] public uint Button;
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    private static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    private static extern int XPending(nint display);

    [DllImport("libX11.so.6")]
    private static extern int XNextEvent(nint display, out Event happened);

    [DllImport("libX11.so.6")]
    private static extern int XGetEventData(nint display, ref Event happened);

    [DllImport("libX11.so.6")]
    private static extern void XFreeEventData(nint display, ref Event happened);

    [DllImport("libXi.so.6")]
    private static extern int XIQueryVersion(nint display, ref int major, ref int minor);

    [DllImport("libXi.so.6")]
    private static extern int XISelectEvents(nint display, nint window, ref EventMask masks, int count);
}
