namespace NightShift.Game;

/// <summary>A song: its beginning plays once, the rest repeats.</summary>
public class AudioComponentSong : AudioComponent
{
}
