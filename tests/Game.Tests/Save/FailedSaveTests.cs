using NightShift.Engine;

namespace NightShift.Game.Tests;

public class FailedSaveTests
{
    private const string Told = "the screen reads \"could not be saved\"";

    private const string Asked = "the screen reads \"still not saved\"";

    private static DataSaveManager Save => DataSaveManager.GetInstance();

    private static string Profile => Path.Combine(App.DataFolder, "Profile1.save");

    [Fact]
    public void The_level_pauses_to_say_so_once_and_the_last_good_file_stays()
    {
        using var room = Review.Play();
        var good = BlockSaving(room);
        room.Do($"wait 1; expect {Told}");
        Assert.True(room.Manager.IsGamePausedAndInMenu());
        room.Do("press ButtonCancel; wait 0.5; press HudPauseButtonContinue; wait 0.5");
        Save.SetParvusPoints(13);
        room.Do($"wait 2; expect not {Told}");
        Assert.Equal(GameState.Playing, room.Manager.GetCurrentGameState());
        Assert.Equal(good, File.ReadAllText(Profile));
    }

    [Fact]
    public void Another_try_is_answered_until_it_works()
    {
        using var room = Review.Play();
        BlockSaving(room);
        room.Do($"wait 1; press ButtonAccept; wait 1; expect {Told}");
        Directory.Delete(Profile + ".new");
        room.Do($"press ButtonAccept; wait 1; expect not {Told}");
        Assert.Contains("<ParvusPoints>12<", File.ReadAllText(Profile));
    }

    [Fact]
    public void The_menu_says_so_too()
    {
        using var menu = new MenuStage();
        menu.ExpectFault("could not be written");
        Directory.CreateDirectory(Profile + ".new");
        menu.Tap("ButtonOptions");
        menu.Tap("ButtonSoundOptions");
        menu.Tap("ButtonBackOptions");
        Assert.Contains(menu.Play.Texts, text => text.Contains("could not be saved"));
        menu.Tap("ButtonCancel");
        menu.Tap("ButtonBackOptions");
        Assert.Equal(GameState.MainMenu, MenuStage.Game.GetCurrentGameState());
    }

    [Fact]
    public void Going_home_asks_until_the_game_is_saved()
    {
        using var menu = GoHomeUnsaved();
        menu.Tap("ButtonAccept");
        AssertAsked(menu);
        Directory.Delete(Profile + ".new");
        menu.Tap("ButtonAccept");
        Assert.True(App.IsQuitting);
        Assert.Contains("<ParvusPoints>12<", File.ReadAllText(Profile));
    }

    [Fact]
    public void Only_a_plain_no_goes_home_unsaved()
    {
        using var menu = GoHomeUnsaved();
        menu.Play.Press(Key.Escape);
        menu.Play.Play(0.5f);
        Assert.Equal(GameState.MainMenu, MenuStage.Game.GetCurrentGameState());
        Assert.False(App.IsQuitting);
        menu.Tap("ButtonQuit");
        menu.Tap("ButtonAccept");
        menu.Tap("ButtonCancel");
        Assert.True(App.IsQuitting);
    }

    [Theory]
    [InlineData("")]
    [InlineData("wait 1")]
    [InlineData("wait 1; press ButtonCancel; wait 0.5; press HudPauseButtonRestart; wait 0.5; press ButtonAccept; wait 0.3")]
    [InlineData("wait 1; press ButtonCancel; wait 0.5; press HudPauseDMAButton; until the film StaffVermis plays; press HudVideoPlayerDMA; wait 0.5")]
    public void Closing_the_window_asks_too_wherever_the_player_is(string way)
    {
        using var room = RoomStage.Play("rooms/Catalogue");
        Assert.True(App.MayClose!());
        room.Do("walk Meet; until the screen shows NewDMA");
        BlockSaving(room);
        room.Do(way);
        Assert.False(App.MayClose());
        room.Do($"wait 4; expect {Asked}; expect not {Told} and not the film is large");
        Assert.False(App.IsQuitting);
        Assert.True(App.MayClose(), "Closed twice, it has to end.");
        room.HoldKey(Key.Escape, 0.1f);
        room.Do($"press HudPauseLogrosButton; wait 1; expect not {Told} and not {Asked}");
    }

    [Fact]
    public void Left_without_an_answer_the_question_comes_again()
    {
        using var room = Review.Play();
        BlockSaving(room);
        Assert.False(App.MayClose!());
        room.Do($"wait 1; expect {Asked}");
        for (var press = 0; press < 2; press++)
        {
            room.HoldPad(GamepadButton.Start, 0.1f);
            room.Wait(0.5f);
        }
        room.Do($"press HudPauseButtonRestart; wait 0.5; expect not {Asked}");
        Assert.False(App.MayClose());
    }

    [Fact]
    public void Hasty_keys_lose_no_game_where_players_are_deleted()
    {
        using var menu = StartUnsaved();
        menu.Tap("ButtonSelectProfile");
        Assert.False(App.MayClose!());
        for (var press = 0; press < 2; press++)
        {
            menu.Play.Play(0.5f);
            menu.Play.Press(Key.Enter);
        }
        menu.Play.Play(0.5f);
        AssertAsked(menu);
    }

    [Fact]
    public void Room_made_while_the_question_is_open_is_used()
    {
        using var room = Review.Play();
        BlockSaving(room);
        Assert.False(App.MayClose!());
        room.Do($"wait 1; expect {Asked}");
        Directory.Delete(Profile + ".new");
        Assert.True(App.MayClose());
        GameLoop.Quit();
        Assert.Contains("<ParvusPoints>12<", File.ReadAllText(Profile));
    }

    [Fact]
    public void Closing_the_window_saves_what_can_be_saved_again()
    {
        using var room = Review.Play();
        BlockSaving(room);
        Directory.Delete(Profile + ".new");
        Assert.False(App.MayClose!());
        Assert.True(App.IsQuitting);
        Assert.Contains("<ParvusPoints>12<", File.ReadAllText(Profile));
    }

    [Fact]
    public void Another_player_keeps_nobody_from_being_saved_later()
    {
        using var room = Review.Play();
        BlockSaving(room);
        Save.SetCurrentProfile(2, aForce: false);
        Assert.True(Save.HasFailedToSave);
        Directory.Delete(Profile + ".new");
        Save.SaveGame();
        Assert.False(Save.HasFailedToSave);
        Assert.Contains("<ParvusPoints>12<", File.ReadAllText(Profile));
    }

    private static MenuStage GoHomeUnsaved()
    {
        var menu = StartUnsaved();
        menu.Tap("ButtonQuit");
        menu.Tap("ButtonAccept");
        AssertAsked(menu);
        return menu;
    }

    private static MenuStage StartUnsaved()
    {
        var menu = new MenuStage();
        menu.ExpectFault("could not be written");
        Directory.CreateDirectory(Profile + ".new");
        Save.SetParvusPoints(12);
        menu.Play.Play(0.5f);
        menu.Tap("ButtonCancel");
        return menu;
    }

    private static void AssertAsked(MenuStage menu)
    {
        Assert.Contains(menu.Play.Texts, static text => text.Contains("still not saved"));
        Assert.False(App.IsQuitting);
    }

    /// <summary>A folder takes the place of the unfinished file. Answers what was saved before.</summary>
    private static string BlockSaving(RoomStage room)
    {
        room.ExpectFault("could not be written");
        Save.SetParvusPoints(11);
        Directory.CreateDirectory(Profile + ".new");
        var good = File.ReadAllText(Profile);
        Save.SetParvusPoints(12);
        return good;
    }
}
