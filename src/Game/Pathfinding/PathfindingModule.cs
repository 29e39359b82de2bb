using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Searches all paths of a level, a little each frame and one after the other. Two queues wait for it: new requests,
/// and re-plans of paths that are being walked. PathfindingModule.Search.cs holds the search itself.
/// </summary>
public sealed partial class PathfindingModule
{
    private static PathfindingModule? mInstance;

    private readonly PathQueue mPathfindingQueue = new();
    private readonly PathQueue mUpdatePathfindQueue = new();
    private GameManager mGameManager = null!;
    private GameConstants mGameConstants = null!;
    private TilemapModule mTileMapModule = null!;
    private TileMapGame? mTileMap;
    private bool mPathfindBusy;
    private KM_Path? mCurrentKMPath;

    /// <summary>The last frame left too much undone; this one may exceed its time.</summary>
    private bool mCouldntCompleteMoreThanMinimumPathsLastFrame;

    private PathfindingModule() { }

    public static PathfindingModule GetInstance() => mInstance ??= new PathfindingModule();

    public void Initialize(GameManager aGameManager, GameConstants aGameConstants, TilemapModule aTileMapModule)
    {
        mGameManager = aGameManager;
        mGameConstants = aGameConstants;
        mTileMapModule = aTileMapModule;
    }

    public void OnStartLevel()
    {
        KM_Path.mCurrentID = 0;
        mTileMap = mTileMapModule.GetTileMapGame();
        CreateNodes();
    }

    public void PreResetLevel()
    {
        ClearQueues();
        mCouldntCompleteMoreThanMinimumPathsLastFrame = true;
        mPathfindBusy = false;
        mCurrentKMPath = null;
    }

    public void OnEndLevel() => ClearQueues();

    public bool IsBusy() => mPathfindBusy;

    public KM_Path? GetCurrentProcessingPath() => mCurrentKMPath;

    /// <summary>What blocks the search in progress.</summary>
    public int GetValidLayerMaskForCurrentPath() => mCurrentKMPath?.GetLayerMask() ?? 0;

    /// <summary>Queues a new search, the higher priorities first.</summary>
    public void DoPathfinding(KM_Path bePath)
    {
        if (mPathfindingQueue.Contains(bePath))
            return;
        mUpdatePathfindQueue.Remove(bePath);
        AddToPathFindingQueue(bePath);
    }

    /// <summary>Queues a re-plan, the lower priority values first.</summary>
    public void DoUpdatePathfinding(KM_Path bePath)
    {
        if (mPathfindingQueue.Contains(bePath) || mUpdatePathfindQueue.Contains(bePath))
            return;
        bePath.mTimerToRecalculate = 0;
        mUpdatePathfindQueue.Insert(bePath, static (queued, own) => queued > own);
    }

    public void AddToPathFindingQueue(KM_Path aPath) =>
        mPathfindingQueue.Insert(aPath, static (queued, own) => queued < own);

    /// <summary>For a path that takes another one's place.</summary>
    public void AddToUpdatePathFindQueue(KM_Path aPath)
    {
        if (mUpdatePathfindQueue.Contains(aPath))
            return;
        aPath.mTimerToRecalculate = 0;
        mUpdatePathfindQueue.Insert(aPath, static (queued, own) => queued < own);
    }

    public void RemoveFromPathFindingQueue(KM_Path aPath) => mPathfindingQueue.Remove(aPath);

    public void RemoveFromUpdatePathFindQueue(KM_Path aPath) => mUpdatePathfindQueue.Remove(aPath);

    public bool PathFindingQueueContains(KM_Path aPath) => mPathfindingQueue.Contains(aPath);

    public bool UpdatePathFindQueueContains(KM_Path aPath) => mUpdatePathfindQueue.Contains(aPath);

    /// <summary>The request is no longer wanted; a search for it is dropped.</summary>
    public void EndPathfinding(KM_Path aBePath)
    {
        mPathfindingQueue.Remove(aBePath);
        mUpdatePathfindQueue.Remove(aBePath);
        if (!ReferenceEquals(mCurrentKMPath, aBePath))
            return;
        mCurrentKMPath = null;
        mPathfindBusy = false;
    }

    /// <summary>
    /// A frame's share of searching, measured in real time. After a congested frame at least the minimum of new
    /// searches and re-plans is begun, however long that takes.
    /// </summary>
    public void UpdatePathfinding(float aDeltaTime)
    {
        AddTimeToUpdatePathfindQueue(aDeltaTime);
        var minimumNew = mGameManager.mMinimumPathsToCalculatePerFrame;
        var minimumUpdates = mGameManager.mMinimumPathsToUpdatePerFrame;
        var (newPaths, updatedPaths) = (0, 0);
        var lastWasUpdate = false;
        var hadNewPaths = mPathfindingQueue.Count > 0;
        var spent = 0.0;
        var hasWork = hadNewPaths || mUpdatePathfindQueue.Count > 0 || mPathfindBusy;
        while (hasWork
            && (spent < mGameManager.mMaxPathFindingUpdateTime
                || (mCouldntCompleteMoreThanMinimumPathsLastFrame
                    && (newPaths < minimumNew || updatedPaths < minimumUpdates))))
        {
            var start = Time.Real;
            if (!mPathfindBusy)
            {
                var newPathsHavePriority = newPaths >= minimumNew && updatedPaths < minimumUpdates;
                if (GetNextPathToCalculate(newPathsHavePriority, out lastWasUpdate) is not { } next)
                    break;
                InitSearchForCurrentPath(next);
                if (lastWasUpdate)
                    updatedPaths++;
                else
                    newPaths++;
            }
            if (mPathfindBusy)
            {
                SearchCurrentPath(mCurrentKMPath!);
                // A search carried over from the last frame counts as one of this frame's.
                if (newPaths == 0 && !lastWasUpdate && hadNewPaths)
                    newPaths = 1;
            }
            spent += Time.Real - start;
        }
        mCouldntCompleteMoreThanMinimumPathsLastFrame =
            (newPaths <= minimumNew && mPathfindingQueue.Count > minimumNew)
            || (updatedPaths <= minimumUpdates && mUpdatePathfindQueue.Count > minimumUpdates);
    }

    private void ClearQueues()
    {
        mPathfindingQueue.Clear();
        mUpdatePathfindQueue.Clear();
    }

    // A re-plan's timer returns to 0 once a period, and only then it may be taken.
    private void AddTimeToUpdatePathfindQueue(float aDeltaTime)
    {
        for (var i = 0; i < mUpdatePathfindQueue.Count; i++)
        {
            var path = mUpdatePathfindQueue[i];
            path.mTimerToRecalculate += aDeltaTime;
            if (path.mTimerToRecalculate >= mGameConstants.Pathfind_TimeToRecalculate && !path.mRecalculateBlocked)
                path.mTimerToRecalculate = 0;
        }
    }

    private KM_Path? GetNextPathToCalculate(bool aNewPathsHavePriority, out bool oIsUpdatePath)
    {
        oIsUpdatePath = false;
        if (aNewPathsHavePriority && GetNextPathFromNewPathQueue() is { } first)
            return first;
        if (GetNextPathFromUpdateQueue() is { } update)
        {
            oIsUpdatePath = true;
            return update;
        }
        return GetNextPathFromNewPathQueue();
    }

    private KM_Path? GetNextPathFromNewPathQueue()
    {
        if (mPathfindingQueue.Count == 0)
            return null;
        var path = mPathfindingQueue[0];
        mPathfindingQueue.Remove(path);
        return path;
    }

    private KM_Path? GetNextPathFromUpdateQueue()
    {
        for (var i = 0; i < mUpdatePathfindQueue.Count; i++)
        {
            var path = mUpdatePathfindQueue[i];
            if (path.mTimerToRecalculate != 0)
                continue;
            mUpdatePathfindQueue.Remove(path);
            return path;
        }
        return null;
    }
}
