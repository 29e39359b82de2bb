using NightShift.Engine;

namespace NightShift.Game.Tests;

public class ProgressTests
{
    [Theory]
    [InlineData(6, 1, false, 0)]
    [InlineData(6, 18, false, 42.5)]
    [InlineData(8, 4, false, 97.5)]
    [InlineData(8, 4, true, 100)]
    [InlineData(6, 25, false, 47.5)]
    public void The_story_counts_in_levels_and_chapters(int chapter, int level, bool hasEnded, float done)
    {
        using var folder = new SaveFolder();
        Assert.Equal(done, SaveFolder.Start().GetPercentageWithoutExtras(chapter, level, hasEnded), 0.001f);
    }

    [Theory]
    [InlineData(7, 17, 7, 25, 7, 20)]
    [InlineData(7, 17, 8, 25, 8, 25)]
    [InlineData(7, 17, 6, 30, 7, 17)]
    [InlineData(7, 17, 7, 3, 7, 17)]
    public void The_farthest_level_is_remembered(int chapter, int level, int nextChapter, int nextLevel, int maxChapter, int maxLevel)
    {
        using var folder = new SaveFolder();
        var manager = SaveFolder.Start();
        manager.OnLevelStartLoad("NivellNegre3", chapter, level);
        manager.OnLevelStartLoad("NivellFinal4", nextChapter, nextLevel);
        Assert.Equal((maxChapter, maxLevel), (manager.GetMaxChapter(), manager.GetMaxLevel()));
    }

    [Fact]
    public void A_profile_comes_back_as_it_was()
    {
        using var folder = new SaveFolder();
        var manager = SaveFolder.Start();
        GameManager.GetInstance().mLogrosActive = true;
        manager.SetGameEventPersistentHappened("MET_<THE>_\"FURAX\" é");
        manager.SetGameEventHappened("ONLY_IN_THIS_LEVEL");
        manager.UnlockLogro("NivellNegre3_A");
        manager.AddPlayTime(5400);
        manager.AddInternDeaths(3);
        manager.SetMusicVolume(0.25f);
        manager.SaveGame();

        manager = SaveFolder.Start();
        Assert.True(manager.GameEventHappened("MET_<THE>_\"FURAX\" é"));
        Assert.False(manager.GameEventHappened("ONLY_IN_THIS_LEVEL"));
        Assert.True(manager.IsLogroUnlock("NivellNegre3_A"));
        Assert.Equal((1.5f, 3, 0.25f), (manager.GetPlayTime(), manager.GetInternDeaths(), manager.GetMusicVolume()));
    }

    [Fact]
    public void Closing_the_game_before_a_language_is_chosen_offers_the_choice_again()
    {
        using var folder = new SaveFolder();
        SaveFolder.Start().SaveGame();
        var manager = SaveFolder.Start();
        Assert.False(manager.GetHasLanguage());
        manager.SetLanguage(Language.Catalan);
        manager.SaveGame();
        manager = SaveFolder.Start();
        Assert.Equal((true, Language.Catalan), (manager.GetHasLanguage(), manager.mLanguage));
    }

    [Theory]
    [InlineData(1, 1, 6, 1)]
    [InlineData(7, 25, 7, 18)]
    [InlineData(9, 1, 8, 4)]
    [InlineData(-6, 3, 6, 1)]
    public void Levels_that_the_table_lacks_count_as_the_last_one_before_them(int chapter, int level, int keptChapter, int keptLevel)
    {
        using var game = new ShippedGame();
        GameDataLoaderModule.GetInstance().LoadData();
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(App.DataFolder).FullName, "Profile1.save"),
            $"<save><LastPlayedLevel>NivellGone</LastPlayedLevel><MaxChapter>{chapter}</MaxChapter><MaxLevel>{level}</MaxLevel></save>");
        var manager = SaveFolder.Start();
        Assert.Equal((keptChapter, keptLevel), (manager.GetMaxChapter(), manager.GetMaxLevel()));
        Assert.Equal(GameManager.GetLevelName(keptChapter, keptLevel, -1), manager.GetLastLevelPlayed());
    }

    [Theory]
    [InlineData("Profile9")]
    [InlineData("Global")]
    [InlineData("")]
    public void Without_a_selected_profile_the_first_one_is_played_and_saved(string selected)
    {
        using var folder = new SaveFolder();
        File.WriteAllText(folder.PathOf("Global.save"), $"<save><SelectedProfile>{selected}</SelectedProfile></save>");
        SaveFolder.Start().SetParvusPoints(7);
        Assert.Equal(7, SaveFolder.PointsOf(SaveFolder.Start(), 1));
    }

    [Fact]
    public void A_save_behind_a_link_stays_there()
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 11);
        var elsewhere = Directory.CreateDirectory(folder.PathOf("elsewhere")).FullName;
        var target = Path.Combine(elsewhere, "mine");
        File.Move(folder.PathOf("Profile1.save"), target);
        File.CreateSymbolicLink(folder.PathOf("Profile1.save"), target);
        SaveFolder.Save(1, 12);
        Assert.Equal(target, new FileInfo(folder.PathOf("Profile1.save")).LinkTarget);
        Assert.Contains("<ParvusPoints>12<", File.ReadAllText(target));

        File.WriteAllText(target, "damaged");
        SaveFolder.Save(1, 13);
        Assert.Equal(target, new FileInfo(folder.PathOf("Profile1.save")).LinkTarget);
        Assert.Contains("<ParvusPoints>13<", File.ReadAllText(target));
        Assert.True(folder.Holds("damaged"u8.ToArray()));
    }
}
