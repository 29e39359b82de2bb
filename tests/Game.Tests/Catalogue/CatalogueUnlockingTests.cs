using NightShift.Engine;
using static NightShift.Game.DMAController;
using static NightShift.Game.Tests.Staff;

namespace NightShift.Game.Tests;

public class CatalogueUnlockingTests
{
    [Theory]
    [InlineData("Event", "Seen", "", -1)]
    [InlineData("Event", "Seen", "Seen", 0)]
    [InlineData("Event", "Seen", "Stage", 0)]
    [InlineData("Event", "Seen", "Entry", -1)]
    [InlineData("Level", "NivellRun2", "Entry", 0)]
    [InlineData("Level", "NivellRun2", "Stage", 0)]
    [InlineData("Level", "Nowhere", "", -1)]
    [InlineData("Logro", "NoBlock", "", 0)]
    [InlineData("Logro", "NivellCafe_B", "NivellCafe_B", -1)]
    [InlineData("Deed", "NoBlock", "Stage", -1)]
    public void A_stage_is_reached_by_its_kind(string type, string data, string happened, int stage)
    {
        using var room = RoomStage.Play(Room);
        Unlock(happened);
        Assert.Equal(stage, Catalogue.GetCorrectUnlockableIndex([new() { id = "Stage", type = type, unlockdata = data }], "Entry"));
    }

    [Fact]
    public void Replaying_a_late_level_of_the_first_night_opens_nothing_of_the_second()
    {
        using var room = RoomStage.Play("NivellCafe");
        DataSaveManager.GetInstance().OnLevelStartLoad("NivellAigua2", 7, 2);
        List<DMAUnlockableString> stages =
            [.. new[] { "NivellOffice", "NivellPool", "NivellAigua2" }.Select(static level => new DMAUnlockableString { unlockdata = level })];
        Assert.Equal(1, Catalogue.GetCorrectUnlockableIndex(stages, ""));
    }

    [Fact]
    public void The_switch_for_developers_opens_each_entry_at_its_stage_or_the_last()
    {
        using var room = RoomStage.Play(Room);
        room.Manager.ForceAllDMAToUnlockText = 3;
        Assert.Equal([-2, 1, 3], new[] { 0, 2, 5 }.Select(static count =>
            Catalogue.GetCorrectUnlockableIndex([.. Enumerable.Repeat(new DMAUnlockableString(), count)], "")));
    }

    [Fact]
    public void Pages_turn_past_the_locked_ones_and_round()
    {
        using var room = Open("");
        Unlock("NUEVO_ULTOR");
        Assert.Equal([3, 0, 3, 0], new[] { 1, 1, -1, -1 }.Select(static way =>
        {
            Catalogue.ChangePage(way);
            return Catalogue.GetCurrentPage();
        }));
        Catalogue.SetCurrentPage(1, 0, Orientation8.Right, -1);
        Assert.Equal(3, Catalogue.GetCurrentPage());
        room.Do("expect not HudDMASwitchRight is on the screen");
    }

    [Fact]
    public void A_saved_letter_opens_its_page_and_its_button_leads_there()
    {
        using var room = RoomStage.Play("NivellCafe");
        room.Stage.AwaitControl();
        Review.Module.SetLogro("B");
        Assert.False(Catalogue.IsPageUnlocked(6));
        Review.Module.SaveLogro("B");
        room.Do("press HudPause; press HudPauseLogrosButtonB");
        room.Do("expect the directory shows LETTERS and the fact Dear is unfolded and HudDMASwitchRight is on the screen");
        room.Do("expect the screen reads \"The coffee machine\"");
    }

    [Theory]
    [InlineData(LevelMode.REGULAR, true)]
    [InlineData(LevelMode.CHALLENGE, false)]
    public void The_hint_of_a_level_opens_the_catalogue_once_but_not_in_the_hard_version(LevelMode mode, bool isShown)
    {
        using var room = RoomStage.Play(Room, static () =>
        {
            Supply(Facts(14) + Fact("Fact15", Stage("Fact15", "Met")) + Fact("Later", Stage("Later", "Later")) + Fact("Fact16") + Fact("Fact17"));
            Review.Replace($"scenes/{Room}.xml", "<ManagerController", "<ManagerController mLevelDMAHintsIds='Later; Fact15'");
        });
        Unlock("Met");
        room.Manager.mLevelStateFlags = mode;
        room.Do("press HudPause; press HudPauseDMAButton");
        Assert.Equal(isShown, Catalogue.GetScrollPosition() > 0);
        room.Do("expect the fact Fact15 is red and not the fact Fact14 is red");
        room.Do("drag the bar to 0; press HudPauseLogrosButton; press HudPauseDMAButton; expect the list is at its top");
    }

    [Fact]
    public void The_face_beside_the_pause_button_goes_after_a_while_and_gives_way_to_the_menu()
    {
        using var room = RoomStage.Play(Room);
        room.Do("walk Everybody; expect the screen shows Furax for 2; until not the screen shows Furax within 2");
        room.Do("walk Meet; until the screen shows Vermis");
        room.Frames.Press(Key.Escape);
        room.Do("expect the directory shows VERMIS and not HudAlienIconForUpdateDMA is on the screen");
    }

    [Theory]
    [InlineData("NUEVO_VERMIS", "Vermis")]
    [InlineData("NUEVO_FULGIDUS", "It")]
    [InlineData("ORBIS_BALL", "Lifeguard")]
    [InlineData("FURAX_WATER", "Furax")]
    [InlineData("FURAX_SENIOR", "Senior")]
    public void News_show_the_one_they_are_about(string id, string portrait)
    {
        using var room = RoomStage.Play(Room);
        room.Do("walk Everybody");
        room.Manager.RegisterHability(id);
        room.Do($"until the screen shows {portrait} within 1");
    }

    [Fact]
    public void News_of_a_colleague_unfold_the_fact_that_came_with_them()
    {
        using var room = RoomStage.Play(Room);
        room.Manager.RegisterHability("NUEVO_FULGIDUS");
        room.Frames.Press(Key.Escape);
        room.Do("expect the fact Full is unfolded and the fact Full is red");
    }

    [Fact]
    public void News_of_a_level_that_was_left_do_not_open_the_next_ones_pause()
    {
        using var room = RoomStage.Play(Room);
        room.Do("walk Meet; until the screen shows Vermis");
        room.Manager.LoadLevelLUA(Room);
        room.Until(room.Manager.IsLoadingLevel, "the change");
        room.Until(() => !room.Manager.IsLoadingLevel() && ManagerController.LevelIsLoaded, "the next level");
        room.Do("press HudPause");
        Assert.Equal(GameState.PauseLogros, room.Manager.GetCurrentGameState());
    }
}
