/*
 * Plays and stops videos, voices, effects and songs for scripts. Calls that depend on the running
 * cutscene go to mLuaModule, plain sound and music to mAudioManager, and much of the video
 * handling to mGameManager. The one piece of state kept here is a running sum, with which a script
 * can time voices by the gaps between them. That sum has to be reset before a new series of voices
 * begins.
 */
namespace NightShift.Game;

// Videos, voices, sounds and music.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// Seconds into the video at which the last accumulated voice was placed. Being static, it
    /// outlives a single script and goes back to zero only through
    /// ResetPlayVoiceAtVideoTimeAccumulated.
    /// </summary>
    private static float mPlayVoiceAtVideoTimeAccumulated;

    public static void LoadVideo(string video) => mGameManager.LoadVideo(video);

    public static void PlayVideo(string video, float start) => mLuaModule.PlayVideo(video, start);

    /// <summary>The video of a fade belongs to the fade.</summary>
    public static void StopVideo()
    {
        // A stop during such a fade is dropped, not postponed, so a script that still wants the
        // video stopped must call again afterwards.
        if (!mGameManager.IsDoingVideoScreenFade())
            mLuaModule.StopVideo();
    }

    public static void PauseVideo() => mGameManager.PauseVideo();

    /// <summary>
    /// Lets a script that called LoadVideo wait before it calls PlayVideo.
    /// </summary>
    public static bool HasFinishedLoadingVideo() => mGameManager.HasFinishedLoadingVideo();

    public static void SetVideoTime(float seconds) => mGameManager.SetVideoTime(seconds);

    public static void SetVideoTimeIfSkipped(float seconds) => mLuaModule.SetVideoTimeIfSkipped(seconds);

    public static void SkipVideoTime(float seconds) => mGameManager.SkipVideoTime(seconds);

    public static void FadeOutVideo(float seconds) => mGameManager.FadeOutVideo(seconds);

    public static void SetIgnoreVideoEnd() => mGameManager.SetIgnoreVideoEnd();

    public static void ForceVideoLeftAlignment() => mGameManager.ForceVideoLeftAlignment();

    public static void ForceVideoRightAlignment() => mGameManager.ForceVideoRightAlignment();

    public static void ForceVideoCenterAlignment() => mGameManager.ForceVideoCenterAlignment();

    public static void StartIgnoreStopVideo() => mLuaModule.SetIgnoreStopVideo(true);

    public static void EndIgnoreStopVideo() => mLuaModule.SetIgnoreStopVideo(false);

    public static void ForceSyncAllStreaming() => mLuaModule.ForceSynAllStreaming();

    public static void PlayVoice(string path) => mLuaModule.PlayVoice(path);

    /// <summary>
    /// Calls the PlayVoice overload that takes a start and an end; PlayVoice without them uses the
    /// other overload.
    /// </summary>
    public static void PlayVoiceOffset(string path, float start, float end) => mLuaModule.PlayVoice(path, start, end);

    public static void SetCurrentVoiceOffset(float start, float end) => mLuaModule.SetCurrentVoiceOffset(start, end);

    /// <summary>
    /// Takes the time from the video's own clock and leaves the running sum alone, so it can be
    /// mixed with the accumulated version.
    /// </summary>
    public static void PlayVoiceAtVideoTime(string name, float seconds) => mLuaModule.PlayVoiceAtVideoTime(name, seconds);

    public static void PlayVoiceAtVideoTimeAccumulated(string name, float seconds)
    {
        // The gap is added before the voice is placed, so the sum includes this call. After a
        // reset, gaps of 2, 3 and 1.5 place three voices at 2, 5 and 6.5 seconds.
        mPlayVoiceAtVideoTimeAccumulated += seconds;
        mLuaModule.PlayVoiceAtVideoTime(name, mPlayVoiceAtVideoTimeAccumulated);
    }

    public static void ResetPlayVoiceAtVideoTimeAccumulated() => mPlayVoiceAtVideoTimeAccumulated = 0;

    public static void StartIgnoreCutscenePlayVoice() => mLuaModule.StartIgnoreCutscenePlayVoice();

    public static void EndIgnoreCutscenePlayVoice() => mLuaModule.EndIgnoreCutscenePlayVoice();

    public static void PlayFx(string sound) => mAudioManager.PlayFx(sound);

    public static void StopFx(string sound) => mAudioManager.StopFx(sound);

    /// <summary>
    /// Goes through mLuaModule because it is tied to a time, whereas PlayFx asks mAudioManager to
    /// play directly.
    /// </summary>
    public static void PlayFxAtTime(string sound, float seconds) => mLuaModule.PlayFxAtTime(sound, seconds);

    public static void IgnoreStopFXOnEndFrame() => mLuaModule.IgnoreStopFXOnEndFrame();

    public static void ForceTempMuteAllFx() => mAudioManager.ForceTempMuteAllFx();

    public static void EndForceTempMuteAllFx() => mAudioManager.EndForceTempMuteAllFx();

    public static void StartFadeTimer() => mAudioManager.StartFadeTimer();

    public static void EndFadeTimer() => mAudioManager.EndFadeTimer();

    public static void PlaySong(string song) => mAudioManager.PlaySong(song);

    public static void PlaySongFadeIn(string song) => mAudioManager.PlaySongFadeIn(song);

    public static void PlaySongAtTime(string song, float seconds) => mAudioManager.PlaySongAtTime(song, seconds);

    public static void PlaySongFadeInAtTime(string song, float seconds) => mAudioManager.PlaySongFadeInAtTime(song, seconds);

    public static void StopSong() => mAudioManager.StopSong();

    public static void FadeOutSong() => mAudioManager.FadeOutSong();

    public static void FadeOutSongSlow() => mAudioManager.FadeOutSongSlow();

    public static bool SongIsFadingOut() => mAudioManager.SongIsFadingOut();

    public static bool SongIsFadingIn() => mAudioManager.SongIsFadingIn();

    /// <summary>
    /// Returns the song's name and plays nothing; a script can pass it to PlaySong or
    /// PlaySongFadeIn to return to the level's music.
    /// </summary>
    public static string GetDefaultLevelSong() => mAudioManager.GetDefaultLevelSong();

    public static void StartIgnoreCutsceneMusicFade() => mLuaModule.StartIgnoreCutsceneMusicFade();

    public static void EndIgnoreCutsceneMusicFade() => mLuaModule.EndIgnoreCutsceneMusicFade();
}
