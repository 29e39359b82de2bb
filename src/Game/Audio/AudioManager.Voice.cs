using NightShift.Engine;

namespace NightShift.Game;

// The one voice.
public partial class AudioManager
{
    /// <summary>Scripts wait for a line's sound before they go on.</summary>
    public bool mWaitForVoiceLoading;

    public void PlayVoice(AudioClip aClip, float aStartTimeOffset, float aEndTimeOffset) { }
    public void StopVoice() { }
    public void SkipVoiceTime(float aTime) { }
    public void SetVoiceTime(float aTime) { }
    public bool HasFinishedLoadingVoice() => true;
    public void OnGameManagerApplicationPause(bool pauseStatus) { }
}
