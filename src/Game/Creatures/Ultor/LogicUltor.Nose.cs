/*
 * Decides which prey to chase and by which route, a little on each call. FillPosibleTargets lists
 * candidates; CanChaseTarget takes them one by one, and TakeRoute keeps the best route so far in
 * mClosestPathSearch. When no candidate is left, SearchNextTarget hands the result to mClosestPath
 * and mChaseTarget and begins again, so answers come from a finished sweep while the next one
 * runs. ForceSmell and OnPulsar draw on mAllLevelTargets instead of the trigger and lift the
 * distance limit. InitializeNose has to come before ResetNose, which uses the paths it creates.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Whom it smells. It sweeps over all prey near it with two searches each: over open floor, and through shut doors.
public partial class LogicUltor
{
    private static readonly InGameType[] sPreyKinds =
    [
        InGameType.Sagitta, InGameType.Vavove, InGameType.Bestiola, InGameType.Ultor, InGameType.Soldier, InGameType.Furax, InGameType.Fire,
        InGameType.RandomGuy, InGameType.Aranea, InGameType.Orbis, InGameType.Ro, InGameType.BlackFurax, .. WormKinds,
    ];

    /// <summary>Tiles of open way over which it smells.</summary>
    public int mChaseTileDistance = 5;

    /// <summary>The same through shut doors.</summary>
    public int mChaseTileDistanceWithWalls = 3;

    private readonly List<LogicInGame> mPossibleTargets = [];
    private List<LogicInGame> mAllLevelTargets = [];
    private PhysicsComponent mTriggerEnemyDetector = null!;
    private KM_Path mPathToTarget = null!, mPathToTargetWithWalls = null!;

    /// <summary>The best of the running sweep, and of the last whole one.</summary>
    private KM_Path mClosestPathSearch = null!, mClosestPath = null!;

    private LogicInGame? mCurrentSearchTarget, mClosestSearchTargetToChase, mChaseTarget;
    private LogicInGame? mForceSmellTarget;
    private bool mUnderPulsarEffect;
    private bool mSmellIsForced;
    /// <summary>
    /// While this is above 0 CanChaseTarget answers false, though its sweep goes on.
    /// </summary>
    private float mTimeToSmellAfterHitSystemDoor;

    /// <summary>
    /// Spread into the static lists of kinds when those are built, so IsDLC has to be settled by
    /// then; a later change does not reach them.
    /// </summary>
    private static InGameType[] WormKinds => GameManager.IsDLC ? [] : [InGameType.Vermis, InGameType.VermisTail];

    private int OpenRouteMask => SolidMask | mGameManager.LayerMaskShower | mGameManager.LayerMaskVentilation;

    /// <summary>At any distance, and nothing else.</summary>
    public void ForceSmell(LogicInGame aLogic)
    {
        (mForceSmellTarget, mSmellIsForced) = (aLogic, true);
        // Has to come after the fields are set, since AddIfPrey reads them while the list is
        // filled.
        SweepAnew();
    }

    /// <summary>It smells the whole level, once.</summary>
    public void OnPulsar()
    {
        if (State is LogicUltorState.Chase or LogicUltorState.TransformToChase or LogicUltorState.Smell)
            return;
        mUnderPulsarEffect = true;
        SweepAnew();
    }

    private void InitializeNose()
    {
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        (mPathToTarget, mPathToTargetWithWalls) = (new KM_Path(this), new KM_Path(this));
        (mClosestPathSearch, mClosestPath) = (new KM_Path(this), new KM_Path(this));
    }

    private void ResetNose()
    {
        mUnderPulsarEffect = mSmellIsForced = false;
        mForceSmellTarget = mCurrentSearchTarget = mClosestSearchTargetToChase = mChaseTarget = null;
        mTimeToSmellAfterHitSystemDoor = 0;
        mPossibleTargets.Clear();
        mPathToTarget.ResetLevel();
        mPathToTargetWithWalls.ResetLevel();
        mClosestPathSearch.ResetLevel();
        mPathToTarget.SetLayerMask(OpenRouteMask);
        // Shut doors are left out of what blocks this search, but energy doors still count. The
        // mask also serves as a mark on mClosestPathSearch.
        mPathToTargetWithWalls.SetLayerMask(mGameManager.LayerMaskWallsWithoutDoors | mGameManager.LayerMaskShower |
            mGameManager.LayerMaskVentilation | mGameManager.LayerMaskEnergyDoor);
    }

    private void UpdateNose()
    {
        BringAlong(mTriggerEnemyDetector);
        // Stops at exactly 0, which the == 0 test in CanChaseTarget needs.
        mTimeToSmellAfterHitSystemDoor = MathF.Max(0, mTimeToSmellAfterHitSystemDoor - Time.Delta);
    }

    private void SweepAnew()
    {
        mClosestSearchTargetToChase = null;
        FillPosibleTargets();
    }

    /// <summary>
    /// Starts the list over and stops the searches, but leaves mClosestSearchTargetToChase, which
    /// SweepAnew clears as well. mClosestPath is not touched, so the last answer holds meanwhile.
    /// </summary>
    private void FillPosibleTargets()
    {
        mPossibleTargets.Clear();
        mPathToTargetWithWalls.StopPathfind();
        mPathToTarget.StopPathfind();
        mClosestPathSearch.StopPathfind();
        // Marks the best route as one through doors until TakeRoute copies another in.
        // CanChaseTarget compares the masks to see whether a route through doors may replace it,
        // which counts on ClonePath taking the mask along.
        mClosestPathSearch.SetLayerMask(mPathToTargetWithWalls.GetLayerMask());
        if (mUnderPulsarEffect || mForceSmellTarget != null)
        {
            foreach (var prey in mAllLevelTargets)
                AddIfPrey(prey);
            return;
        }
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            if (contact.colPhase != CollisionPhase.CollisionExit)
                AddIfPrey(contact.otherPhysics.GetLogicAssociated());
        }
    }

    private void AddIfPrey(LogicInGame? thing)
    {
        // The Contains test keeps a thing with several contacts from being searched for twice. A
        // forced smell lets through its own target alone.
        if (thing != null && Array.IndexOf(sPreyKinds, thing.mType) >= 0 && IsValidChaseTarget(thing) && !mPossibleTargets.Contains(thing) &&
            (!mSmellIsForced || thing == mForceSmellTarget))
            mPossibleTargets.Add(thing);
    }

    private bool IsValidChaseTarget(LogicInGame? aChaseTarget)
    {
        if (!IsLiving(aChaseTarget) || aChaseTarget == this || aChaseTarget.GetCurrentTile() is not { } tile || IsScreened(tile))
            return false;
        // Prey on a flooded tile counts when it is on the same tile or one of the four beside it:
        // an offset of (1, 0) adds up to 1 and passes, (1, 1) to 2 and fails. Without a tile of
        // its own the answer is no.
        return !tile.IsFlooded(true) || (GetCurrentTile() is { } own && Math.Abs(own.mPosX - tile.mPosX) + Math.Abs(own.mPosY - tile.mPosY) < 2);
    }

    private bool IsScreened(Tile tile) => mTileZonesController.IsActivatedShowerTile(tile) || mTileZonesController.IsEnergyClosedDoorTile(tile);

    /// <summary>Takes the sweep one step on, and answers from the last whole one.</summary>
    private bool CanChaseTarget()
    {
        // Under the pulsar open routes are passed over, and in water those through doors are. Once
        // both searches are over and no usable route is left, the next prey is due.
        if (mPathToTarget.HasNonIntermediatePathfind() && !mUnderPulsarEffect)
            TakeRoute(mPathToTarget, mayReplace: true);
        else if (mPathToTargetWithWalls.HasNonIntermediatePathfind() && !IsInsideWater())
            TakeRoute(mPathToTargetWithWalls, mayReplace: mClosestPathSearch.GetLayerMask() == mPathToTargetWithWalls.GetLayerMask());
        else if (!mPathToTarget.IsSearchingPathfind() && !mPathToTargetWithWalls.IsSearchingPathfind())
            SearchNextTarget();
        return IsValidChaseTarget(mChaseTarget) && mClosestPath.HasNonIntermediatePathfind() && mTimeToSmellAfterHitSystemDoor == 0;
    }

    /// <param name="mayReplace">A way through doors never replaces an open one.</param>
    private void TakeRoute(KM_Path found, bool mayReplace)
    {
        // The HasPathfind test covers callers that use FillPosibleTargets alone: the old target is
        // then still set, but its route has been stopped. Between two routes the shorter wins, and
        // a tie keeps the earlier one.
        var isBest = mClosestSearchTargetToChase == null || !mClosestPathSearch.HasPathfind() ||
            (mayReplace && mClosestPathSearch.GetPathTileLength() > found.GetPathTileLength());
        if (isBest && mCurrentSearchTarget is { } prey && !prey.HasCollidedWith(InGameType.Shower, true) &&
            !prey.HasCollidedWith(InGameType.EnergyDoor, true))
        {
            // The charge must not inherit the limit.
            found.SetMaxTileLength(-1);
            mClosestPathSearch.ClonePath(found);
            mClosestSearchTargetToChase = prey;
        }
        // Done for a rejected route too; otherwise the next call of CanChaseTarget would find it
        // again and the sweep would not get on.
        found.StopPathfind();
    }

    private void SearchNextTarget()
    {
        if ((mCurrentSearchTarget = GetNextTarget()) is { } prey)
        {
            Search(mPathToTarget, prey, mChaseTileDistance);
            Search(mPathToTargetWithWalls, prey, mChaseTileDistanceWithWalls);
            return;
        }
        // Has to come before SweepAnew, which stops mClosestPathSearch. A sweep that found nothing
        // is handed over as well, so an old target does not outlast it.
        mClosestPath.ClonePath(mClosestPathSearch);
        mChaseTarget = mClosestSearchTargetToChase;
        SweepAnew();
    }

    private void Search(KM_Path path, LogicInGame prey, int tiles)
    {
        // Here -1 lifts the limit. Otherwise the defaults allow 5 tiles over open floor and 3
        // through doors, and in water 1 for both.
        path.SetMaxTileLength(mUnderPulsarEffect || mSmellIsForced ? -1 : IsInsideWater() ? 1 : tiles);
        path.FindPathfind(prey.GetGraphicsWorldPosition());
    }

    private LogicInGame? GetNextTarget()
    {
        for (var i = 0; i < mPossibleTargets.Count; i++)
        {
            var prey = mPossibleTargets[i];
            // Tested again, since prey may have died or come under a shower after the list was
            // filled. Skipped prey stays listed and may still be taken later in the sweep.
            if (!IsValidChaseTarget(prey))
                continue;
            mPossibleTargets.RemoveAt(i);
            return prey;
        }
        return null;
    }
}
