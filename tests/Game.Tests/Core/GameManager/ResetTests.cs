using System.Text;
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
        ResetAfterSomePlay(action);
        var first = Describe();
        var objects = World.ObjectCount;

        for (var i = 0; i < 49; i++)
            ResetAfterSomePlay(action);

        Assert.Equal(first, Describe());
        Assert.Equal(objects, World.ObjectCount);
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
        Assert.False(TestGame.Manager.IsDoingResetLevelToInitialPosition());

        TestGame.Manager.BlockResetLevel();
        TestGame.RunSeconds(5);
        Assert.Equal(1, actor.Resets);
        TestGame.Manager.UnblockResetLevel();
        TestGame.RunSeconds(1.4f);
        Assert.Equal(1, actor.Resets);
        TestGame.RunSeconds(0.2f);
        Assert.Equal(2, actor.Resets);
        TestGame.RunSeconds(2);
        Assert.True(TestGame.Manager.IsNotResetingOrLoadingNextLevel());
    }

    private static void ResetAfterSomePlay(EGameAction action)
    {
        Actor.IsPlaying = true;
        TestGame.Run(10);
        TestGame.Manager.SetGameEventHappened("ALARM");
        TestGame.Run(33);
        Actor.IsPlaying = false;
        var resets = World.FindFirst<Actor>()!.Resets;
        TestGame.Manager.DoGameAction(action);
        TestGame.RunUntil(() => World.FindFirst<Actor>()!.Resets > resets);
        TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
    }

    /// <summary>All objects with their place, sleep and state, as a reset leaves them.</summary>
    private static string Describe()
    {
        var text = new StringBuilder();
        foreach (var logic in World.FindAll<LogicComponent>(includeInactive: true))
            text.AppendLine($"{logic.Name} {logic.Transform.Position} {logic.Owner.ActiveSelf} {logic.IsEnabled()} {logic.IsPaused()} {logic.GetCurrentState()}");
        foreach (var (tile, count) in TestGame.Manager.mTilesOccupied.OrderBy(t => (t.Key.mPosX, t.Key.mPosY)))
            text.AppendLine($"{tile.Print()} {count}");
        return text.ToString();
    }
}
