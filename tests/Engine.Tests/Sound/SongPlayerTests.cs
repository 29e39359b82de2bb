using NightShift.Engine;

namespace NightShift.Tests;

public sealed class SongPlayerTests : IDisposable
{
    // One second of ramp from 0 to 0.5, the last three quarters repeat.
    private static readonly int sFrames = SoundEngine.SampleRate;

    public void Dispose() => GameLoop.Reset();

    private static Song Ramp()
    {
        var samples = new short[sFrames];
        for (var i = 0; i < sFrames; i++)
            samples[i] = (short)(i * 16000L / sFrames);
        return new Song(new AudioClip("ramp", samples), sFrames / 4, sFrames);
    }

    [Fact]
    public void The_beginning_runs_into_the_loop_to_the_sample()
    {
        using var hearing = new Hearing();
        SongPlayer.Play(Ramp());
        Hearing.Run(3);
        var left = hearing.Samples.Where((_, i) => i % 2 == 0).Skip(128).ToArray();
        // After the few milliseconds in which everything that repeats fades in.
        for (var i = 128; i < left.Length; i++)
        {
            var place = i < sFrames ? i : sFrames / 4 + (i - sFrames) % (sFrames * 3 / 4);
            Assert.Equal(place * 16000L / sFrames / 32768f, left[i], 0.0001);
        }
    }

    [Fact]
    public void A_start_past_the_end_lands_in_the_loop()
    {
        SongPlayer.Play(Ramp(), 1.5f);
        Hearing.Run(0.02);
        Assert.Equal(0.77, SongPlayer.Time, 0.02);
    }

    [Fact]
    public void Counts_as_paused_from_the_call_on_and_resumes()
    {
        SongPlayer.Play(Ramp());
        Hearing.Run(0.2);
        SongPlayer.Pause();
        Assert.True(SongPlayer.IsPaused);
        Assert.False(SongPlayer.IsPlaying);
        Hearing.Run(2);
        var time = SongPlayer.Time;
        Hearing.Run(1);
        Assert.Equal(time, SongPlayer.Time);
        SongPlayer.Resume();
        Assert.True(SongPlayer.IsPlaying);
        Hearing.Run(0.1);
        Assert.Equal(time + 0.1, SongPlayer.Time, 0.02);
    }

    [Fact]
    public void Whatever_ends_a_song_it_fades_for_a_quarter_of_a_second()
    {
        using var hearing = new Hearing();
        var silence = new Song(new AudioClip("silence", new short[sFrames]), 0, sFrames);
        Action[] ends =
        [
            SongPlayer.Stop,
            () => SongPlayer.Play(silence),
            () => { SongPlayer.Play(silence); SongPlayer.Play(silence); },
            () => { SongPlayer.Pause(); SongPlayer.Stop(); },
            () => { SongPlayer.FadeOut(1.5f); SongPlayer.Stop(); },
        ];
        foreach (var end in ends)
        {
            SongPlayer.Play(new Song(Hearing.Hum(1), 0, sFrames));
            Hearing.Run(0.5);
            end();
            Hearing.Run(0.15);
            hearing.TakePeak();
            Hearing.Run(0.05);
            Assert.InRange(hearing.TakePeak(), 0.05, 0.25);
            Hearing.Run(0.1);
            hearing.TakePeak();
            Hearing.Run(0.1);
            Assert.Equal(0, hearing.TakePeak());
        }
    }

    [Fact]
    public void A_fade_out_ends_stopped()
    {
        SongPlayer.Play(Ramp(), 0, 0.5f);
        Hearing.Run(0.1);
        Assert.True(SongPlayer.IsFadingIn);
        SongPlayer.FadeOut(0.5f);
        Assert.True(SongPlayer.IsFadingOut);
        Hearing.Run(0.6);
        Assert.False(SongPlayer.IsFadingOut);
        Assert.False(SongPlayer.IsPlaying);
    }
}
