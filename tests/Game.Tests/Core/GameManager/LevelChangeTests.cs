/*
 * Drives the change from one level to another through the game manager, and the reading of the
 * table that says which level follows. The tests put small levels into a TestGame, ask the manager
 * for a change, and let frames run until the level is loaded and no fade or reset is under way.
 * Then they look at the active scene, the objects in the world, the log or the game events. The
 * last test needs no level and reads a table with a loader of its own.
 */
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class LevelChangeTests
{
    [Theory]
    [InlineData("Second", "Second", null)]
    [InlineData("Nowhere", "Menu", "Level DOES NOT EXIST, loading menu : Nowhere")]
    [InlineData("", "First", "no level follows First")]
    public void A_level_ends_and_the_next_one_plays(string wanted, string expected, string? line)
    {
        using var game = new TestGame();
        game.AddLevel("First", """<object name="Old"><Actor/></object>""");
        game.AddLevel("Second", """<object name="New"><Actor/></object>""");
        game.AddLevel("Menu");
        TestGame.Play("First");
        // Starting the first level may log lines as well; only those of the change should count
        // for Assert.Single below.
        game.Lines.Clear();

        TestGame.Manager.LoadLevelLUA(wanted);
        // The condition waited for below also describes a level in ordinary play, so time passes
        // first to let the change get under way.
        TestGame.RunSeconds(4);
        TestGame.RunUntil(static () => ManagerController.LevelIsLoaded && TestGame.Manager.IsNotResetingOrLoadingNextLevel());

        Assert.Equal(expected, Scenes.ActiveName);
        // With an empty name the level that ends is loaded again: "Old" is there once more and
        // "New" is not.
        Assert.Equal(expected == "First", World.Find("Old") is not null);
        Assert.Equal(expected == "Second", World.Find("New") is not null);
        Assert.False(TestGame.Manager.IsGamePaused());
        if (line is not null)
            Assert.Single(game.Lines, l => l.Contains(line));
    }

    [Fact]
    public void Many_levels_leave_nothing_behind()
    {
        using var game = new TestGame();
        game.AddLevel("Level", """<object name="Actor"><Actor/></object>""");
        game.Add("templates/GUI/HUD/HudCameraMessage.xml", """<object name="Message"><HudCameraMessage/><object name="Text"><TextMesh/></object></object>""");
        game.Add("templates/GUI/SwitchCommon/SwitchKey.xml", """<object name="Key"><Actor/></object>""");
        var counts = new List<int>();
        TestGame.Play("Level");
        // A count is taken after a change, never before the first one. Objects made once for the
        // whole game are thus in counts[0] already, and growth from round to round shows as a
        // difference.
        for (var i = 0; i < 5; i++)
        {
            TestGame.Manager.InitializeCameraMessages(12);
            TestGame.Manager.LoadLevelLUA("Level");
            TestGame.RunSeconds(3);
            TestGame.RunUntil(static () => ManagerController.LevelIsLoaded && TestGame.Manager.IsNotResetingOrLoadingNextLevel());
            counts.Add(World.ObjectCount);
        }

        Assert.All(counts, count => Assert.Equal(counts[0], count));
    }

    [Theory]
    [InlineData("NivellSalaNucli", "RealEnd")]
    [InlineData("NivellFinal2", "NormalEnd")]
    public void The_end_depends_on_where_the_player_comes_from(string start, string end)
    {
        using var game = new TestGame();
        var levels = new[] { "NivellSalaNucli", "NivellFinal2", "NivellFinal5", "Menu" };
        // Every row names NivellFinal5 as the next level, its own row included, and none names
        // Menu. The loop below can therefore reach Menu only by a rule outside this table.
        game.Add("XML/levelinfo.xml", $"<levels>{string.Concat(levels.Select((name, i) =>
            $"<Level><levelname>{name}</levelname><chapter>5</chapter><levelnumber>{i}</levelnumber><nextlevel>NivellFinal5</nextlevel></Level>"))}</levels>");
        Array.ForEach(levels, name => game.AddLevel(name));
        TestGame.Play(start);
        GameDataLoaderModule.GetInstance().LoadLevelInfo("XML/levelinfo");

        while (Scenes.ActiveName != "Menu")
        {
            TestGame.Manager.LoadNextLevel();
            TestGame.RunSeconds(3);
            TestGame.RunUntil(static () => ManagerController.LevelIsLoaded && TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        }

        Assert.True(TestGame.Manager.GameEventHappened(end));
        // Exactly one of the two endings may be noted, so the other one is checked as well.
        Assert.False(TestGame.Manager.GameEventHappened(end == "RealEnd" ? "NormalEnd" : "RealEnd"));
    }

    [Fact]
    public void The_level_table_forgives_what_it_can()
    {
        using var game = new TestGame();
        // A's data is spread over three rows: the nameless path goes to the level named before it,
        // and the later row for A adds B as next level without wiping chapter 6 or number 1.
        game.Add("XML/levelinfo.xml", """
            <levels>
              <Level><chapter>9</chapter><levelname>A</levelname><chapter>6</chapter><levelnumber>1</levelnumber><nextlevelalternative> </nextlevelalternative></Level>
              <Level><path>no name: this belongs to A</path></Level>
              <Level><levelname>B</levelname><chapter>six</chapter><levelnumber>2</levelnumber><nextlevel>A</nextlevel></Level>
              <Level><levelname>A</levelname><nextlevel>B</nextlevel></Level>
            </levels>
            """);
        var loader = new GameDataLoaderModule();

        loader.LoadLevelInfo("XML/levelinfo");

        var (a, b) = (loader.GetLevelInfoData()["A"], loader.GetLevelInfoData()["B"]);
        // Chapter 9 stands before the name and gives way to the 6 after it. The alternative number
        // is not given and stays -1, and the blank alternative level becomes an empty string.
        Assert.Equal((6, 1, -1, "B", ""), (a.mChapter, a.mLevelNumber, a.mAlternativeNumber, a.mNextLevel, a.mNextLevelAlternative));
        Assert.Equal("no name: this belongs to A", a.mPath);
        // "six" is no number, so the chapter stays -1, while the rest of the row is still read.
        Assert.Equal((-1, 2, "A"), (b.mChapter, b.mLevelNumber, b.mNextLevel));
        Assert.Equal(3, game.Lines.Count);
    }
}
