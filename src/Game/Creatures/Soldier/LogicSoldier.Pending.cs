/*
 * Defines one state number for the soldier, and a tile check that is false for any tiles.
 */
namespace NightShift.Game;

public partial class LogicSoldier
{
    public sealed class LogicSoldierState : LogicState
    {
        public const int ContinueVermisKillShot = 24;
    }

    public bool NextTileIsSoldierFuraxBlockerAndCurrentIsnt(Tile? tiletocheck2, Tile? tiletocheck1, Tile? aCurrenttile) => false;
}
