/*
 * Works out on which tiles a guard would notice the intern, given where he stands and looks now.
 * FindWatchedTiles first lets FindTilesInEarshot spread out from his tile, then goes over the
 * square within shooting distance and keeps the walkable tiles that he hears or sees.
 * mTilesInEarshot is scratch space that is refilled on each of these calls.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Where he would notice the intern just now, for the paint on the floor.
public partial class LogicSoldier
{
    private readonly List<Tile> mTilesInEarshot = [];

    private bool IsWatching => !IsDead() && !IsUnderOrders && State != LogicSoldierState.InsideVoid;

    private bool IsListening => State is LogicSoldierState.Guard or LogicSoldierState.PatrolIdle or LogicSoldierState.PatrolWalk
        or LogicSoldierState.CentinelIdle or LogicSoldierState.CentinelWalk;

    /// <summary>Fills the list, emptied first, with the tiles on which he would see the intern, or hear him.</summary>
    public void FindWatchedTiles(LogicInGame intern, List<Tile> found)
    {
        found.Clear();
        if (!IsWatching || GetCurrentTile() is not { } own)
            return;
        FindTilesInEarshot(own);
        // With a distance of 10 this is a square of 21 by 21 tiles. A tile in earshot but outside
        // the square is not added.
        for (var y = -mMaxShotTileDistance; y <= mMaxShotTileDistance; y++)
        {
            for (var x = -mMaxShotTileDistance; x <= mMaxShotTileDistance; x++)
            {
                if (mTilemapModule.GetTile(own, x, y) is { } tile && tile.IsWalkable() && (mTilesInEarshot.Contains(tile) || WouldSee(intern, tile)))
                    found.Add(tile);
            }
        }
    }

    private bool WouldSee(LogicInGame intern, Tile tile)
    {
        var place = tile.GetTileCenterWorldPosition();
        return IsInFront(place.ToVector3(), GetOrientation8())
            && mSight.Reaches(place, intern.GetColliderSphereRadius(), MaxShotDistance, mCanShotLayerMask & ~mGameManager.LayerMaskVavove);
    }

    private void FindTilesInEarshot(Tile own)
    {
        mTilesInEarshot.Clear();
        if (!IsListening || mHeardDistanceVavove <= 0)
            return;
        mTilesInEarshot.Add(own);
        var next = 0;
        // Each round handles just the tiles that the round before added, because end is read
        // before more are appended and next carries on from there. A distance of 2 therefore takes
        // in what lies at most two steps away, going round obstacles and not through them.
        for (var way = 0; way < mHeardDistanceVavove; way++)
        {
            for (var end = mTilesInEarshot.Count; next < end; next++)
            {
                foreach (var (x, y) in Sides.Clockwise)
                {
                    if (mTilemapModule.GetTile(mTilesInEarshot[next], x, y) is { } tile && !mTilesInEarshot.Contains(tile)
                        && mHearing.Probe.IsValidTile(tile, mGameManager.LayerMaskWallsAndHoles, this))
                        mTilesInEarshot.Add(tile);
                }
            }
        }
    }
}
