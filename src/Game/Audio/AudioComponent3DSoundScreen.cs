namespace NightShift.Game;

/// <summary>Fades in while the target is near and out while it is not.</summary>
public class AudioComponent3DSoundScreen : AudioComponentAudioSource
{
}
