/*
 * Looks up webs and traces of heat by tile; where none is found the answer is no.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What the spider leaves on a tile.</summary>
public static class SpiderWords
{
    [Sight("a web closes {}")]
    public static bool HasWeb(Stage stage, Tile tile) => LogicAraneaUtils.sAraneaWebInstances.At(tile)?.IsEnabled() == true;

    /// <summary>
    /// Without infrared no tile is warm.
    /// </summary>
    [Sight("{} is warm")]
    public static bool IsWarm(Stage stage, Tile tile) =>
        Stage.Game.IsInfraredActive() && LogicAraneaHeat.sAraneaHeatInstances.At(tile)?.IsStartOrIdle() == true;
}
