namespace NightShift.Game;

/// <summary>
/// A loop shared by all <see cref="AudioComponentFOSElement"/>s of its name: heard while one of them is seen.
/// It follows what they told in the last frame, so the order of updates does not matter.
/// </summary>
public class AudioComponentFOSMultipleElement : AudioComponentAudioSource
{
    /// <summary>A loop that has faded out by itself comes back once none of its elements was on the screen.</summary>
    public bool mResetFadeOutAfterTimeWhenOutsideScreen;

    /// <summary>Starts anywhere in its clip.</summary>
    public bool SetRandomTimeWhenPlaying;

    private bool mHasSomeElementInsideScreenThisFrame;
    private bool mHasSomeElementInsideScreenLastFrame;
    private bool mWasOutSideScreen;

    public override void PreResetLevel()
    {
        Stop();
        mWasOutSideScreen = true;
        mHasSomeElementInsideScreenThisFrame = mHasSomeElementInsideScreenLastFrame = false;
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        if (IsLoop())
            fadePerc = mMinFadeVolume;
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        Stop();
    }

    public override void LateUpdateComponent()
    {
        mHasSomeElementInsideScreenLastFrame = mHasSomeElementInsideScreenThisFrame;
        mHasSomeElementInsideScreenThisFrame = false;
    }

    public void SetInsideScreen()
    {
        mHasSomeElementInsideScreenThisFrame = true;
        if (IsPlaying() || mAudioManager.HasToFadeOutAllFx())
            return;
        Play();
        if (SetRandomTimeWhenPlaying)
            SetRandomTime();
    }

    public override void SetInitialFadePerc() => fadePerc = mMinFadeVolume;

    public override void SetRelativeVolume(float volume)
    {
        if (source is { IsAlive: true })
            base.SetRelativeVolume(volume);
    }

    public override void ResetFadeOutAfterTime()
    {
        if (!mUseFadeOutAfterTime)
            return;
        mWasOutSideScreen = true;
        mHasDoneFadeOutAfterTime = false;
        InitFadeOutAfterTime();
    }

    public override void UpdateVolume()
    {
        var isAudible = mHasSomeElementInsideScreenLastFrame && !IsLevelSilent();
        if (!isAudible)
        {
            FadeOut();
        }
        else if (!(mUseFadeOutAfterTime && mHasDoneFadeOutAfterTime) || mWasOutSideScreen)
        {
            if (mResetFadeOutAfterTimeWhenOutsideScreen)
                mHasDoneFadeOutAfterTime = false;
            FadeIn();
        }
        mWasOutSideScreen = mResetFadeOutAfterTimeWhenOutsideScreen && !isAudible;
        DoFades();
    }

    private bool IsLevelSilent() =>
        mGameManager.mIsDoingFadeToGame || (mGameManager.mGamePaused && !mGameManager.mUpdateCameraWhenPaused)
        || mGameManager.IsVideoPlayingThatMutesFX() || mAudioManager.HasToFadeOutAllFx();
}
