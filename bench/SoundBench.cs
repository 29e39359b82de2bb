/*
 * Measures the mixing of 64 looping sources of noise, rendered one second at a time into a buffer.
 * The listener is set before the sources play and is taken away again at the end.
 */
using NightShift.Engine;

namespace NightShift.Bench;

/// <summary>64 sounds at once: half of them stereo, some repeating, some higher or lower than recorded.</summary>
internal static class SoundBench
{
    private const int Seconds = 20;

    public static void Run()
    {
        GameLoop.Reset();
        SoundEngine.Listener = static _ => { };
        var chance = new Random(1);
        for (var i = 0; i < 64; i++)
        {
            var channels = 1 + i % 2;
            // Two seconds for each channel; looping keeps the clip sounding through all the
            // renders.
            var samples = new short[SoundEngine.SampleRate * channels * 2];
            for (var j = 0; j < samples.Length; j++)
                samples[j] = (short)chance.Next(-2000, 2000);
            var source = new SceneObject("Sound").AddComponent<AudioSource>();
            source.Clip = new AudioClip("noise", samples, channels);
            source.Loop = true;
            // Pitches go 1, 1.1, 1.2 in turn, so two thirds of the sources play at another speed
            // than recorded.
            source.Pitch = 1 + i % 3 * 0.1f;
            source.Play();
        }
        var buffer = new float[SoundEngine.SampleRate * 2];
        // Here Seconds is the number of timed runs, each rendering one second.
        Measure.Print("a second of 64 sounds, so a tenth of a core", 100, Seconds, () => SoundEngine.Render(buffer));
        SoundEngine.Listener = null;
        GameLoop.Reset();
    }
}
