using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class SquashingTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Play("rooms/Squash");

    private static DataSaveManager Save => DataSaveManager.GetInstance();

    private static int Insects => LogicParvus.sHudParvus.Count(static bug => bug.IsEnabled());

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void More_insects_come_as_the_score_grows()
    {
        Start();
        foreach (var (score, insects) in new[] { (50, 8), (51, 15), (80, 15), (81, 17), (150, 17), (151, 20), (999, 20) })
        {
            Score(score);
            Assert.Equal((score, insects), (score, Insects));
        }
    }

    [Theory]
    [InlineData(7, "Normal", 9)]
    [InlineData(9, "Normal", 9)]
    [InlineData(12, "Record", 12)]
    public void Only_a_better_score_is_a_record(int score, string frame, int kept)
    {
        Save.SetParvusPoints(9);
        Start();
        Score(score);
        Assert.Equal($"{kept:000}", mRoom.Get<HudText>("HudTextMaxScore").GetText());
        mRoom.Do("expect not HudTextFinalScore is on the screen for 59; until HudTextFinalScore is on the screen within 8");
        Assert.Equal($"{score:000}", mRoom.Get<HudText>("HudTextFinalScore").GetText());
        Assert.Equal(frame, MenuStage.LookOf("HudFinalScoreFrame"));
        Assert.Equal(kept, Save.GetParvusPoints());
        mRoom.Do("expect HudTextFinalScore is on the screen for 4.8; until ButtonContinue is on the screen within 0.4");
        Assert.Equal("19-MenuBrakkis", AudioManager.GetInstance().GetCurrentSongPlaying());

        Start();
        mRoom.Do("expect HudScoreFrame is on the screen and HudCountdown is on the screen for 3");
        Assert.Equal((8, "000"), (Insects, mRoom.Get<HudText>("HudTextCurrentScore").GetText()));
    }

    [Fact]
    public void Who_leaves_early_has_no_record()
    {
        Start();
        Score(30);
        mRoom.Do("hold HudParvusMinigameExitButton; until ButtonContinue is on the screen within 8");
        Assert.Equal((0, 0), (Save.GetParvusPoints(), Insects));
    }

    [Fact]
    public void Escape_held_leaves_too()
    {
        Start();
        mRoom.HoldKey(Key.Escape, 2);
        mRoom.Do("until ButtonContinue is on the screen within 6");
    }

    [Fact]
    public void A_point_scored_while_they_fly_off_calls_no_more_of_them()
    {
        Start();
        Score(50);
        mRoom.Until(LuaModule.GetInstance().HasFinishedCountdown, "the time is up", 61);
        mRoom.Frames.Step(2);
        Score(51);
        mRoom.Do("until HudTextFinalScore is on the screen within 8");
    }

    [Fact]
    public void One_film_follows_the_other_and_the_menu_never_shows_between_them()
    {
        Start();
        var player = mRoom.Manager.mHudVideoPlayer!;
        var picture = player.GetComponent<MeshRenderer>()!;
        mRoom.Until(() => picture.Enabled, "the first film shows");
        HashSet<string> films = [];
        for (var frame = 0; frame < 55 * 60; frame++)
        {
            Assert.True(picture.Enabled, $"after {frame} frames");
            films.Add(player.mVideoName);
            mRoom.Frames.Step(1);
        }
        Assert.True(films.Count > 2, string.Join(", ", films));
    }

    private void Start() => mRoom.Do("until HudParvus crawls; press HudParvus; until HudScoreFrame is on the screen within 3");

    private void Score(int score)
    {
        HudParvus.mTotalKilledMinigame = score;
        mRoom.Frames.Step(2);
    }
}
