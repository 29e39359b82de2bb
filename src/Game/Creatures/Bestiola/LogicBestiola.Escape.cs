/*
 * Decides when the creature flees, from whom and to which tile. HasToEscapeFromEnemy advances
 * mEnemies, which looks for paths to the frightening things around it; at the end of a pass
 * TakeNearestEnemy stores the nearest and a copy of the path. While that enemy outweighs the
 * human, UpdateEscape follows the current path and has UpdateEscapePath pick the next goal with
 * mEscapeSearch. A new path is worked out in mPathToNextEscapeTileSearch and copied to mPath only
 * when it is ready, so the old one can be walked meanwhile. InitializeEscape must run before the
 * rest.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What it is afraid of, and running from the nearest of those a few tiles at a time.
public partial class LogicBestiola
{
    /// <summary>Tiles of way within which it runs from an enemy.</summary>
    public int mEscapeTileDistance = 7;

    /// <summary>Steps that it looks ahead as it runs.</summary>
    public int mMaxEscapeTileExploration = 3;

    /// <summary>By how much an enemy must be nearer than its human to make it run, in squared steps.</summary>
    public int mTileDifferenceToChaseInsteadRun = 1;

    private const int PassesToCalmDown = 2;

    /// <summary>With a hunter this close on its heels it does not stop to think.</summary>
    private const float HeelsDistance = 350;

    private readonly HashSet<Tile> mExcludedEscapeTiles = [];
    private NearestByPath mEnemies = null!;
    private EscapeSearch mEscapeSearch = null!;
    private Predicate<LogicInGame> mIsEnemy = null!;
    private KM_Path mPathToEnemy = null!, mPathToNextEscapeTileSearch = null!;
    private LogicInGame? mEnemyToEscapeFrom, mLastEnemyToEscapeFrom;
    private Tile? mNextEscapeTile;
    private int mIterationsToWaitBeforeCanChaseHuman;
    private bool mHadToEscape, mHasSetEscapePath;

    /// <summary>It never runs to that object's tile, until the next reset.</summary>
    public void ExcludeEscapeTile(LogicInGame aPosition)
    {
        if (aPosition.GetCurrentTile() is { } tile)
            mExcludedEscapeTiles.Add(tile);
    }

    public override Vector3 GetCurrentEscapePosition(Vector3 aAggressorPosition)
    {
        if (State != LogicBestiolaState.Escape || mNextEscapeTile is null)
            return GetPosition();
        var (goal, aggressor) = (mNextEscapeTile.GetTileCenterWorldPosition(), aAggressorPosition.ToVector2());
        // The goal is given only when it lies closer to the aggressor than the creature does: with
        // the aggressor at 0 and itself at 300, a goal at 200 is returned, one at 500 is not.
        return Vector2.Distance(goal, aggressor) < Vector2.Distance(Place, aggressor) ? goal.ToVector3() : GetPosition();
    }

    private void InitializeEscape()
    {
        mIsEnemy = thing => IsFrightening(thing) && IsValidEnemyToEscapeFrom(thing);
        mEnemies = new NearestByPath(this, enemies => AddDetected(enemies, mIsEnemy), IsValidEnemyToEscapeFrom, SearchEnemy)
        {
            PassEnded = TakeNearestEnemy,
        };
        mEnemies.Probe.SetHasToCheckIfItFits(false);
        mEnemies.Shortest.SetHasToCheckIfItFits(false);
        mEscapeSearch = new EscapeSearch(IsValidExploreTile) { KeepsBranchesApart = true };
        (mPathToEnemy, mPathToNextEscapeTileSearch) = (NewPath(this), NewPath(this));
    }

    private void ResetEscape()
    {
        mExcludedEscapeTiles.Clear();
        mEnemyToEscapeFrom = mLastEnemyToEscapeFrom = null;
        mNextEscapeTile = null;
        mIterationsToWaitBeforeCanChaseHuman = 0;
        mHadToEscape = false;
        mEnemies.ResetLevel();
        mEscapeSearch.ResetLevel();
        mPathToEnemy.ResetLevel();
        mPathToNextEscapeTileSearch.ResetLevel();
    }

    private static bool IsFrightening(LogicInGame thing) => thing.mType switch
    {
        InGameType.Vermis or InGameType.VermisTail or InGameType.Door or InGameType.Flame or InGameType.Ultor
            or InGameType.Furax or InGameType.Aranea => true,
        InGameType.Sagitta => thing.IsClosedSagittaEnemy(false),
        InGameType.Gas => !thing.IsEndingFireOrGas(),
        _ => false,
    };

    /// <summary>
    /// A door frightens only while it counts as hit by Ultor and its tile as closed. Anything else,
    /// null included, is left to IsLiving.
    /// </summary>
    private bool IsValidEnemyToEscapeFrom([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicInGame? enemy) =>
        enemy != null && enemy.mType == InGameType.Door
            ? enemy.IsDoorHittenByUltor() && mTileZoneController.IsClosedDoorTile(enemy.GetCurrentTile())
            : IsLiving(enemy);

    private void SearchEnemy(KM_Path probe, LogicInGame enemy)
    {
        // A door as the goal stands in the way itself, so it gets the mask without doors.
        probe.SetLayerMask(enemy.mType == InGameType.Door ? mGameManager.LayerMaskWallsWithoutDoors : mGameManager.LayerMaskWallsAndHoles);
        probe.SetMaxTileLength(mEscapeTileDistance);
        probe.FindPathfind(enemy.GetGraphicsWorldPosition());
    }

    private void TakeNearestEnemy()
    {
        mEnemyToEscapeFrom = mEnemies.Nearest;
        // Copied, because mEnemies goes on with its next pass while this path is still read.
        mPathToEnemy.ClonePath(mEnemies.Shortest);
        mIterationsToWaitBeforeCanChaseHuman = Math.Max(mIterationsToWaitBeforeCanChaseHuman - 1, 0);
    }

    private bool HasToEscapeFromEnemy()
    {
        mEnemies.Step();
        var flees = HasToEscapeConditions();
        // Once the danger is over, it takes two finished passes to bring the counter back to zero,
        // one off in each TakeNearestEnemy.
        if (mHadToEscape && !flees)
            mIterationsToWaitBeforeCanChaseHuman = PassesToCalmDown;
        return flees;
    }

    /// <summary>Its appetite wins unless the enemy is clearly the nearer.</summary>
    private bool HasToEscapeConditions()
    {
        if (!IsValidEnemyToEscapeFrom(mEnemyToEscapeFrom) || !mPathToEnemy.HasNonIntermediatePathfind()
            || GetCurrentTile() is not { } own || mEnemyToEscapeFrom.GetCurrentTile() is not { } enemy)
            return false;
        // With no human to chase, an enemy it has a path to is enough. Otherwise squared steps are
        // compared: with the human at 9 and the margin at 1, an enemy at 7 makes it run, one at 8
        // does not.
        return mHumanToChase == null || mHumanToChase.GetCurrentTile() is not { } human
            || EscapeSearch.Distance(enemy, own) < EscapeSearch.Distance(human, own) - mTileDifferenceToChaseInsteadRun;
    }

    private void EnterEscape()
    {
        StartSteps();
        mLastEnemyToEscapeFrom = mEnemyToEscapeFrom;
        mNextEscapeTile = null;
        // Set to true so that a path left in the search from an earlier escape is not copied into
        // mPath.
        mHasSetEscapePath = true;
        RunAnew();
        SetIdleAnimation();
    }

    /// <summary>A door has shut on its way.</summary>
    private void FindAnotherEscape()
    {
        mPathToEnemy.StopPathfind();
        RunAnew();
    }

    private void RunAnew()
    {
        // The search is stopped first, since UpdateEscapePath starts nothing while one is running.
        mPathToNextEscapeTileSearch.StopPathfind();
        StopPathfind();
        ForgetEscapeScore(GetCurrentTile());
        UpdateEscapePath();
    }

    private void ForgetEscapeScore(Tile? beenAt)
    {
        mEscapeSearch.ForgetScore();
        mEscapeSearch.PreviousGoal = beenAt;
    }

    private StatePair UpdateEscape(bool flees)
    {
        if (GetCurrentTile() is not { } tile)
            return currentState;
        if (mEnemyToEscapeFrom != null)
            mLastEnemyToEscapeFrom = mEnemyToEscapeFrom;
        else if (mLastEnemyToEscapeFrom != null)
            mEscapeSearch.ForgetScore();
        if (IsInsideGas() || !flees)
        {
            // The tile it stops on is released again, as SetInitialTile makes it the new starting
            // point. The others it fled across are not released here.
            mExcludedByMenaceTiles.Remove(tile);
            SetInitialTile(tile, false);
            return To(IsInsideGas() ? LogicBestiolaState.FindSafeZoneIdle : LogicState.Idle);
        }
        mExcludedByMenaceTiles.Add(tile);
        UpdateEscapePath();
        if (HasPathfind())
        {
            ProcessPathfindOrWait(false, false);
            return currentState;
        }
        // No path and no search under way means the goal led nowhere or has been reached. The
        // score is forgotten and the tile noted as the previous goal, so the next choice starts
        // afresh.
        if (!mPathToNextEscapeTileSearch.IsSearchingPathfind())
            ForgetEscapeScore(mNextEscapeTile);
        SetWalkAnimation();
        return currentState;
    }

    private void UpdateEscapePath()
    {
        var search = mPathToNextEscapeTileSearch;
        if (!mHasSetEscapePath && !search.IsSearchingPathfind() && search.HasPathfind())
        {
            mPath!.ClonePath(search);
            mHasSetEscapePath = true;
        }
        // GetNextEscapeTile is asked first, even while a search is running; only then is its
        // answer dropped. A goal that has not changed is searched for again just when there is no
        // full path to it.
        if (GetNextEscapeTile() is not { } next || (next == mNextEscapeTile && HasNonIntermediatePathfind()) || search.IsSearchingPathfind())
            return;
        if (!HasPathfind())
            ForgetEscapeScore(mNextEscapeTile);
        mNextEscapeTile = next;
        search.FindPathfind(next);
        mHasSetEscapePath = false;
    }

    private Tile? GetNextEscapeTile()
    {
        if (mEnemyToEscapeFrom == null || GetCurrentTile() is not { } own || mEnemyToEscapeFrom.GetCurrentTile() is not { } enemy)
            return null;
        // With a hunter close behind, it keeps its goal until it stands on it, rather than turn
        // round in mid flight.
        if (mNextEscapeTile is not null && mNextEscapeTile != own && IsOnItsHeels(mEnemyToEscapeFrom))
            return mNextEscapeTile;
        return mEscapeSearch.Choose(own, enemy, mNextEscapeTile, mMaxEscapeTileExploration, mEnemyToEscapeFrom.mType == InGameType.Flame);
    }

    /// <summary>
    /// The hunter must be after this very creature, nearer than 350 units and with more than one
    /// tile of path left; on the last tile the goal may change again.
    /// </summary>
    private bool IsOnItsHeels(LogicInGame enemy) =>
        enemy is LogicFurax { mType: InGameType.Furax } hunter && hunter.mCurrentTargetWithPath == this
        && Vector2.Distance(hunter.GetFloorPhysicsWorldPosition().ToVector2(), GetFloorPhysicsWorldPosition().ToVector2()) < HeelsDistance
        && hunter.HasNonIntermediatePathfind() && hunter.GetPathTileLength() > 1;

    /// <summary>
    /// Tiles claimed by another are left out, so that two do not run to the same one.
    /// </summary>
    private bool IsValidExploreTile(Tile t) => IsWalkable(t) && !mTileZoneController.IsClosedDoorTile(t)
        && !mExcludedEscapeTiles.Contains(t) && !sClaims.IsTakenByOther(t, this);
}
