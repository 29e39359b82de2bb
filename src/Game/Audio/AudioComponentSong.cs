/*
 * Drives the shared SongPlayer on behalf of one Song. The play, fade-in and set-time calls end in
 * PlayAtStartTime, which hands the Song over and sets mIsPlaying. That flag stays set when another
 * song takes over, so Stop and the state queries also compare SongPlayer.Current with the
 * component's own Song. Loading runs apart from playing: StartLoadingSong enters the component in
 * the manager's queue, and the manager calls LoadData when its turn comes and polls SongIsLoaded.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A song on an object of its own. Its beginning plays once, the rest repeats; only one song sounds at a time.</summary>
public class AudioComponentSong : AudioComponent
{
    public Song? myIntroloopAudio;

    private int mLoadingPriority;
    private bool mDoNotUnPause;
    private bool mIsPlaying;

    public override void Initialize()
    {
        base.Initialize();
        mDoNotUnPause = mIsPlaying = false;
    }

    public override string GetID() => $"{myIntroloopAudio?.Clip.Name}-{base.GetID()}";

    public override void Pause()
    {
        base.Pause();
        // While a level loads, the player runs on and only the base class learns of the pause.
        if (!mGameManager.mIsLoadingLevel && IsPlaying())
            SongPlayer.Pause(mAudioManager.mDoSongsPauseFade);
    }

    public override void Unpause()
    {
        base.Unpause();
        if (mIsPlaying && SongPlayer.IsPaused && !mDoNotUnPause)
            SongPlayer.Resume();
    }

    public override void Play() => Play(false);

    public override void Play(bool fadeIn) => PlayAtStartTime(null, fadeIn, 0);

    public override void Play(SceneObject? objectComingFrom, bool fadeIn) => Play(fadeIn);

    public void PlayAtStartTime(SceneObject? objectComingFrom, bool fadeIn, float aStartTime)
    {
        if (myIntroloopAudio is null)
            return;
        mIsPlaying = true;
        SongPlayer.Play(myIntroloopAudio, aStartTime, fadeIn ? fadeInTime : 0);
    }

    public override void Stop()
    {
        // Another song may have taken this one's place.
        if (mIsPlaying && IsCurrent)
            SongPlayer.Stop();
        mIsPlaying = false;
    }

    /// <summary>
    /// Starts the song at that time without a fade, even if it was not playing.
    /// </summary>
    public override void SetTime(float time) => PlayAtStartTime(null, false, time);

    public override void FadeIn() => Play(true);

    public override void FadeOut() => FadeOut(fadeOutTime);

    public override void FadeOutSlow() => FadeOut(fadeOutTimeSlow);

    public override bool IsFadingIn() => IsPlaying() && SongPlayer.IsFadingIn;

    public override bool IsFadingOut() => IsPlaying() && SongPlayer.IsFadingOut;

    public override void SetRelativeVolume(float volume)
    {
        if (myIntroloopAudio is null)
            return;
        // The Song keeps the volume, so it can be set before the song starts, as the manager does.
        myIntroloopAudio.Volume = volume;
        SongPlayer.ApplyVolume();
    }

    public override bool IsLoop() => true;

    public override bool IsPlaying() => mIsPlaying && IsCurrent && SongPlayer.IsPlaying;

    /// <summary>Its sound is there, or will never come.</summary>
    public bool SongIsLoaded() => myIntroloopAudio?.Clip.HasFinishedLoading ?? true;

    public void StartLoadingSong() => StartRoutine(WaitUntilSongIsLoaded());

    public void LoadData() => myIntroloopAudio?.Clip.Load();

    public void UnloadData()
    {
        // Stopped first, so that the player does not go on with a clip whose data is dropped.
        Stop();
        myIntroloopAudio?.Clip.Unload();
    }

    /// <summary>
    /// Set it before StartLoadingSong: the manager sorts its queue only when a song is added.
    /// </summary>
    public void SetLoadingPriority(int aPriority) => mLoadingPriority = aPriority;

    public int GetLoadingPriority() => mLoadingPriority;

    /// <summary>Stays paused whatever else goes on.</summary>
    public void SetDoNotUnPause(bool aDoNotUnPause) => mDoNotUnPause = aDoNotUnPause;

    private bool IsCurrent => ReferenceEquals(SongPlayer.Current, myIntroloopAudio);

    private System.Collections.IEnumerator WaitUntilSongIsLoaded()
    {
        // A song that is loaded already is not queued, and the loop below ends at once.
        mAudioManager.AddToLoadingList(this);
        while (!SongIsLoaded())
            yield return null;
    }

    private void FadeOut(float seconds)
    {
        // A paused song has nothing to fade and stops at once. After a real fade mIsPlaying stays
        // set, and IsPlaying follows the player.
        if (IsPaused())
            Stop();
        else if (IsCurrent)
            SongPlayer.FadeOut(seconds);
    }
}
