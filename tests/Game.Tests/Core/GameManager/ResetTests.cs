/*
 * Checks that starting a level over brings back the same level, however often it is done and
 * whatever was played before. The tests play a while, ask the manager for a reset, wait until it
 * is over and compare text descriptions of the objects and occupied tiles. This is done with a
 * small level of test actors and with the story's own levels, where random taps move things about.
 * Two more tests cover the timing of a death and which kind of fade it shows.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class ResetTests : IDisposable
{
    private const string Level = """
        <tilemap>
        ########
        #......#
        #......#
        ########
        </tilemap>
        <object name="Walker" tile="1,1"><Actor/><object name="Inner"><Actor Life="40"/></object></object>
        <object name="Mortal" tile="2,2"><Actor Life="5"/></object>
        <object name="Sleeper" tile="3,1"><Actor mStartsDeactivated="true"/></object>
        <object name="Late" tile="4,1"><Actor OnlyActivateIfGameEvent="ALARM"/></object>
        <object name="Early" tile="5,1"><Actor DeactivateIfGameEvent="ALARM"/></object>
        """;

    /// <summary>
    /// IsPlaying is static and ResetAfterSomePlay leaves it false; without this, actors of later
    /// tests would find it so.
    /// </summary>
    public void Dispose() => Actor.IsPlaying = true;

    [Theory]
    [InlineData(EGameAction.ResetLevel)]
    [InlineData(EGameAction.ResetLevelToInitialPosition)]
    [InlineData(EGameAction.ResetLevelFromPause)]
    public void Every_reset_gives_the_same_level_again(EGameAction action)
    {
        using var game = new TestGame();
        game.AddLevel("Level", Level);
        TestGame.Play("Level");
        // What is compared is the level after a reset, not after its first load, so the first of
        // the fifty resets only sets the measure.
        ResetAfterSomePlay(action);
        var first = Describe();
        var objects = World.ObjectCount;

        for (var i = 0; i < 49; i++)
            ResetAfterSomePlay(action);

        Assert.Equal(first, Describe());
        Assert.Equal(objects, World.ObjectCount);
    }

    [Theory]
    [MemberData(nameof(WildPlayTests.Levels), MemberType = typeof(WildPlayTests))]
    public void A_level_of_the_story_is_the_same_after_fifty_resets(string level)
    {
        using var game = new ShippedGame();
        var play = new Rehearsal(seed: 5);
        // A fixed seed repeats the same taps from run to run, while the rounds within a run still
        // differ from one another.
        var random = new Random(5);
        play.Load(level);
        play.WaitUntil(static () => ManagerController.LevelIsLoaded, level);
        var first = WalkAndStartOver();

        for (var i = 1; i < 50; i++)
        {
            var now = WalkAndStartOver();
            // Compared both ways, so that lines which vanished and lines which appeared are both
            // reported. Except works on sets and ignores repeats; the line with the object count
            // catches a doubled object.
            Mistakes.AssertNone([.. first.Except(now).Select(line => $"before: {line}"), .. now.Except(first).Select(line => $"reset {i}: {line}")]);
        }

        string[] WalkAndStartOver()
        {
            // The round before returns while the picture is still fading in, so that fade has to
            // end before the next tap.
            play.WaitUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel(), "the picture is back");
            // Taps fall in the middle half of the screen's height.
            play.Tap(new Vector2(random.Next(Screen.Width), random.Next(Screen.Height / 4, Screen.Height * 3 / 4)));
            play.Play(1);
            TestGame.Manager.DoGameAction(EGameAction.ResetLevelToInitialPosition);
            // Described as soon as the fade back begins, before the level has had time to move on.
            play.WaitUntil(static () => TestGame.Manager.IsDoingFadeToGame(), "the level starts over");
            // The query is lazy; ToArray fixes the objects as they are now, before the step below
            // moves them.
            var objects = DescribeObjects().ToArray();
            // Who stands where is noted once a frame.
            play.Step();
            return [.. objects, .. DescribeTiles(), $"{World.ObjectCount} objects"];
        }
    }

    [Fact]
    public void A_death_waits_then_fades_and_a_second_request_is_ignored()
    {
        using var game = new TestGame();
        game.AddLevel("Level", Level);
        TestGame.Play("Level");
        var actor = World.FindFirst<Actor>()!;

        TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
        TestGame.Manager.DoGameAction(EGameAction.ResetLevelToInitialPosition);
        // The first request was for another action, so this flag would be set only if the second
        // request had replaced it.
        Assert.False(TestGame.Manager.IsDoingResetLevelToInitialPosition());

        TestGame.Manager.BlockResetLevel();
        TestGame.RunSeconds(5);
        // The one reset counted so far came with loading the level. While resets are blocked, even
        // five seconds add none.
        Assert.Equal(1, actor.Resets);
        TestGame.Manager.UnblockResetLevel();
        TestGame.RunSeconds(1.4f);
        // The wait starts after the block is lifted: no reset at 1.4 seconds, one by 1.6.
        Assert.Equal(1, actor.Resets);
        TestGame.RunSeconds(0.2f);
        Assert.Equal(2, actor.Resets);
        TestGame.RunSeconds(2);
        Assert.True(TestGame.Manager.IsNotResetingOrLoadingNextLevel());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_starts_over_or_leaves_as_he_dies_takes_the_film_of_that_death_with_him(bool leaves)
    {
        using var game = new TestGame();
        game.AddLevel("Level", Level);
        TestGame.Play("Level");
        // Marks the next death for a special film; the tests below check that a restart or a level
        // change uses the mark up.
        TestGame.Manager.SetNextResetIsInterferences();
        if (leaves)
        {
            TestGame.Manager.LoadLevelLUA("Level");
            TestGame.RunSeconds(3);
            TestGame.RunUntil(static () => ManagerController.LevelIsLoaded && TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        }
        else
            Restart(EGameAction.ResetLevelFromPause);
        // In both cases the death that follows must show the ordinary fade to black.
        Assert.Equal(LogicScreenFade.EFadeMode.FADE_TO_BLACK, Restart(EGameAction.ResetLevel));

        static LogicScreenFade.EFadeMode Restart(EGameAction action)
        {
            TestGame.Manager.DoGameAction(action);
            TestGame.RunUntil(static () => TestGame.Manager.IsDoingResetFadeOut());
            // Read while the fade-out runs, since the fade that brings the level back may set
            // another mode.
            var mode = TestGame.Manager.mScreenFade.mFadeMode;
            TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
            return mode;
        }
    }

    private static void ResetAfterSomePlay(EGameAction action)
    {
        Actor.IsPlaying = true;
        TestGame.Run(10);
        // Raised between two stretches of play, so that Late and Early, which depend on the alarm,
        // change in the middle of a round.
        TestGame.Manager.SetGameEventHappened("ALARM");
        TestGame.Run(33);
        Actor.IsPlaying = false;
        // Noted before the request; the wait below needs a higher count, as "not resetting" alone
        // could hold before the reset has begun.
        var resets = World.FindFirst<Actor>()!.Resets;
        TestGame.Manager.DoGameAction(action);
        TestGame.RunUntil(() => World.FindFirst<Actor>()!.Resets > resets);
        TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
    }

    private static string[] Describe() => [.. DescribeObjects(), .. DescribeTiles()];

    /// <summary>
    /// Place and state of all that is awake. The HUD and the fade go with the camera, the goal of a stroll is drawn by lot, and
    /// the place of the last death is meant to last.
    /// </summary>
    private static IEnumerable<string> DescribeObjects() =>
        from logic in World.FindAll<LogicComponent>()
        where logic.IsEnabled() && logic is not (HudElement or DialogText) && logic.Name is not ("ScreenFade" or "IdleNextNode")
        where logic != TestGame.Manager.GetLastDeadVavovePosition()
        select $"{logic.Name} {logic.Transform.Position} {logic.IsPaused()} {logic.GetCurrentState()}";

    /// <summary>
    /// A dictionary promises no order, so tiles are sorted by x and then y to make two descriptions
    /// comparable.
    /// </summary>
    private static IEnumerable<string> DescribeTiles() =>
        TestGame.Manager.mTilesOccupied.OrderBy(static t => (t.Key.mPosX, t.Key.mPosY)).Select(static t => $"{t.Key.Print()} {t.Value}");
}
