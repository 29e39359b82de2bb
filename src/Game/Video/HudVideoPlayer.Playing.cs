using NightShift.Engine;

namespace NightShift.Game;

// Playing, pausing, seeking and the end.
public partial class HudVideoPlayer
{
    /// <summary>Holds the last picture instead of stopping.</summary>
    private bool mIgnoreVideoEnd = true;
    private bool mStopVideoAtEnd = true;
    private bool mVideoEnded;
    private bool mVideoPaused;

    /// <summary>Starts a ready video. True when it plays; false while it still loads or is paused.</summary>
    public bool PlayVideo()
    {
        Note($" PLAY VIDEO {mVideoReady} {mVideoIsPlaying}");
        if (mVideoIsPlaying)
            return true;
        if (!mVideoReady)
        {
            DisableRenderer();
            return false;
        }
        if (mWasPlayingBeforePause && !mHasToPauseOnceLoaded)
            return false;
        Start();
        return true;
    }

    public void PlayVideoReal()
    {
        if (mGameManager.mScreenFade.IsZOrderForVideos())
            mGameManager.HideBlackFade();
        mVideoPaused = false;
        mVideoPlayer.Play();
    }

    public void PauseVideo()
    {
        Note(" PAUSE VIDEO ");
        if (mIsInDMA)
            return;
        mWasPlayingBeforePause = mVideoIsPlaying || IsBuffering();
        mVideoIsPlaying = false;
        if (IsBuffering())
            mHasToPauseOnceLoaded = true;
        else
            PauseVideoReal();
    }

    public void UnPauseVideo()
    {
        if (mWasPlayingBeforePause && !IsBuffering())
        {
            Note(" UnPAUSE VIDEO ");
            mVideoIsPlaying = true;
            UnPauseVideoReal();
        }
        mHasToPauseOnceLoaded = mWasPlayingBeforePause = false;
    }

    public void OnFinishedSync() => UnPauseVideoReal();

    /// <summary>Goes to that second; the picture comes back once it is there.</summary>
    public void SetTime(float aTime)
    {
        Note($" SET VIDEO TIME  aTime: {aTime} {GetVideoCurrentTime()} {Time.SinceStart} {mVideoIsPlaying}");
        if (!mVideoReady && mVideoName != "")
        {
            // Still opening or seeking: this is where it goes next.
            mTargetTime = aTime;
            if (mFirstFrameReady)
                mVideoPlayer.Seek(aTime);
            return;
        }
        if (!mVideoReady || Maths.Approximately(GetVideoCurrentTime(), aTime))
        {
            mVideoReady = true;
            return;
        }
        mVideoEnded = false;
        mTargetTime = aTime;
        mVideoReady = false;
        mVideoPlayer.Seek(aTime);
    }

    public void SkipTime(float aTime)
    {
        Note($" Skip time {aTime}");
        SetTime(GetVideoCurrentTime() + aTime);
    }

    public float GetVideoCurrentTime() => mVideoPlayer.CurrentTime;

    public float GetVideoTotalTime() => mVideoPlayer.Duration;

    public bool IsBuffering() => mVideoPlayer.IsBuffering;

    public bool ReachedVideoEnd() => mVideoReady && mVideoEnded;

    public void DontStopVideoAtEnd() => mStopVideoAtEnd = false;

    public void SetIgnoreVideoEnd() => mIgnoreVideoEnd = true;

    public bool IsDontStopVideoAtEnd() => !mStopVideoAtEnd || mIgnoreVideoEnd;

    private void Start()
    {
        if (!mIsChroma && mGameManager.IsNotResetingOrLoadingNextLevel())
            mGameManager.mAudioManager.ForceMuteAllFx();
        alignment = HudAlignment.Center;
        mIgnoreVideoEnd = false;
        RecalculateTransforms();
        Note(" ALIGNMENT DONE");
        mVideoEnded = false;
        PlayVideoReal();
        // A pause that was asked for while it loaded takes effect on its first picture.
        mWasPlayingBeforePause = mHasToPauseOnceLoaded;
        mVideoIsPlaying = !mHasToPauseOnceLoaded;
        if (mHasToPauseOnceLoaded)
            PauseVideoReal();
        mHasToPauseOnceLoaded = false;
        mCameraManager.UpdateOuterSpaceEffectPerc();
        mCurrentFadeOutTime = -1;
        UpdateMaterialColor();
    }

    private void PauseVideoReal()
    {
        mVideoPaused = true;
        if (!mVideoEnded)
            mVideoPlayer.Pause();
    }

    // What is over would start again.
    private void UnPauseVideoReal()
    {
        mVideoPaused = false;
        if (!mVideoEnded)
            mVideoPlayer.Play();
    }

    private void StopAtEnd()
    {
        if (mIgnoreVideoEnd || !mVideoIsPlaying || !ReachedVideoEnd())
            return;
        Note(" REACHED VIDEO END ");
        if (mStopVideoAtEnd)
            StopVideo();
    }
}
