namespace NightShift.Game;

// Films on the HUD. Scripts wait for a film and a voice to be loaded, so that both start together.
public partial class GameManager
{
    public HudVideoPlayer? mHudVideoPlayer;
    public bool mIsLoadingCutsceneVideo;
    public bool mNeedsToSyncStreaming;

    /// <summary>None once the scene it belonged to is gone.</summary>
    public HudVideoPlayer? GetVideoPlayer() => mHudVideoPlayer == null ? null : mHudVideoPlayer;

    public string GetProperVideoName(string aVideo) => aVideo.Contains(".mp4") ? aVideo : aVideo + ".mp4";

    /// <summary>False when there is no player, or it has this film already.</summary>
    public bool PlayVideo(string aVideo, float aTimeToSetWhenVideoStarts, bool aLoop)
    {
        var name = GetProperVideoName(aVideo);
        if (mHudVideoPlayer == null || mHudVideoPlayer.mVideoName == name)
            return false;
        mHudManager.ActivateHudElement(mHudVideoPlayer);
        mHudVideoPlayer.StopVideo();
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
        mHudVideoPlayer.StopVideo();
        mHudManager.DeactivateHudElement(mHudVideoPlayer);
        mLuaModule.CancelSkipVideoTime();
    }

    public void SetVideoTime(float aTime)
    {
        GetVideoPlayer()?.SetTime(aTime);
        mLuaModule.CancelSkipVideo();
    }

    public bool IsVideoPlaying() => mHudVideoPlayer != null && mHudVideoPlayer.IsVideoPlaying();

    public bool IsVideoPlaying(string aName) => IsVideoPlaying() && mHudVideoPlayer!.mVideoName == GetProperVideoName(aName);

    public bool IsVideoPlayingThatMutesFX() => mHudVideoPlayer != null && mHudVideoPlayer.IsVideoPlayingThatMutexFX();

    public bool IsChromaVideo() => mHudVideoPlayer != null && mHudVideoPlayer.mIsChroma;

    public float GetCurrentVideoTime() => IsVideoPlaying() ? mHudVideoPlayer!.GetVideoCurrentTime() : 0;

    public bool ReachedVideoEnd() => mHudVideoPlayer != null && mHudVideoPlayer.ReachedVideoEnd();

    public bool HasFinishedLoadingVideo() => mHudVideoPlayer == null || mHudVideoPlayer.HasFinishedLoadingVideo();

    public void UpdateVideoIsLoaded() => GetVideoPlayer()?.UpdateVideoIsLoaded();

    public void DontStopVideoAtEnd() => GetVideoPlayer()?.DontStopVideoAtEnd();

    public void SkipVideoTime(float aTime) => GetVideoPlayer()?.SkipTime(aTime);

    public void FadeOutVideo(float aTime) => GetVideoPlayer()?.FadeOutVideo(aTime);

    public void SetIgnoreVideoEnd() => GetVideoPlayer()?.SetIgnoreVideoEnd();

    public void PauseVideo() => GetVideoPlayer()?.PauseVideo();

    public void UnPauseVideo() => GetVideoPlayer()?.UnPauseVideo();

    public void ForceVideoCenterAlignment() => GetVideoPlayer()?.ForceVideoCenterAlignment();

    public void ForceVideoLeftAlignment() => GetVideoPlayer()?.ForceVideoLeftAlignment();

    public void ForceVideoRightAlignment() => GetVideoPlayer()?.ForceVideoRightAlignment();

    public void DisableVideoRenderer() => GetVideoPlayer()?.DisableRenderer();

    public void SetVideoResetZOrder() => GetVideoPlayer()?.SetOverAllGraphicsZ();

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
