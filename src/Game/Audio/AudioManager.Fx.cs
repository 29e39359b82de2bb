/*
 * Looks sounds up in three tables by name: effects, the two samples of the options and the shared
 * loops. The Load methods fill the tables and have to run before the calls that use them. An
 * unknown effect or loop is logged and skipped, a missing sample is skipped silently. The
 * countdown sound is handled apart from the tables: StartFadeTimer and EndFadeTimer only choose a
 * direction, and UpdateTimerSound moves the volume factor a little further on each call.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Sounds that belong to no object of a level: children of the manager's own object, played by name.
public partial class AudioManager
{
    private const float TimerLoud = 0.7f, TimerQuiet = 0.4f;
    /// <summary>
    /// Sinking from 0.7 to 0.4 takes 0.3 / 0.08 = 3.75 seconds, rising back takes 0.3 / 0.15 = 2
    /// seconds.
    /// </summary>
    private const float TimerRisePerSecond = 0.15f, TimerSinkPerSecond = 0.08f;

    private readonly Dictionary<string, AudioComponentAudioSource> mGlobalFx = [];
    private readonly Dictionary<string, AudioComponent> mTestAudios = [];
    private readonly Dictionary<string, AudioComponentFOSMultipleElement> mFOSMultipleElements = [];
    private AudioComponentAudioSource? mFxTimer;
    private bool mFadeInTimer;

    /// <summary>Plays an effect from the start; one that loops and plays already goes on undisturbed.</summary>
    public void PlayFx(string aFx)
    {
        if (FindFx(aFx) is not { } fx)
            return;
        // A loop skips both the check and the stop, as stopping it would make it begin again.
        if (!fx.IsLoop())
        {
            // Refused so soon after the last start: then the running sound is better than none.
            if (!fx.CanPlay())
                return;
            fx.Stop();
        }
        fx.Play();
    }

    public void StopFx(string aFx) => FindFx(aFx)?.Stop();

    /// <summary>While the sliders of the sound options move: starts both samples once and then follows the volumes.</summary>
    public void PlayTestSounds()
    {
        PlayTestSound("TestFx", FxVolume * FxVolumeHiddenFactor);
        PlayTestSound("TestVoice", GetRealVoiceVolume());
    }

    public void StopTestSounds()
    {
        StopTestSound("TestFx");
        StopTestSound("TestVoice");
    }

    public void StopTestSound(string aKey) => mTestAudios.GetValueOrDefault(aKey)?.Stop();

    /// <summary>The countdown's ticking sinks into the background.</summary>
    public void StartFadeTimer() => mFadeInTimer = false;

    public void EndFadeTimer() => mFadeInTimer = true;

    public void SetFOSMultipleElementInsideScreen(string aId) => FindSharedLoop(aId)?.SetInsideScreen();

    public void ResetFOSMultipleElementFadeOutAfterTime(string aId) => FindSharedLoop(aId)?.ResetFadeOutAfterTime();

    private void LoadFx()
    {
        foreach (var child in Owner.Children)
        {
            // The child's name is the key, so of two effects with the same name the later child
            // wins.
            if (child.GetComponent<AudioComponentAudioSource>() is { } fx)
                mGlobalFx[child.Name] = fx;
        }
        // Expected effects that no child provides are noted by name.
        mMissingSounds.AddRange(GlobalSounds.Effects.Where(name => !mGlobalFx.ContainsKey(name)));
    }

    private void LoadTestAudios()
    {
        if (FindSound<AudioComponent>("TestFx") is { } fx)
            mTestAudios["TestFx"] = fx;
        // Found under one name but stored as TestVoice, the key that PlayTestSounds and
        // StopTestSounds use.
        if (FindSound<AudioComponent>("TestVoiceDLC") is { } voice)
            mTestAudios["TestVoice"] = voice;
    }

    private void LoadFOSMultipleElements()
    {
        foreach (var id in GlobalSounds.SharedLoops)
        {
            if (FindSound<AudioComponentFOSMultipleElement>(id) is { } loop)
                mFOSMultipleElements[id] = loop;
        }
    }

    private AudioComponentAudioSource? FindFx(string aFx)
    {
        if (mGlobalFx.TryGetValue(aFx, out var fx))
            return fx;
        Log.Warning($"FX Sound {aFx}does not exist.");
        return null;
    }

    private AudioComponentFOSMultipleElement? FindSharedLoop(string aId)
    {
        if (mFOSMultipleElements.TryGetValue(aId, out var loop))
            return loop;
        Log.Warning($"[ AUDIOMANAGER ] : no shared loop is called {aId}");
        return null;
    }

    private void PlayTestSound(string aKey, float aVolume)
    {
        if (!mTestAudios.TryGetValue(aKey, out var sound))
            return;
        // A sample that is only now started gets no volume here; the next call that finds it
        // playing sets it.
        if (sound.IsPlaying())
            sound.SetRelativeVolume(Math.Clamp(aVolume, 0, 1));
        else
            sound.Play();
    }

    private void ResetTimerSound()
    {
        if (mFxTimer is not null)
            mFxTimer.volumeFactor = TimerLoud;
        // Factor and direction are reset together: with the factor at its upper limit and rising,
        // UpdateTimerSound has nothing to do.
        mFadeInTimer = true;
    }

    private void UpdateTimerSound()
    {
        if (mFxTimer is null)
            return;
        // At the limit of the current direction the volume is left alone until the direction
        // changes.
        if (mFadeInTimer ? mFxTimer.volumeFactor >= TimerLoud : mFxTimer.volumeFactor <= TimerQuiet)
            return;
        // Min and Max keep a long frame from overshooting: from 0.45, a frame of one second would
        // sink to 0.37 and is held at 0.4.
        mFxTimer.volumeFactor = mFadeInTimer
            ? Math.Min(mFxTimer.volumeFactor + TimerRisePerSecond * Time.Delta, TimerLoud)
            : Math.Max(mFxTimer.volumeFactor - TimerSinkPerSecond * Time.Delta, TimerQuiet);
        mFxTimer.SetRelativeVolume(FxVolume * FxVolumeHiddenFactor);
    }
}
