namespace NightShift.Game;

/// <summary>What keeps somebody with sense from stepping on a tile.</summary>
internal static class TileDangers
{
    public static bool IsDangerous(Tile aTile) => IsBurning(aTile)
        || (LogicGas.sGasInstances.TryGetValue(aTile, out var gas) && !gas.IsGasEnd())
        || LogicBestiola.sTilesOccupiedByTongue.ContainsKey(aTile);

    /// <summary>A flame that is going out doesn't count.</summary>
    public static bool IsBurning(Tile aTile) =>
        LogicFlame.sFlameInstances.TryGetValue(aTile, out var flame) && !flame.IsFlameEnd();
}
