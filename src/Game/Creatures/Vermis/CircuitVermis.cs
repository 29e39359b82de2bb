/*
 * Holds the tables that all circuits of a level share, each looked up by tile: the circuits, the
 * crossroads, and the tunnels with their doors.
 */
namespace NightShift.Game;

/// <summary>A round that the worm can go.</summary>
[Placeholder]
public partial class CircuitVermis
{
    public static readonly Dictionary<Tile, List<CircuitVermis>> sLevelCircuits = [];
    public static readonly Dictionary<Tile, bool> sLevelCruilles = [];
    public static readonly Dictionary<Tile, TileWithDoorsToCheckClosed> sLevelTunnels = [];

    public static void PreCalculateAllLevelBasicCircuitsCruillasAndTunnels() { }

    public static void SortCircuits() { }
}
