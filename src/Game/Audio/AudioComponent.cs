using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sound on a scene object.</summary>
public abstract class AudioComponent : BasicComponent
{
    /// <summary>Seconds of a fade between silence and full volume.</summary>
    public float fadeInTime = 0.5f, fadeOutTime = 0.5f, fadeOutTimeSlow = 1.5f;

    public SoundLayer soundLayer = SoundLayer.FX;

    /// <summary>The sound comes from <see cref="transformPosition"/> and not from its own object.</summary>
    public bool hasCustomTransformPosition;
    public SceneObject? transformPosition;

    protected float trueVolume;
    protected AudioManager mAudioManager = null!;

    public override void SetManager() => mComponentManager = AudioManager.GetInstance();

    public virtual void Play() { }
    public virtual void Play(bool fadeIn) { }
    public virtual void Play(SceneObject? objectComingFrom, bool fadeIn) { }

    /// <summary>A sound with the same clip stays audible for this one.</summary>
    public virtual bool HasToBlockFadeOutOutWhenSideScreen() => false;

    public virtual void Stop() { }
    public virtual void SetTime(float time) { }
    public virtual void FadeIn() { }
    public virtual void FadeOut() { }
    public virtual void FadeOutSlow() { }
    public virtual bool IsFadingIn() => false;
    public virtual bool IsFadingOut() => !IsPlaying();

    /// <summary>Silent at once, still playing.</summary>
    public virtual void ForceFadedOut() { }

    public virtual void SetRelativeVolume(float volume) { }
    public virtual bool IsLoop() => false;
    public virtual bool IsPlaying() => false;
    public virtual void UpdateVolume() { }
}
