using NightShift.Engine;

namespace NightShift.Game.Tests;

public class FailedSaveTests
{
    private const string Told = "the screen reads \"could not be saved\"";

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
