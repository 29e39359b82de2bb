using NightShift.Engine;

namespace NightShift.Game.Tests;

public class VideoTests
{
    private static HudVideoPlayer Player => TestGame.Manager.mHudVideoPlayer!;

    private static bool IsShown => Player.GetComponent<MeshRenderer>()!.Enabled;

    [Fact]
    public void Shows_its_first_picture_at_the_wanted_time_and_stops_at_the_end()
    {
        using var stage = Play();
        Assert.True(TestGame.Manager.PlayVideo("Film", 2, false));
        Assert.False(TestGame.Manager.PlayVideo("Film", 2, false));
        Assert.False(Player.HasFinishedLoadingVideo());
        TestGame.RunUntil(() => IsShown);
        Assert.Equal(2, Player.GetVideoCurrentTime(), 0.1f);
        TestGame.RunSeconds(1);
        Assert.True(Player.IsVideoPlayingThatMutexFX());
        TestGame.RunSeconds(1.3f);
        Assert.Equal("", Player.mVideoName);
        Assert.False(IsShown);
    }

    [Fact]
    public void A_pause_while_it_loads_waits_for_its_first_picture()
    {
        using var stage = Play();
        TestGame.Manager.PlayVideo("Film", 0, false);
        Player.PauseVideo();
        Assert.True(Player.IsVideoPlaying());
        TestGame.RunSeconds(1);
        Assert.True(Player.IsVideoPlaying());
        Assert.Equal(0, Player.GetVideoCurrentTime(), 0.06f);
        Player.UnPauseVideo();
        TestGame.RunSeconds(1);
        Assert.Equal(1, Player.GetVideoCurrentTime(), 0.1f);
    }

    [Fact]
    public void A_paused_film_goes_on_also_when_the_window_was_left_meanwhile()
    {
        using var stage = Play();
        TestGame.Manager.PlayVideo("Film", 0, false);
        TestGame.RunUntil(() => Player.GetVideoCurrentTime() > 0.5f);
        Player.PauseVideo();
        GameLoop.Pause(true);
        GameLoop.Pause(false);
        Player.UnPauseVideo();
        TestGame.RunSeconds(1);
        Assert.Equal(1.5f, Player.GetVideoCurrentTime(), 0.1f);
    }

    [Fact]
    public void Ends_also_for_him_who_has_looked_into_the_directory_during_a_hint()
    {
        using var room = RoomStage.Play("NivellPlumbing");
        room.Do("until he has control within 60");
        for (var restarts = 0; restarts < 3; restarts++)
            room.Reset();
        room.Do("until somebody speaks within 12; wait 1");
        room.HoldKey(Key.Escape, 0.1f);
        room.Do("press HudPauseDMAButton; until the film StaffVermis plays");
        room.HoldKey(Key.Escape, 0.1f);
        room.Do("until he has control within 60");
        room.Manager.PlayVideo("StaffUltor", 0, false);
        room.Until(static () => IsShown, "the film");
        room.Until(static () => !IsShown, "its end");
    }

    [Fact]
    public void Holds_its_last_picture_when_asked_to()
    {
        using var stage = Play();
        TestGame.Manager.PlayVideo("Film", 3, false);
        Player.DontStopVideoAtEnd();
        TestGame.RunSeconds(2);
        Player.PauseVideo();
        TestGame.RunSeconds(1);
        Player.UnPauseVideo();
        TestGame.RunSeconds(1);
        Assert.Equal(Player.GetVideoTotalTime(), Player.GetVideoCurrentTime());
        Assert.True(Player.ReachedVideoEnd());
        Assert.True(Player.IsVideoPlaying());
        Assert.True(IsShown);
    }

    [Theory]
    [InlineData("Nothing")]
    [InlineData("../secret")]
    [InlineData("/etc/hosts")]
    public void What_cannot_be_opened_is_over_at_once(string name)
    {
        using var stage = Play();
        AddFilm("secret.mp4", 4);
        TestGame.Manager.PlayVideo(name, 1, false);
        TestGame.Run(3);
        Assert.Equal("", Player.mVideoName);
        Assert.True(Player.HasFinishedLoadingVideo());
        Assert.False(Player.IsVideoPlaying());
        Assert.False(TestGame.Manager.mIsLoadingCutsceneVideo);
    }

    [Fact]
    public void One_speech_given_in_pieces_goes_on_where_it_should_be()
    {
        using var stage = Play();
        var voice = SoundStage.Audio.GetComponent<AudioSource>()!;
        var speech = SoundStage.Clip("Speech", 20);
        TestGame.Manager.PlayVideo("Film", 0, false);
        Player.PlayVoiceAtVideoTime(speech, 0.5f, "first");
        Player.PlayVoiceAtVideoTime(speech, 2, "second");
        TestGame.RunUntil(() => Player.GetVideoCurrentTime() > 1);
        Assert.Equal(0.5f, voice.Time, 0.05f);
        SoundStage.Audio.StopVoice();
        TestGame.RunUntil(() => Player.GetVideoCurrentTime() > 2.1f);
        Assert.Equal("second", Player.GetCurrentVoiceToPlayAtTime());
        Assert.Equal(1.6f, voice.Time, 0.05f);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0.53f)]
    public void Silences_the_level_unless_it_lies_over_the_game(bool isOverlay, float volume)
    {
        using var stage = Play();
        SoundStage.Audio.PlayFx("FxCall");
        TestGame.Manager.PlayVideo("Film", 0, false);
        if (isOverlay)
            Player.SetChromaColor("Film");
        TestGame.Run(5);
        Assert.True(Player.mVideoIsPlaying);
        Assert.Equal(volume, SoundStage.Fx("FxCall").GetAudioSource()!.Volume, 0.001f);
    }

    [Fact]
    public void Fades_away_while_the_game_runs()
    {
        using var stage = Play();
        TestGame.Manager.PlayVideo("Film", 0, false);
        TestGame.RunSeconds(0.5f);
        Player.FadeOutVideo(2);
        TestGame.RunSeconds(1);
        Assert.Equal(0.5f, Player.GetComponent<MeshRenderer>()!.SharedMaterial!.Color.A, 0.03f);
        Player.FadeOutVideo(0);
        TestGame.Run(1);
        Assert.Equal(0, Player.GetComponent<MeshRenderer>()!.SharedMaterial!.Color.A);
    }

    private static SoundStage Play()
    {
        var stage = new SoundStage("""
            <object name="HudVideoPlayer"><MeshRenderer SharedMesh="turnedquad"/><VideoPlayer/><HudVideoPlayer mChangeOrder="true"/></object>
            """);
        AddFilm("Videos/Film.mp4", 4);
        TestGame.Manager.mHudVideoPlayer = World.FindFirst<HudVideoPlayer>(includeInactive: true);
        return stage;
    }

    /// <summary>Only the head of a film: nobody looks at it here.</summary>
    private static void AddFilm(string path, int seconds)
    {
        var file = Resources.PathOf(VideoInfo.FileOf(path));
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, [.. "REEL"u8, .. new[] { 64, 36, 30, seconds * 30 }.SelectMany(BitConverter.GetBytes)]);
    }
}
