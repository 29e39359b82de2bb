namespace NightShift.Engine;

/// <summary>Pictures of one video from a moment on. A thread of its own reads a few of them ahead.</summary>
internal sealed class VideoDecoder : IDisposable
{
    private const int FramesAhead = 4;

    private readonly Lock mGate = new();
    private readonly Queue<(double Time, byte[] Pixels)> mReady = new();
    private readonly Stack<byte[]> mSpare = new();
    private readonly SemaphoreSlim mRoom = new(FramesAhead);
    private readonly CancellationTokenSource mStop = new();
    private readonly string mPath;
    private readonly VideoInfo mInfo;
    private readonly Func<bool> mLoops;
    private volatile bool mHasEnded;

    public VideoDecoder(string path, VideoInfo info, double start, Func<bool> loops)
    {
        mPath = path;
        mInfo = info;
        mLoops = loops;
        new Thread(() => Run((int)(start * info.Rate))) { IsBackground = true, Name = "Video" }.Start();
    }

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

    public void Dispose() => mStop.Cancel();

    private void Run(int first)
    {
        try
        {
            var number = 0;
            do
            {
                using var reel = new ReelReader(mPath, mInfo);
                for (var end = number + mInfo.Count; number < end; number++)
                {
                    mStop.Token.ThrowIfCancellationRequested();
                    reel.Advance();
                    if (number >= first)
                        Offer(reel.Pixels, (double)number / mInfo.Rate);
                }
            }
            while (mLoops());
        }
        catch (OperationCanceledException)
        {
            // Nobody wants the rest.
        }
        catch (Exception e)
        {
            Log.Warning($"Video \"{Path.GetFileName(mPath)}\" broke off: {e.Message}");
        }
        mHasEnded = true;
    }

    private void Offer(byte[] picture, double time)
    {
        mRoom.Wait(mStop.Token);
        byte[] pixels;
        lock (mGate)
            pixels = mSpare.Count > 0 ? mSpare.Pop() : new byte[picture.Length];
        picture.CopyTo(pixels, 0);
        lock (mGate)
            mReady.Enqueue((time, pixels));
    }
}
