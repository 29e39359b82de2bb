/*
 * Holds a static call that takes a tile and changes nothing.
 */
namespace NightShift.Game;

public partial class LogicFlame
{
    public static void ForceEndTile(Tile aTile) { }
}
