namespace NightShift.Game;

// Named effects.
public partial class AudioManager
{
    public void PlayFx(string aFx) { }
    public void StopFx(string aFx) { }
    public void PlayTestSounds() { }
    public void StopTestSounds() { }
    public void StopTestSound(string aKey) { }
    public void StartFadeTimer() { }
    public void EndFadeTimer() { }
    public void SetFOSMultipleElementInsideScreen(string aId) { }
    public void ResetFOSMultipleElementFadeOutAfterTime(string aId) { }
}
