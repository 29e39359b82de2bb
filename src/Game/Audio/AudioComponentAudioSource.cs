using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sound played by the <see cref="AudioSource"/> of the same object. See AudioComponentAudioSource.Fades.cs.</summary>
public partial class AudioComponentAudioSource : AudioComponent
{
    /// <summary>Loudness of this one sound; its owner may turn it while it plays.</summary>
    public float volumeFactor = 1;

    public bool mDontPlayIfLoopIsAlreadyPlaying = true;

    /// <summary>Each play is a little higher or lower than the last, so that repeated sounds do not tire.</summary>
    public bool mActivatePitchVariation;

    /// <summary>Width of that range around the source's own pitch.</summary>
    public float mPitchVariationAmount = 0.2f;

    /// <summary>A shake of the device that goes with the sound; a desktop has nothing to shake.</summary>
    public bool PlayVibration, OnlyPlayVibrationOnceOnLoop, IgnoreStopVibrationAtEnd;
    public int VibrationPriority;

    protected AudioSource? source;
    private bool wasPlayingWhenPaused;
    private float mOriginalPitch = float.NaN;

    public override void Initialize()
    {
        source = GetComponent<AudioSource>();
        trueVolume = source?.Volume ?? 0;
        fadingIn = fadingOut = wasPlayingWhenPaused = false;
        base.Initialize();
        if (source is null)
            return;
        // Sounds that live on are initialised at every level: by then the pitch may be a varied one.
        if (float.IsNaN(mOriginalPitch))
            mOriginalPitch = source.Pitch;
        source.Group = FindMixerGroup();
        mAudioManager.AddClipToRecentlyPlayedDictionary(source.Clip);
    }

    public override void ResetLevel()
    {
        ResetFades();
        wasPlayingWhenPaused = false;
        base.ResetLevel();
    }

    public override void UpdateComponent()
    {
        if (source is not { IsPlaying: true })
            return;
        base.UpdateComponent();
        UpdateFadeOutAfterTime();
    }

    public override void Pause()
    {
        base.Pause();
        if (source is not { IsPlaying: true })
            return;
        wasPlayingWhenPaused = true;
        source.Pause();
    }

    public override void Unpause()
    {
        base.Unpause();
        if (!wasPlayingWhenPaused)
            return;
        wasPlayingWhenPaused = false;
        // One that ended as the pause began must not start anew.
        source?.UnPause();
    }

    public override void Play()
    {
        if (!TryToStart() || (!IsPaused() && mDontPlayIfLoopIsAlreadyPlaying && IsLoop() && IsPlaying()))
            return;
        SetInitialVolume();
        if (IsPaused())
            Unpause();
        source!.Play();
    }

    public override void Play(bool fadeIn)
    {
        if (!TryToStart())
            return;
        SetInitialVolume();
        if (fadeIn)
            FadeIn();
        source!.Play();
    }

    public override void Play(SceneObject? objectComingFrom, bool fadeIn) => Play(fadeIn);

    public override void Stop()
    {
        // One that a pause holds does not count as playing, but would go on from there at its next start.
        if (IsPlaying() || wasPlayingWhenPaused)
            source?.Stop();
        wasPlayingWhenPaused = mHasDoneFadeOutAfterTime = false;
    }

    public override void SetTime(float time)
    {
        if (HasSource() && source!.IsAlive)
            source.Time = time;
    }

    public override void SetRelativeVolume(float volume)
    {
        trueVolume = volume;
        if (HasSource())
            ApplyVolume();
    }

    public override bool IsLoop() => source?.Loop ?? false;

    public override bool IsPlaying() => source?.IsPlaying ?? false;

    /// <summary>Whether it may start now: a clip that others have just started has to wait.</summary>
    public virtual bool CanPlay()
    {
        if (source is null)
            return false;
        return soundLayer == SoundLayer.FXMenu || source.Loop || mAudioManager.NotRecentlyPlayed(source.Clip, this);
    }

    public virtual void SetRecentlyPlayed() => mAudioManager.SetRecentlyPlayedClip(source?.Clip, this);

    public AudioSource? GetAudioSource() => source;

    /// <summary>Goes to a random place of the clip, so that several of a kind do not sound as one.</summary>
    public void SetRandomTime()
    {
        if (source is { IsAlive: true, Clip: { } clip })
            source.Time = Dice.Value * (clip.Length - 0.01f);
    }

    private bool TryToStart()
    {
        if (!CanPlay())
            return false;
        SetRecentlyPlayed();
        return HasSource();
    }

    private bool HasSource()
    {
        if (source is not null)
            return true;
        Log.Warning("source null");
        return false;
    }

    private AudioMixerGroup? FindMixerGroup()
    {
        var name = soundLayer switch
        {
            SoundLayer.FX => "FX",
            SoundLayer.Songs => "Music",
            SoundLayer.FXMenu => "FxMenu",
            SoundLayer.Voice => "Voices",
            SoundLayer.FXInGameInterface => "FxInGameInterface",
            _ => null,
        };
        if (name is not null)
            return mAudioManager.GetAudioMixer()?.FindGroup(name);
        Log.Error(" ERROR AUDIO ASSIGNED TO All SoundLayer ");
        return null;
    }
}
