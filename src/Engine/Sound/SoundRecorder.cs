using NAudio.Wave;

namespace NightShift.Engine;

/// <summary>Writes everything that sounds into a .wav file, also where there is no sound card.</summary>
public sealed class SoundRecorder : IDisposable
{
    private readonly WaveFileWriter mFile;

    public SoundRecorder(string path)
    {
        mFile = new WaveFileWriter(path, new WaveFormat(SoundEngine.SampleRate, 16, 2));
        SoundEngine.Listener = Write;
    }

    public void Dispose()
    {
        SoundEngine.Listener = null;
        mFile.Dispose();
    }

    private void Write(ReadOnlySpan<float> stereo)
    {
        foreach (var sample in stereo)
            mFile.WriteSample(sample);
    }
}
