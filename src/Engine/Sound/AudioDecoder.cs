using NAudio.Wave;
using NVorbis;

namespace NightShift.Engine;

/// <summary>Reads a sound file as 16-bit samples.</summary>
internal abstract class AudioDecoder : IDisposable
{
    public abstract int Channels { get; }
    public abstract int SampleRate { get; }
    public abstract int Frames { get; }

    /// <summary>Fills the span as far as it can; answers the number of samples, 0 at the end.</summary>
    public abstract int Read(Span<short> samples);

    public abstract void Dispose();

    public static AudioDecoder Open(string path) => Path.GetExtension(path).ToLowerInvariant() switch
    {
        ".wav" => new Wave(path),
        ".ogg" => new Vorbis(path),
        var other => throw new NotSupportedException($"no decoder for \"{other}\""),
    };

    sealed class Wave : AudioDecoder
    {
        readonly WaveFileReader mReader;

        public Wave(string path)
        {
            mReader = new WaveFileReader(path);
            if (mReader.WaveFormat is not { Encoding: WaveFormatEncoding.Pcm, BitsPerSample: 16, Channels: 1 or 2 })
            {
                mReader.Dispose();
                throw new NotSupportedException("only 16-bit mono or stereo is played");
            }
        }

        public override int Channels => mReader.WaveFormat.Channels;
        public override int SampleRate => mReader.WaveFormat.SampleRate;
        public override int Frames => (int)mReader.SampleCount;

        public override int Read(Span<short> samples) =>
            mReader.Read(System.Runtime.InteropServices.MemoryMarshal.AsBytes(samples)) / sizeof(short);

        public override void Dispose() => mReader.Dispose();
    }

    sealed class Vorbis(string path) : AudioDecoder
    {
        readonly VorbisReader mReader = new(path);
        readonly float[] mBuffer = new float[8192];

        public override int Channels => mReader.Channels;
        public override int SampleRate => mReader.SampleRate;
        public override int Frames => (int)mReader.TotalSamples;

        public override int Read(Span<short> samples)
        {
            var count = Math.Min(samples.Length, mBuffer.Length);
            var read = mReader.ReadSamples(mBuffer, 0, count - count % Channels);
            for (var i = 0; i < read; i++)
                samples[i] = (short)(Math.Clamp(mBuffer[i], -1f, 1f) * short.MaxValue);
            return read;
        }

        public override void Dispose() => mReader.Dispose();
    }
}
