using NightShift.Proofs;

namespace NightShift.Game.Tests;

public class SharedLoopTests
{
    [Theory]
    [InlineData("NivellFumes", "FxGas")]
    [InlineData("NivellLifeguard", "FxWavesWater")]
    [InlineData("NivellLifeguard", "FxSwimSmallOrbis")]
    public void What_lasts_is_heard_from_the_first_start_and_after_a_restart(string level, string loop)
    {
        using var game = new ShippedGame();
        var stage = Variation.AsWritten.NewStage();
        stage.Open(level, isCompleted: true);
        stage.Until(() => Eyes.Hears(loop), "it at the start", 2);
        Stage.Game.ReturnToLastCheckpoint();
        stage.Until(() => !Eyes.Hears(loop), "silence");
        stage.Until(() => Eyes.Hears(loop), "it after a restart", 3);
    }
}
