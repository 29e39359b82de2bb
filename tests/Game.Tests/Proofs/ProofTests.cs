using NightShift.Proofs;

namespace NightShift.Game.Tests;

public sealed class ProofTests
{
    public static TheoryData<string, string> AllWays()
    {
        var ways = new TheoryData<string, string>();
        foreach (var way in Proof.AllScenes.SelectMany(static scene => Proof.Load(scene)!.Ways))
            ways.Add(way.Scene, way.Name);
        return ways;
    }

    [Theory]
    [MemberData(nameof(AllWays))]
    public void It_goes_as_written(string scene, string way)
    {
        using var game = new ShippedGame();
        Variation.AsWritten.Play(Proof.Load(scene)!.Find(way)!);
    }
}
