using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The one element that shows videos: over the whole screen, in the catalogue, or keyed over the running game.
/// Loading is in HudVideoPlayer.Loading.cs, pausing and seeking in .Playing.cs, size and colours in .Picture.cs,
/// voices that go with a video in .Voices.cs.
/// </summary>
public partial class HudVideoPlayer : HudTexture
{
    /// <summary>A new video comes to the front of the HUD.</summary>
    public bool mChangeOrder;

    /// <summary>While a video fills the screen, the level behind it is not drawn.</summary>
    public bool mUseCullingMasks;

    /// <summary>Tells the log what happens.</summary>
    public bool DebugVideo;

    /// <summary>File name with ending; empty without a video.</summary>
    public string mVideoName = "";

    public bool mVideoIsPlaying;

    /// <summary>It was playing, or about to, when it was paused.</summary>
    public bool mWasPlayingBeforePause;

    /// <summary>Keyed over the game, which stays drawn and heard.</summary>
    public bool mIsChroma;

    /// <summary>Shown inside the catalogue, and there over the whole screen.</summary>
    public bool mIsInDMA, mDMAFullscreen;

    /// <summary>Plays without a picture.</summary>
    public bool mHidden;

    private VideoPlayer mVideoPlayer = null!;
    private string mVideoNameWhenSuspended = "";
    private float mVideoTimeOnApplicationPause;
    private bool mVideoPausedOnApplicationPaused;

    public override void Initialize()
    {
        mVideoPlayer = GetComponent<VideoPlayer>() ?? Owner.AddComponent<VideoPlayer>();
        mVideoPlayer.Happened -= OnVideoEvent;
        mVideoPlayer.Happened += OnVideoEvent;
        mCurrentFadeOutTime = -1;
        mVoicesToPlayAtVideoTime.Clear();
        mVideoEnded = mIsChroma = mIsInDMA = mDMAFullscreen = false;
        mVideoReady = mVideoIsPlaying = mWasPlayingBeforePause = mVideoPaused = mVideoPausedOnApplicationPaused = false;
        mVideoName = mCurrentVoiceToPlayAtTime = mVideoNameWhenSuspended = "";
        base.Initialize();
        CreateMaterial();
        Note(" INITIALIZE ");
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        StopVideo();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mVoicesToPlayAtVideoTime.Clear();
        mHasToPauseOnceLoaded = false;
    }

    public override void LateUpdateComponent()
    {
        SetScale();
        RecalculateGraphicDimensions();
        base.LateUpdateComponent();
        PlayDueVoices();
        UpdateFadeOut();
        if (DebugVideo)
            Note($" * {GetVideoCurrentTime()} / {GetVideoTotalTime()} myRenderer.enabled: {myRenderer?.Enabled} IsBuffering {IsBuffering()}");
        if (mVideoPausedOnApplicationPaused && mVideoIsPlaying)
        {
            mVideoPausedOnApplicationPaused = false;
            PauseVideoReal();
        }
        StopAtEnd();
        UpdateMaterialColor();
    }

    /// <summary>Only with a video: an empty player stays off.</summary>
    public override void Enable()
    {
        if (mVideoName != "")
            base.Enable();
    }

    // What hides the rest of the HUD leaves the video alone.
    public override void Suspend() { }

    public override void MakeInvisible() { }

    public bool IsVideoPlaying() => mVideoIsPlaying || mWasPlayingBeforePause;

    /// <summary>The level's sounds keep silent for it.</summary>
    public bool IsVideoPlayingThatMutexFX() => IsVideoPlaying() && !mIsChroma;

    public bool IsChromaVideo() => mIsChroma;

    public bool WasPlayingBeforePause() => mWasPlayingBeforePause;

    public string GetVideoName() => mVideoName;

    public bool IsInDMA() => mIsInDMA;

    public bool ISDMAFullScreen() => mDMAFullscreen;

    public void SetDMAFullscreen(bool aValue) => mDMAFullscreen = aValue;

    public void SetIsInDMA(bool aValue)
    {
        mIsChroma = false;
        mIsInDMA = aValue;
        if (!aValue)
            return;
        mCameraManager.SetCullingMaskForGame();
        if (mVideoIsPlaying)
            EnableRenderer();
    }

    /// <summary>The program is left and comes back: a video that was stopped meanwhile goes on at the same place.</summary>
    public void OnGameManagerApplicationPause(bool pauseStatus)
    {
        if (pauseStatus)
        {
            mVideoNameWhenSuspended = IsVideoPlaying() ? mVideoName : "";
            mVideoTimeOnApplicationPause = GetVideoCurrentTime();
            mVideoPausedOnApplicationPaused = mVideoNameWhenSuspended != "" && mVideoPaused;
            return;
        }
        if (mVideoNameWhenSuspended == "")
            return;
        if (mGameManager.mIsMenuLevel && mGameManager.GetCurrentGameState() != GameState.ParvusSplasherMinigame)
            StopVideo();
        // One that is still open goes on by itself when its pause ends.
        if (mVideoName == mVideoNameWhenSuspended)
            mVideoPausedOnApplicationPaused = false;
        LoadVideo(mVideoNameWhenSuspended, mVideoTimeOnApplicationPause, mVideoPlayer.Loop);
    }

    private void Note(string aLine)
    {
        if (DebugVideo)
            Log.Info(aLine);
    }
}
