using NightShift.Engine;

namespace NightShift.Game;

/// <summary>All sounds, songs and voices.</summary>
public partial class AudioManager : ComponentManager
{
    /// <summary>Volumes that a new player's profile starts with.</summary>
    public float DefaultMusicVolume = 0.2f, DefaultVoiceVolume = 0.8f, DefaultFxVolume = 0.3f;

    public static AudioManager mInstance = null!;

    public static AudioManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public void PauseLayer(SoundLayer aLayer) { }
    public void UnpauseLayer(SoundLayer aLayer) { }
    public void StopLayer(SoundLayer aLayer) { }
    public void FadeOutLayer(SoundLayer aLayer) { }
    public void FadeInLayer(SoundLayer aLayer) { }
    public void DoAllFxFadeOut() { }
    public void DoAllFxStop() { }
    public void ForceMuteAllFx() { }
    public void ForceMuteAllFxFadeOut() { }
    public bool HasToFadeOutAllFx() => false;
}
