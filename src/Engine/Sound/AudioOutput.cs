using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>The sound card. It asks for the mix on a thread of its own.</summary>
internal sealed unsafe class AudioOutput
{
    private const int SecondsWithoutRequest = 1;
    private const int LongestClosing = 1000;

    private static long sLastRequest;
    private AudioStream mStream;
    private Thread? mClosing;

    public bool IsOpen { get; private set; }

    /// <summary>The card still asks for sound. One that was pulled out stops asking, and time must go on.</summary>
    public bool IsAlive => IsOpen && Environment.TickCount64 - Interlocked.Read(ref sLastRequest) < SecondsWithoutRequest * 1000;

    public bool Open()
    {
        if (IsOpen)
            return true;
        if (mClosing is { IsAlive: true } || IsSurelySilent())
            return false;
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
            return false;
        mStream = Raylib.LoadAudioStream(SoundEngine.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(mStream, &Fill);
        Interlocked.Exchange(ref sLastRequest, Environment.TickCount64);
        Raylib.PlayAudioStream(mStream);
        return IsOpen = true;
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        // Windows wants the card closed by the thread that opened it.
        if (!OperatingSystem.IsLinux())
        {
            CloseCard();
            return;
        }
        // Once the sound service has gone, the library waits for its answer forever. The program must not.
        mClosing = new Thread(CloseCard) { Name = "Sound card", IsBackground = true };
        mClosing.Start();
        mClosing.Join(LongestClosing);
    }

    private void CloseCard()
    {
        Raylib.UnloadAudioStream(mStream);
        Raylib.CloseAudioDevice();
    }

    // Asking a Linux machine without any sound for some fills its console with complaints.
    private static bool IsSurelySilent()
    {
        if (!OperatingSystem.IsLinux() || Directory.Exists("/dev/snd"))
            return false;
        var session = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "";
        return Environment.GetEnvironmentVariable("PULSE_SERVER") is null && !File.Exists(Path.Combine(session, "pulse/native"));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames)
    {
        Interlocked.Exchange(ref sLastRequest, Environment.TickCount64);
        var stereo = new Span<float>(samples, (int)frames * 2);
        if (SoundEngine.HasDevice)
            SoundEngine.Render(stereo);
        else
            stereo.Clear();
    }
}
