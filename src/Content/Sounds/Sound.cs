using NAudio.Wave;

namespace NightShift.Content;

/// <summary>Samples being made, one list for each channel.</summary>
public sealed class Sound(int channels, int length)
{
    public const int Rate = 44100;

    public float[][] Channels { get; } = [.. Enumerable.Range(0, channels).Select(_ => new float[length])];
    public int Length => Channels[0].Length;

    public float Peak => Channels.Max(c => c.Length == 0 ? 0 : c.Max(Math.Abs));

    public static int Frames(float seconds) => (int)MathF.Round(seconds * Rate);

    public void Scale(float factor)
    {
        foreach (float[] channel in Channels)
            for (int i = 0; i < channel.Length; i++)
                channel[i] *= factor;
    }

    /// <summary>Makes all sounds equally loud to the ear, whatever they are made of, as far as their peaks allow.</summary>
    /// <param name="level">Of their loudest moment: the root of its mean square.</param>
    /// <param name="seconds">How long that moment is.</param>
    public void Level(float level, float seconds, float highestPeak)
    {
        float loudest = Channels.Max(c => LoudestMoment(c, seconds));
        if (loudest > 0)
            Scale(Math.Min(level / loudest, highestPeak / Peak));
    }

    private static float LoudestMoment(float[] samples, float seconds)
    {
        int window = Math.Min(Frames(seconds), samples.Length);
        double sum = 0, loudest = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            sum += samples[i] * samples[i];
            if (i >= window)
                sum -= samples[i - window] * samples[i - window];
            loudest = Math.Max(loudest, sum);
        }
        return (float)Math.Sqrt(loudest / window);
    }

    /// <summary>16-bit samples; the loudest stays as it is.</summary>
    public void WriteWave(Stream target, int start = 0, int? end = null)
    {
        using var writer = new WaveFileWriter(new KeepOpen(target), new WaveFormat(Rate, 16, Channels.Length));
        var samples = new short[((end ?? Length) - start) * Channels.Length];
        for (int i = 0; i < samples.Length; i++)
        {
            float sample = Channels[i % Channels.Length][start + i / Channels.Length];
            samples[i] = (short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue);
        }
        writer.WriteSamples(samples, 0, samples.Length);
    }

    // The writer goes back to fill in the length, so it needs a stream that can seek, and closes it too early.
    private sealed class KeepOpen(Stream inner) : Stream
    {
        public override bool CanRead => false;
        public override bool CanSeek => true;
        public override bool CanWrite => true;
        public override long Length => inner.Length;
        public override long Position { get => inner.Position; set => inner.Position = value; }
        public override void Flush() => inner.Flush();
        public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();
        public override long Seek(long offset, SeekOrigin origin) => inner.Seek(offset, origin);
        public override void SetLength(long value) => inner.SetLength(value);
        public override void Write(byte[] buffer, int offset, int count) => inner.Write(buffer, offset, count);
    }
}
