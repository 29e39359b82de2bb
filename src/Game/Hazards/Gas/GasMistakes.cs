namespace NightShift.Game;

/// <summary>What an author can get wrong about a level's gas. It is said once, while the level loads.</summary>
public static class GasMistakes
{
    /// <summary>Too small a pool grows while the gas spreads, and the picture jerks. Any door may open.</summary>
    public static void CheckPool(int size, List<LogicGasFountain> fountains)
    {
        if (size < 0)
            return;
        var needed = Spread.CountTilesInReach(
            fountains.Select(static fountain => fountain.GetGasInitNodePosition()),
            static tile => LogicGas.HasRoom(tile, countsVoid: false));
        if (size < needed)
            LogicGas.sGasPool?.ReportTooSmall($"mGasInstancesNumber is {size}, but gas can fill {needed} tiles");
    }
}
