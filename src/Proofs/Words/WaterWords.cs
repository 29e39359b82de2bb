/*
 * Asks tiles and things about water, current and puddles. Flooded and dry are the two ends of one
 * measure, so a tile that is filling up is neither.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Floods, streams and what they leave behind.</summary>
public static class WaterWords
{
    /// <summary>
    /// At 0.5 a tile is not yet flooded and no longer dry.
    /// </summary>
    [Sight("{} is flooded")]
    public static bool IsFlooded(Stage stage, Tile tile) => tile.IsFlooded(false) && tile.GetFloodedPerc() >= 1;

    [Sight("{} is dry")]
    public static bool IsDry(Stage stage, Tile tile) => tile.GetFloodedPerc() <= 0;

    /// <summary>
    /// A tile without water gives null, which counts as no.
    /// </summary>
    [Sight("{} is under current")]
    public static bool IsUnderCurrent(Stage stage, Tile tile) => LogicWater.GetWaterInTile(tile)?.IsShockedAndFlooded() ?? false;

    [Sight("a stream runs over {}")]
    public static bool HasStream(Stage stage, Tile tile) => tile.HaveWaterTongue();

    /// <summary>
    /// The puddle need not be on the tile itself; a distance below 2 will do.
    /// </summary>
    [Sight("a puddle lies near {}")]
    public static bool HasPuddle(Stage stage, Tile tile) =>
        LogicCharco.sCharcoInstances.Keys.Any(wet => Tile.Distance(wet, tile) < 2);

    [Sight("{} wades")]
    public static bool Wades(Stage stage, LogicInGame thing) => thing.IsInsideWater();

    [Sight("{} is swept along")]
    public static bool IsSweptAlong(Stage stage, LogicInGame thing) => thing.IsInsideWaterTongue();
}
