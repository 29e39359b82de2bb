using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The one element that shows videos: full screen, in the catalogue, or keyed over the running game.</summary>
public partial class HudVideoPlayer : HudElement
{
    public string mVideoName = "";
    public bool mVideoIsPlaying;
    public bool mWasPlayingBeforePause;
    public string mCurrentVoiceToPlayAtTime = "";

    /// <summary>Keyed over the game, which stays drawn and heard.</summary>
    public bool mIsChroma;

    /// <summary>Shown inside the catalogue, and there over the whole screen.</summary>
    public bool mIsInDMA, mDMAFullscreen;

    public bool mHidden;

    public void LoadVideo(string aName, float aTimeToSetWhenVideoStarts, bool aLoop) { }
    public bool PlayVideo() => true;
    public void PlayVideoReal() { }
    public void StopVideo(bool aLoadDefaultVideo = false) { }
    public void PauseVideo() { }
    public void UnPauseVideo() { }
    public void OnFinishedSync() { }
    public void SetTime(float aTime) { }
    public void SkipTime(float aTime) { }
    public float GetVideoCurrentTime() => 0;
    public float GetVideoTotalTime() => 0;
    public bool IsBuffering() => false;
    public void UpdateVideoIsLoaded() { }
    public bool HasFinishedLoadingVideo() => true;
    public bool ReachedVideoEnd() => false;
    public bool IsVideoPlaying() => false;
    public bool IsVideoPlayingThatMutexFX() => false;
    public bool IsChromaVideo() => mIsChroma;
    public void SetChromaColor(string aVideoName) { }
    public void FadeOutVideo(float aTime) { }
    public void DontStopVideoAtEnd() { }
    public void SetIgnoreVideoEnd() { }
    public bool IsDontStopVideoAtEnd() => false;
    public bool WasPlayingBeforePause() => mWasPlayingBeforePause;
    public void PlayVoiceAtVideoTime(AudioClip aClip, float aTime, string aPath) { }
    public void ClearVoices() { }
    public string GetCurrentVoiceToPlayAtTime() => mCurrentVoiceToPlayAtTime;
    public void ForceVideoCenterAlignment() { }
    public void ForceVideoLeftAlignment() { }
    public void ForceVideoRightAlignment() { }
    public void SetOverAllGraphicsZ() { }
    public void EnableRenderer() { }
    public void DisableRenderer() { }
    public void SetHidden(bool aHidden) { }
    public void SetIsInDMA(bool aValue) { }
    public void SetDMAFullscreen(bool aValue) { }
    public bool ISDMAFullScreen() => mDMAFullscreen;
    public bool IsInDMA() => mIsInDMA;
    public void OnGameManagerApplicationPause(bool pauseStatus) { }
    public string GetVideoName() => mVideoName;
}
