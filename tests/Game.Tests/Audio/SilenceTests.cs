using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A level must not fall silent by mistake, whatever happened in it.</summary>
public class SilenceTests
{
    private const string Objects = """
        <object name="Walker"><LogicInGame DoesNotNeedPhysics="true"/>
          <object name="Fx"><AudioSource Clip="Sounds/Long" Loop="true"/><AudioComponentFadeWhenOutsideScreen mIgnoreObjectPosition="true"/></object></object>
        """;

    [Theory]
    [InlineData("reset")]
    [InlineData("reset while it sounds")]
    [InlineData("pause")]
    [InlineData("pause and reset")]
    [InlineData("suspend")]
    [InlineData("mute and reset")]
    public void Sounds_come_back_at_full_volume(string what)
    {
        using var stage = new SoundStage(Objects);
        var sound = SoundStage.Find<AudioComponentFadeWhenOutsideScreen>("Walker");
        if (what != "reset")
            sound.Play();
        TestGame.RunSeconds(0.6f);
        if (what.StartsWith("pause"))
        {
            TestGame.Manager.SetGamePaused(true);
            TestGame.RunSeconds(1);
            TestGame.Manager.SetGamePaused(false);
        }
        if (what == "suspend")
        {
            GameLoop.Pause(true);
            GameLoop.Pause(false);
        }
        if (what.StartsWith("mute"))
            SoundStage.Audio.ForceTempMuteAllFx();
        if (what.Contains("reset"))
        {
            TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
            TestGame.Run(2);
            TestGame.RunUntil(() => TestGame.Manager.IsNotResetingOrLoadingNextLevel() && !SoundStage.Audio.mIsFadingOutAllFx);
            sound.Play();
        }
        TestGame.RunSeconds(1.5f);
        Assert.True(sound.IsPlaying());
        Assert.Equal(SoundStage.Audio.GetRealFXVolume(), sound.GetAudioSource()!.Volume, 0.001f);
        Assert.True(SongPlayer.IsPlaying);
        Assert.Equal(SoundStage.Audio.GetRealMusicVolume(), SongPlayer.Current!.Volume, 0.001f);
    }
}
