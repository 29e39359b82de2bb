using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class ProfileTests : IDisposable
{
    private readonly MenuStage mStage = new();

    public ProfileTests()
    {
        MenuStage.Save.OnLevelStartLoad("NivellNegre3", 6, 2);
        MenuStage.Save.SaveGame();
        mStage.Tap("ButtonSelectProfile");
    }

    public void Dispose() => mStage.Dispose();

    private static (bool IsFirst, int Level) Player => (MenuStage.Save.IsProfileSelected(1), MenuStage.Save.GetMaxLevel());

    [Fact]
    public void Players_do_not_share_their_progress()
    {
        mStage.Tap("ButtonProfile2Big");
        Assert.Equal((false, 1), Player);
        Assert.StartsWith("0% ", MenuStage.Hud.GetHudElement<HudProgressText>("HudProgressMainMenu")!.textToForce);
        Assert.Equal(["Normal", "Selected", "Normal"], Looks);
        MenuStage.Save.OnLevelStartLoad("NivellNegre3", 6, 5);

        mStage.Tap("ButtonProfile1Big");
        Assert.Equal((true, 2), Player);
        mStage.Tap("ButtonProfile2Big");
        Assert.Equal((false, 5), Player);
        Assert.True(SaveFolder.Start().IsProfileSelected(2), "The next start takes another player.");
    }

    [Fact]
    public void What_the_menu_has_noted_for_a_player_stays_his()
    {
        MenuStage.Save.SetGameEventPersistentHappened("Heard");
        mStage.Tap("ButtonProfile2Big");
        var save = SaveFolder.Start();
        save.SetCurrentProfile(1, aForce: false);
        Assert.True(save.GameEventHappened("Heard"));
    }

    [Theory]
    [InlineData(1, "Back already?")]
    [InlineData(2, "Smile, intern!")]
    public void After_a_level_the_chief_knows_who_played_it(int player, string greeting)
    {
        mStage.Open("NivellNegre3");
        mStage.Open("Menu");
        mStage.Tap("ButtonSelectProfile");
        mStage.Tap("ButtonProfile2Big");
        mStage.Tap($"ButtonProfile{player}Big");
        mStage.Tap("ButtonBackProfileBig");
        mStage.Play.WaitUntil(() => mStage.Play.Texts.Any(text => text.StartsWith(greeting, StringComparison.Ordinal)), greeting, seconds: 5);
    }

    [Theory]
    [InlineData("ButtonAccept", 1)]
    [InlineData("ButtonCancel", 2)]
    public void Progress_is_deleted_only_after_a_yes(string answer, int level)
    {
        mStage.Tap("ButtonProfile1Delete");
        Assert.Equal((true, 2), Player);
        mStage.Tap(answer);
        Assert.Equal((true, level), Player);
        Assert.Equal(GameState.SelectProfile, MenuStage.Game.GetCurrentGameState());
    }

    [Fact]
    public void Another_player_can_be_deleted_without_a_trace_on_this_one()
    {
        mStage.Tap("ButtonProfile3Big");
        mStage.Tap("ButtonProfile1Delete");
        mStage.Tap("ButtonAccept");
        Assert.True(MenuStage.Save.IsProfileSelected(3));
        mStage.Tap("ButtonProfile1Big");
        Assert.Equal((true, 1), Player);
    }

    [Fact]
    public void A_player_whose_files_cannot_be_deleted_stays()
    {
        mStage.ExpectFault("Profile1_Backup.save could not be");
        mStage.Tap("ButtonProfile2Big");
        var backup = Path.Combine(App.DataFolder, "Profile1_Backup.save");
        File.Delete(backup);
        Directory.CreateDirectory(backup);
        mStage.Tap("ButtonProfile1Delete");
        mStage.Tap("ButtonAccept");
        mStage.Tap("ButtonProfile1Big");
        Assert.Equal((true, 2), Player);
    }

    private static string[] Looks => [.. Enumerable.Range(1, 3).Select(static profile => MenuStage.LookOf($"ButtonProfile{profile}Big"))];
}
