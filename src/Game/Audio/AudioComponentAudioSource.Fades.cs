using NightShift.Engine;

namespace NightShift.Game;

// Volume = the layer's volume x fade x the sound's own factor. A fade moves only while the sound plays.
public partial class AudioComponentAudioSource
{
    /// <summary>Fades out by itself after a while, so that a lasting noise does not tire.</summary>
    public bool mUseFadeOutAfterTime;

    /// <summary>Seconds until then, and seconds that this fade takes.</summary>
    public float mFadeOutAfterTimeOut = 3, mFadeOutAfterTimeDuration = 2;

    /// <summary>No fade goes below this.</summary>
    public float mMinFadeVolume;

    protected bool fadingIn, fadingOut;
    protected float fadePerc = 1;
    protected float mCurrentFadeOutAfterTime;
    protected bool mHasDoneFadeOutAfterTime;

    public override void FadeIn()
    {
        if (fadePerc < 1 && !fadingIn)
            InitFadeOutAfterTime();
        fadingIn = true;
        fadingOut = false;
    }

    public override void FadeOut()
    {
        if (!IsPlaying())
            return;
        fadingIn = false;
        fadingOut = true;
    }

    public override bool IsFadingIn() => fadingIn;

    public override bool IsFadingOut() => fadingOut || !IsPlaying();

    public override void ForceFadedOut()
    {
        fadingIn = false;
        fadingOut = true;
        fadePerc = mMinFadeVolume;
        DoFades();
    }

    public override void UpdateVolume() => DoFades();

    public virtual void SetInitialFadePerc()
    {
        if (!fadingIn && !fadingOut && fadePerc < 1)
            fadePerc = 1;
    }

    public virtual void SetInitialVolume()
    {
        if (!IsPlaying() && !IsPaused())
        {
            // Its last play may have ended in the middle of a fade.
            fadingOut = false;
            SetInitialFadePerc();
        }
        ApplyVolume();
        if (mActivatePitchVariation && !IsLoop() && source is { IsAlive: true })
            source.Pitch = mOriginalPitch + mPitchVariationAmount * (0.5f - Dice.Value);
        if (source is { IsPlaying: false })
            InitFadeOutAfterTime();
    }

    /// <summary>The time until the sound fades out by itself starts anew.</summary>
    public virtual void ResetFadeOutAfterTime() => InitFadeOutAfterTime();

    public virtual void UpdateFadeOutAfterTime()
    {
        if (!mUseFadeOutAfterTime || mCurrentFadeOutAfterTime <= 0 || mGameManager.IsResetLevelCutsceneFrames()
            || Time.Delta >= mGameManager.MaxDeltaTimeForUpdates)
            return;
        mCurrentFadeOutAfterTime -= Time.Delta;
        if (mCurrentFadeOutAfterTime > 0)
            return;
        mHasDoneFadeOutAfterTime = true;
        FadeOut();
    }

    protected void InitFadeOutAfterTime()
    {
        if (mUseFadeOutAfterTime)
            mCurrentFadeOutAfterTime = mFadeOutAfterTimeOut;
    }

    protected void ApplyVolume()
    {
        if (source is not null)
            source.Volume = trueVolume * fadePerc * volumeFactor;
    }

    protected void DoFades()
    {
        if (fadingIn)
        {
            fadePerc = Math.Min(fadePerc + Time.Delta / fadeInTime, 1);
            fadingIn = fadePerc < 1;
        }
        else if (fadingOut)
        {
            fadePerc -= Time.Delta / (mHasDoneFadeOutAfterTime ? mFadeOutAfterTimeDuration : fadeOutTime);
            if (fadePerc <= mMinFadeVolume)
            {
                fadePerc = mMinFadeVolume;
                fadingOut = false;
            }
        }
        else
        {
            return;
        }
        ApplyVolume();
    }

    private void ResetFades()
    {
        fadePerc = 1;
        fadingIn = fadingOut = mHasDoneFadeOutAfterTime = false;
        mCurrentFadeOutAfterTime = 0;
    }
}
