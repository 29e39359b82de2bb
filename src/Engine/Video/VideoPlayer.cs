namespace NightShift.Engine;

/// <summary>
/// Plays a video file and holds its current picture. Events come at the next frame, on the game's own thread.
/// Where nobody sees the pictures none is decoded, and the clock and the events are the same.
/// </summary>
public sealed class VideoPlayer : Component, IPixelSource
{
    private const double LongestSkip = 1;

    private readonly Queue<VideoEvent> mEvents = new();
    private VideoInfo? mInfo;
    private VideoDecoder? mDecoder;
    private byte[]? mPixels;
    private string mPath = "";
    private double mTime;
    private VideoEvent? mAwaited;
    private bool mHasFailed;
    private bool mHasEnded;

    /// <summary>Somebody sees the pictures. The window switches it on.</summary>
    public static bool ShowsPictures { get; set; }

    public event Action<VideoEvent>? Happened;

    /// <summary>Goes on from the beginning after the end.</summary>
    public bool Loop { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Waits for the first picture after an opening or a seek; the clock stands still meanwhile.</summary>
    public bool IsBuffering => mAwaited is not null;

    /// <summary>Seconds into the video.</summary>
    public float CurrentTime => (float)(Loop && Duration > 0 ? mTime % Duration : mTime);

    /// <summary>Seconds of the whole video; 0 without one.</summary>
    public float Duration => (float)(mInfo?.Duration ?? 0);

    public int PixelWidth { get; private set; }
    public int PixelHeight { get; private set; }
    public int PixelVersion { get; private set; }
    public ReadOnlySpan<byte> Pixels => mPixels;

    private double PictureTime => 1.0 / mInfo!.Rate;

    /// <summary>Opens a file and, unless told otherwise, plays it as soon as its first picture is there.</summary>
    public void Open(string path, bool autoStart = true)
    {
        Stop();
        mPath = Path.GetFullPath(VideoInfo.FileOf(path));
        IsPlaying = autoStart;
        try
        {
            mInfo = VideoInfo.Read(mPath);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Fail($"Video \"{Path.GetFileName(path)}\" cannot be opened: {e.Message}");
            return;
        }
        (PixelWidth, PixelHeight) = (mInfo.Width, mInfo.Height);
        StartAt(0, VideoEvent.FirstFrameReady);
    }

    public void Play()
    {
        if (mHasEnded)
            Seek(0);
        IsPlaying = mPath != "";
    }

    public void Pause() => IsPlaying = false;

    public void Stop()
    {
        CloseDecoder();
        mEvents.Clear();
        mInfo = null;
        mAwaited = null;
        mPath = "";
        mTime = 0;
        IsPlaying = mHasFailed = mHasEnded = false;
    }

    /// <summary>Goes to that second of the video; playing or not stays as it is.</summary>
    public void Seek(float seconds)
    {
        if (mHasFailed)
            mTime = seconds;
        else if (mInfo is not null)
            StartAt(Math.Clamp(seconds, 0, Math.Max(0, mInfo.Duration - PictureTime)), VideoEvent.FinishedSeeking);
    }

    protected internal override void OnFrame()
    {
        // A handler may open the next video, which empties the queue.
        for (var count = mEvents.Count; count > 0 && mEvents.TryDequeue(out var happened); count--)
            Happened?.Invoke(happened);
        if (mPath == "")
            return;
        // A rehearsal's clock is not the decoder's, and would run away from it.
        while (!Time.HasWindow && mDecoder is { IsEmpty: true, HasEnded: false })
            Thread.Sleep(1);
        if (mAwaited is { } awaited)
        {
            ShowPicture();
            if (mDecoder is { HasEnded: false } decoder && decoder.LastTaken < mTime - PictureTime)
                return;
            mAwaited = null;
            mEvents.Enqueue(awaited);
            return;
        }
        if (!IsPlaying || mHasEnded)
            return;
        mTime = Math.Min(mTime + Time.Delta, LatestTime());
        if (mHasFailed)
            return;
        if (!Loop && mTime >= mInfo!.Duration)
        {
            mTime = mInfo.Duration;
            mHasEnded = true;
            mEvents.Enqueue(VideoEvent.FinishedPlaying);
        }
        ShowPicture();
    }

    protected internal override void OnDestroyed() => Stop();

    private void StartAt(double seconds, VideoEvent awaited)
    {
        // A short way ahead the running decoder is there sooner than a new one.
        var isNear = mDecoder is { HasEnded: false } && seconds >= mTime && seconds < mTime + LongestSkip;
        if (!isNear)
            CloseDecoder();
        mTime = seconds;
        mHasEnded = false;
        // An opening that is still awaited has to be told first.
        mAwaited = mAwaited == VideoEvent.FirstFrameReady ? VideoEvent.FirstFrameReady : awaited;
        if (ShowsPictures && !isNear)
            mDecoder = new VideoDecoder(mPath, mInfo!, seconds, () => Loop);
    }

    /// <summary>On a slow machine the clock waits for the pictures: what happens at a time of the video fits what is seen.</summary>
    private double LatestTime() =>
        mDecoder is { IsEmpty: true, HasEnded: false } slow ? Math.Max(mTime, slow.LastTaken + 2 * PictureTime) : double.MaxValue;

    private void ShowPicture()
    {
        if (mDecoder?.Take(mTime) is not { } pixels)
            return;
        if (mPixels is not null && mPixels.Length == pixels.Length)
            mDecoder.GiveBack(mPixels);
        mPixels = pixels;
        PixelVersion++;
    }

    private void Fail(string message)
    {
        mHasFailed = true;
        mEvents.Enqueue(VideoEvent.Failed);
        Log.Warning(message);
    }

    private void CloseDecoder()
    {
        mDecoder?.Dispose();
        mDecoder = null;
    }
}
