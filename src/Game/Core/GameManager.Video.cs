namespace NightShift.Game;

// Films on the HUD. Scripts wait for a film and a voice to be loaded, so that both start together.
public partial class GameManager
{
    public HudVideoPlayer? mHudVideoPlayer;
    public bool mIsLoadingCutsceneVideo;
    public bool mNeedsToSyncStreaming;

    public HudVideoPlayer? GetVideoPlayer() => mHudVideoPlayer;

    public string GetProperVideoName(string aVideo) => aVideo.Contains(".mp4") ? aVideo : aVideo + ".mp4";

    /// <summary>False when there is no player, or it has this film already.</summary>
    public bool PlayVideo(string aVideo, float aTimeToSetWhenVideoStarts, bool aLoop)
    {
        var name = GetProperVideoName(aVideo);
        if (mHudVideoPlayer == null || mHudVideoPlayer.mVideoName == name)
            return false;
        mHudManager.ActivateHudElement(mHudVideoPlayer);
        mHudVideoPlayer.StopVideo(false);
        mHudVideoPlayer.LoadVideo(name, aTimeToSetWhenVideoStarts, aLoop);
        mIsLoadingCutsceneVideo = true;
        return true;
    }

    public void LoadVideo(string aVideo)
    {
        if (mHudVideoPlayer == null)
            return;
        mHudVideoPlayer.LoadVideo(GetProperVideoName(aVideo), 0, false);
        mIsLoadingCutsceneVideo |= !mHudVideoPlayer.PlayVideo();
    }

    public void CancelLoadVideo() => mIsLoadingCutsceneVideo = false;

    public void StopVideo()
    {
        if (mHudVideoPlayer == null)
            return;
        mHudVideoPlayer.StopVideo(true);
        mHudManager.DeactivateHudElement(mHudVideoPlayer);
        mLuaModule.CancelSkipVideoTime();
    }

    public void SetVideoTime(float aTime)
    {
        mHudVideoPlayer?.SetTime(aTime);
        mLuaModule.CancelSkipVideo();
    }

    public bool IsVideoPlaying() => mHudVideoPlayer != null && mHudVideoPlayer.IsVideoPlaying();

    public bool IsVideoPlaying(string aName) => IsVideoPlaying() && mHudVideoPlayer!.mVideoName == GetProperVideoName(aName);

    public bool IsVideoPlayingThatMutesFX() => mHudVideoPlayer != null && mHudVideoPlayer.IsVideoPlayingThatMutexFX();

    public bool IsChromaVideo() => mHudVideoPlayer != null && mHudVideoPlayer.mIsChroma;

    public float GetCurrentVideoTime() => IsVideoPlaying() ? mHudVideoPlayer!.GetVideoCurrentTime() : 0;

    public bool ReachedVideoEnd() => mHudVideoPlayer != null && mHudVideoPlayer.ReachedVideoEnd();

    public bool HasFinishedLoadingVideo() => mHudVideoPlayer == null || mHudVideoPlayer.HasFinishedLoadingVideo();

    public void UpdateVideoIsLoaded() => mHudVideoPlayer?.UpdateVideoIsLoaded();

    public void DontStopVideoAtEnd() => mHudVideoPlayer?.DontStopVideoAtEnd();

    public void SkipVideoTime(float aTime) => mHudVideoPlayer?.SkipTime(aTime);

    public void FadeOutVideo(float aTime) => mHudVideoPlayer?.FadeOutVideo(aTime);

    public void SetIgnoreVideoEnd() => mHudVideoPlayer?.SetIgnoreVideoEnd();

    public void PauseVideo() => mHudVideoPlayer?.PauseVideo();

    public void UnPauseVideo() => mHudVideoPlayer?.UnPauseVideo();

    public void ForceVideoCenterAlignment() => mHudVideoPlayer?.ForceVideoCenterAlignment();

    public void ForceVideoLeftAlignment() => mHudVideoPlayer?.ForceVideoLeftAlignment();

    public void ForceVideoRightAlignment() => mHudVideoPlayer?.ForceVideoRightAlignment();

    public void DisableVideoRenderer() => mHudVideoPlayer?.DisableRenderer();

    public void SetVideoResetZOrder() => mHudVideoPlayer?.SetOverAllGraphicsZ();

    public bool HasFinishedLoadingVoice() => mAudioManager.HasFinishedLoadingVoice();

    public bool HasFinishedLoadingSong() => mAudioManager.HasFinishedLoadingSong();

    public bool HasLoadedAllStreamings() => HasFinishedLoadingVideo() && HasFinishedLoadingVoice();

    public bool HasFinishedLoadingStreamingsForShowAnimation() =>
        HasLoadedAllStreamings() && !mNeedsToSyncStreaming && !mLuaModule.mSkipUntilVideoEnd;

    public bool NeedsToSyncStreaming() => mNeedsToSyncStreaming;

    public void SetNeedsToSyncStreaming(bool aNeedsToSync)
    {
        mNeedsToSyncStreaming = aNeedsToSync;
        if (!aNeedsToSync && mHudVideoPlayer != null)
            mHudVideoPlayer.OnFinishedSync();
    }
}
