using NAudio.Dsp;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>All that sounds on the winning way of one level of each night.</summary>
public class MixTests
{
    [Theory]
    [InlineData("NivellBoiler")]
    [InlineData("NivellDam")]
    [InlineData("NivellOvertime")]
    public void Less_than_a_third_of_it_is_bass(string level)
    {
        using var game = new ShippedGame();
        var filter = BiQuadFilter.LowPassFilter(SoundEngine.SampleRate, 150, 0.707f);
        var (bass, all) = (0.0, 0.0);
        SoundEngine.Listener = stereo =>
        {
            for (var i = 0; i < stereo.Length; i += 2)
            {
                var sample = stereo[i] + stereo[i + 1];
                var low = filter.Transform(sample);
                (bass, all) = (bass + low * low, all + sample * sample);
            }
        };
        try
        {
            Variation.AsWritten.Play(Campaign.WayOf(level, "win"));
        }
        finally
        {
            SoundEngine.Listener = null;
        }
        Assert.InRange(bass / all, 0.1, 0.33);
    }
}
