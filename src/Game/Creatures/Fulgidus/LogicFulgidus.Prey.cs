/*
 * Picks the prey to hunt and keeps a way to it. There is one search for each possible prey, and a
 * pair for the target: the way in use and the search that will replace it. CreatePaths sets the
 * layer mask and must run before GetTargets, which builds the prey searches with it. TakeWayToPrey
 * then runs from UpdateState: FoodInSight reads finished searches, may change the target and
 * starts idle searches again, and the result is copied into the creature's own path.
 */
namespace NightShift.Game;

// Who is nearest, and the way there. Both are searched over and over.
public partial class LogicFulgidus
{
    private readonly List<(LogicInGame Prey, KM_Path Search)> mFoodTargets = [];

    /// <summary>Plain doors are not in it.</summary>
    private int mPathLayerMask;

    private LogicInGame? mTarget;

    /// <summary>The last whole way to the target, while the next one is searched.</summary>
    private KM_Path mPathToCurrentTarget = null!;

    private KM_Path mPathToCurrentTargetSearch = null!;

    public bool IsFollowing(LogicInGame prey) => mTarget == prey;

    private void CreatePaths()
    {
        mPathLayerMask = mGameManager.LayerMaskWallsWithoutDoors | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskEnergyDoor;
        SetPathfindLayerMask(mPathLayerMask);
        mPathToCurrentTarget = CreateSearch(mPathLayerMask);
        mPathToCurrentTargetSearch = CreateSearch(mPathLayerMask);
    }

    private void GetTargets()
    {
        mTarget = null;
        // The searches are stopped before the list is cleared, as it is through the list that they
        // are reached.
        StopPreySearches();
        mFoodTargets.Clear();
        foreach (var prey in FindAllOfKinds(InGameType.Vavove, InGameType.RandomGuy, InGameType.Soldier, InGameType.Orbis, InGameType.Ro))
            mFoodTargets.Add((prey, CreateSearch(mPathLayerMask)));
    }

    private void ResetHunting()
    {
        mTarget = null;
        mPathToCurrentTarget.ResetLevel();
        mPathToCurrentTargetSearch.ResetLevel();
        foreach (var (_, search) in mFoodTargets)
        {
            search.ResetLevel();
            // Tiles shut out because of energy doors count again after a reset.
            search.ResetExcludedTiles();
        }
    }

    private void StopPreySearches()
    {
        foreach (var (_, search) in mFoodTargets)
            search.StopPathfind();
    }

    /// <summary>Only on its way out of a doorway does it keep a path of its own.</summary>
    private bool TakeWayToPrey()
    {
        // Asked before the state is looked at, so the searches go on in the doorway too.
        var hasWay = FoodInSight();
        if (State == LogicFulgidusState.DoorPassEndGoToTileCenter)
            return hasWay;
        if (hasWay)
            mPath!.ClonePath(mPathToCurrentTarget);
        else
            StopPathfind();
        return hasWay;
    }

    private bool FoodInSight()
    {
        if (!IsLiving(mTarget))
        {
            mTarget = null;
            mPathToCurrentTarget.StopPathfind();
            mPathToCurrentTargetSearch.StopPathfind();
        }
        // The pattern does not match null, so when no prey has a usable way the target stays as it
        // is.
        if (FindNearestPrey() is var (prey, way) && IsBetterThanTarget(prey, way))
            SetTarget(prey, way);
        if (!mPathToCurrentTargetSearch.IsSearchingPathfind())
            RenewWayToTarget();
        // Only idle searches are started, so one that is still running is not cut short.
        foreach (var (food, search) in mFoodTargets)
        {
            if (IsLiving(food) && !search.IsSearchingPathfind())
                search.FindPathfind(food);
        }
        return mPathToCurrentTarget.HasNonIntermediatePathfind();
    }

    /// <summary>
    /// Looks only at finished searches, and gives null if none has a usable way. With equal lengths
    /// the earlier prey in the list wins.
    /// </summary>
    private (LogicInGame Prey, KM_Path Way)? FindNearestPrey()
    {
        (LogicInGame, KM_Path Way)? nearest = null;
        foreach (var (prey, search) in mFoodTargets)
        {
            if (!IsLiving(prey) || search.IsSearchingPathfind())
                continue;
            // A search that found nothing gets its excluded tiles back. A way that runs into an
            // energy door from below loses its last tile but one, so the next search must come
            // from another side: for A, B, door, tile B is excluded.
            if (!search.HasNonIntermediatePathfind())
                search.ResetExcludedTiles();
            else if (PathNeedToCrossEnergyDoorTile(search) && search.mTilesPath.Count > 1)
                search.ExcludeTile(search.mTilesPath[^2]);
            else if (nearest is not { } best || search.GetPathLength() < best.Way.GetPathLength())
                nearest = (prey, search);
        }
        return nearest;
    }

    /// <summary>
    /// With no whole way in use, any candidate wins. Otherwise it must be another prey and strictly
    /// nearer: against a way of 8, another prey at 6 wins and one at 8 does not.
    /// </summary>
    private bool IsBetterThanTarget(LogicInGame prey, KM_Path way) => !mPathToCurrentTarget.HasNonIntermediatePathfind()
        || (prey != mTarget && way.GetPathLength() < mPathToCurrentTarget.GetPathLength());

    private void SetTarget(LogicInGame prey, KM_Path way)
    {
        if (prey != mTarget)
            mFxNotice?.Play();
        mTarget = prey;
        // The way belongs to one of the prey searches, so it is copied before StopPreySearches
        // stops them. The creature can follow the copy while the target's own search starts
        // afresh.
        mPathToCurrentTarget.ClonePath(way);
        mPathToCurrentTargetSearch.StopPathfind();
        mPathToCurrentTargetSearch.ResetExcludedTiles();
        mPathToCurrentTargetSearch.FindPathfind(prey);
        StopPreySearches();
    }

    /// <summary>
    /// Called when the target's search is idle. No way found: the way in use is dropped. A usable
    /// way: it replaces the one in use. A way blocked by an energy door: the old one stays, and the
    /// tile before the door is excluded. Then the search starts again if there is still a target.
    /// </summary>
    private void RenewWayToTarget()
    {
        var search = mPathToCurrentTargetSearch;
        if (!search.HasNonIntermediatePathfind())
        {
            search.ResetExcludedTiles();
            mPathToCurrentTarget.StopPathfind();
        }
        else if (!PathNeedToCrossEnergyDoorTile(search))
        {
            mPathToCurrentTarget.ClonePath(search);
        }
        else if (search.mTilesPath.Count > 1)
        {
            search.ExcludeTile(search.mTilesPath[^2]);
        }
        if (mTarget != null)
            search.FindPathfind(mTarget);
    }

    /// <summary>The field of an energy door stands at the lower edge of its tile: who is on that tile is safe from below.</summary>
    private bool PathNeedToCrossEnergyDoorTile(KM_Path path)
    {
        // Only the last tile is checked. It blocks when its energy door is not deactivated and the
        // step onto it comes from the tile below; in a path of one tile, that step starts at the
        // creature's own tile.
        var tiles = path.mTilesPath;
        return tiles.Count > 0
            && TileZonesController.GetInstance().GetDoor(tiles[^1]) is { } door && door.IsEnergyDoor() && door.IsFunctionNotActivated()
            && (tiles.Count > 1 ? tiles[^2] : GetCurrentTile()) == mTilemapModule.GetTile(tiles[^1], Orientation8.Down);
    }
}
