using NightShift.Engine;

namespace NightShift.Game.Tests;

public class VolumeTests
{
    private static float FxVolume => SoundStage.Fx("FxCall").GetAudioSource()!.Volume / 0.53f;

    [Fact]
    public void The_pause_menu_and_dialogs_push_the_effects_back_and_let_them_return()
    {
        using var stage = new SoundStage();
        TestGame.Manager.SetGamePaused(true);
        TestGame.RunSeconds(0.15f);
        Assert.Equal(0.19f, FxVolume, 0.01f);
        TestGame.Manager.SetGamePaused(false);
        TestGame.RunSeconds(0.15f);
        Assert.Equal(1, FxVolume, 0.01f);

        SoundStage.Audio.StartCutscene();
        TestGame.RunSeconds(0.5f);
        Assert.Equal(0.85f, FxVolume, 0.02f);
        TestGame.RunSeconds(1);
        Assert.Equal(0.66f, FxVolume, 0.02f);
        SoundStage.Audio.EndCutscene();
        TestGame.RunSeconds(1.2f);
        Assert.Equal(1, FxVolume, 0.01f);
    }

    [Fact]
    public void A_volume_acts_at_once_and_on_its_own_sounds_only()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.SetVolumes(1, 0.5f, 1);
        Assert.Equal(0.5f, FxVolume, 0.001f);
        Assert.Equal(0.265f, SoundStage.Fx("FxButton").GetAudioSource()!.Volume, 0.001f);
        Assert.Equal(0.41f, SongPlayer.Current!.Volume, 0.001f);
        SoundStage.Audio.ForceTempMuteAllFx();
        Assert.Equal(0, SoundStage.Fx("FxPorta").GetAudioSource()!.Volume);
        Assert.Equal(0.5f, FxVolume, 0.001f);
        SoundStage.Audio.PreResetLevel();
        Assert.Equal(0.265f, SoundStage.Fx("FxPorta").GetAudioSource()!.Volume, 0.001f);
    }
}
