/*
 * Lets the creature patrol around mGuardTile, taking its goals from mGuardTiles. GuardIdle
 * searches two routes to a goal, one from the creature and one from the guard centre, and goes to
 * GuardWalk when both are found; GuardWalk returns to GuardIdle when its route has ended or
 * failed. When the list runs out it is filled again, round the same tile or, after a fruitless
 * round, round the present one. InitializeGuarding has to come before ResetGuarding, which uses
 * the paths it creates.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Keeping watch: it visits the tiles round one of them in a shuffled order, and then those round where it has got to.
public partial class LogicUltor
{
    /// <summary>Tiles from the middle of its watch, in each direction and by way.</summary>
    public int mGuardAreaTileDistance = 3;

    /// <summary>Tiles that it has crossed on the way are still visited.</summary>
    public bool mRevisitWalkedTilesOnGuard;

    /// <summary>Each round ends in the middle.</summary>
    public bool mForceLastGuardTileIsCenter = true;

    /// <summary>
    /// Goals still to visit, the front one next. CalculateGuardTiles appends without clearing, so
    /// it is called just when this is empty; otherwise tiles would be listed twice.
    /// </summary>
    private readonly List<Tile> mGuardTiles = [];
    private Node mGuardCenterNode = null!;
    private KM_Path mPathToNextGuardTile = null!;
    /// <summary>
    /// Runs from the middle of the watch with a limit of mGuardAreaTileDistance, so a tile that is
    /// near on the map but lies behind a long detour is turned down.
    /// </summary>
    private KM_Path mPathToNextGuardTileFromInitialTile = null!;
    private Tile? mGuardTile;
    private Tile? mLastSearchedTile;
    private bool mIsGuardMode;
    private int mTimesResetingGuardTiles;

    public void SetGuardMode()
    {
        if (IsDead())
            return;
        mExploredRooms.AddRange(LogicRoom.sAllRooms);
        // Has to come before the change of state, because EnterGuardIdle fills the list round
        // mGuardTile.
        GuardHere();
        SetNewState(To(LogicUltorState.GuardIdle));
    }

    private void InitializeGuarding()
    {
        mGuardCenterNode = Part<Node>("GuardCenter");
        mPathToNextGuardTile = new KM_Path(this);
        mPathToNextGuardTileFromInitialTile = new KM_Path(mGuardCenterNode);
    }

    private void ResetGuarding()
    {
        mIsGuardMode = mFoundPathToOneRoom = false;
        mGuardTiles.Clear();
        mExploredRooms.Clear();
        foreach (var path in (ReadOnlySpan<KM_Path>)[mPathToNextGuardTile, mPathToNextGuardTileFromInitialTile])
        {
            path.ResetLevel();
            path.SetLayerMask(OpenRouteMask);
        }
    }

    private void GuardHere()
    {
        mIsGuardMode = true;
        SetGuardTile(GetCurrentTile());
    }

    private void SetGuardTile(Tile? tile)
    {
        // A null keeps the old middle, which GetGuardAreaTile uses on purpose.
        mGuardTile = tile ?? mGuardTile;
        UpdateGuardCenterNode();
    }

    private void UpdateGuardCenterNode()
    {
        if (mGuardTile is not null)
            mGuardCenterNode.MoveToPosition(mGuardTile, true, false);
    }

    private void EnterGuardIdle()
    {
        // Between two goals of one watch the running sweep for prey goes on instead of starting
        // over.
        if (State != LogicUltorState.GuardWalk)
            FillPosibleTargets();
        if (mGuardTiles.Count == 0)
            CalculateGuardTiles();
        mTimesResetingGuardTiles = 0;
        StopPathfind();
        mPathToNextGuardTile.StopPathfind();
        mPathToNextGuardTileFromInitialTile.StopPathfind();
        SearchNextGuardTile();
    }

    private StatePair UpdateGuardIdle()
    {
        MarkWalkedTile();
        if (NoticeSomething() is { } next)
            return next;
        var isReachable = mPathToNextGuardTile.HasNonIntermediatePathfind()
            && mPathToNextGuardTileFromInitialTile.HasNonIntermediatePathfind();
        // Shut in on a single tile, it has nowhere to walk to.
        if (isReachable && mPathToNextGuardTile.GetEndTile() != GetCurrentTile())
        {
            Route.ClonePath(mPathToNextGuardTile);
            return To(LogicUltorState.GuardWalk);
        }
        // A reachable goal gets here when it is the tile it stands on. If neither search has
        // failed and one still runs, it waits.
        if (isReachable || HasFailed(mPathToNextGuardTile) || HasFailed(mPathToNextGuardTileFromInitialTile))
            SearchNextGuardTile();
        return currentState;
    }

    private StatePair UpdateGuardWalk()
    {
        SetWalkAnimation();
        MarkWalkedTile();
        if (NoticeSomething() is { } next)
            return next;
        // A failed search ends the walk here, before the copy below could take over its missing
        // route.
        if (!HasNonIntermediatePathfind() || HasFailed(mPathToNextGuardTile))
            return To(LogicUltorState.GuardIdle);
        Plod(slowest: 0.4f);
        // Searches for the same goal again whenever the last search is over, so the route is
        // renewed while it walks.
        if (!mPathToNextGuardTile.IsSearchingPathfind() && mLastSearchedTile is not null)
        {
            Route.ClonePath(mPathToNextGuardTile);
            mPathToNextGuardTile.FindPathfind(mLastSearchedTile);
        }
        return currentState;
    }

    private void SearchNextGuardTile()
    {
        if ((mLastSearchedTile = GetGuardAreaTile()) is not { } goal)
            return;
        mPathToNextGuardTile.FindPathfind(goal);
        mPathToNextGuardTileFromInitialTile.SetMaxTileLength(mGuardAreaTileDistance);
        mPathToNextGuardTileFromInitialTile.FindPathfind(goal);
    }

    private Tile? GetGuardAreaTile()
    {
        if (mGuardTiles.Count == 0)
        {
            // The first refill of a stay in GuardIdle keeps the middle, later ones move it to the
            // present tile. Cut off from its watch, it thus tries the old area once more and then
            // guards where it stands.
            SetGuardTile(mTimesResetingGuardTiles++ > 0 ? GetCurrentTile() : null);
            CalculateGuardTiles();
        }
        if (mGuardTiles is not [var next, ..])
            return null;
        mGuardTiles.RemoveAt(0);
        return next;
    }

    private void CalculateGuardTiles()
    {
        if (mGuardTile is null)
            return;
        // With a distance of 3 this covers 7 x 7 = 49 tiles, middle included, less those it cannot
        // walk on.
        for (var x = -mGuardAreaTileDistance; x <= mGuardAreaTileDistance; x++)
        {
            for (var y = -mGuardAreaTileDistance; y <= mGuardAreaTileDistance; y++)
            {
                if (mTilemapModule.GetTile(mGuardTile, x, y) is { } tile &&
                    tile.IsWalkable(false, mCanWalkThroughVentilation, mCanWalkThroughVoid, mIsInsideWaterTongue))
                    mGuardTiles.Add(tile);
            }
        }
        // Swaps each place with a random one from itself to the end. This counts on Dice.Range
        // leaving out its upper bound, since Count is no valid index.
        for (var i = 0; i < mGuardTiles.Count; i++)
            SwapGuardTiles(i, Dice.Range(i, mGuardTiles.Count));
        // Has to follow the shuffle, which would move the middle away again. A middle that is not
        // walkable is not in the list: IndexOf gives -1 and nothing is swapped.
        if (mForceLastGuardTileIsCenter && mGuardTiles.IndexOf(mGuardTile) is >= 0 and var middle)
            SwapGuardTiles(middle, mGuardTiles.Count - 1);
    }

    private void SwapGuardTiles(int i, int j) => (mGuardTiles[i], mGuardTiles[j]) = (mGuardTiles[j], mGuardTiles[i]);

    private void MarkWalkedTile()
    {
        // The middle is spared when it has to come last; crossing it early would otherwise strike
        // it off.
        if (!mRevisitWalkedTilesOnGuard && GetCurrentTile() is { } tile && !(mForceLastGuardTileIsCenter && tile == mGuardTile))
            mGuardTiles.Remove(tile);
    }

    private static bool HasFailed(KM_Path search) => !search.IsSearchingPathfind() && !search.HasNonIntermediatePathfind();
}
