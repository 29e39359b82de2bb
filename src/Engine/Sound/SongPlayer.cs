namespace NightShift.Engine;

/// <summary>Plays one song at a time; a new one takes the place of the old, which only fades out.</summary>
public static class SongPlayer
{
    private const float PauseFade = 0.3f;
    private const float StopFade = 0.25f;

    private static AudioVoice? sVoice;
    private static Song? sSong;

    /// <summary>The mixer group that songs run through.</summary>
    public static AudioMixerGroup? Group { get; set; }

    public static Song? Current => sSong;

    /// <summary>Paused and not resumed since, also while the music still fades into its pause.</summary>
    public static bool IsPaused { get; private set; }

    public static bool IsPlaying
    {
        get
        {
            lock (SoundEngine.Gate)
                return !IsPaused && sVoice is { IsFinished: false };
        }
    }

    public static bool IsFadingIn
    {
        get
        {
            lock (SoundEngine.Gate)
                return sVoice is { IsFinished: false, IsFadingIn: true };
        }
    }

    public static bool IsFadingOut
    {
        get
        {
            lock (SoundEngine.Gate)
                return sVoice is { IsFinished: false, IsFadingOut: true };
        }
    }

    /// <summary>Seconds from the beginning of the song's file; jumps back with each repeat.</summary>
    public static float Time
    {
        get
        {
            lock (SoundEngine.Gate)
                return sVoice is { IsFinished: false } voice ? (float)voice.Seconds : 0;
        }
    }

    /// <summary>Starts the song so many seconds in. A time past its end lands inside the repeated part.</summary>
    public static void Play(Song song, float startTime = 0, float fadeIn = 0)
    {
        song.Clip.Load();
        lock (SoundEngine.Gate)
        {
            Drop();
            sSong = song;
            sVoice = SoundEngine.Start(song.Clip);
            sVoice.Group = Group;
            sVoice.Volume = song.Volume;
            sVoice.LoopStart = song.LoopStart;
            sVoice.LoopEnd = song.LoopEnd;
            sVoice.StartAt(startTime);
            if (fadeIn > 0)
                sVoice.FadeIn(fadeIn);
        }
    }

    public static void Pause(bool withFade = true)
    {
        lock (SoundEngine.Gate)
        {
            if (IsPaused || sVoice is not { IsFinished: false } voice)
                return;
            IsPaused = true;
            if (withFade)
                voice.Hold(PauseFade);
            else
                voice.Hold();
        }
    }

    public static void Resume()
    {
        lock (SoundEngine.Gate)
        {
            if (!IsPaused)
                return;
            IsPaused = false;
            sVoice?.Resume(PauseFade);
        }
    }

    public static void Stop()
    {
        lock (SoundEngine.Gate)
            Drop();
    }

    /// <summary>Falls silent over so many seconds and stops then.</summary>
    public static void FadeOut(float seconds)
    {
        lock (SoundEngine.Gate)
        {
            if (IsPaused)
                Drop();
            else
                sVoice?.FadeOut(seconds);
        }
    }

    /// <summary>Takes the song's volume over after it was changed.</summary>
    public static void ApplyVolume()
    {
        lock (SoundEngine.Gate)
        {
            if (sVoice is not null && sSong is not null)
                sVoice.Volume = sSong.Volume;
        }
    }

    private static void Drop()
    {
        sVoice?.Release(StopFade);
        sVoice = null;
        sSong = null;
        IsPaused = false;
    }
}
