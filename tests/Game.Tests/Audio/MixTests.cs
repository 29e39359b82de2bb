using NAudio.Dsp;
using NAudio.Wave;
using NightShift.Engine;
using NightShift.Proofs;
using NVorbis;

namespace NightShift.Game.Tests;

/// <summary>What small speakers leave of the game: they play nothing below 150 hertz.</summary>
public class MixTests
{
    /// <summary>All that sounds on the winning way of one level of each night.</summary>
    [Theory]
    [InlineData("NivellBoiler")]
    [InlineData("NivellDam")]
    [InlineData("NivellOvertime")]
    public void Less_than_a_third_of_a_level_is_bass(string level)
    {
        using var game = new ShippedGame();
        var meter = new BassMeter();
        SoundEngine.Listener = stereo =>
        {
            for (var i = 0; i < stereo.Length; i += 2)
                meter.Hear(stereo[i] + stereo[i + 1]);
        };
        try
        {
            Variation.AsWritten.Play(Campaign.WayOf(level, "win"));
        }
        finally
        {
            SoundEngine.Listener = null;
        }
        Assert.InRange(meter.Share, 0.1, 0.33);
    }

    [Fact]
    public void No_effect_is_more_than_three_quarters_bass()
    {
        var files = Directory.GetFiles(Resources.PathOf("Sounds"));
        Assert.NotEmpty(files);
        Assert.Equal([], files.Where(file => MeasureBass(file) > 0.75).Select(Path.GetFileName));
    }

    private static double MeasureBass(string file)
    {
        var meter = new BassMeter();
        foreach (var sample in Read(file))
            meter.Hear(sample);
        return meter.Share;
    }

    private static float[] Read(string file)
    {
        if (Path.GetExtension(file) == ".ogg")
        {
            using var packed = new VorbisReader(file);
            var samples = new float[packed.TotalSamples];
            packed.ReadSamples(samples);
            return samples;
        }
        using var wave = new WaveFileReader(file);
        var plain = new float[wave.SampleCount];
        wave.ToSampleProvider().Read(plain, 0, plain.Length);
        return plain;
    }

    private sealed class BassMeter
    {
        private readonly BiQuadFilter mFilter = BiQuadFilter.LowPassFilter(SoundEngine.SampleRate, 150, 0.707f);
        private double mBass, mAll;

        public double Share => mBass / mAll;

        public void Hear(float sample)
        {
            var low = mFilter.Transform(sample);
            (mBass, mAll) = (mBass + low * low, mAll + sample * sample);
        }
    }
}
