using System.Diagnostics;
using System.Globalization;

namespace NightShift.Engine;

/// <summary>
/// Pictures of one video from a moment on, read from an ffmpeg process through a pipe by a thread of its own.
/// A few pictures are decoded ahead; a full queue makes ffmpeg wait.
/// </summary>
internal sealed class VideoDecoder : IDisposable
{
    public const int FramesPerSecond = 30;
    private const int FramesAhead = 6;

    private static readonly Lazy<string?> sProgram = new(FindProgram);

    private readonly Lock mGate = new();
    private readonly Queue<(double Time, byte[] Pixels)> mReady = new();
    private readonly Stack<byte[]> mSpare = new();
    private readonly SemaphoreSlim mRoom = new(FramesAhead);
    private readonly CancellationTokenSource mStop = new();
    private readonly string mPath;
    private readonly double mDuration;
    private readonly int mFrameBytes;
    private readonly string mSize;
    private readonly Func<bool> mLoops;
    private Process? mProcess;
    private volatile bool mHasEnded;

    public VideoDecoder(string path, VideoInfo info, int width, int height, double start, Func<bool> loops)
    {
        mPath = path;
        mDuration = info.Duration;
        mFrameBytes = width * height * 4;
        mSize = $"scale={width}:{height}";
        mLoops = loops;
        new Thread(() => Run(start)) { IsBackground = true, Name = "Video" }.Start();
    }

    public static bool IsAvailable => sProgram.Value is not null;

    /// <summary>No more pictures will come.</summary>
    public bool HasEnded => mHasEnded && IsEmpty;

    public bool IsEmpty
    {
        get
        {
            lock (mGate)
                return mReady.Count == 0;
        }
    }

    /// <summary>Time of the picture taken last.</summary>
    public double LastTaken { get; private set; } = double.NegativeInfinity;

    /// <summary>The newest picture due at that time, if one came since the last call. Its buffer goes back by
    /// <see cref="GiveBack"/>.</summary>
    public byte[]? Take(double time)
    {
        byte[]? newest = null;
        lock (mGate)
        {
            while (mReady.TryPeek(out var frame) && frame.Time <= time)
            {
                if (newest is not null)
                    mSpare.Push(newest);
                (LastTaken, newest) = mReady.Dequeue();
                mRoom.Release();
            }
        }
        return newest;
    }

    public void GiveBack(byte[] pixels)
    {
        lock (mGate)
            mSpare.Push(pixels);
    }

    public void Dispose()
    {
        mStop.Cancel();
        lock (mGate)
            Kill();
    }

    private void Run(double start)
    {
        try
        {
            var offset = 0.0;
            do
            {
                if (!ReadAll(start, offset))
                    break;
                start = 0;
                offset += mDuration;
            }
            while (mLoops() && !mStop.IsCancellationRequested);
        }
        catch (OperationCanceledException)
        {
            // Stopped while it waited for room.
        }
        catch (Exception e)
        {
            if (!mStop.IsCancellationRequested)
                Log.Warning($"Video \"{Path.GetFileName(mPath)}\" broke off: {e.Message}");
        }
        mHasEnded = true;
    }

    /// <summary>Decodes to the end of the file; false when not a single picture came.</summary>
    private bool ReadAll(double start, double offset)
    {
        using var process = StartProcess(start);
        var output = process.StandardOutput.BaseStream;
        var count = 0;
        while (true)
        {
            mRoom.Wait(mStop.Token);
            byte[] pixels;
            lock (mGate)
                pixels = mSpare.Count > 0 ? mSpare.Pop() : new byte[mFrameBytes];
            if (output.ReadAtLeast(pixels, mFrameBytes, throwOnEndOfStream: false) < mFrameBytes)
            {
                mRoom.Release();
                return count > 0;
            }
            lock (mGate)
                mReady.Enqueue((offset + start + (double)count / FramesPerSecond, pixels));
            count++;
        }
    }

    private Process StartProcess(double start)
    {
        var info = new ProcessStartInfo(sProgram.Value!)
        {
            RedirectStandardOutput = true,
            RedirectStandardInput = true,
            UseShellExecute = false,
            CreateNoWindow = true,
        };
        // One argument each and files only: a name can neither become an option nor reach the network.
        string[] arguments =
        [
            "-nostdin", "-loglevel", "quiet", "-protocol_whitelist", "file,pipe", "-threads", "2",
            "-ss", start.ToString("0.###", CultureInfo.InvariantCulture), "-i", "file:" + mPath,
            "-an", "-sn", "-vf", mSize, "-r", FramesPerSecond.ToString(CultureInfo.InvariantCulture),
            "-pix_fmt", "rgba", "-f", "rawvideo", "pipe:1",
        ];
        foreach (var argument in arguments)
            info.ArgumentList.Add(argument);
        lock (mGate)
        {
            mStop.Token.ThrowIfCancellationRequested();
            mProcess = Process.Start(info)!;
            mProcess.StandardInput.Close();
            return mProcess;
        }
    }

    private void Kill()
    {
        try
        {
            mProcess?.Kill();
        }
        catch (InvalidOperationException)
        {
            // It has ended already.
        }
    }

    private static string? FindProgram()
    {
        var name = OperatingSystem.IsWindows() ? "ffmpeg.exe" : "ffmpeg";
        var folders = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator);
        return folders.Where(Path.IsPathFullyQualified).Select(folder => Path.Combine(folder, name)).FirstOrDefault(File.Exists);
    }
}
