using NightShift.Engine;
using NightShift.Proofs;
using NightShift.Trials;

namespace NightShift.Game.Tests;

/// <summary>The levels as they are shipped, in the hands of somebody who presses everything.</summary>
public sealed class WildPlayTests
{
    // The long run keeps to a few levels: it has seen them all by half time, so what grows after that is a leak.
    private static readonly string[] sFirstLevels = ["NivellAigua7Simple", "NivellCafe", "NivellNegre3"];

    public static TheoryData<string> Levels =>
        [.. Directory.GetFiles(Resources.PathOf("scenes"), "Nivell*.xml").Select(static file => Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_level_stands_it(string level)
    {
        using var game = new ShippedGame();
        var player = new WildPlayer(seed: 10, level);
        player.PlayFor(5_000);
        Assert.Empty(player.Growth);
    }

    [Fact]
    public void A_hundred_thousand_frames_leave_no_trace()
    {
        using var game = new ShippedGame();
        var player = new WildPlayer(seed: 11, sFirstLevels);
        player.PlayFor(50_000);
        var memory = WildTrial.MemoryInUse();
        player.PlayFor(50_000);
        Assert.Empty(player.Growth);
        Assert.InRange(WildTrial.MemoryInUse(), 0, memory * 1.2);
        Assert.Superset(sFirstLevels.Append("Menu").ToHashSet(), player.Visited);
        Assert.True(player.HasDied);
    }

    [Fact]
    public void Pause_and_restart_work_wherever_it_ends()
    {
        using var game = new ShippedGame();
        var trial = new WildTrial(seed: 1, Campaign.Levels);
        trial.Run(30_000);
        Mistakes.AssertNone([.. trial.Exceptions, .. trial.DeadEnds, .. trial.Growth, .. trial.HelplessDeaths]);
        Assert.True(trial.Restarts > 0);
    }

    [Fact]
    public void The_same_seed_leads_to_the_same_place()
    {
        var way = PlayShortly(seed: 3);
        Assert.NotEqual(way, PlayShortly(seed: 4));
        Assert.Equal(way, PlayShortly(seed: 3));
    }

    /// <summary>Where the intern went, and how often chance was asked.</summary>
    private static (long Way, float NextChance) PlayShortly(int seed)
    {
        using var game = new ShippedGame();
        return (new WildPlayer(seed, sFirstLevels).PlayFor(15_000), Dice.Value);
    }
}
