using NightShift.Engine;

namespace NightShift.Tests;

/// <summary>A pair of ears: records the mix while the frame loop runs without a sound card.</summary>
internal sealed class Hearing : IDisposable
{
    private readonly List<float> mHeard = [];

    public Hearing() => SoundEngine.Listener = Listen;

    public IReadOnlyList<float> Samples => mHeard;

    /// <summary>The loudest sample since the last call.</summary>
    public float TakePeak()
    {
        var peak = mHeard.Count == 0 ? 0 : mHeard.Max(Math.Abs);
        mHeard.Clear();
        return peak;
    }

    public static void Run(double seconds)
    {
        for (var frames = (int)Math.Round(seconds * 60); frames > 0; frames--)
            GameLoop.RunFrame(1f / 60);
    }

    public static AudioClip Tone(double seconds, float level = 0.5f, double hertz = 441, int channels = 1)
    {
        var samples = new short[(int)(seconds * SoundEngine.SampleRate) * channels];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(level * short.MaxValue * Math.Sin(Math.Tau * hertz * (i / channels) / SoundEngine.SampleRate));
        return new AudioClip("tone", samples, channels);
    }

    /// <summary>A sound that never moves: wherever it is cut off, it leaves a step.</summary>
    public static AudioClip Hum(double seconds)
    {
        var samples = new short[(int)(seconds * SoundEngine.SampleRate)];
        Array.Fill(samples, (short)16000);
        return new AudioClip("hum", samples);
    }

    /// <summary>The highest step between two samples of a channel: a high one is a click.</summary>
    public static float Steepest(IReadOnlyList<float> stereo) =>
        Enumerable.Range(2, stereo.Count - 2).Max(i => Math.Abs(stereo[i] - stereo[i - 2]));

    public void Dispose()
    {
        SoundEngine.Listener = null;
        GameLoop.Reset();
    }

    private void Listen(ReadOnlySpan<float> stereo) => mHeard.AddRange(stereo);
}
