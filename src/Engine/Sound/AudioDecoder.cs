/*
 * Opens a WAV or Ogg Vorbis file, chosen by its extension, and hands out its sound as interleaved
 * 16-bit samples. Open works on the whole file in memory; the caller then reads until Read answers
 * 0 and disposes the decoder. Describe finds channels, rate and length without decoding the sound:
 * for Vorbis it looks only at the first and last bytes, and anything else goes through the WAV
 * reader.
 */
using System.Buffers.Binary;
using NAudio.Wave;
using NVorbis;

namespace NightShift.Engine;

/// <summary>Reads a sound file as 16-bit samples.</summary>
internal abstract class AudioDecoder : IDisposable
{
    public abstract int Channels { get; }
    public abstract int SampleRate { get; }
    /// <summary>
    /// A frame is one sample for each channel, while Read counts single samples: 1000 stereo frames
    /// are 2000 samples.
    /// </summary>
    public abstract int Frames { get; }

    /// <summary>Fills the span as far as it can; answers the number of samples, 0 at the end.</summary>
    public abstract int Read(Span<short> samples);

    public abstract void Dispose();

    public static AudioDecoder Open(string path) => Open(path, File.ReadAllBytes(path));

    /// <summary>For a file that has been read already.</summary>
    public static AudioDecoder Open(string path, byte[] file) => Path.GetExtension(path).ToLowerInvariant() switch
    {
        ".wav" => new Wave(new MemoryStream(file)),
        ".ogg" => new Vorbis(new MemoryStream(file)),
        var other => throw new NotSupportedException($"no decoder for \"{other}\""),
    };

    /// <summary>What kind of sound a file holds, for far less than opening it takes.</summary>
    public static (int Channels, int SampleRate, int Frames) Describe(string path)
    {
        using var file = File.OpenRead(path);
        if (Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase))
            return Vorbis.Describe(file);
        using var wave = new Wave(file);
        return (wave.Channels, wave.SampleRate, wave.Frames);
    }

    sealed class Wave : AudioDecoder
    {
        readonly WaveFileReader mReader;

        public Wave(Stream file)
        {
            mReader = new WaveFileReader(file);
            if (mReader.WaveFormat is not { Encoding: WaveFormatEncoding.Pcm, BitsPerSample: 16, Channels: 1 or 2 })
            {
                // A constructor that throws leaves the caller nothing to dispose, so the reader is
                // closed here.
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

    sealed class Vorbis(Stream file) : AudioDecoder
    {
        readonly VorbisReader mReader = new(file);
        readonly float[] mBuffer = new float[8192];

        public override int Channels => mReader.Channels;
        public override int SampleRate => mReader.SampleRate;
        public override int Frames => (int)mReader.TotalSamples;

        // The first page of the file tells channels and rate, and the last one at which frame it ends.
        public static (int Channels, int SampleRate, int Frames) Describe(Stream file)
        {
            // An Ogg page has at most 27 + 255 + 255 * 255 = 65307 bytes, so a tail this long
            // reaches back to the start of the last page.
            const int longestPage = 65307;
            // A page header of 28 bytes, a type byte, "vorbis" at 29, four bytes of version, the
            // channels at 39 and the rate at 40.
            Span<byte> head = stackalloc byte[44];
            file.ReadExactly(head);
            var tail = new byte[Math.Min(file.Length, longestPage)];
            file.Seek(-tail.Length, SeekOrigin.End);
            file.ReadExactly(tail);
            var last = tail.AsSpan().LastIndexOf("OggS\0"u8);
            if (!head[29..].StartsWith("vorbis"u8) || last < 0)
                throw new InvalidDataException("it is no Vorbis sound");
            // The page's end position stands 6 bytes after the start of its mark; only its low 32
            // bits are read.
            var frames = BinaryPrimitives.ReadInt32LittleEndian(tail.AsSpan(last + 6));
            return (head[39], BinaryPrimitives.ReadInt32LittleEndian(head[40..]), frames);
        }

        public override int Read(Span<short> samples)
        {
            var count = Math.Min(samples.Length, mBuffer.Length);
            // Only whole frames are asked for, so the channels stay in step: 8192 values for 3
            // channels become 8190. A span longer than the buffer takes several calls.
            var read = mReader.ReadSamples(mBuffer, 0, count - count % Channels);
            // Decoded values can pass 1 and would not fit a short without the clamp; 1 becomes
            // 32767 and -1 becomes -32767.
            for (var i = 0; i < read; i++)
                samples[i] = (short)(Math.Clamp(mBuffer[i], -1f, 1f) * short.MaxValue);
            return read;
        }

        public override void Dispose() => mReader.Dispose();
    }
}
