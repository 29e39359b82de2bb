using System.Text;
using NightShift.Engine;
using NightShift.Proofs;
using NightShift.Trials;

namespace NightShift.Game.Tests;

public class DamagedSaveTests
{
    private const int Slot = 2;

    public static TheoryData<string> Damages => ["cut", "empty", "zeros", "noise", "foreign", "other save", "wrong date", "nested", "locked"];

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_copy_costs_nothing(string damage)
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 11);
        SaveFolder.Save(Slot, 22);
        foreach (var copy in new[] { "Profile2.save", "Profile2_Backup.save", "Global.save", "Global_Backup.save" })
        {
            var broken = Break(folder, copy, damage, out var hold);
            var manager = SaveFolder.Start();
            hold?.Dispose();

            Assert.Equal(22, manager.GetParvusPoints());
            manager.SaveGame();
            Assert.True(folder.Holds(broken), $"{copy}: what was damaged is gone");
            Assert.Equal(22, SaveFolder.PointsOf(SaveFolder.Start(), Slot));
            Assert.Equal(11, SaveFolder.PointsOf(SaveFolder.Start(), 1));
            SaveFolder.Save(Slot, 22);
        }
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void With_both_copies_damaged_they_are_kept_and_the_others_go_on(string damage)
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(Slot, 22);
        SaveFolder.Save(1, 11);
        var broken = Break(folder, "Profile2.save", damage, out var hold);
        var brokenBackup = Break(folder, "Profile2_Backup.save", damage, out var holdBackup);
        var manager = SaveFolder.Start();
        hold?.Dispose();
        holdBackup?.Dispose();

        Assert.Equal(11, manager.GetParvusPoints());
        Assert.Equal(0, SaveFolder.PointsOf(manager, Slot));
        manager.SaveGame();
        Assert.True(folder.Holds(broken) && folder.Holds(brokenBackup));
        Assert.Equal(11, SaveFolder.PointsOf(SaveFolder.Start(), 1));
    }

    [Fact]
    public void A_profile_that_was_away_at_the_start_is_not_written_over_once_it_is_back()
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 11);
        var (path, away) = (folder.PathOf("Profile1.save"), folder.PathOf("Away"));
        var profile = File.ReadAllBytes(path);
        File.Delete(folder.PathOf("Profile1_Backup.save"));
        File.Move(path, away);
        var manager = SaveFolder.Start();
        File.Move(away, path);
        manager.SetParvusPoints(0);
        Assert.True(folder.Holds(profile));
    }

    [Fact]
    public void Whatever_the_damage_the_game_starts_and_recovers_or_says_so()
    {
        using var game = new ShippedGame();
        var trial = new DamageTrial(App.DataFolder);
        trial.Run(40);
        game.TakeFaults();
        Assert.Empty(trial.Failures);
        Assert.True(trial is { Recovered: >= 20, Told: > 5 }, $"{trial.Recovered} recovered, {trial.Told} told");
    }

    [Fact]
    public void Without_settings_the_profiles_are_still_there()
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 11);
        Break(folder, "Global.save", "cut", out _);
        Break(folder, "Global_Backup.save", "noise", out _);
        var manager = SaveFolder.Start();
        Assert.Equal(11, manager.GetParvusPoints());
        manager.SaveGame();
        Assert.Equal(11, SaveFolder.Start().GetParvusPoints());
    }

    [Theory]
    [InlineData(false, "Global.save")]
    [InlineData(true, "Global.save", "Global_Backup.save")]
    [InlineData(false, "Global.save", "Global_Backup.save", "Profile1.save")]
    public void Lost_settings_are_told_once_after_the_language_is_chosen_anew(bool withKeys, params string[] damaged)
    {
        using var game = new ShippedGame();
        foreach (var file in damaged)
            File.WriteAllText(Path.Combine(App.DataFolder, file), "<save><Langu");
        var stage = new Stage(new Rehearsal());
        stage.Open("Init");
        stage.Arrive("InitLanguage");
        stage.Play.Play(1);
        stage.Play.Tap(World.FindAll<HudSelectLanguageButton>().First(static button => button.mLanguage == Language.Deutsch).Owner);
        stage.Arrive("Menu");
        string[] boxes = damaged.Contains("Profile1.save") ? ["ProfileLost", "SettingsLost"] : ["SettingsLost"];
        foreach (var box in boxes)
        {
            stage.Play.Play(1);
            Assert.Contains(TextModule.GetInstance().GetTranslatedText("Confirmation", box), stage.Play.Texts);
            if (withKeys)
                PressEnterTwice();
            else
                stage.Play.Tap(World.Find("ButtonUnderstood")!);
        }
        stage.Play.Play(1);
        Assert.Equal(GameState.MainMenu, Stage.Game.GetCurrentGameState());

        SavedProfiles.StartGame(App.DataFolder);
        Assert.Equal(GameState.MainMenu, Stage.Game.GetCurrentGameState());
        game.TakeFaults();

        // The first press only brings the focus up.
        void PressEnterTwice()
        {
            for (var press = 0; press < 2; press++)
            {
                stage.Play.Press(Key.Enter);
                stage.Play.Play(0.3f);
            }
        }
    }

    [Fact]
    public void A_lost_profile_is_told_at_the_next_start_when_the_game_was_closed_before_it_could_be()
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 11);
        Break(folder, "Profile1.save", "cut", out _);
        Break(folder, "Profile1_Backup.save", "cut", out _);
        Assert.True(SaveFolder.Start().HasLostProfile);
        var manager = SaveFolder.Start();
        Assert.True(manager.HasLostProfile);
        manager.HasLostProfile = false;
        manager.SaveGame();
        Assert.False(SaveFolder.Start().HasLostProfile);
    }

    [Fact]
    public void Impossible_numbers_leave_the_profile_playable()
    {
        using var folder = new SaveFolder();
        File.WriteAllText(folder.PathOf("Profile1.save"), """
            <save>
              <LastPlayedLevel>../../secret</LastPlayedLevel><MaxChapter>7</MaxChapter><ParvusPoints>11</ParvusPoints>
              <StartDate>12/31/9999 23:59:59</StartDate><PlayTime>1e38</PlayTime><Music>NaN</Music>
            </save>
            """);
        var manager = SaveFolder.Start();
        Assert.Equal((11, "NivellAigua7Simple"), (manager.GetParvusPoints(), manager.GetLastLevelPlayed()));
        Assert.True(manager.GetStartDate().AddHours(manager.GetPlayTime()) > DateTime.Now);
        Assert.InRange(manager.GetMusicVolume(), 0, 1);
    }

    [Theory]
    [InlineData("\n", "\r\n", 33)]
    // Somebody has edited it and left its last line.
    [InlineData("<ParvusPoints>33", "<ParvusPoints>44", 33, "Profile1.save")]
    [InlineData("<ParvusPoints>33", "<ParvusPoints>44", 44, "Profile1.save", "Profile1_Backup.save")]
    public void Whatever_can_be_read_counts_and_an_untouched_copy_before_a_changed_one(string part, string instead, int points, params string[] files)
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 33);
        foreach (var path in files.Length > 0 ? files.Select(folder.PathOf) : Directory.GetFiles(App.DataFolder))
            File.WriteAllText(path, File.ReadAllText(path).Replace(part, instead));
        var manager = SaveFolder.Start();
        Assert.Equal((points, false), (manager.GetParvusPoints(), manager.HasLostProfile || manager.HasLostSettings));
    }

    [Fact]
    public void A_full_disk_does_not_stop_the_game()
    {
        using var folder = new SaveFolder();
        SaveFolder.Save(1, 11);
        var manager = SaveFolder.Start();
        // A folder in the place of the unfinished file: it cannot be written.
        Directory.CreateDirectory(folder.PathOf("Profile1.save.new"));
        manager.SetParvusPoints(12);
        Assert.Equal(11, SaveFolder.Start().GetParvusPoints());
    }

    [Fact]
    public void A_folder_that_cannot_be_made_does_not_stop_the_game()
    {
        using var folder = new SaveFolder();
        var home = App.DataFolder;
        File.WriteAllText(folder.PathOf("taken"), "");
        App.DataFolder = folder.PathOf("taken");
        var manager = SaveFolder.Start();
        manager.SetParvusPoints(12);
        Assert.Equal(12, manager.GetParvusPoints());
        App.DataFolder = home;
    }

    private static byte[] Break(SaveFolder folder, string name, string damage, out IDisposable? hold)
    {
        var path = folder.PathOf(name);
        var sound = File.ReadAllBytes(path);
        hold = null;
        var broken = damage switch
        {
            "cut" => sound[..(sound.Length / 2)],
            "empty" => [],
            "zeros" => new byte[sound.Length],
            "noise" => [.. sound.Reverse()],
            "foreign" => Encoding.UTF8.GetBytes("<html><body>Please log in</body></html>"),
            "other save" => Encoding.UTF8.GetBytes("<save><Score>3</Score></save>"),
            "wrong date" => Encoding.UTF8.GetBytes(
                "<save><MaxChapter>7</MaxChapter><StartDate>yesterday</StartDate><Fullscreen>perhaps</Fullscreen></save>"),
            "nested" => Encoding.UTF8.GetBytes(
                $"<save><Language>{string.Concat(Enumerable.Repeat("<a>", 200_000))}{string.Concat(Enumerable.Repeat("</a>", 200_000))}</Language></save>"),
            _ => sound,
        };
        File.WriteAllBytes(path, broken);
        if (damage == "locked")
            hold = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        return broken;
    }
}
