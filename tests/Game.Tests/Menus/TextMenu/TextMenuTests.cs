using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class TextMenuTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Play("rooms/TextMenu");

    private static HudManager Hud => HudManager.GetInstance();

    private static string[] Listed => [.. HudTextButtonSelectLevel.sLoadLevelHudElements.Cast<HudText>().Select(static entry => entry.GetText())];

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void The_log_is_dated_a_thousand_years_ahead_and_grows_without_a_gap() => mRoom.Do("""
        until the screen reads "On March 14, 3025, at 22:00,"
        expect the screen reads "On March 14, 3025, at 22:00," for 4.3
        expect the screen reads "the day shift"
        """);

    [Theory]
    [InlineData(0.3f, 0.7f)]
    [InlineData(3, 0)]
    public void A_touch_brings_the_menu_once_a_second_of_the_pause_has_passed(float intoPause, float left)
    {
        mRoom.Do("until the screen reads file; until not the screen reads file");
        mRoom.Wait(intoPause);
        var touched = Time.SinceStart;
        SkipIntro();
        Assert.Equal(left, Time.SinceStart - touched, 0.12);
    }

    [Fact]
    public void A_reset_behind_the_intro_starts_it_again()
    {
        SkipIntro();
        mRoom.Manager.ResetGameObject(mRoom.Get<LogicMainMenu>("Intro"));
        mRoom.Do("wait 0.1; expect not HudTextButtonPlay is on the screen for 2");
        SkipIntro();
    }

    [Fact]
    public void The_ship_flies_a_closed_round_to_the_left_and_the_camera_stays_with_it()
    {
        var ship = mRoom.Get<LogicNau>("Ship").Transform;
        var start = ship.Position;
        mRoom.Wait(6);
        var before = ship.Position;
        mRoom.Wait(1);
        Assert.True(Vector3.Distance(ship.Position - before, new Vector3(-14, 14, 0)) < 0.5f);
        Assert.True(Vector2.Distance(Hud.GetHudCenter(), ship.Position.ToVector2() + new Vector2(150, 230)) < 1);
        mRoom.Wait(33.2f);
        Assert.True(Vector3.Distance(ship.Position, start) < 3);
    }

    [Fact]
    public void The_list_ends_where_the_player_has_come_and_links_lead_back_only()
    {
        DataSaveManager.GetInstance().OnLevelStartLoad(GameManager.GetLevelName(7, 4, -1), 7, 4);
        SkipIntro();
        mRoom.Do("press HudTextButtonSelectLevel");
        Assert.Equal(["Chapter 7", "back"], Listed[18..]);
        mRoom.Do("press HudSelectLevel-7");
        Assert.Equal(["07-01", "07-02", "07-03", "07-04"], Listed[..4].Select(static entry => entry[..5]));
        Assert.Equal(["Chapter 6", "back"], Listed[4..]);
        Assert.False(Hud.ExistHudElement("HudSelectLevel-7"));
    }

    [Fact]
    public void Another_version_of_a_level_is_marked_and_loads_after_a_question()
    {
        GameDataLoaderModule.GetInstance().GetLevelInfoData()["rooms/Doors"] = new() { mChapter = 6, mLevelNumber = 1, mAlternativeNumber = 0 };
        SkipIntro();
        mRoom.Do("press HudTextButtonSelectLevel");
        Assert.Equal(["06-01-NivellAigua7Simple", "06-01a-rooms/Doors", "back"], Listed);
        Hud.GetHudElement<HudTextButtonLoadLevel>("HudTextButtonLoadLevel1")!.mNeedConfirmation = true;
        mRoom.Do("press HudTextButtonLoadLevel1; expect the scene is rooms/TextMenu for 1; press ButtonAccept; until the scene is rooms/Doors");
        Assert.Empty(Listed);
    }

    private void SkipIntro()
    {
        mRoom.Stage.Hand.Down(new Vector2(20, 20));
        mRoom.Stage.Hand.Release();
        mRoom.Do("until HudTextButtonPlay is on the screen within 1.2");
    }
}
