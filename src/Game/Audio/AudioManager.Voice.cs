/*
 * Plays lines through a single AudioSource: PlayVoice starts one, and UpdateVoiceEnd, which has to
 * be called regularly, finds out when it is over. The end is fixed on the audio clock only once
 * the clip sounds, and from then on silence counts as the end unless a flag explains it. A pause
 * and a video hold each save the position and the clock time, and RestartVoice uses them to go on.
 * The video hold comes first: while it lasts, the pause methods leave the voice alone.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The one voice. A pause and a loading video stop it, and it goes on from the same word.
public partial class AudioManager
{
    /// <summary>Scripts wait for a line's sound before they go on.</summary>
    public bool mWaitForVoiceLoading;

    private AudioSource? mVoiceAudioSource;
    private double mAudioSourceEndTime;
    /// <summary>
    /// A duration, not a moment: how long the line plays from its start offset. It is added to the
    /// clock once the clip sounds.
    /// </summary>
    private double mAudioSourceEndTimeExtra;
    private double mPauseDSPTime;
    private double mStreamingDSPTime;
    private float mVoicetimeAtAtpause;
    private float mVoicetimeAtAtStartVideoStreaming;
    private bool mWasLoadingWhenPaused;
    private bool mVoicePausedDueToVideoStreaming;
    private bool mHasToSetAudioEndTimeOnceLoaded;
    private bool mHasToStopVoiceWhenEnded;
    private bool mHasToWaitUntilLoadedToStopVoiceWhenEnded;
    private bool mIsOstrakVoice, mIsCloneVoice, mIsRoVoice;

    /// <summary>Speaks a clip from one offset on, and leaves off the other one before its end.</summary>
    public void PlayVoice(AudioClip aClip, float aStartTimeOffset, float aEndTimeOffset)
    {
        if (mVoiceAudioSource is not { } source)
            return;
        mIsOstrakVoice = aClip.Name.Contains("Ostrak") || aClip.Name.Contains("Ridu");
        mIsCloneVoice = aClip.Name.Contains("clone");
        mIsRoVoice = aClip.Name.Contains("Ro");
        // Has to come before the flag for the new line is set below, because it clears the flags
        // of the old one.
        StopVoice();
        mVoicePausedDueToVideoStreaming = false;
        source.Clip = aClip;
        source.Volume = GetRealVoiceVolume();
        source.Play();
        source.Time = aStartTimeOffset;
        mHasToSetAudioEndTimeOnceLoaded = true;
        // A clip of 10 seconds with offsets 2 and 1 plays for 10 - 1 - 2 = 7 seconds.
        mAudioSourceEndTimeExtra = aClip.Length - aEndTimeOffset - aStartTimeOffset;
    }

    public void StopVoice()
    {
        if (mVoiceAudioSource is { Clip: not null } source)
        {
            source.Stop();
            source.Clip = null;
        }
        mHasToWaitUntilLoadedToStopVoiceWhenEnded = false;
        mHasToSetAudioEndTimeOnceLoaded = false;
        mHasToStopVoiceWhenEnded = false;
    }

    public void SkipVoiceTime(float aTime)
    {
        if (mVoiceAudioSource is not { Clip: { } clip } source)
            return;
        // Reaching the end exactly counts as past it: at second 4 of 5, a skip of 1 stops the
        // voice.
        if (source.Time + aTime >= clip.Length)
            StopVoice();
        else
            source.Time += aTime;
    }

    /// <summary>Moves a sounding voice; past its end it stops. Its scheduled end stays where it is.</summary>
    public void SetVoiceTime(float aTime)
    {
        if (mVoiceAudioSource is not { Clip: { } clip, IsPlaying: true } source)
            return;
        if (aTime >= clip.Length)
        {
            StopVoice();
            return;
        }
        // Should the source fall silent after the jump, UpdateVoiceEnd must not take that for the
        // end of the line.
        mHasToWaitUntilLoadedToStopVoiceWhenEnded = true;
        source.Time = aTime;
        mVoicetimeAtAtStartVideoStreaming = aTime;
    }

    /// <summary>Nothing to wait for; a voice that cannot be read counts as loaded.</summary>
    public bool HasFinishedLoadingVoice() => mVoiceAudioSource?.Clip?.HasFinishedLoading ?? true;

    public void OnGameManagerApplicationPause(bool pauseStatus)
    {
        // A video hold has already saved its own place and time, so the application's pause
        // changes nothing during it.
        if (mGameManager.IsGamePausedAndInMenu() || mVoicePausedDueToVideoStreaming)
            return;
        if (!pauseStatus)
        {
            // Only an end that is already fixed can be watched for; otherwise UpdateVoiceEnd fixes
            // it first and then starts watching.
            if (mVoiceAudioSource?.Clip is not null)
                mHasToStopVoiceWhenEnded = !mHasToSetAudioEndTimeOnceLoaded;
            UnpauseVoice();
            RefreshVoiceVolume();
            return;
        }
        PauseVoice();
        // Cleared only after PauseVoice, which still reads it to recognise a line that is over.
        mHasToStopVoiceWhenEnded = false;
    }

    public void PauseVoiceDueToVideoStreaming()
    {
        // A second call during the hold would replace the saved place with that of the stopped
        // source.
        if (mVoicePausedDueToVideoStreaming || mVoiceAudioSource is not { } source
            || mGameManager.GetCurrentGameState() != GameState.Playing)
            return;
        mVoicePausedDueToVideoStreaming = true;
        mVoicetimeAtAtStartVideoStreaming = source.Time;
        source.Stop();
        mStreamingDSPTime = AudioClock.Now;
    }

    public void ResumeVoiceDueToVideoStreaming()
    {
        // Outside the playing state the hold stays on, and a later call can still end it.
        if (!mVoicePausedDueToVideoStreaming || mGameManager.GetCurrentGameState() != GameState.Playing)
            return;
        mVoicePausedDueToVideoStreaming = false;
        RestartVoice(mVoicetimeAtAtStartVideoStreaming, mStreamingDSPTime);
    }

    private void InitializeVoice()
    {
        mIsOstrakVoice = mIsCloneVoice = mIsRoVoice = false;
        mVoicePausedDueToVideoStreaming = false;
        mVoiceAudioSource = Owner.GetComponent<AudioSource>();
        if (mVoiceAudioSource is null)
            Log.Error("[ AUDIOMANAGER ] : no source for voices");
        else
            mVoiceAudioSource.Group = mAudioMixer?.FindGroup("Voices");
    }

    private float GetSpeakerFactor()
    {
        // The first match wins: a clip whose name holds both "clone" and "Ostrak" gets the clone
        // factor.
        if (mIsCloneVoice)
            return VoiceVolumeHiddenFactorClone;
        if (mIsOstrakVoice)
            return VoiceVolumeHiddenFactorOstrak;
        return mIsRoVoice ? VoiceVolumeHiddenFactorRo : VoiceVolumeHiddenFactor;
    }

    private void RefreshVoiceVolume()
    {
        if (mVoiceAudioSource is { IsPlaying: true } source)
            source.Volume = GetRealVoiceVolume();
    }

    private void UpdateVoiceEnd()
    {
        if (mVoiceAudioSource is not { Clip: { } clip } source)
        {
            mHasToWaitUntilLoadedToStopVoiceWhenEnded = false;
            return;
        }
        // Such a clip will not sound, so its end would never be fixed and the line would never
        // finish.
        if (clip.State == AudioLoadState.Failed)
        {
            StopVoice();
            return;
        }
        var isSounding = clip.State == AudioLoadState.Loaded && source.IsPlaying;
        // Counted from here, so that loading does not shorten the line.
        if (mHasToSetAudioEndTimeOnceLoaded && isSounding)
        {
            mHasToSetAudioEndTimeOnceLoaded = false;
            mAudioSourceEndTime = AudioClock.Now + mAudioSourceEndTimeExtra;
            source.SetScheduledEndTime(mAudioSourceEndTime);
            mHasToStopVoiceWhenEnded = true;
        }
        // Silence means the line is over only if its end was fixed and no restart, video hold,
        // menu pause or loading accounts for it.
        if (mHasToStopVoiceWhenEnded && !mHasToWaitUntilLoadedToStopVoiceWhenEnded && !mVoicePausedDueToVideoStreaming
            && !mGameManager.IsGamePausedAndInMenu() && !source.IsPlaying && clip.State != AudioLoadState.Loading)
            StopVoice();
        // Cleared after the test above, once the voice is heard again; from the next call on,
        // silence counts.
        if (isSounding)
            mHasToWaitUntilLoadedToStopVoiceWhenEnded = false;
    }

    // A voice that a loading video holds is left to that hold: it knows the place and the time.
    private void PauseVoice()
    {
        if (mVoicePausedDueToVideoStreaming || mVoiceAudioSource is not { } source)
            return;
        // Over, but not cleared yet: it must not begin again after the pause.
        if (mHasToStopVoiceWhenEnded && !mHasToWaitUntilLoadedToStopVoiceWhenEnded && !source.IsPlaying)
            StopVoice();
        // Decides how UnpauseVoice goes on: a clip still loading is paused and unpaused, any other
        // is stopped and restarted from the saved place.
        mWasLoadingWhenPaused = !HasFinishedLoadingVoice();
        mVoicetimeAtAtpause = source.Time;
        mPauseDSPTime = AudioClock.Now;
        if (mWasLoadingWhenPaused)
            source.Pause();
        else
            source.Stop();
    }

    private void UnpauseVoice()
    {
        if (mVoicePausedDueToVideoStreaming)
            return;
        if (mWasLoadingWhenPaused)
            mVoiceAudioSource?.UnPause();
        else
            RestartVoice(mVoicetimeAtAtpause, mPauseDSPTime);
    }

    /// <summary>Goes on from a place, with the end moved by the time spent away.</summary>
    private void RestartVoice(float aPosition, double aAwaySince)
    {
        // A line that was cleared in the meantime has no clip and does not come back.
        if (mVoiceAudioSource is not { Clip: not null } source)
            return;
        source.Stop();
        // An end not fixed yet needs no shift, since UpdateVoiceEnd will count it from the moment
        // the clip sounds.
        if (!mHasToSetAudioEndTimeOnceLoaded)
        {
            // With the end at 107, a pause at 103 and the return at 110, the end moves to 107 + 7
            // = 114, and 4 seconds remain as before.
            mAudioSourceEndTime += AudioClock.Now - aAwaySince;
            source.SetScheduledEndTime(mAudioSourceEndTime);
        }
        source.Play();
        source.Time = aPosition;
        // Keeps UpdateVoiceEnd from clearing the line before the restarted source is heard.
        mHasToWaitUntilLoadedToStopVoiceWhenEnded = true;
    }

    private void HoldVoiceWhileVideoLoads()
    {
        if (mGameManager.mManagerController.IsLogosScene)
            return;
        // Can run again and again: resuming without a hold and holding twice both do nothing.
        if (mGameManager.HasFinishedLoadingVideo() || mGameManager.IsChromaVideo())
            ResumeVoiceDueToVideoStreaming();
        else
            PauseVoiceDueToVideoStreaming();
    }
}
