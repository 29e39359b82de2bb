/*
 * Checks how a scene is loaded over several frames and what is ready when it has finished.
 * LoadingSteps notes the root's loading instruction frame by frame, which shows that a second
 * level skips the steps that set up the managers. Other tests look at actors just after loading,
 * at the game states a level offers, and at constants read from an incomplete table.
 */
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class LoadingTests
{
    [Fact]
    public void A_scene_comes_up_step_by_step_and_later_ones_keep_the_managers()
    {
        using var game = new TestGame();
        game.AddLevel("First", """<object name="Actor"><Actor/></object>""");
        game.AddLevel("Second");

        var steps = LoadingSteps("First");
        // The first 26 entries are the 0 put in by LoadingSteps, 21 to 41, then 50, 100, 101 and
        // 102.
        Assert.Equal([0, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40, 41, 50, 100, 101, 102], steps[..26]);
        Assert.Equal(ManagerController.MaxLoadingInstruction, steps[^1]);
        var manager = TestGame.Manager;
        var voidSpeed = manager.mVoidTileCenterAproximationSpeed;

        // The second level goes from 21 straight to 50; steps 22 to 41 are not run again, and the
        // manager and its values stay.
        Assert.Equal([0, 21, 50, 100], LoadingSteps("Second")[..4]);
        Assert.Same(manager, TestGame.Manager);
        Assert.Equal("Second", manager.GetCurrentLevelName());
        Assert.Equal(voidSpeed, manager.mVoidTileCenterAproximationSpeed);
    }

    [Fact]
    public void Nothing_moves_before_the_level_is_loaded()
    {
        using var game = new TestGame();
        game.AddLevel("Level", """<object name="Actor"><Actor/></object>""");

        TestGame.Start("Level");

        var actor = World.FindFirst<Actor>()!;
        // The reset that belongs to loading has happened, but no frame of play has.
        Assert.Equal((0, 1), (actor.Frames, actor.Resets));
        TestGame.Run(3);
        Assert.Equal((3, 1), (actor.Frames, actor.Resets));
    }

    [Fact]
    public void A_level_offers_the_screens_that_belong_to_play_once_each()
    {
        using var game = new TestGame();
        game.AddLevel("Level", root: """mLevelGameStates="Cutscene; Options" """);

        TestGame.Start("Level");

        // The two states named by the level come first, in the order written, and Options is not
        // repeated among those that follow.
        Assert.Equal(
            [GameState.Cutscene, GameState.Options, GameState.Playing, GameState.SelectLevel, GameState.OptionsLanguage,
                GameState.OptionsSound, GameState.OptionsGraphics, GameState.OptionsControl, GameState.SkipVideo],
            TestGame.Root.GetLevelGameStates());
    }

    [Fact]
    public void A_constant_that_the_file_lacks_keeps_a_value_to_play_with()
    {
        using var game = new TestGame();
        var constants = new GameConstants();

        // Two entries are good, one is not a number, and the other constants are missing.
        constants.InitilizeGameConstants(new Dictionary<string, string>
        {
            ["Default_number_of_directions"] = "12",
            ["Pathfind_TimeToCheckIfReachable"] = "2.5",
            ["Gameplay_ReferenceVelocityMovement"] = "fast",
        });

        // The key ending in IfReachable fills the field ending in IfIntermediate; the names
        // differ, so renaming either needs care.
        Assert.Equal((12, 2.5f), (constants.Default_number_of_directions, constants.Pathfind_TimeToCheckIfIntermediate));
        Assert.True(constants is { Gameplay_ReferenceVelocityMovement: > 0, Pathfind_MaxNodesOpenedPerSearch: > 0 });
        // The unreadable constant and the missing ones share a single line in the log.
        Assert.Contains("Gameplay_ReferenceVelocityMovement, Pathfind_TimeToRecalculate", Assert.Single(game.Lines));
    }

    private static List<int> LoadingSteps(string level)
    {
        Scenes.Load(level);
        var steps = new List<int> { 0 };
        // The frame runs before the test, because the static flag may still be true from the level
        // before.
        do
        {
            GameLoop.RunFrame(TestGame.Frame);
            steps.Add(TestGame.Root.LoadingInstruction);
        }
        while (!ManagerController.LevelIsLoaded);
        return steps;
    }
}
