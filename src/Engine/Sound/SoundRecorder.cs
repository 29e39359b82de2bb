namespace NightShift.Engine;

/// <summary>Writes everything that sounds into a .wav file, also where there is no sound card.</summary>
public sealed class SoundRecorder : IDisposable
{
    private const int HeaderBytes = 44;

    private readonly BinaryWriter mFile;

    public SoundRecorder(string path)
    {
        mFile = new BinaryWriter(File.Create(path));
        WriteHeader();
        SoundEngine.Listener = Write;
    }

    public void Dispose()
    {
        SoundEngine.Listener = null;
        mFile.Seek(0, SeekOrigin.Begin);
        WriteHeader();
        mFile.Dispose();
    }

    private void Write(ReadOnlySpan<float> stereo)
    {
        foreach (var sample in stereo)
            mFile.Write((short)Math.Clamp(sample * short.MaxValue, short.MinValue, short.MaxValue));
    }

    // Written again at the end, when the length is known.
    private void WriteHeader()
    {
        var bytes = Math.Max(0, (int)mFile.BaseStream.Length - HeaderBytes);
        mFile.Write("RIFF"u8);
        mFile.Write(HeaderBytes - 8 + bytes);
        mFile.Write("WAVEfmt "u8);
        mFile.Write(16);
        mFile.Write((short)1);
        mFile.Write((short)2);
        mFile.Write(SoundEngine.SampleRate);
        mFile.Write(SoundEngine.SampleRate * 4);
        mFile.Write((short)4);
        mFile.Write((short)16);
        mFile.Write("data"u8);
        mFile.Write(bytes);
    }
}
