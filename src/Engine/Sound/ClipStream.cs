namespace NightShift.Engine;

/// <summary>
/// The next seconds of a clip, with its repeats written out. The mixer takes from a ring that another thread keeps filled.
/// </summary>
internal sealed class ClipStream(string path, int channels, int start, int loopStart, int loopEnd) : IThreadPoolWorkItem
{
    // Six seconds: enough to decode the beginning of a song once more at each repeat, which is exact where seeking is not.
    private const int RingFrames = 1 << 18;
    private const int PieceFrames = 1 << 12;

    private readonly short[] mRing = new short[RingFrames * channels];
    private double mTaken;
    private long mWritten;
    private long mWanted;
    private volatile bool mIsFilling;

    // These belong to whoever fills.
    private byte[]? mFile;
    private AudioDecoder? mDecoder;
    private bool mHasFailed;
    private int mFrame = start;

    /// <summary>Whether that many frames can be taken now. Also orders more.</summary>
    public bool Has(double frames)
    {
        var wanted = (long)mTaken + (SoundEngine.HasDevice ? RingFrames : 2 * PieceFrames);
        if (!mIsFilling && Volatile.Read(ref mWritten) + PieceFrames <= wanted)
        {
            (mWanted, mIsFilling) = (wanted, true);
            if (SoundEngine.HasDevice)
                ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
            else
                Execute();
        }
        return mTaken + frames + 1 < Volatile.Read(ref mWritten);
    }

    /// <summary>The sound at this place; then moves on by that many frames.</summary>
    public (float Left, float Right) Take(double step)
    {
        var frame = (long)mTaken;
        var part = (float)(mTaken - frame);
        var (at, next) = (PlaceOf(frame), PlaceOf(frame + 1));
        mTaken += step;
        return (Between(0), Between(channels - 1));

        float Between(int channel) => mRing[at + channel] + (mRing[next + channel] - mRing[at + channel]) * part;
    }

    public void Execute()
    {
        while (mWritten + PieceFrames <= mWanted)
        {
            if (loopEnd > 0 && mFrame >= loopEnd)
            {
                mDecoder?.Dispose();
                (mDecoder, mFrame) = (null, loopStart);
            }
            var at = PlaceOf(mWritten);
            var frames = Math.Min(PieceFrames, (mRing.Length - at) / channels);
            if (loopEnd > 0)
                frames = Math.Min(frames, loopEnd - mFrame);
            var piece = mRing.AsSpan(at, frames * channels);
            piece[Decode(piece)..].Clear();
            mFrame += frames;
            Volatile.Write(ref mWritten, mWritten + frames);
        }
        mIsFilling = false;
    }

    private int PlaceOf(long frame) => (int)(frame % RingFrames) * channels;

    // Answers how many samples there were.
    private int Decode(Span<short> piece)
    {
        var done = 0;
        try
        {
            while (!mHasFailed && done < piece.Length && (mDecoder ??= Open()).Read(piece[done..]) is > 0 and var read)
                done += read;
        }
        catch (Exception error)
        {
            // Any decoder fault means the same: the rest is silent, and time goes on.
            mHasFailed = true;
            Log.Warning($"Sound \"{Path.GetFileNameWithoutExtension(path)}\" cannot be read: {error.Message}");
        }
        return done;
    }

    private AudioDecoder Open()
    {
        var decoder = AudioDecoder.Open(path, mFile ??= File.ReadAllBytes(path));
        Span<short> skipped = stackalloc short[PieceFrames];
        for (var left = mFrame * channels; left > 0 && decoder.Read(skipped[..Math.Min(left, skipped.Length)]) is > 0 and var read;)
            left -= read;
        return decoder;
    }
}
