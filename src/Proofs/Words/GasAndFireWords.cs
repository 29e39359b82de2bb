/*
 * Looks up gas and flames in the game's tables of instances, by tile or all together, and leaves
 * out those that are ending.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Gas and flames count while they are not going out.</summary>
public static class GasAndFireWords
{
    /// <summary>
    /// With no gas found the left side is null, and null == false is false.
    /// </summary>
    [Sight("{} is gassed")]
    public static bool IsGassed(Stage stage, Tile tile) => LogicGas.sGasInstances.At(tile)?.IsEndingOrDeactivated() == false;

    /// <summary>
    /// Holds for an empty table too.
    /// </summary>
    [Sight("there is no gas")]
    public static bool HasNoGas(Stage stage) => LogicGas.sGasInstances.Values.All(static gas => gas.IsEndingOrDeactivated());

    [Sight("{} burns")]
    public static bool Burns(Stage stage, Tile tile) => LogicFlame.sFlameInstances.At(tile)?.IsFlameEnd() == false;

    [Sight("{} tiles burn")]
    public static bool CountsFlames(Stage stage, int count) =>
        LogicFlame.sFlameInstances.Values.Count(static flame => !flame.IsFlameEnd()) == count;
}
