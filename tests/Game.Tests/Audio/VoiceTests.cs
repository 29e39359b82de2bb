using NightShift.Engine;

namespace NightShift.Game.Tests;

public class VoiceTests
{
    private static AudioSource Voice => SoundStage.Audio.GetComponent<AudioSource>()!;

    [Fact]
    public void Sounds_between_its_offsets_and_is_then_cleared()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayVoice(SoundStage.Clip("Line", 10), 2, 3);
        TestGame.RunSeconds(4.8f);
        Assert.Equal(6.8f, Voice.Time, 0.05f);
        TestGame.RunSeconds(0.3f);
        Assert.Null(Voice.Clip);
    }

    [Fact]
    public void Two_pauses_do_not_cost_it_a_word()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayVoice(SoundStage.Clip("Line", 10), 2, 3);
        for (var pause = 1; pause <= 2; pause++)
        {
            TestGame.RunSeconds(1);
            TestGame.Manager.SetGamePaused(true);
            TestGame.RunSeconds(20);
            Assert.False(Voice.IsPlaying);
            TestGame.Manager.SetGamePaused(false);
        }
        TestGame.RunSeconds(2.8f);
        Assert.True(Voice.IsPlaying);
        TestGame.RunSeconds(0.4f);
        Assert.Null(Voice.Clip);
    }

    [Fact]
    public void A_pause_in_its_first_moment_does_not_end_it()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayVoice(SoundStage.Clip("Line", 5), 1, 0);
        TestGame.Manager.SetGamePaused(true);
        TestGame.RunSeconds(1);
        TestGame.Manager.SetGamePaused(false);
        TestGame.RunSeconds(3.5f);
        Assert.Equal(4.5f, Voice.Time, 0.05f);
    }

    [Fact]
    public void A_pause_at_its_end_does_not_begin_it_again()
    {
        using var stage = new SoundStage();
        for (var frames = 57; frames < 63; frames++)
        {
            SoundStage.Audio.PlayVoice(SoundStage.Clip("Line", 5), 0, 0);
            TestGame.Run(2);
            SoundStage.Audio.SetVoiceTime(4);
            TestGame.Run(frames);
            TestGame.Manager.SetGamePaused(true);
            TestGame.Run(10);
            TestGame.Manager.SetGamePaused(false);
            TestGame.Run(6);
            Assert.False(Voice.IsPlaying, $"paused after {frames} frames");
        }
    }

    [Theory]
    [InlineData("Ostrak-clone-Ro", 0.3f)]
    [InlineData("Ridu1", 1f)]
    [InlineData("Ro3", 0.8f)]
    public void Is_as_loud_as_its_speaker(string clip, float volume)
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayVoice(SoundStage.Clip(clip, 1), 0, 0);
        Assert.Equal(volume, Voice.Volume, 0.001f);
    }

    [Fact]
    public void Moves_on_and_ends_past_its_last_word()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlayVoice(SoundStage.Clip("Line", 5), 0, 0);
        TestGame.Run(2);
        SoundStage.Audio.SetVoiceTime(3);
        Assert.Equal(3, Voice.Time, 0.01f);
        SoundStage.Audio.SkipVoiceTime(3);
        Assert.Null(Voice.Clip);
    }
}
