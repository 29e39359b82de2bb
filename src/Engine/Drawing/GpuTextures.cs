using System.Diagnostics;

namespace NightShift.Engine;

/// <summary>
/// The pictures on the graphics card: those that showed lately and those that will show next. Any other is so quickly read from
/// its file that this happens when it is drawn; so nothing is ever left out, and nobody has to say what a scene needs.
/// </summary>
public sealed class GpuTextures : IDisposable
{
    private const double SecondsKept = 60;
    private const double SecondsBetweenSurveys = 0.25;

    // A large picture leaves large holes in the heap, when it has come and when it has gone.
    private const long LargePicture = 2L << 20;
    private const long MostBytesInHoles = 16L << 20;

    // While large pictures keep coming, the next ones fill the holes.
    private const double QuietSeconds = 1.5;
    private const long MostBytesInBusyHoles = 24L << 20;

    // For sending what was read ahead, in each picture.
    private const double SecondsToSend = 0.002;

    private readonly Dictionary<Texture, GpuTexture> mAll = [];
    private readonly List<GpuTexture> mComing = [];
    private readonly List<GpuTexture> mUnwanted = [];
    private readonly Stopwatch mClock = Stopwatch.StartNew();
    private long mBytesInHoles;
    private double mLastHole;
    private double mNow;
    private double mLastSurvey;
    private int mFetchedScene = -1;
    private int mClearedScene = Scenes.Changes;

    internal GpuTextures()
    {
        NativeHeap.KeepFreedMemory();
        TextureFiles.Store = this;
    }

    /// <summary>Beyond this many bytes, what has not shown for the longest time makes room.</summary>
    public long Budget { get; set; } = 192L << 20;

    public long Bytes => mAll.Values.Sum(copy => copy.Bytes);

    /// <summary>How long the window has been held up by reading, sending and freeing pictures from files, in all.</summary>
    public double SecondsSpent { get; private set; }

    /// <summary>How often a picture had to be read or sent at the moment it was drawn.</summary>
    public int TimesLate { get; private set; }

    /// <summary>How often a picture from a file was to be drawn and was not there.</summary>
    public int TimesMissing { get; private set; }

    public void Dispose()
    {
        TextureFiles.Store = null;
        foreach (var copy in mAll.Values)
            copy.Free();
        mAll.Clear();
    }

    /// <summary>Has it read in the background, or keeps it for longer.</summary>
    internal GpuTexture Want(Texture texture)
    {
        if (!mAll.TryGetValue(texture, out var copy))
            mAll[texture] = copy = new GpuTexture(texture);
        copy.LastWanted = (mNow, Scenes.Changes);
        if (copy.StartReading())
        {
            mComing.Add(copy);
            CountHole(texture.Bytes);
        }
        return copy;
    }

    /// <summary>To draw with now; 0 when it has no picture.</summary>
    internal uint Find(Texture texture)
    {
        var copy = Want(texture);
        var (isLate, start) = (copy.IsComing, Seconds);
        copy.Refresh();
        if (isLate)
        {
            TimesLate++;
            SecondsSpent += Seconds - start;
        }
        if (copy.Id == 0 && texture.File is not null)
            TimesMissing++;
        return copy.Id;
    }

    internal void SendLetters(Font font)
    {
        GlyphPainter.PaintWaiting(font);
        for (var i = 0; i < font.Sheets.Count; i++)
            Find(font.Sheets[i].Texture);
    }

    internal uint FindBuffer(RenderTexture target)
    {
        Find(target);
        return mAll[target].Buffer;
    }

    /// <summary>For a scene that has just been built; true while its pictures are coming.</summary>
    internal bool FetchScene()
    {
        if (mFetchedScene != Scenes.Changes)
            TextureFiles.WantScene(Budget);
        mFetchedScene = Scenes.Changes;
        SendArrived();
        return mComing.Count > 0;
    }

    /// <summary>After each picture.</summary>
    internal void Tidy()
    {
        mNow = Seconds;
        // Only when a scene has loaded is it known what it shares with the one before.
        var isNewScene = mClearedScene != Scenes.Changes && App.IsBusy?.Invoke() != true;
        if (isNewScene || mNow - mLastSurvey >= SecondsBetweenSurveys)
        {
            TextureFiles.WantScene(Budget);
            if (isNewScene)
                mClearedScene = Scenes.Changes;
            DropUnwanted();
            mLastSurvey = mNow;
        }
        // Loading leaves much behind that the collector would keep for minutes, and the screen is still black.
        if (isNewScene)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (isNewScene || HasHolesToGiveBack())
        {
            NativeHeap.GiveBack();
            mBytesInHoles = 0;
        }
        SendArrived();
        SecondsSpent += Seconds - mNow;
    }

    private double Seconds => mClock.Elapsed.TotalSeconds;

    private bool HasHolesToGiveBack() => mBytesInHoles > (mNow - mLastHole > QuietSeconds ? MostBytesInHoles : MostBytesInBusyHoles)
        && !mComing.Exists(static copy => copy.Source.Bytes > LargePicture);

    private void CountHole(long bytes)
    {
        if (bytes > LargePicture)
            (mBytesInHoles, mLastHole) = (mBytesInHoles + bytes, mNow);
    }

    private void SendArrived()
    {
        var end = Seconds + SecondsToSend;
        foreach (var copy in mComing)
        {
            if (copy.HasArrived && Seconds < end)
                copy.Refresh();
        }
        mComing.RemoveAll(static copy => !copy.IsComing);
    }

    private void DropUnwanted()
    {
        var bytes = 0L;
        foreach (var copy in mAll.Values)
        {
            bytes += copy.Bytes;
            // What a camera drew could not come again.
            if (copy.Source is not RenderTexture && (copy.LastWanted.Seconds < mLastSurvey || copy.LastWanted.Scene < mClearedScene))
                mUnwanted.Add(copy);
        }
        if (bytes > Budget)
            mUnwanted.Sort(static (a, b) => a.LastWanted.CompareTo(b.LastWanted));
        foreach (var copy in mUnwanted)
        {
            if (bytes <= Budget && copy.LastWanted.Scene >= mClearedScene && mNow - copy.LastWanted.Seconds < SecondsKept)
                continue;
            bytes -= copy.Bytes;
            CountHole(copy.Bytes);
            copy.Free();
            mAll.Remove(copy.Source);
        }
        mUnwanted.Clear();
    }
}
