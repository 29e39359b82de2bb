using NightShift.Engine;
using NightShift.Trials;

namespace NightShift.Game.Tests;

public class KilledWhileSavingTests
{
    [Fact]
    public void Nothing_that_was_saved_is_lost()
    {
        using var game = new ShippedGame();
        var trial = new KillTrial(App.DataFolder);
        trial.Run(20);
        Assert.Empty(trial.Losses);
    }
}
