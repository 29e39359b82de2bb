using NightShift.Engine;

namespace NightShift.Game.Tests;

public class SongTests
{
    [Fact]
    public void The_level_s_song_plays_and_is_not_started_anew_by_its_own_name()
    {
        using var stage = new SoundStage();
        Assert.Equal(SoundStage.LevelSong, SoundStage.Audio.GetCurrentSongPlaying());
        TestGame.RunSeconds(1);
        var time = SongPlayer.Time;
        SoundStage.Audio.PlaySong(SoundStage.LevelSong);
        TestGame.Run(1);
        Assert.True(SongPlayer.Time > time);
        SoundStage.Audio.PlaySongAtTime(SoundStage.LevelSong, 0.5f);
        TestGame.Run(1);
        Assert.Equal(0.52f, SongPlayer.Time, 0.03f);
    }

    [Fact]
    public void A_song_that_is_not_there_stops_the_music_unless_it_should_have_faded_in()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PlaySongFadeIn("Nothing");
        Assert.True(SongPlayer.IsPlaying);
        SoundStage.Audio.PlaySong("Nothing");
        Assert.False(SongPlayer.IsPlaying);
        Assert.Equal("", SoundStage.Audio.GetCurrentSongPlaying());
    }

    [Fact]
    public void Changes_by_name_path_and_fade()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.LoadSong("Assets/Resources/Songs/SongPrefab-Other.prefab", 0);
        SoundStage.Audio.LoadSong(SoundStage.OtherSong, 1);
        Assert.Single(World.FindAll<AudioComponentSong>(), song => song.Name == "SongPrefab-Other");
        TestGame.Run(2);
        SoundStage.Audio.PlaySong(SoundStage.OtherSong);
        Assert.Equal(SoundStage.OtherSong, SongPlayer.Current!.Clip.Name);
        TestGame.Run(5);
        SoundStage.Audio.PauseSong();
        Assert.True(SongPlayer.IsPaused);
        SoundStage.Audio.FadeOutSong();
        Assert.True(SongPlayer.IsFadingOut);
        TestGame.RunSeconds(0.6f);
        Assert.False(SongPlayer.IsPlaying);
    }

    [Fact]
    public void Stays_paused_through_a_reset_when_asked_to()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.PauseSong();
        SoundStage.Audio.SetPauseSongAndUnPauseWhenReseted();
        SoundStage.Audio.ContinueSong();
        TestGame.Run(5);
        Assert.True(SongPlayer.IsPaused);
        SoundStage.Audio.PreResetLevel();
        TestGame.RunSeconds(0.5f);
        Assert.True(SongPlayer.IsPlaying);
    }

    [Theory]
    [InlineData(SoundStage.OtherSong)]
    [InlineData("")]
    public void A_restart_that_breaks_a_scene_off_brings_the_level_s_song_back(string songOfScene)
    {
        using var stage = new SoundStage();
        SoundStage.Audio.LoadSong(SoundStage.OtherSong, 1);
        TestGame.Run(2);
        SoundStage.Audio.PlaySong(songOfScene);
        SoundStage.Audio.SetPauseSongAndUnPauseWhenReseted();
        TestGame.Run(5);
        Assert.Equal(songOfScene, SoundStage.Audio.GetCurrentSongPlaying());
        SoundStage.Audio.PreResetLevel();
        TestGame.RunSeconds(0.5f);
        Assert.Equal(SoundStage.LevelSong, SongPlayer.Current!.Clip.Name);
        Assert.True(SongPlayer.IsPlaying);
    }

    [Fact]
    public void A_death_in_a_silent_scene_brings_it_back_too()
    {
        using var stage = new SoundStage();
        SoundStage.Audio.FadeOutSong();
        SoundStage.Audio.PostResetLevel();
        TestGame.Run(1);
        Assert.Equal(SoundStage.LevelSong, SoundStage.Audio.GetCurrentSongPlaying());
    }

    [Theory]
    [InlineData("Init", -1, -1, "")]
    [InlineData("Menu", -1, -1, "19-MenuBrakkis")]
    [InlineData("Elsewhere", -1, -1, "1-ZonaResidencial")]
    [InlineData("NivellAigua7Simple", 6, 1, "15-AuroraSubmergida")]
    [InlineData("NivellNegre3", 6, 2, "17-TensionBrakkis")]
    [InlineData("NivellAigua5", 7, 3, "18-EmotiuBrakkis")]
    [InlineData("Early", 7, 4, "16-AuroraSalvaje")]
    [InlineData("Late", 7, 11, "20-TriumfoBrakkis")]
    [InlineData("NivellRun1", 8, 1, "23-AireFresco")]
    [InlineData("NivellRun2", 8, 4, "22-BossBrakkis")]
    public void Every_scene_has_a_song(string scene, int chapter, int number, string song) =>
        Assert.Equal(song, DefaultSongs.Find(scene, _ => chapter, name => name == scene ? number : name == "NivellNegre7" ? 10 : -2));
}
