namespace NightShift.Engine;

/// <summary>Hears the finished mix, two channels interleaved.</summary>
public delegate void SoundListener(ReadOnlySpan<float> stereo);

/// <summary>
/// Mixes everything that sounds. With a sound card its output asks for the mix; without one the frame loop drives it
/// by <see cref="OnFrame"/>. Voices move on in the same blocks either way, so a sound ends when it should.
/// </summary>
public static class SoundEngine
{
    public const int SampleRate = 44100;
    internal const int BlockFrames = 128;

    // Guards every voice. Held for one block of the mix at most, so the game never waits long.
    internal static readonly Lock Gate = new();

    private static readonly List<AudioVoice> sVoices = new(128);
    private static readonly Stack<AudioVoice> sSpareVoices = new();
    private static readonly List<AudioMixerGroup> sSoundingGroups = new(8);
    private static readonly float[] sLeft = new float[BlockFrames];
    private static readonly float[] sRight = new float[BlockFrames];
    private static readonly float[] sBlock = new float[BlockFrames * 2];
    private static readonly SoundLimiter sLimiter = new();
    private static readonly AudioOutput sOutput = new();
    private static int sBlockUsed = BlockFrames;

    // A pause has come so far that nothing sounds any more.
    private static bool sIsResting;
    private static long sFramesMixed;
    private static double sFramesOwed;
    private static SoundListener? sListener;

    /// <summary>Hears all sound from now on, also without a sound card. For tests and recordings.</summary>
    public static SoundListener? Listener
    {
        get => sListener;
        set
        {
            lock (Gate)
                sListener = value;
        }
    }

    /// <summary>A sound card plays the mix.</summary>
    public static bool HasDevice => sOutput.IsOpen;

    /// <summary>Somebody hears the mix, so the samples matter and not the clock alone.</summary>
    public static bool IsHeard => HasDevice || sListener is not null;

    /// <summary>The whole program rests: silence, and the clock stands still.</summary>
    public static bool IsPaused { get; set; }

    internal static long FramesMixed => Interlocked.Read(ref sFramesMixed);

    /// <summary>Opens the sound card; false when there is none, and everything runs silently.</summary>
    public static bool OpenDevice() => sOutput.Open();

    public static void CloseDevice()
    {
        if (sOutput.IsAlive)
        {
            // Closed in mid-wave, the card would click; and it still has to play what it was given.
            IsPaused = true;
            Thread.Sleep(100);
        }
        sOutput.Close();
        IsPaused = false;
    }

    /// <summary>Once per frame, with the frame's length. Makes the sound when no sound card asks for it.</summary>
    public static void OnFrame(float seconds)
    {
        if (sOutput.IsAlive)
            return;
        sFramesOwed += (double)seconds * SampleRate;
        while (sFramesOwed >= BlockFrames)
        {
            sFramesOwed -= BlockFrames;
            lock (Gate)
            {
                if (sListener is null)
                    SkipBlock();
                else
                    MixBlock();
            }
        }
    }

    /// <summary>Fills two interleaved channels with the next part of the mix.</summary>
    public static void Render(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            if (sBlockUsed == BlockFrames)
            {
                var isPaused = IsPaused;
                if (isPaused && sIsResting)
                {
                    stereo.Clear();
                    return;
                }
                lock (Gate)
                    MixBlock();
                if (isPaused != sIsResting)
                    FadeBlock(isOut: isPaused);
                sIsResting = isPaused;
                sBlockUsed = 0;
            }
            var frames = Math.Min(BlockFrames - sBlockUsed, stereo.Length / 2);
            if (frames == 0)
                return;
            sBlock.AsSpan(sBlockUsed * 2, frames * 2).CopyTo(stereo);
            stereo = stereo[(frames * 2)..];
            sBlockUsed += frames;
        }
    }

    /// <summary>Silence, and the clock at 0: in which frame a sound ends must not depend on an earlier game.</summary>
    internal static void Reset()
    {
        lock (Gate)
        {
            foreach (var voice in sVoices)
                voice.Finish();
            EndBlock();
            sLimiter.Reset();
            sBlockUsed = BlockFrames;
            sFramesOwed = sFramesMixed = 0;
            IsPaused = sIsResting = false;
        }
    }

    internal static bool IsPlaying(AudioClip clip)
    {
        lock (Gate)
            return sVoices.Exists(voice => voice.Clip == clip && !voice.IsFinished);
    }

    internal static void StopClip(AudioClip clip)
    {
        lock (Gate)
        {
            foreach (var voice in sVoices)
            {
                if (voice.Clip == clip)
                    voice.Finish();
            }
        }
    }

    /// <summary>A voice of its own for one playing sound. Call with the gate held.</summary>
    internal static AudioVoice Start(AudioClip clip)
    {
        var voice = sSpareVoices.Count > 0 ? sSpareVoices.Pop() : new AudioVoice();
        voice.Reset(clip);
        sVoices.Add(voice);
        return voice;
    }

    internal static void Recycle(AudioVoice voice) => sSpareVoices.Push(voice);

    private static void SkipBlock()
    {
        for (var i = 0; i < sVoices.Count; i++)
            sVoices[i].Skip(sFramesMixed);
        EndBlock();
    }

    private static void MixBlock()
    {
        sLeft.AsSpan().Clear();
        sRight.AsSpan().Clear();
        for (var i = 0; i < sVoices.Count; i++)
        {
            var voice = sVoices[i];
            if (voice.Group is { } group)
            {
                if (group.BeginBlock(sFramesMixed))
                    sSoundingGroups.Add(group);
                voice.Mix(sFramesMixed, group.Left, group.Right);
            }
            else
            {
                voice.Mix(sFramesMixed, sLeft, sRight);
            }
        }
        foreach (var group in sSoundingGroups)
            group.EndBlock(sLeft, sRight);
        sSoundingGroups.Clear();
        sLimiter.Process(sLeft, sRight, sBlock);
        sListener?.Invoke(sBlock);
        EndBlock();
    }

    // The last block before a pause and the first one after it: cut off in mid-wave they would click.
    private static void FadeBlock(bool isOut)
    {
        for (var i = 0; i < sBlock.Length; i++)
            sBlock[i] *= (isOut ? sBlock.Length - i : i) / (float)sBlock.Length;
    }

    private static void EndBlock()
    {
        Interlocked.Add(ref sFramesMixed, BlockFrames);
        for (var i = sVoices.Count - 1; i >= 0; i--)
        {
            var voice = sVoices[i];
            if (!voice.IsFinished)
                continue;
            // The order of mixing does not matter, so the last one fills the gap.
            sVoices[i] = sVoices[^1];
            sVoices.RemoveAt(sVoices.Count - 1);
            voice.IsListed = false;
            if (!voice.IsOwned)
                sSpareVoices.Push(voice);
        }
    }
}
