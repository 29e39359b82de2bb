namespace NightShift.Game.Tests;

/// <summary>The levels as they are shipped, in the hands of somebody who presses everything.</summary>
public sealed class WildPlayTests
{
    [Fact]
    public void A_hundred_thousand_frames_leave_no_trace()
    {
        using var game = new ShippedGame();
        var player = new WildPlayer(seed: 10);
        player.PlayFor(50_000);
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        player.PlayFor(50_000);
        Assert.Empty(player.Growth);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, memory * 1.2);
        Assert.Superset(player.Levels.Append("Menu").ToHashSet(), player.Visited);
        Assert.True(player.HasDied);
    }

    [Fact]
    public void The_same_seed_leads_to_the_same_place()
    {
        var way = PlayShortly(seed: 3);
        Assert.Equal(way, PlayShortly(seed: 3));
        Assert.NotEqual(way, PlayShortly(seed: 4));
    }

    private static long PlayShortly(int seed)
    {
        using var game = new ShippedGame();
        return new WildPlayer(seed).PlayFor(15_000);
    }
}
