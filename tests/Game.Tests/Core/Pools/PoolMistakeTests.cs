/*
 * Takes the lines that ask for larger pools out of shipped scenes and checks that the shortage is
 * reported as one fault, in the scene's file. One test only loads the scene, the other plays a way
 * of its proof. DropLargerPools must run before either, because it replaces the text that the
 * loading reads.
 */
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Shipped scenes, played without the larger pools that they ask for.</summary>
public sealed class PoolMistakeTests : IDisposable
{
    private readonly ShippedGame mGame = new();

    public void Dispose() => mGame.Dispose();

    [Theory]
    [InlineData("NivellPool", "WaterBubble", "it holds 40, a flood over the throwers can take 141")]
    [InlineData("rooms/Tank", "Flame", "it holds 20, a tank's fire can take 33")]
    public void A_need_that_the_level_shows_is_said_while_it_loads(string scene, string pool, string words)
    {
        DropLargerPools(scene);
        // Loading alone must produce the fault, so the loaded scene itself is not used.
        _ = new LoadedScene(scene);
        AssertOneFault(scene, pool, words);
    }

    [Theory]
    [InlineData("rooms/Orbis", "drained", "Charco", "play took more than its 14")]
    [InlineData("rooms/Tank", "wait", "Flame", "it holds 20")]
    public void A_pool_that_grows_in_a_proof_is_one_fault_and_the_way_goes_on(string scene, string way, string pool, string words)
    {
        DropLargerPools(scene);
        Variation.AsWritten.Play(Proof.Load(scene)!.Find(way)!);
        // The pool grows, and logs it, more than once; the check below still allows a single
        // fault.
        Assert.True(mGame.Lines.Count(static line => line.StartsWith("[ OBJECT POOL ]")) > 1);
        AssertOneFault(scene, pool, words);
    }

    private static void DropLargerPools(string scene)
    {
        // Whole lines are dropped, which relies on the element standing on a line of its own.
        var lines = Resources.ReadText($"scenes/{scene}.xml")!.Split('\n').Where(static line => !line.Contains("<LargerPools>"));
        Resources.Supply($"scenes/{scene}.xml", string.Join('\n', lines));
    }

    private void AssertOneFault(string scene, string pool, string words)
    {
        var line = Assert.Single(mGame.TakeFaults());
        Assert.StartsWith($"scenes/{scene}.xml(", line);
        Assert.Contains($"the pool of 'GameElements/{pool}' is too small: {words}", line);
    }
}
