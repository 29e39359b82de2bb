using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The levels as they are shipped, in the hands of somebody who presses everything.</summary>
public sealed class WildPlayTests : IDisposable
{
    private readonly string mFolder = Directory.CreateTempSubdirectory("night-shift-").FullName;

    public WildPlayTests()
    {
        Resources.Forget();
        GameSetup.Prepare();
    }

    public void Dispose()
    {
        GameLoop.Reset();
        Resources.Forget();
        Directory.Delete(mFolder, recursive: true);
    }

    [Fact]
    public void A_hundred_thousand_frames_leave_no_trace()
    {
        var player = Start("first", seed: 7);
        player.PlayFor(50_000);
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        player.PlayFor(50_000);
        Assert.Empty(player.Growth);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, memory * 1.2);
        Assert.Superset(new HashSet<string> { "Menu", "NivellAigua7Simple", "NivellNegre3", "NivellCafe" }, player.Visited);
        Assert.True(player.HasDied);
    }

    [Fact]
    public void The_same_seed_leads_to_the_same_place()
    {
        var way = Start("one", seed: 3).PlayFor(15_000);
        Assert.Equal(way, Start("other", seed: 3).PlayFor(15_000));
        Assert.NotEqual(way, Start("third", seed: 4).PlayFor(15_000));
    }

    private WildPlayer Start(string name, int seed)
    {
        App.DataFolder = Path.Combine(mFolder, name);
        return new WildPlayer(seed);
    }
}
