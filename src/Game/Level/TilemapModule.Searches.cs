/*
 * Gives the tilemap module one public flag, false until it is set.
 */
namespace NightShift.Game;

public sealed partial class TilemapModule
{
    public bool mBFSPathfindBusy;
}
