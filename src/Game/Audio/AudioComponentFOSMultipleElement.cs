namespace NightShift.Game;

/// <summary>A loop shared by all <see cref="AudioComponentFOSElement"/>s of its name: heard while one of them is seen.</summary>
public class AudioComponentFOSMultipleElement : AudioComponentAudioSource
{
    public void SetInsideScreen() { }
}
