namespace NightShift.Game;

/// <summary>Steps in a walking or a running rhythm, from one set of clips on plain floors and another on metal.</summary>
public class AudioComponentRandomFootStep : AudioComponentFadeWhenOutsideScreen
{
    public float volumeFactorMetallicSteps = 1;

    public void SetNormal() { }
    public void SetFast() { }
    public void DontPlayNextSoundAndStop() { }
    public void PlayOneMoreAndStop() { }
}
