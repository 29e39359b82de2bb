namespace NightShift.Engine;

/// <summary>Plays one clip on its object.</summary>
public sealed class AudioSource : Component
{
    private AudioVoice? mVoice;
    private AudioClip? mClip;
    private AudioMixerGroup? mGroup;
    private float mVolume = 1;
    private float mPitch = 1;
    private bool mLoop;
    private float mStartTime;
    private double mNextEnd = double.PositiveInfinity;
    private bool mIsPaused;

    /// <summary>What it plays. Another clip stops the one that sounds.</summary>
    public AudioClip? Clip
    {
        get => mClip;
        set
        {
            if (mClip == value)
                return;
            Stop();
            mClip = value;
        }
    }

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get => mVolume;
        set
        {
            mVolume = Math.Clamp(value, 0, 1);
            lock (SoundEngine.Gate)
                ApplySettings();
        }
    }

    /// <summary>Speed and height of the sound; 1 is as recorded.</summary>
    public float Pitch
    {
        get => mPitch;
        set
        {
            mPitch = Math.Clamp(value, 0.05f, 8);
            lock (SoundEngine.Gate)
                ApplySettings();
        }
    }

    public bool Loop
    {
        get => mLoop;
        set
        {
            mLoop = value;
            lock (SoundEngine.Gate)
                ApplySettings();
        }
    }

    /// <summary>The mixer group it runs through; none goes straight to the mix.</summary>
    public AudioMixerGroup? Group
    {
        get => mGroup;
        set
        {
            mGroup = value;
            lock (SoundEngine.Gate)
                ApplySettings();
        }
    }

    /// <summary>Seconds into the clip. May be set at any time; on a stopped source it is where the next play starts.</summary>
    public float Time
    {
        get
        {
            lock (SoundEngine.Gate)
                return mVoice is { IsFinished: false } voice ? (float)voice.Seconds : mStartTime;
        }
        set
        {
            lock (SoundEngine.Gate)
            {
                if (mVoice is not { IsFinished: false } voice)
                    mStartTime = Math.Max(0, value);
                else if (!voice.HasStarted)
                    voice.StartAt(value);
                else
                    StartVoice(value, voice.EndFrame);
            }
        }
    }

    // Asked for every sound in every frame, so it does not wait for the mixer: it may only be a block late.
    public bool IsPlaying => !mIsPaused && mVoice is { IsFinished: false };

    /// <summary>Goes on after a pause, starts again while playing, and starts at <see cref="Time"/> otherwise.</summary>
    public void Play()
    {
        if (mClip is null || !IsAlive)
            return;
        mClip.Load();
        lock (SoundEngine.Gate)
        {
            if (mVoice is { IsFinished: false } voice)
            {
                if (mIsPaused)
                    Resume(voice);
                else
                    StartVoice(0, voice.EndFrame);
            }
            else
            {
                StartVoice(mStartTime, ToFrame(mNextEnd));
            }
            mStartTime = 0;
            mNextEnd = double.PositiveInfinity;
        }
    }

    public void Stop()
    {
        lock (SoundEngine.Gate)
        {
            mVoice?.Release();
            mVoice = null;
        }
        mIsPaused = false;
        mStartTime = 0;
        mNextEnd = double.PositiveInfinity;
    }

    public void Pause()
    {
        lock (SoundEngine.Gate)
        {
            if (mIsPaused || mVoice is not { IsFinished: false } voice)
                return;
            mIsPaused = true;
            voice.Hold();
        }
    }

    /// <summary>Goes on after a pause; does nothing without one.</summary>
    public void UnPause()
    {
        lock (SoundEngine.Gate)
        {
            if (mIsPaused && mVoice is { IsFinished: false } voice)
                Resume(voice);
        }
    }

    /// <summary>Ends the sound at that second of the <see cref="AudioClock"/>. Set on a stopped source it counts for
    /// the next play; stopping, another clip and the end of the sound forget it.</summary>
    public void SetScheduledEndTime(double clockSeconds)
    {
        lock (SoundEngine.Gate)
        {
            if (mVoice is { IsFinished: false } voice)
                voice.EndFrame = ToFrame(clockSeconds);
            else
                mNextEnd = clockSeconds;
        }
    }

    /// <summary>
    /// A sound does not outlive its object, and a loop ends while that is inactive. Anything else is heard out: many a
    /// creature is gone before its cry is.
    /// </summary>
    protected internal override void OnAliveChanged()
    {
        if (IsDestroyed || (mLoop && !IsAlive))
            Stop();
    }

    private static long ToFrame(double seconds) =>
        double.IsPositiveInfinity(seconds) ? long.MaxValue : (long)(seconds * SoundEngine.SampleRate);

    private void StartVoice(double seconds, long endFrame)
    {
        var wasPaused = mIsPaused && mVoice is { IsFinished: false };
        mVoice?.Release();
        mVoice = SoundEngine.Start(mClip!);
        ApplySettings();
        mVoice.EndFrame = endFrame;
        mVoice.StartAt(seconds);
        mIsPaused = wasPaused;
        if (wasPaused)
            mVoice.Hold();
    }

    private void Resume(AudioVoice voice)
    {
        mIsPaused = false;
        voice.Resume();
    }

    private void ApplySettings()
    {
        if (mVoice is not { } voice)
            return;
        voice.Volume = mVolume;
        voice.Pitch = mPitch;
        voice.Group = mGroup;
        voice.LoopEnd = mLoop ? mClip!.Frames : 0;
    }
}
