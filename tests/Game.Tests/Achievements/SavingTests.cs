using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Only the exit saves achievements.</summary>
public class SavingTests
{
    [Fact]
    public void The_exit_shows_each_new_one_dim_then_lit_and_its_star_is_there_after_a_restart()
    {
        using var room = Review.Play();
        Review.Module.SetLogro("C");
        room.Do("walk Letter; tap Exit; until he leaves; expect FxExit sounds");
        foreach (var (id, icon) in new[] { ("B", "ItemBook"), ("C", "Hard") })
        {
            room.Do($"until the screen shows {icon}Locked; wait 1.2");
            Assert.Contains($"<color={room.Manager.BlockedLogroColor}>Title {id}</color>", room.Frames.Texts);
            room.Do("until FxLogro sounds within 0.5");
            Assert.Contains($"Title {id}", room.Frames.Texts);
        }
        room.Do($"until the scene is {Review.Zones}; expect he has control and HudPause is on the screen");
        Assert.True(room.Manager.GameEventHappened(LogicTriggerLoadLevel.GetExitEvent(Review.Room)));

        var play = Review.StartAgain();
        play.Tap(World.Find("ButtonSelectLevel")!);
        play.Play(0.5f);
        Assert.Equal(["GlobalLocked", "GlobalUnlocked", "GlobalUnlocked"], Review.Stars());
    }

    [Fact]
    public void What_is_told_after_the_exit_counts_the_level_too_and_counts_it_once()
    {
        using var room = Review.Play();
        StatsModule.GetInstance().AddInternDeath();
        room.Wait(70);
        Assert.Equal(("00:00", 0), (StatsModule.GetInstance().GetPlayTime(), StatsModule.GetInstance().GetInternDeaths()));
        room.Do("tap Exit; until he leaves");
        Assert.Equal(("00:01", 1), (StatsModule.GetInstance().GetPlayTime(), StatsModule.GetInstance().GetInternDeaths()));
        room.Do($"until the scene is {Review.Zones}");
        Assert.Equal(("00:01", 1), (StatsModule.GetInstance().GetPlayTime(), StatsModule.GetInstance().GetInternDeaths()));
    }

    [Fact]
    public void With_nothing_new_the_next_level_follows_at_once()
    {
        using var room = Review.Play();
        Keep("B");
        room.Do("walk Letter; tap Exit; until he leaves");
        room.Until(room.Manager.IsLoadingLevel, "the next level", 0.5f);
        room.Do("expect not he has control and not HudCutsceneAchievementUnlockedText is on the screen for 0.3");
    }

    [Fact]
    public void Leaving_by_the_pause_saves_nothing_and_hides_no_star_of_another_profile()
    {
        using var room = Review.Play();
        room.Do("walk Letter; walk 8,2; press HudPause; press HudPauseMenuButton; press ButtonAccept; until the scene is Menu; press ButtonSelectLevel");
        Assert.Equal(["GlobalLocked", "GlobalLocked", "Unknow"], Review.Stars());
        Assert.Equal(0, DataSaveManager.GetInstance().GetPercentageOfExtras());
        Assert.False(Review.Module.IsLogroUnlocked(Review.Room, "B"));

        Keep("B");
        room.Do("press ButtonBackLevelBig; press ButtonSelectLevel");
        Assert.Equal(["GlobalLocked", "GlobalUnlocked", "Unknow"], Review.Stars());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_exit_of_the_hard_version_gives_its_achievement_only_there(bool isHard)
    {
        using var room = RoomStage.Play(Review.Room, static () =>
        {
            Review.Supply(Review.Three);
            Resources.Supply("scripts/Hard_LUA.txt", "UnlockLogro(\"C\")\nEnd()");
            Review.Replace($"scenes/{Review.Room}.xml", """name="Exit" tile="10,2">""", """
                name="Exit" tile="10,2"><ChallengeFlags Flag="ONLY_REGULAR"/></object>
                <object template="Triggers/LevelExit" name="HardExit" tile="10,2">
                  <ChallengeFlags Flag="ONLY_CHALLENGE"/><LogicLevelExit ClosingScript="scripts/Hard_LUA.txt"/>
                """);
        });
        if (isHard)
            room.Manager.RestartLevelAndChangeFlags();
        room.Do($"tap 10,2; until the scene is {Review.Zones}");
        Assert.Equal(isHard, Review.Module.IsLogroUnlockedFull(Review.Room, "C"));
    }

    // The level's script asks the same question to choose what it shows.
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_real_end_counts_for_whoever_has_earned_everything_before_he_gets_out(int missing)
    {
        using var room = RoomStage.Play("NivellRun2");
        var save = DataSaveManager.GetInstance();
        foreach (var key in Review.Module.GetAllLevels().SelectMany(
            static level => Review.Module.GetLevelLogrosIDs(level).Select(id => LogrosModule.GetKey(level, id))).Skip(missing))
            save.UnlockLogro(key);
        save.OnLevelStartLoad("NivellRun2", GameManager.GetLevelChapter(), GameManager.GetLevelNumber());
        save.SaveGame();
        room.Manager.WinLevel();
        Assert.True(save.GameEventHappened("NormalEnd"));
        Assert.Equal((missing == 0, missing == 0), (StatsModule.GetInstance().IsPercentageDone(100), save.GameEventHappened("RealEnd")));
    }

    [Fact]
    public void Nothing_kills_him_in_the_exit()
    {
        using var room = Review.Play();
        room.Do("walk Letter; tap Exit; until he leaves");
        room.Until(() =>
        {
            room.Intern.KillMe();
            room.Intern.StartDead();
            room.Intern.KillByParvus();
            room.Intern.KillByOrbisRoll();
            room.Intern.KillByAraneaStart();
            room.Intern.KillByVoid();
            room.Intern.StartDeadByDisabling();
            room.Intern.FinishDead(InGameType.Bestiola, Orientation8.Default, null);
            Assert.False(room.Intern.IsDead());
            return room.Manager.IsLoadingLevel();
        }, "the next level");
    }

    [Fact]
    public void Nor_does_the_dogs_death_call_him_back()
    {
        using var room = PlayWithClosingScript("WaitTimeNow(8)\nEnd()", """<object template="Characters/Ro" name="Biscuit" tile="2,1"/>""");
        room.Do("tap Exit; until he leaves");
        room.Get<LogicRo>("Biscuit").KillMe();
        room.Do($"until Biscuit is dead; until the scene is {Review.Zones}");
    }

    [Fact]
    public void A_restart_from_the_pause_breaks_the_scene_off_and_the_exit_works_again()
    {
        using var room = Review.Play();
        room.Do("walk Letter; tap Exit; until the screen shows ItemBookLocked");
        room.Manager.DoGameAction(EGameAction.Pause);
        room.Do("wait 3; press HudPauseButtonRestart; press ButtonAccept; until the level restarts");
        room.Do("expect not HudCutsceneAchievementUnlockedText is on the screen and not he has left and achievement B is saved");
        room.Do("press HudPause; press HudPauseLogrosButton; until the screen shows ItemBookUnlocked; press HudPauseButtonContinue");
        Assert.Equal(Review.Room, DataSaveManager.GetInstance().GetLastLevelPlayed());
        room.Do($"tap Exit; until the scene is {Review.Zones}");
    }

    [Fact]
    public void A_pause_only_holds_the_scene()
    {
        using var room = Review.Play();
        room.Do("walk Letter; tap Exit; until the screen shows ItemBookLocked");
        room.Manager.DoGameAction(EGameAction.Pause);
        room.Do($"wait 1; press HudPauseButtonContinue; until FxLogro sounds; until the scene is {Review.Zones}");
    }

    [Theory]
    [InlineData("")]
    [InlineData("press HudPause; press HudPauseMenuButton; press ButtonAccept; until the scene is Menu")]
    public void Whatever_cuts_the_exits_own_scene_short_the_win_stays(string end)
    {
        using var room = PlayWithClosingScript("UnlockLogro(\"A\")\nWaitTimeNow(99)\nEnd()");
        room.Do("walk Letter; tap Exit; until he leaves; wait 0.1");
        room.Do(end);
        // Nothing says goodbye here: what the files hold is all there is.
        Review.StartAgain();
        Assert.Equal(["A", "B"], LogrosModule.Ids.Where(static id => Review.Module.IsLogroUnlockedFull(Review.Room, id)));
        Assert.True(DataSaveManager.GetInstance().GameEventHappened(LogicTriggerLoadLevel.GetExitEvent(Review.Room)));
        Assert.Equal(Review.Zones, DataSaveManager.GetInstance().GetLastLevelPlayed());
    }

    [Theory]
    [InlineData(-300, 380)]
    [InlineData(300, -380)]
    public void The_notice_keeps_clear_of_him(float aboveTheMiddle, float height)
    {
        using var room = Review.Play();
        var hud = HudManager.GetInstance();
        room.Intern.Transform.Position = new Vector3(hud.GetHudCenter() + new Vector2(0, aboveTheMiddle), room.Intern.GetPosition().Z);
        hud.ActivateHudElement("HudCutsceneAchievementUnlockedText");
        var notice = hud.GetHudElement("HudCutsceneAchievementUnlockedText")!;
        notice.DoShowAnimation();
        room.Wait(1);
        Assert.Equal(height, notice.positionOffset.Y, 1f);
    }

    [Fact]
    public void Whenever_the_program_is_killed_the_profile_keeps_what_it_had()
    {
        using var room = Review.Play();
        Keep("A");
        DataSaveManager.GetInstance().SaveGame();
        room.Do("walk Letter; tap Exit; until he leaves");
        List<Dictionary<string, string>> moments = [];
        room.Until(() =>
        {
            var files = Directory.GetFiles(App.DataFolder, "*.save").ToDictionary(static file => file, File.ReadAllText);
            if (moments.Count == 0 || files.Except(moments[^1]).Any())
                moments.Add(files);
            return Scenes.ActiveName == Review.Zones;
        }, "the next level");

        foreach (var files in moments)
        {
            GameSetup.Forget();
            foreach (var (file, text) in files)
                File.WriteAllText(file, text);
            Review.StartAgain();
            Assert.True(Review.Module.IsLogroUnlockedFull(Review.Room, "A"));
        }
        Assert.True(Review.Module.IsLogroUnlockedFull(Review.Room, "B"));
    }

    private static RoomStage PlayWithClosingScript(string script, string objects = "") => RoomStage.Play(Review.Room, () =>
    {
        Review.Supply(Review.Three);
        Resources.Supply("scripts/Closing_LUA.txt", script);
        Review.Replace($"scenes/{Review.Room}.xml", """name="Exit" tile="10,2">""",
            """name="Exit" tile="10,2"><LogicLevelExit ClosingScript="scripts/Closing_LUA.txt"/>""");
        Review.Replace($"scenes/{Review.Room}.xml", "</scene>", objects + "</scene>");
    });

    private static void Keep(string id)
    {
        DataSaveManager.GetInstance().UnlockLogro(LogrosModule.GetKey(Review.Room, id));
        Review.Module.LoadLogrosSaveStatus();
    }
}
