using NightShift.Engine;

namespace NightShift.Tests;

public sealed class AudioSourceTests : IDisposable
{
    private readonly AudioSource mSource = new SceneObject("Bell").AddComponent<AudioSource>();

    public void Dispose() => GameLoop.Reset();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Sounds_and_ends_the_same_whether_heard_or_not(bool isHeard)
    {
        using var hearing = isHeard ? new Hearing() : null;
        mSource.Clip = Hearing.Tone(1);
        mSource.Play();
        Hearing.Run(0.5);
        Assert.True(mSource.IsPlaying);
        Assert.Equal(0.5, mSource.Time, 0.02);
        if (hearing is not null)
            Assert.Equal(0.5, hearing.TakePeak(), 0.02);
        Hearing.Run(0.55);
        Assert.False(mSource.IsPlaying);
        Assert.Equal(0, mSource.Time);
    }

    [Fact]
    public void A_scheduled_end_is_exact_and_counts_for_one_play_only()
    {
        using var hearing = new Hearing();
        mSource.Clip = Hearing.Tone(2);
        var start = AudioClock.Now;
        mSource.SetScheduledEndTime(start + 0.25);
        mSource.Play();
        Hearing.Run(1);
        Assert.False(mSource.IsPlaying);
        var last = hearing.Samples.Select((sample, index) => (sample, index)).Last(s => Math.Abs(s.sample) > 0.001).index / 2;
        // The limiter holds one block back.
        Assert.InRange(last, 0.25 * SoundEngine.SampleRate, 0.25 * SoundEngine.SampleRate + 130);

        mSource.Play();
        Hearing.Run(1);
        Assert.True(mSource.IsPlaying);
    }

    [Fact]
    public void A_pause_keeps_the_place_and_play_goes_on_from_there()
    {
        using var hearing = new Hearing();
        mSource.Clip = Hearing.Tone(2);
        mSource.Play();
        Hearing.Run(0.5);
        mSource.Pause();
        Hearing.Run(0.1);
        hearing.TakePeak();
        Hearing.Run(1);
        Assert.False(mSource.IsPlaying);
        Assert.Equal(0, hearing.TakePeak());
        Assert.Equal(0.5, mSource.Time, 0.03);
        mSource.Play();
        Hearing.Run(0.5);
        Assert.Equal(1, mSource.Time, 0.05);
    }

    [Fact]
    public void Time_can_be_set_before_right_after_and_during_play()
    {
        mSource.Clip = Hearing.Tone(4);
        mSource.Time = 1;
        mSource.Play();
        Assert.Equal(1, mSource.Time, 0.001);
        mSource.Time = 2;
        Assert.Equal(2, mSource.Time, 0.001);
        Hearing.Run(0.5);
        mSource.Time = 3;
        Hearing.Run(0.5);
        Assert.Equal(3.5, mSource.Time, 0.02);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_loop_falls_silent_while_its_object_is_inactive(bool isLoop)
    {
        mSource.Clip = Hearing.Tone(4);
        mSource.Loop = isLoop;
        mSource.Play();
        mSource.Owner.SetActive(false);
        Assert.Equal(!isLoop, mSource.IsPlaying);
        mSource.Owner.SetActive(true);
        Assert.Equal(!isLoop, mSource.IsPlaying);
        mSource.Owner.Destroy();
        Assert.False(mSource.IsPlaying);
    }

    [Fact]
    public void Falls_silent_with_its_clip()
    {
        mSource.Clip = Hearing.Tone(4);
        mSource.Play();
        mSource.Clip.Unload();
        Assert.False(mSource.IsPlaying);
    }

    [Fact]
    public void Nothing_begins_or_ends_in_mid_wave()
    {
        using var hearing = new Hearing();
        mSource.Clip = Hearing.Hum(4);
        mSource.Loop = true;
        Action[] deeds =
        [
            mSource.Play, mSource.Play, () => mSource.Time = 1, mSource.Pause, mSource.UnPause, mSource.Stop, mSource.Play,
            // Just after the border of a block of the mix.
            () => mSource.SetScheduledEndTime(AudioClock.Now + (128 * 20 + 3.5) / SoundEngine.SampleRate),
        ];
        foreach (var deed in deeds)
        {
            deed();
            Hearing.Run(0.2);
        }
        Assert.False(mSource.IsPlaying);
        Assert.InRange(Hearing.Steepest(hearing.Samples), 0.001, 0.01);
    }

    // As when the window is minimised and comes back: for long, and for less than a block.
    [Fact]
    public void The_program_falls_silent_and_goes_on_without_a_click()
    {
        mSource.Clip = Hearing.Hum(1);
        mSource.Loop = true;
        mSource.Play();
        var heard = new List<float>();
        foreach (var (isPaused, frames) in new[] { (false, 1000), (true, 1000), (false, 1000), (true, 50), (false, 1000) })
        {
            SoundEngine.IsPaused = isPaused;
            var part = new float[frames * 2];
            SoundEngine.Render(part);
            heard.AddRange(part);
        }
        Assert.Equal(0, heard[3999]);
        Assert.InRange(AudioClock.Now * SoundEngine.SampleRate, 3000, 3400);
        Assert.InRange(Hearing.Steepest(heard), 0.001, 0.01);
    }

    [Fact]
    public void A_crowd_of_loud_sounds_never_clips()
    {
        using var hearing = new Hearing();
        for (var i = 0; i < 64; i++)
        {
            var source = new SceneObject("Siren").AddComponent<AudioSource>();
            source.Clip = Hearing.Tone(1, 1, 100 + i * 37, 1 + i % 2);
            source.Play();
            Hearing.Run(0.02);
        }
        Assert.InRange(hearing.TakePeak(), 0.5f, 0.99f);
    }

    [Fact]
    public void Groups_attenuate_what_runs_through_them()
    {
        using var hearing = new Hearing();
        var mixer = AudioMixer.Read(System.Xml.Linq.XElement.Parse(
            """<mixer><group name="FX"><attenuation parameter="FxAttenuation" value="0"/></group><group name="FxMenu"/></mixer>"""));
        mSource.Clip = Hearing.Tone(2);
        mSource.Group = mixer.FindGroup("FX");
        mSource.Play();
        mixer.SetFloat("FxAttenuation", -20);
        Hearing.Run(0.1);
        hearing.TakePeak();
        Hearing.Run(0.5);
        Assert.Equal(0.05, hearing.TakePeak(), 0.005);
        Assert.False(mixer.SetFloat("Attenuation", 1));
        Assert.Null(mixer.FindGroup("Fx"));
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        mSource.Clip = Hearing.Tone(1);
        mSource.Loop = true;
        mSource.Play();
        var buffer = new float[2048];
        Allocations.AssertNone(() => SoundEngine.Render(buffer));
    }
}
