using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Steps in a walking or a running rhythm, from one set of clips on plain floors and another on metal.
/// It counts as playing from the first step to the stop, also between two steps.
/// </summary>
public class AudioComponentRandomFootStep : AudioComponentFadeWhenOutsideScreen
{
    /// <summary>Seconds without a move after which somebody stands.</summary>
    private const float TimeToStand = 0.1f;

    /// <summary>The rhythm rests while its owner stands, as before a shut door in the middle of a walk.</summary>
    public bool OnlyWhileMoving;

    /// <summary>Loudness on metal floors.</summary>
    public float volumeFactorMetallicSteps = 1;

    /// <summary>Seconds from step to step.</summary>
    public float mTotalTimeFast = 0.3f, mTotalTimeNormal = 0.5f;

    /// <summary>Seconds before the first step.</summary>
    public float mInitialDelayFast, mInitialDelayNormal;

    public List<AudioClip> mNormalSteps = [];
    public List<AudioClip> mMetallicSteps = [];

    private float mInitialDelay;
    private float mTotalTime;
    private float mActualTime;
    private bool mIsFast;
    private bool mMetallicFloor;
    private bool mPlaying;
    private bool mHasToStopNextStep;
    private bool mHasToPlayOneMoreAndStop;
    private Vector3 mLastPlace;
    private float mTimeInPlace;

    private List<AudioClip> Steps => mMetallicFloor ? mMetallicSteps : mNormalSteps;

    public override void Initialize()
    {
        SetNormal();
        mMetallicFloor = GameManager.GetInstance().IsMetallicFloor();
        if (mMetallicFloor)
            volumeFactor = volumeFactorMetallicSteps;
        base.Initialize();
        mPlaying = false;
        mActualTime = 0;
        foreach (var clip in mNormalSteps)
            mAudioManager.AddClipToRecentlyPlayedDictionary(clip);
        foreach (var clip in mMetallicSteps)
            mAudioManager.AddClipToRecentlyPlayedDictionary(clip);
        SetFirstClip();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        SetFirstClip();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasToPlayOneMoreAndStop = mPlaying = mHasToStopNextStep = false;
    }

    public override void UpdateComponent()
    {
        // A scene may hold the level, and all its sounds go on.
        if (mLogicInGame == null || !mLogicInGame.IsPaused())
        {
            MeasureStand();
            UpdateRhythm();
        }
        base.UpdateComponent();
    }

    public override bool IsPlaying() => mPlaying;

    public override void Play()
    {
        mHasToStopNextStep = mHasToPlayOneMoreAndStop = false;
        if (mPlaying)
            return;
        mPlaying = true;
        mCurrentFadeOutAfterTime = mFadeOutAfterTimeOut;
        mActualTime = mTotalTime - mInitialDelay;
        SetInitialFadePerc();
        if (mActualTime == mTotalTime)
            PlayNextStep();
    }

    /// <summary>Silence at once.</summary>
    public override void Stop()
    {
        base.Stop();
        mHasToPlayOneMoreAndStop = mPlaying = mHasToStopNextStep = false;
    }

    public void SetNormal()
    {
        mIsFast = false;
        mTotalTime = mTotalTimeNormal;
        mInitialDelay = mInitialDelayNormal;
    }

    public void SetFast()
    {
        mIsFast = true;
        mTotalTime = mTotalTimeFast;
        mInitialDelay = mInitialDelayFast;
    }

    /// <summary>The step that sounds is the last.</summary>
    public void DontPlayNextSoundAndStop()
    {
        mHasToStopNextStep = true;
        mHasToPlayOneMoreAndStop = false;
    }

    /// <summary>One more step, as the second foot comes to rest.</summary>
    public void PlayOneMoreAndStop()
    {
        if (!mPlaying)
            Play();
        mHasToPlayOneMoreAndStop = true;
    }

    private void MeasureStand()
    {
        if (mLogicInGame == null)
            return;
        var place = mLogicInGame.GetPosition();
        mTimeInPlace = place == mLastPlace ? mTimeInPlace + Time.Delta : 0;
        mLastPlace = place;
    }

    private void UpdateRhythm()
    {
        // The last step is the one that brings somebody to a stand.
        if (OnlyWhileMoving && mTimeInPlace > TimeToStand && !mHasToPlayOneMoreAndStop && !mHasToStopNextStep)
            return;
        if (mPlaying && mActualTime >= mTotalTime)
            PlayNextStep();
        mActualTime = mPlaying ? mActualTime + Time.Delta : 0;
    }

    private void PlayNextStep()
    {
        var (hasFadedByItself, fade, countdown) = (mHasDoneFadeOutAfterTime, fadePerc, mCurrentFadeOutAfterTime);
        base.Stop();
        if (mHasToStopNextStep)
        {
            mActualTime = 0;
            mPlaying = mHasToStopNextStep = false;
            return;
        }
        SetRandomClip();
        base.Play();
        // A step is no new sound: the walk as a whole fades out after its time.
        if (mUseFadeOutAfterTime)
        {
            mCurrentFadeOutAfterTime = countdown;
            mHasDoneFadeOutAfterTime = hasFadedByItself;
            if (hasFadedByItself)
            {
                fadePerc = fade;
                ApplyVolume();
            }
        }
        // The rest carries over, so that the rhythm does not depend on the frame rate.
        mActualTime -= mTotalTime;
        if (mHasToPlayOneMoreAndStop)
        {
            mHasToStopNextStep = true;
            mHasToPlayOneMoreAndStop = false;
        }
    }

    private void SetRandomClip()
    {
        if (source is not { IsAlive: true } || Steps.Count == 0)
            return;
        source.Clip = Steps[Dice.Range(0, Steps.Count)];
        source.Time = 0;
    }

    private void SetFirstClip()
    {
        if (source is not null && Steps.Count > 0)
            source.Clip = Steps[0];
    }
}
