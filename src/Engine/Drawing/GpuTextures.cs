using System.Diagnostics;

namespace NightShift.Engine;

/// <summary>
/// The pictures on the graphics card: those that showed lately and those that will show next. Any other is so quickly read from
/// its file that this happens when it is drawn; so play never lacks one, and nobody has to say what a scene needs.
/// </summary>
public sealed class GpuTextures : IDisposable
{
    private const double SecondsKept = 60;
    private const double SecondsBetweenSurveys = 0.25;

    // A picture on its way takes twice its size. Large ones come a few at a time, so that each uses the memory of one before.
    private const long MostBytesOnTheWay = 16L << 20;

    // For sending what was read ahead, in each picture.
    private const double SecondsToSend = 0.002;

    private readonly Dictionary<Texture, GpuTexture> mAll = [];
    private readonly List<GpuTexture> mComing = [];
    private readonly List<GpuTexture> mUnwanted = [];
    private readonly Stopwatch mClock = Stopwatch.StartNew();
    private double mNow;
    private double mLastSurvey;
    private int mFetchedScene = -1;
    private int mTidiedScene = Scenes.Changes;

    internal GpuTextures()
    {
        NativeHeap.KeepFreedMemory();
        TextureFiles.Store = this;
    }

    /// <summary>Beyond this many bytes, what has not shown for the longest time makes room.</summary>
    public long Budget { get; set; } = 160L << 20;

    public long Bytes => mAll.Values.Sum(copy => copy.Bytes);

    /// <summary>How long the window has been held up by reading, sending and freeing pictures from files, in all.</summary>
    public double SecondsSpent { get; private set; }

    /// <summary>How often a picture had to be read or sent at the moment it was drawn.</summary>
    public int TimesLate { get; private set; }

    /// <summary>How often a picture was to be drawn and its file could not be read.</summary>
    public int TimesMissing { get; private set; }

    /// <summary>With each picture that counts in <see cref="TimesLate"/>.</summary>
    public event Action<Texture>? CameLate;

    public void Dispose()
    {
        TextureFiles.Store = null;
        foreach (var copy in mAll.Values)
            copy.Free();
        mAll.Clear();
    }

    /// <summary>Has it read in the background, a large one when its turn comes, or keeps it for longer.</summary>
    internal GpuTexture Want(Texture texture)
    {
        if (!mAll.TryGetValue(texture, out var copy))
            mAll[texture] = copy = new GpuTexture(texture);
        copy.LastWanted = (mNow, Scenes.Changes);
        if (copy.Order())
        {
            mComing.Add(copy);
            if (!texture.IsLarge)
                copy.StartReading();
        }
        return copy;
    }

    /// <summary>To draw with now; 0 when it has no picture, or while a scene loads and a large one is still coming.</summary>
    internal uint Find(Texture texture)
    {
        var copy = Want(texture);
        // Behind the black screen nobody misses it, and the loading goes on while it is read.
        if (copy.IsComing && texture.IsLarge && App.IsBusy?.Invoke() == true)
            return 0;
        var (isLate, start) = (copy.IsComing, Seconds);
        copy.Refresh();
        if (isLate)
        {
            TimesLate++;
            SecondsSpent += Seconds - start;
            CameLate?.Invoke(texture);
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
        {
            mFetchedScene = Scenes.Changes;
            // Only now is it known what it shares with the one before. The rest makes room for what comes.
            Survey();
        }
        SendArrived();
        return mComing.Count > 0;
    }

    /// <summary>After each picture.</summary>
    internal void Tidy()
    {
        mNow = Seconds;
        var isNewScene = mTidiedScene != Scenes.Changes && App.IsBusy?.Invoke() != true;
        if (isNewScene)
            mTidiedScene = mFetchedScene = Scenes.Changes;
        if (isNewScene || mNow - mLastSurvey >= SecondsBetweenSurveys)
            Survey();
        // Loading leaves much behind that the collector and the heap would keep for minutes, and the screen is still black.
        if (isNewScene)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeHeap.GiveBack();
        }
        SendArrived();
        SecondsSpent += Seconds - mNow;
    }

    private double Seconds => mClock.Elapsed.TotalSeconds;

    private void Survey()
    {
        TextureFiles.WantScene(Budget);
        DropUnwanted();
        mLastSurvey = mNow;
    }

    private void SendArrived()
    {
        var (end, onTheWay) = (Seconds + SecondsToSend, 0L);
        foreach (var copy in mComing)
        {
            if (copy.HasArrived && Seconds < end)
                copy.Refresh();
            if (onTheWay < MostBytesOnTheWay)
                copy.StartReading();
            if (copy.IsComing && copy.Source.IsLarge)
                onTheWay += copy.Source.Bytes;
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
            if (copy.Source is not RenderTexture && (copy.LastWanted.Seconds < mLastSurvey || copy.LastWanted.Scene < mFetchedScene))
                mUnwanted.Add(copy);
        }
        if (bytes > Budget)
            mUnwanted.Sort(static (a, b) => a.LastWanted.CompareTo(b.LastWanted));
        foreach (var copy in mUnwanted)
        {
            if (bytes <= Budget && copy.LastWanted.Scene >= mFetchedScene && mNow - copy.LastWanted.Seconds < SecondsKept)
                continue;
            bytes -= copy.Bytes;
            copy.Free();
            mAll.Remove(copy.Source);
        }
        mUnwanted.Clear();
    }
}
