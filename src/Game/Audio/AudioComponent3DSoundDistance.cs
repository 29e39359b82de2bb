namespace NightShift.Game;

/// <summary>The nearer the target, the louder.</summary>
public class AudioComponent3DSoundDistance : AudioComponentAudioSource
{
}
