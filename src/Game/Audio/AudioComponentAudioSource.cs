using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sound played by the <see cref="AudioSource"/> of the same object.</summary>
public class AudioComponentAudioSource : AudioComponent
{
    public float volumeFactor = 1;
    public bool mActivatePitchVariation;
    public float mMinFadeVolume;
    public bool PlayVibration;

    public AudioSource? GetAudioSource() => null;
    public void SetRandomTime() { }
    public virtual void ResetFadeOutAfterTime() { }
}
