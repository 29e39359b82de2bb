namespace NightShift.Engine;

/// <summary>
/// Seconds of sound made since the program started. It runs by the sound card's own time where there is one,
/// and by the frame time where there is none, so a scheduled end always comes.
/// </summary>
public static class AudioClock
{
    public static double Now => (double)SoundEngine.FramesMixed / SoundEngine.SampleRate;
}
