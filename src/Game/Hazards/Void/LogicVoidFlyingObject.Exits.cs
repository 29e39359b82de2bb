/*
 * Finds a piece a way from its tile to an open breach, with one path request under way at a time.
 * While the piece is inside the ship, MoveInsideShip calls CanExitShipByVoidStartPoint, which
 * takes one step per call: keep a finished path if it is the shortest, ask for the next, or take
 * the winner. The winner is copied into Route, which the flight code then follows.
 * ResetVoidStartPointSearch starts a search over, after a closing door or when the chosen breach
 * is no longer valid.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// When its breach or a door on the way closes, a piece asks for a path to each other breach in turn and takes the shortest.
public partial class LogicVoidFlyingObject
{
    /// <summary>So close to the hole beyond, it still slips through a closing door.</summary>
    private const float ReachThroughClosingDoor = 145;

    /// <summary>
    /// Breaches still to be tried; each leaves the list when its path is asked for.
    /// </summary>
    private readonly List<LogicVoidStartPoint> mVoidStartPointsToExitShipList = [];
    private KM_Path mPathToVoidStartPointToExitShip = null!;
    /// <summary>
    /// Holds the shortest path so far; it counts only while the breach beside it is not null.
    /// </summary>
    private KM_Path mClosestPathSearchToVoidStartPointToExitShip = null!;
    private LogicVoidStartPoint? mVoidStartPointToExitShip;
    private LogicVoidStartPoint? mClosestSearchVoidStartPointToExitShip;
    /// <summary>
    /// The breach that the running request leads to, needed once its path arrives.
    /// </summary>
    private LogicVoidStartPoint? mCurrentVoidStartPointToExitShipSearch;

    public void SetPathFindPriority(int aPriority)
    {
        Route.SetPriority(aPriority);
        mPathToVoidStartPointToExitShip.SetPriority(aPriority);
        mClosestPathSearchToVoidStartPointToExitShip.SetPriority(aPriority);
    }

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (!IsEnabled() || aType is not (InGameType.Door or InGameType.SystemDoor) || !IsGoingToVoid() || !mIsMovingInsideShipConditions ||
            GetCurrentTile() is not { } here || !here.IsWalkable(false, false, true, false))
            return;
        // On a breakable tile or still connected to an open breach, only a door that closes on the
        // route forces a new search. Cut off from all that, the piece is disabled, unless the door
        // closes on its own tile and it is nearly out: 100 units from the next centre it flies on,
        // at 200 it is disabled.
        if (LogicBreakableTile.sBreakableTileInstances.Has(here) || mTileZoneController.IsConnectedToOpenVoidStartPoint(here))
        {
            if (!aIsOpen && Route.IsTileInPath(aTile))
                ResetVoidStartPointSearch(true);
        }
        else if (!here.IsVoid(false) && !(aTile == here && !aIsOpen && IsAlmostThrough()))
        {
            Disable();
        }
    }

    private bool IsAlmostThrough() => Route.GetTileIAmGoing(true) is { } next && next.IsVoid(false) &&
        Vector2.Distance(GetTileGraphicsPosition().ToVector2(), next.GetTileCenterWorldPosition()) < ReachThroughClosingDoor;

    private void InitializePaths()
    {
        mPathToVoidStartPointToExitShip = new KM_Path(this);
        mClosestPathSearchToVoidStartPointToExitShip = new KM_Path(this);
        // All three get the same settings, so a path copied into Route was found under the rules
        // that Route itself has.
        foreach (var path in (ReadOnlySpan<KM_Path>)[Route, mPathToVoidStartPointToExitShip, mClosestPathSearchToVoidStartPointToExitShip])
        {
            path.SetLayerMask(mGameManager.LayerMaskWallsAndHoles);
            path.SetForceCanWalkThroughVoid(true);
            path.SetForceAddFirstTile(true);
        }
    }

    /// <summary>
    /// Leaves Route alone, so a caller that wants the old way gone must stop it too. If the list
    /// stays empty, the next search step finds nothing to try and the piece gives up.
    /// </summary>
    private void ResetVoidStartPointSearch(bool aFillConnectedStartPoints)
    {
        mVoidStartPointToExitShip = mClosestSearchVoidStartPointToExitShip = mCurrentVoidStartPointToExitShipSearch = null;
        mPathToVoidStartPointToExitShip.StopPathfind();
        mClosestPathSearchToVoidStartPointToExitShip.StopPathfind();
        mVoidStartPointsToExitShipList.Clear();
        if (aFillConnectedStartPoints && mVoidTile != null && !mVoidTile.GetIsBreakableTile())
            mTileZoneController.FillConnectedOpenVoidStartPoints(GetCurrentTile(), mVoidStartPointsToExitShipList);
    }

    /// <summary>One step of the search a frame; false once no breach is left to try.</summary>
    private bool CanExitShipByVoidStartPoint()
    {
        if (IsAraneaBone && mSetAlreadyCrossedVoidStartPoint)
            return true;
        // A route of one tile is over as soon as it is taken; the piece must not hang on to its breach for that.
        if (!IsValidVoidStartPointToExitShip(mVoidStartPointToExitShip) && (Route.HasPathfind() || mVoidStartPointToExitShip != null))
        {
            // A path left in Route would bring the next call back into this branch, as no breach
            // is chosen yet, and the search would start over each time.
            ResetVoidStartPointSearch(true);
            StopPathfind();
        }
        if (mVoidStartPointToExitShip != null)
            return true;
        var search = mPathToVoidStartPointToExitShip;
        // With paths of 9, 6 and 7 tiles, the best becomes 9, then 6, and 7 is dropped; the call
        // that finds the list used up takes the 6. A request that ends without a path just leads
        // on to the next breach.
        if (search.HasNonIntermediatePathfind())
            KeepIfShortest(search);
        else if (!search.IsSearchingPathfind())
            return SearchNextBreach() || TakeBestBreach();
        return true;
    }

    private void KeepIfShortest(KM_Path found)
    {
        var best = mClosestPathSearchToVoidStartPointToExitShip;
        if (mClosestSearchVoidStartPointToExitShip == null || best.GetPathTileLength() > found.GetPathTileLength())
        {
            // Copied before the stop below, because the same search path serves the next breach.
            // On equal lengths the earlier find stays.
            best.ClonePath(found);
            mClosestSearchVoidStartPointToExitShip = mCurrentVoidStartPointToExitShipSearch;
        }
        found.StopPathfind();
    }

    private bool SearchNextBreach()
    {
        // Breaches that are closed now stay in the list and can still be picked if they open
        // before the search ends.
        if (mVoidStartPointsToExitShipList.Find(IsValidVoidStartPointToExitShip) is not { } breach)
            return false;
        mVoidStartPointsToExitShipList.Remove(mCurrentVoidStartPointToExitShipSearch = breach);
        mPathToVoidStartPointToExitShip.FindPathfind(breach.GetCurrentTile()!);
        return true;
    }

    private bool TakeBestBreach()
    {
        var best = mClosestSearchVoidStartPointToExitShip;
        mClosestSearchVoidStartPointToExitShip = null;
        // Should the winner have closed meanwhile, the next call notices that and fills the list
        // again.
        if (best != null)
            SetPathToVoidStartPoint(mClosestPathSearchToVoidStartPointToExitShip, best);
        return best != null;
    }

    private static bool IsValidVoidStartPointToExitShip(LogicVoidStartPoint? breach) =>
        breach != null && breach.IsEnabled() && breach.IsOpenAndConnectedtToVoid();
}
