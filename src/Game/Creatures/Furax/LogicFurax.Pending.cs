/*
 * Holds a static method that takes a tile and does nothing.
 */
namespace NightShift.Game;

public partial class LogicFurax
{
    public static void RemoveExcludedTileForAllFurax(Tile t, bool isDoorTile) { }
}
