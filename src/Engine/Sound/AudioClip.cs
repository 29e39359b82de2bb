namespace NightShift.Engine;

/// <summary>A sound that any number of sources may play at once. Its samples are decoded in the background.</summary>
public sealed class AudioClip
{
    // A sound may start as soon as this much of it is decoded: the decoder is far faster than the sound.
    private const float SecondsBeforeStart = 0.5f;

    private static readonly string[] sEndings = [".wav", ".ogg"];

    private readonly string? mPath;
    private readonly Lock mGate = new();
    private volatile short[]? mSamples;
    private volatile int mReadyFrames;
    private volatile AudioLoadState mState;
    private volatile int mGeneration;
    private bool mHasHeader;
    private bool mIsDecoding;
    private int mFrames;

    /// <summary>A clip of a .wav or .ogg file, still unloaded.</summary>
    public AudioClip(string path)
    {
        mPath = path;
        Name = Path.GetFileNameWithoutExtension(path);
    }

    /// <summary>A clip from samples that are there already (interleaved when there are two channels).</summary>
    public AudioClip(string name, short[] samples, int channels = 1, int sampleRate = SoundEngine.SampleRate)
    {
        Name = name;
        Channels = channels;
        SampleRate = sampleRate;
        mFrames = mReadyFrames = samples.Length / channels;
        mSamples = samples;
        mHasHeader = true;
        mState = AudioLoadState.Loaded;
    }

    /// <summary>The clip of that path below the built content, with or without its ending; none when there is no file.</summary>
    public static AudioClip? Load(string path)
    {
        foreach (var ending in sEndings)
        {
            var file = Path.ChangeExtension(path, ending);
            if (Resources.Exists(file))
                return new AudioClip(Resources.PathOf(file));
        }
        return null;
    }

    /// <summary>The file's name without folder and extension.</summary>
    public string Name { get; }

    /// <summary>Its samples are never kept: each voice decodes the next few seconds as it goes. For songs.</summary>
    public bool IsStreamed { get; init; }

    public AudioLoadState State => mState;

    /// <summary>Loading has ended, well or badly: nobody needs to wait any longer.</summary>
    public bool HasFinishedLoading => mState is AudioLoadState.Loaded or AudioLoadState.Failed;

    public int Channels { get; private set; } = 1;

    public int SampleRate { get; private set; } = SoundEngine.SampleRate;

    /// <summary>Seconds at normal pitch; 0 when the file cannot be read.</summary>
    public float Length => (float)Frames / SampleRate;

    public int Frames
    {
        get
        {
            ReadHeader();
            return mFrames;
        }
    }

    internal short[]? Samples => mSamples;

    /// <summary>Frames decoded so far; the rest is silent until it comes.</summary>
    internal int ReadyFrames => mReadyFrames;

    /// <summary>Asks for the samples. May be asked every frame; a failed clip stays failed.</summary>
    public void Load()
    {
        lock (mGate)
        {
            if (mState != AudioLoadState.Unloaded)
                return;
            if (IsStreamed || !SoundEngine.IsHeard)
            {
                // The length is all that the clock needs.
                mState = ReadHeader() ? AudioLoadState.Loaded : AudioLoadState.Failed;
                return;
            }
            mState = AudioLoadState.Loading;
            mIsDecoding = true;
        }
        StartDecoding();
    }

    /// <summary>Frees the samples. Whatever plays the clip is stopped first. A streamed one has none: it may still fade out.</summary>
    public void Unload()
    {
        if (IsStreamed)
            return;
        SoundEngine.StopClip(this);
        if (mPath is null)
            return;
        lock (mGate)
        {
            mGeneration++;
            mSamples = null;
            mReadyFrames = 0;
            mIsDecoding = false;
            if (mState != AudioLoadState.Failed)
                mState = AudioLoadState.Unloaded;
        }
    }

    /// <summary>Between scenes: the next one decodes anew what it plays.</summary>
    internal static void UnloadSilent()
    {
        foreach (var clip in Resources.Loaded<AudioClip>())
        {
            if (clip.mSamples is not null && !SoundEngine.IsPlaying(clip))
                clip.Unload();
        }
    }

    internal ClipStream OpenStream(int start, int loopStart, int loopEnd) => new(mPath!, Channels, start, loopStart, loopEnd);

    /// <summary>The clip was loaded while nobody listened, and now somebody does.</summary>
    internal void EnsureSamples()
    {
        lock (mGate)
        {
            if (mSamples is not null || mIsDecoding || mState != AudioLoadState.Loaded)
                return;
            mIsDecoding = true;
        }
        StartDecoding();
    }

    private void StartDecoding()
    {
        var generation = mGeneration;
        // In a rehearsal every sound must start in the same frame each time.
        if (SoundEngine.HasDevice || Time.HasWindow)
            Task.Run(() => Decode(generation));
        else
            Decode(generation);
    }

    private void Decode(int generation)
    {
        try
        {
            using var decoder = AudioDecoder.Open(mPath!);
            var samples = new short[decoder.Frames * decoder.Channels];
            lock (mGate)
            {
                if (generation != mGeneration)
                    return;
                Channels = decoder.Channels;
                SampleRate = decoder.SampleRate;
                mFrames = decoder.Frames;
                mHasHeader = true;
                mSamples = samples;
            }
            var done = 0;
            while (done < samples.Length && generation == mGeneration)
            {
                var read = decoder.Read(samples.AsSpan(done, Math.Min(32768, samples.Length - done)));
                if (read == 0)
                    break;
                done += read;
                lock (mGate)
                {
                    if (generation != mGeneration)
                        return;
                    mReadyFrames = done / Channels;
                    if (mReadyFrames >= SampleRate * SecondsBeforeStart)
                        mState = AudioLoadState.Loaded;
                }
            }
            lock (mGate)
            {
                if (generation == mGeneration)
                {
                    mState = AudioLoadState.Loaded;
                    mIsDecoding = false;
                }
            }
        }
        catch (Exception e)
        {
            // Any decoder fault means the same: this clip stays silent and nobody waits for it.
            lock (mGate)
            {
                if (generation == mGeneration)
                    Fail(e);
            }
        }
    }

    private bool ReadHeader()
    {
        lock (mGate)
        {
            if (mHasHeader)
                return true;
            if (mState == AudioLoadState.Failed)
                return false;
            try
            {
                (Channels, SampleRate, mFrames) = AudioDecoder.Describe(mPath!);
                return mHasHeader = true;
            }
            catch (Exception e)
            {
                Fail(e);
                return false;
            }
        }
    }

    private void Fail(Exception e)
    {
        mState = AudioLoadState.Failed;
        Log.Warning($"Sound \"{Name}\" cannot be read: {e.Message}");
    }
}
