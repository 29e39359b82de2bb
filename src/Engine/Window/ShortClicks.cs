using System.Numerics;
using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>
/// The window only compares how the mouse button stands from picture to picture. So it misses a click that is over in
/// between, as touchpads make them, and two clicks become one. An X server also tells of each press and release; this
/// notes them as they happen, and where the pointer stands.
/// </summary>
internal static unsafe class ShortClicks
{
    private const int GenericEvent = 35;
    private const int RawButtonPress = 15;
    private const int RawButtonRelease = 16;
    private const int AllMasterDevices = 1;
    private const uint LeftButton = 1;
    private const short Readable = 1;

    private static readonly Lock sLock = new();
    private static readonly List<Change> sNoted = [];
    private static readonly List<Change> sTaken = [];
    private static readonly nint sDisplay = Connect();
    private static bool sWasDown;

    /// <summary>The left button, and the pointer's place on the screen.</summary>
    internal readonly record struct Change(bool IsPress, Vector2 Place);

    /// <summary>What was clicked before, or in another window, means nothing.</summary>
    internal static void Forget() => Take(isDown: false);

    /// <summary>How the button came to stand as it does now; nothing when the server tells another story than the window.</summary>
    internal static List<Change> Take(bool isDown)
    {
        sTaken.Clear();
        if (sDisplay == 0)
            return sTaken;
        lock (sLock)
        {
            Note();
            foreach (var change in sNoted)
            {
                if (change.IsPress == sWasDown)
                    continue;
                sTaken.Add(change);
                sWasDown = change.IsPress;
            }
            sNoted.Clear();
        }
        if (sWasDown != isDown)
            sTaken.Clear();
        sWasDown = isDown;
        return sTaken;
    }

    private static void Listen()
    {
        while (true)
        {
            var socket = new Socket { Number = XConnectionNumber(sDisplay), Awaited = Readable };
            if (poll(ref socket, 1, -1) <= 0)
                continue;
            // The server is gone, and asking it would end the program here and now.
            if (socket.Happened != Readable)
                return;
            lock (sLock)
                Note();
        }
    }

    private static void Note()
    {
        while (XPending(sDisplay) > 0)
        {
            XNextEvent(sDisplay, out var happened);
            if (happened.Type != GenericEvent || XGetEventData(sDisplay, ref happened) == 0)
                continue;
            if (happened.Data->Button == LeftButton)
            {
                XQueryPointer(sDisplay, XDefaultRootWindow(sDisplay), out _, out _, out var x, out var y, out _, out _, out _);
                sNoted.Add(new(happened.Kind == RawButtonPress, new Vector2(x, y)));
            }
            XFreeEventData(sDisplay, ref happened);
        }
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
            if (XIQueryVersion(display, ref major, ref minor) != 0 || XISelectEvents(display, XDefaultRootWindow(display), ref mask, 1) != 0)
                return 0;
            // It waits for this class to be ready.
            new Thread(Listen) { IsBackground = true, Name = "Clicks" }.Start();
            return display;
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

    [StructLayout(LayoutKind.Sequential)]
    private struct Socket
    {
        public int Number;
        public short Awaited;
        public short Happened;
    }

    [DllImport("libc")]
    private static extern int poll(ref Socket sockets, nuint count, int milliseconds);

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    private static extern int XConnectionNumber(nint display);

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

    [DllImport("libX11.so.6")]
    private static extern int XQueryPointer(
        nint display, nint window, out nint root, out nint child, out int x, out int y, out int xInWindow, out int yInWindow, out uint buttons);

    [DllImport("libXi.so.6")]
    private static extern int XIQueryVersion(nint display, ref int major, ref int minor);

    [DllImport("libXi.so.6")]
    private static extern int XISelectEvents(nint display, nint window, ref EventMask masks, int count);
}
