/*
 * Floods the rooms behind an open breach with void in one go, without waiting for updates.
 * DoInstaExpand tears out the start tile, then InstaExpandCalculatePaths works through a queue of
 * torn tiles and hands each neighbour its route by way of AddTileToTileStackIfNeeded.
 * HasToExpandTo decides where the flood may go and notes shut doors in mDoorTilesToCheck, which
 * are judged once the flood is over. The breach must have been opened before, since that sets
 * mIsOpenAndNextToOutsideShip.
 */
namespace NightShift.Game;

// A breach that is open when the level begins has emptied its rooms already: all in one frame, and nothing flies.
public partial class LogicVoidStartPoint
{
    private readonly List<Tile> mDoorTilesToCheck = [];
    private bool mIgnoreInstaExpand;

    /// <summary>Until the next reset.</summary>
    public void IgnoreInstaExpand() => mIgnoreInstaExpand = true;

    public void DoInstaExpand()
    {
        if (mIgnoreInstaExpand || !mIsOpenAndNextToOutsideShip || mVoidStartPointTile is not { } start)
            return;
        SetNewState(To(LogicVoidStartPointState.OpenInContactWithVoid));
        // Entering OpenInContactWithVoid does not link the door's zones as entering Open does, so
        // it is done here.
        LinkZonesOfOpenDoor();
        if (!(start.IsWalkable(false, true, true, false) || IsBrokenWall(start)) || VoidTileOn(start) is not { } first)
            return;
        TearOutUnseen(first);
        if (HasToExpandTo(start))
        {
            first.ConnectToVoidStartPoint();
            first.DeactivateAllFlyingObjects();
            InstaExpandCalculatePaths(first);
        }
        foreach (var tile in mDoorTilesToCheck)
        {
            // Only after the flood is it known what lies on each side of a shut door; with void on
            // more than one side its floor goes too.
            if (sVoidStartPointInstances.At(tile) is { } shut && !shut.IsOpen() && shut.IsSurroundedByVoid())
                VoidTileOn(tile)?.SetToUnderDoorButCantRespawn();
        }
        mDoorTilesToCheck.Clear();
    }

    /// <summary>Breadth first, so that every tile gets a shortest route.</summary>
    private void InstaExpandCalculatePaths(LogicVoidTile first)
    {
        var waiting = new Queue<LogicVoidTile>([first]);
        while (waiting.TryDequeue(out var from))
        {
            foreach (var (x, y) in Sides.UpDownRightLeft)
            {
                if (mTilemapModule.GetTile(from.GetCurrentTile(), x, y) is { } near)
                    AddTileToTileStackIfNeeded(near, from, waiting);
            }
        }
    }

    private void AddTileToTileStackIfNeeded(Tile tile, LogicVoidTile from, Queue<LogicVoidTile> waiting)
    {
        if (VoidTileOn(tile) is not { } next)
            return;
        // A broken wall has a route of its own from the start, and is still passed once.
        var wall = LogicBreakableTile.sBreakableTileInstances.At(tile) is { } broken && broken.IsBroken() && !broken.HasDoneInstaExpand()
            ? broken
            : null;
        // A tile reached again is left alone unless this way is shorter: from a route of 3 tiles
        // it would get one of 4, so a tile that has 4 stays as it is and one that has 6 is taken
        // over.
        if ((next.IsRouteAsShortAsVia(from.Route) && wall is null) || waiting.Contains(next))
            return;
        wall?.SetHasDoneInstaExpand();
        if (!HasToExpandTo(tile))
            return;
        next.ConnectPathFromVoidStartPoint(from.Route);
        TearOutUnseen(next);
        waiting.Enqueue(next);
    }

    private bool HasToExpandTo(Tile tile)
    {
        var canTear = tile.GetSpecialTileOptions() switch
        {
            SpecialTileOptions.CanBeTurnedIntoVoid or SpecialTileOptions.NearBreakableCanBeTurnedIntoVoid => true,
            SpecialTileOptions.AraneaBreakable => IsBrokenWall(tile),
            _ => false,
        };
        if (!canTear)
            return false;
        // A door that reports closed and opening at once lets the flood through.
        if (mTileZoneController.GetDoor(tile) is not { } door || !door.IsClosedOrClosing() || door.IsOpenOrOpening())
            return true;
        if (!mDoorTilesToCheck.Contains(tile))
            mDoorTilesToCheck.Add(tile);
        return false;
    }

    private static void TearOutUnseen(LogicVoidTile voidTile)
    {
        voidTile.ForceSetOnVoid();
        voidTile.DeactivateAllFlyingObjects();
    }

    private static bool IsBrokenWall(Tile tile) => LogicBreakableTile.sBreakableTileInstances.At(tile)?.IsBroken() == true;
}
