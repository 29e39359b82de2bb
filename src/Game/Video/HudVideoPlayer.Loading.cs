using NightShift.Engine;

namespace NightShift.Game;

// From a name to the first picture at the wanted time.
public partial class HudVideoPlayer
{
    private const string Folder = "Videos";

    private bool mVideoReady;
    private bool mFirstFrameReady;
    private bool mHasToPauseOnceLoaded;

    /// <summary>Start time still to be reached.</summary>
    private float mTargetTime;

    /// <summary>Loads another video than the one it has. It starts through <see cref="PlayVideo"/>, once it is ready.</summary>
    public void LoadVideo(string aName, float aTimeToSetWhenVideoStarts, bool aLoop)
    {
        Note($" LOAD VIDEO {aName} mVideoName {mVideoName} aTimeToSetWhenVideoStarts {aTimeToSetWhenVideoStarts}");
        if (aName == mVideoName)
            return;
        mGameManager.mLuaModule.CancelSkipVideoTime();
        mVoicesToPlayAtVideoTime.Clear();
        mHidden = false;
        if (mChangeOrder)
            Order = GraphicsZ.HUD_1;
        StopVideo();
        mVideoName = aName;
        SetScale();
        mHasToPauseOnceLoaded = false;
        mStopVideoAtEnd = true;
        mTargetTime = aTimeToSetWhenVideoStarts;
        mFirstFrameReady = mVideoIsPlaying = false;
        mVideoPlayer.Loop = aLoop;
        if (!IsEnabled())
            Enable();
        Unpause();
        DisableRenderer();
        ResetChromaColor();
        UpdateMaterialColor();
        mVideoReady = false;
        mVideoPlayer.Open(Resources.PathIn(Folder, aName));
    }

    public void StopVideo()
    {
        Note(" STOP VIDEO ");
        mGameManager.mLuaModule.CancelSkipUntilVideoEnd();
        mWasPlayingBeforePause = mVideoIsPlaying = mHasToPauseOnceLoaded = false;
        mVideoName = "";
        mCameraManager.SetCullingMaskForGame();
        mIsChroma = false;
        mVideoPlayer.Stop();
        DisableRenderer();
        mCameraManager.UpdateOuterSpaceEffectPerc();
    }

    public bool HasFinishedLoadingVideo() => mVideoName == "" || mVideoReady;

    /// <summary>Covers a seek whose end was never told.</summary>
    public void UpdateVideoIsLoaded()
    {
        if (mVideoReady || !mFirstFrameReady || IsBuffering() || mTargetTime <= 0)
            return;
        Note($" video ready at start not 0 {mTargetTime}");
        mVideoReady = true;
        ShowPicture();
    }

    private void OnVideoEvent(VideoEvent aEvent)
    {
        Note($" -------------- OnVideoEvent {aEvent} ----------------------- ");
        switch (aEvent)
        {
            case VideoEvent.FinishedPlaying:
                mVideoEnded = true;
                break;
            case VideoEvent.FirstFrameReady:
                VideoReadyActions();
                break;
            case VideoEvent.FinishedSeeking:
                mTargetTime = 0;
                VideoReadyActions();
                break;
            case VideoEvent.Failed:
                // Nobody may wait for it, and the level's sounds must not keep silent for it.
                StopVideo();
                mGameManager.CancelLoadVideo();
                break;
        }
    }

    private void VideoReadyActions()
    {
        mFirstFrameReady = mVideoReady = true;
        if (mTargetTime != 0)
        {
            DisableRenderer();
            SetTime(mTargetTime);
        }
        else
        {
            ShowPicture();
        }
        PlayVideo();
    }

    private void ShowPicture()
    {
        if (!mHidden)
            EnableRenderer();
        if (!mIsChroma && !mIsInDMA && mUseCullingMasks)
            mCameraManager.SetCullingMaskForVideos();
    }
}
