using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sound on a scene object. It files itself with the <see cref="AudioManager"/> under its layer.</summary>
public abstract class AudioComponent : BasicComponent
{
    /// <summary>Seconds of a fade from silence to full volume.</summary>
    public float fadeInTime = 0.5f;

    /// <summary>Seconds of a fade to silence, and of a slow one.</summary>
    public float fadeOutTime = 0.5f, fadeOutTimeSlow = 1.5f;

    /// <summary>Which volume it follows, and what pauses and fades it.</summary>
    public SoundLayer soundLayer = SoundLayer.FX;

    /// <summary>The sound comes from <see cref="transformPosition"/> and not from its own object.</summary>
    public bool hasCustomTransformPosition;

    public SceneObject? transformPosition;

    /// <summary>The layer's volume.</summary>
    protected float trueVolume;

    protected AudioManager mAudioManager = null!;

    public override void Initialize()
    {
        mAudioManager = AudioManager.GetInstance();
        if (!hasCustomTransformPosition)
            transformPosition = Owner;
        mAudioManager.AddComponentIfNeeded(this);
        base.Initialize();
    }

    public override void SetManager() => mComponentManager = AudioManager.GetInstance();

    public override void UpdateComponent()
    {
        UpdateVolume();
        base.UpdateComponent();
    }

    public virtual string GetID() => Id.ToString(CultureInfo.InvariantCulture);

    public virtual void Play() { }

    public virtual void Play(bool fadeIn) { }

    public virtual void Play(SceneObject? objectComingFrom, bool fadeIn) { }

    /// <summary>Another sound with the same clip has to stay audible for this one.</summary>
    public virtual bool HasToBlockFadeOutOutWhenSideScreen() => false;

    public virtual void Stop() { }

    public virtual void SetTime(float time) { }

    public virtual void FadeIn() { }

    /// <summary>Sinks into silence and plays on unheard.</summary>
    public virtual void FadeOut() { }

    public virtual void FadeOutSlow() { }

    public virtual bool IsFadingIn() => false;

    public virtual bool IsFadingOut() => !IsPlaying();

    /// <summary>Silent at once, still playing.</summary>
    public virtual void ForceFadedOut() { }

    public virtual void SetRelativeVolume(float volume) { }

    public virtual bool IsLoop() => false;

    public virtual bool IsPlaying() => false;

    /// <summary>One step of the running fade.</summary>
    public virtual void UpdateVolume() { }
}
