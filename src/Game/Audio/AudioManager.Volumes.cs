namespace NightShift.Game;

// Volumes and ducking.
public partial class AudioManager
{
    public void SetLayerVolume(SoundLayer aLayer, float aVolume) { }
    public void SetVolumes(float aMusicVolume, float aEffectsVolume, float aVoicesVolume) { }
    public void LoadVolumesFromSave() { }
    public float GetRealMusicVolume() => 0;
    public float GetRealFXVolume() => 0;
    public float GetRealVoiceVolume() => 0;
    public void ForceTempMuteAllFx() { }
    public void EndForceTempMuteAllFx() { }
    public void StartCutscene() { }
    public void EndCutscene() { }
    public void CancelPauseAndCutscenePerc() { }
    public void SetOutterSpaceEffectPerc(float aPerc, bool aIsCutscene) { }
}
