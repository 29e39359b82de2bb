using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A fountain or a thrower that faces a wall does nothing, and says nothing.</summary>
public class OutletCheck : SceneCheck<LogicConnectable>
{
    protected override string WrongObjects => Gasworks.Thrower("0,2", "Up");

    protected override string? FindMistake(LogicConnectable device) => device switch
    {
        LogicGasFountain fountain when TileAt(fountain.GetGasInitNodePosition()) is not { } tile || !LogicGas.HasRoom(tile, true) =>
            "there is no floor before the fountain",
        LogicFlameThrower thrower when TileAt(thrower.GetFlameInitNodePosition()) is not { } tile || !LogicFlame.HasRoom(tile) =>
            "there is no floor before the flame thrower",
        _ => null,
    };

    private static Tile? TileAt(Vector3 place) => TilemapModule.GetInstance().GetTile(place.ToVector2());
}
