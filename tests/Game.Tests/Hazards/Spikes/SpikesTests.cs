using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The second level: spikes on every short way.</summary>
public sealed class SpikesTests : FirstLevels
{
    private static readonly TilePos sStart = new(4, 8);
    private static readonly TilePos sBehindSpikes = new(12, 8);

    public SpikesTests() => Start("NivellNegre3");

    private static LogicPincho FirstSpikes => World.FindAll<LogicPincho>().Find(s => s.GetCurrentTile()!.GetPos() == new TilePos(10, 8))!;

    [Fact]
    public void The_short_way_ends_on_them_and_all_begins_anew()
    {
        for (var life = 0; life < 3; life++)
        {
            Assert.Equal(SpecialTileOptions.Spikes, FirstSpikes.GetCurrentTile()!.GetSpecialTileOptions());
            Send(sBehindSpikes);
            Play.WaitUntil(() => Intern.IsDead(), "the spikes");
            Play.WaitUntil(() => FirstSpikes.IsBroken(), "they have done their work");
            Assert.True(Shows("ClonDieUp") || Shows("ClonDieDown"));
            Play.WaitUntil(() => !Intern.IsDead() && Manager.IsNotResetingOrLoadingNextLevel(), "another intern");
            Assert.Equal(sStart, Intern.GetCurrentTile()!.GetPos());
            Assert.False(FirstSpikes.IsBroken());
        }
    }

    [Fact]
    public void Who_is_led_round_lives_and_comes_back_to_the_checkpoint()
    {
        Walk(new(4, 12));
        Walk(new(13, 12));
        Walk(new(13, 8));
        Send(new(28, 9));
        Play.WaitUntil(() => Intern.IsDead(), "the next spikes");
        Play.WaitUntil(() => !Intern.IsDead() && Manager.IsNotResetingOrLoadingNextLevel(), "another intern");
        Assert.Equal(new TilePos(13, 8), Intern.GetCurrentTile()!.GetPos());
    }

    [Fact]
    public void Broken_ones_can_be_walked_on()
    {
        FirstSpikes.ForceCrash();
        Assert.True(FirstSpikes.IsBroken());
        Walk(sBehindSpikes);
    }

    private static void Send(TilePos goal) =>
        Intern.SearchPathfindHUD(PlaceOf(goal), false);

    private void Walk(TilePos goal)
    {
        Send(goal);
        Play.WaitUntil(() => Intern.GetCurrentTile()!.GetPos() == goal && Intern.HasFinishedPathfind(), $"the intern on {goal}");
    }
}
