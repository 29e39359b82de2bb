using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// An A* search over the four neighbours of each tile that stops after a number of tiles and goes on with the next
/// call. Its estimate is far too low on purpose: it spreads almost evenly, and corridors get their known shapes.
/// </summary>
public sealed partial class PathfindingModule
{
    private enum SearchResult { Interrupted, Reached, Unreachable }

    // In the order in which neighbours are opened: of equal ways the first found wins.
    private static readonly TilePos[] sSteps = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    private readonly Dictionary<Tile, PathfindingNodeInfo> openList = [];
    private readonly Dictionary<Tile, PathfindingNodeInfo> closedList = [];
    private readonly List<PathfindingNodeInfo> mMinHeuristicNodeList = [];
    private int mClosedListCount;
    private int mLimitNodesOpened;
    private int mSearchID;
    private Tile mTargetTile = null!;

    private void CreateNodes()
    {
        mSearchID = 0;
        openList.Clear();
        closedList.Clear();
        mMinHeuristicNodeList.Clear();
        if (mTileMap is null)
            return;
        foreach (var tile in mTileMap.TileList)
        {
            if (tile.IsWalkable(true, true, true, true) || tile.CanBeBreaked())
                CreateNode(tile);
        }
        mMinHeuristicNodeList.EnsureCapacity(openList.Count);
    }

    private void CreateNode(Tile aTile)
    {
        openList.Add(aTile, new PathfindingNodeInfo { keyTile = aTile });
        closedList.Add(aTile, new PathfindingNodeInfo { keyTile = aTile });
    }

    private bool IsClosed(Tile aTile, out PathfindingNodeInfo aRecord) =>
        closedList.TryGetValue(aTile, out aRecord!) && aRecord.idUsed == mSearchID;

    /// <summary>Starts the search, unless the request can be answered without one.</summary>
    private void InitSearchForCurrentPath(KM_Path aPath)
    {
        mPathfindBusy = true;
        mCurrentKMPath = aPath;
        aPath.mTilesPathCalculating.Clear();
        aPath.mSmoothPathCalculating.Clear();
        if (aPath.GetStartTile() is not { } start || aPath.mEndTile is not { } target)
        {
            Finish(aPath, false);
            return;
        }
        mTileMap = start.mTileMap;
        var position = aPath.GetStartPosition();
        if (Maths.Approximately(position.X, aPath.mEndPosition.X) && Maths.Approximately(position.Y, aPath.mEndPosition.Y))
        {
            Finish(aPath, true);
            return;
        }
        if (!CanStart(aPath, start, ref target)
            || (aPath.HasMaxTileLength() && Tile.Distance(start, target) > aPath.mMaxTileLength))
        {
            Finish(aPath, false);
            return;
        }

        mTargetTile = target;
        mLimitNodesOpened = mGameConstants.Pathfind_MaxNodesOpenedPerSearch
            + mGameConstants.Pathfind_NodesIncrementCountIfUnreachable
            * Math.Clamp(aPath.mSameUnreachablePathCounter, 0, mGameConstants.Pathfind_NodesIncrementTimesIfUnreachable);
        aPath.SetSearchID(++mSearchID);
        mClosedListCount = 0;
        mMinHeuristicNodeList.Clear();
        Open(start, null, 0, GetHeuristicEuclidean(start, target), 0);
    }

    /// <summary>The mover stands well, and fits at the target or near it.</summary>
    private bool CanStart(KM_Path aPath, Tile aStart, ref Tile rTarget)
    {
        var mask = aPath.mLayerMaskToCheck;
        MoveCharactersToAuxLayer(aPath.mLogic, null);
        var canStart = aPath.IsValidTile(aStart, mask, aPath.mLogic);
        if (canStart && mGameManager.Pathfind_TakesCareOfPhysicsSize && aPath.mHasToCheckIfItFits
            && aPath.GetPhysicsSphereRadius() is > 0 and var radius)
        {
            var center = rTarget.GetTileCenterWorldPosition();
            canStart = CheckClosestTileWhereToFitSphere(ref rTarget, center, center, radius, mask);
        }
        RestoreCharactersToPreviousLayers(aPath.mLogic, null);
        return canStart;
    }

    private void SearchCurrentPath(KM_Path aPath)
    {
        MoveCharactersToAuxLayer(aPath.mLogic, aPath.mExclusionsList);
        var result = ExpandNodes(aPath);
        RestoreCharactersToPreviousLayers(aPath.mLogic, aPath.mExclusionsList);
        switch (result)
        {
            case SearchResult.Interrupted:
                return;
            case SearchResult.Reached:
                ReconstructTilesPath(aPath.mTilesPathCalculating, mTargetTile, aPath);
                aPath.SetCanReachFinalTarget();
                break;
            case SearchResult.Unreachable:
                GoAsNearAsPossible(aPath);
                break;
        }
        Finish(aPath, true);
    }

    private void Finish(KM_Path aPath, bool aFoundPath)
    {
        mPathfindBusy = false;
        mCurrentKMPath = null;
        aPath.FinishedPathfind(aFoundPath);
    }

    private SearchResult ExpandNodes(KM_Path aPath)
    {
        var logic = aPath.mLogic;
        var canWalkThroughVoid = aPath.GetLogicCanWalkThroughVoid();
        var radius = aPath.GetPhysicsSphereRadius();
        var costX = mGameManager.mGHeuristicModifierX * mGameManager.GetTileXSize() * mGameManager.Pathfind_g_score_weight;
        var costY = mGameManager.mGHeuristicModifierY * mGameManager.GetTileYSize() * mGameManager.Pathfind_g_score_weight;
        for (var expanded = 1; mMinHeuristicNodeList.Count > 0; expanded++)
        {
            var node = TakeBestNode();
            var tile = node.keyTile;
            if (!IsClosed(tile, out var closed))
            {
                mClosedListCount++;
                closed.SetData(mSearchID, node.g_score, node.f_score, node.parent, tile, node.tileDistanceFromStart);
            }
            if (ReferenceEquals(tile, mTargetTile))
                return SearchResult.Reached;

            var canGoOn = !aPath.HasMaxTileLength() || node.tileDistanceFromStart < aPath.mMaxTileLength;
            for (var i = 0; canGoOn && i < sSteps.Length; i++)
            {
                var next = mTileMap!.GetTile(tile.mPosX + sSteps[i].x, tile.mPosY + sSteps[i].y);
                if (next is null
                    || !next.IsWalkable(false, logic.mCanWalkThroughVentilation, canWalkThroughVoid, logic.mIsInsideWaterTongue)
                    || aPath.IsTileExcluded(next)
                    || IsClosed(next, out _)
                    || !HasRoom(next, radius, aPath.mLayerMaskToCheck))
                    continue;
                OpenNeighbour(next, closed, sSteps[i].x != 0 ? costX : costY);
            }
            if (mClosedListCount > mLimitNodesOpened)
                return SearchResult.Unreachable;
            if (expanded > mGameConstants.Pathfind_MaxNodesCheckedPerFrame)
                return SearchResult.Interrupted;
        }
        return SearchResult.Unreachable;
    }

    // Of equal nodes the one opened first.
    private PathfindingNodeInfo TakeBestNode()
    {
        var best = 0;
        var least = mMinHeuristicNodeList[0].f_score;
        for (var i = 1; i < mMinHeuristicNodeList.Count; i++)
        {
            var score = mMinHeuristicNodeList[i].f_score;
            if (score < least)
                (best, least) = (i, score);
        }
        var node = mMinHeuristicNodeList[best];
        mMinHeuristicNodeList.RemoveAt(best);
        node.idUsed = -1;
        return node;
    }

    private void OpenNeighbour(Tile aTile, PathfindingNodeInfo aFrom, float aStepCost)
    {
        // A tile that was blocked when the level started.
        if (!openList.ContainsKey(aTile))
            CreateNode(aTile);
        var record = openList[aTile];
        var cost = aFrom.g_score + aStepCost;
        var distance = aFrom.tileDistanceFromStart + 1;
        if (record.idUsed != mSearchID)
            Open(aTile, aFrom.keyTile, cost, cost + GetHeuristicEuclidean(aTile, mTargetTile), distance);
        else if (cost < record.g_score)
            record.SetData(mSearchID, cost, cost + GetHeuristicEuclidean(aTile, mTargetTile), aFrom.keyTile, aTile, distance);
    }

    private void Open(Tile aTile, Tile? aParent, float aCost, float aScore, int aDistance)
    {
        if (!openList.ContainsKey(aTile))
            CreateNode(aTile);
        var record = openList[aTile];
        record.SetData(mSearchID, aCost, aScore, aParent, aTile, aDistance);
        mMinHeuristicNodeList.Add(record);
    }

    private bool HasRoom(Tile aTile, float aRadius, int aLayerMask) =>
        !mGameManager.Pathfind_TakesCareOfPhysicsSize
        || !mGameManager.CheckSphere(aTile, aTile.GetTileCenterWorldPosition().ToVector3(), aRadius, aLayerMask);

    /// <summary>The target cannot be reached: the path ends at a tile that can, at worst where the owner is.</summary>
    private void GoAsNearAsPossible(KM_Path aPath)
    {
        var tiles = aPath.mTilesPathCalculating;
        if (ProcessUnreachablePathfind(aPath) is { } last)
            ReconstructTilesPath(tiles, last, aPath);
        var end = tiles.Count > 0 ? tiles[^1] : aPath.GetStartTile();
        if (end is not null)
            aPath.SetCanNotReachFinalTarget(end.GetTileCenterWorldPosition(), end);
    }

    private Tile? ProcessUnreachablePathfind(KM_Path aPath)
    {
        switch (mGameManager.Pathfind_PartialPathMode)
        {
            case GameManager.EPartialPathMode.BFS:
                return mTileMapModule.BFS_SearchPathfindReachableTile(mTargetTile, closedList, aPath, out var nearest)
                    ? nearest
                    : null;
            case GameManager.EPartialPathMode.BRESENHAM:
                return mTileMapModule.Bresenham_GetFirstValidPathfindTile(
                    mTargetTile.GetTileCenterWorldPosition(), aPath.GetStartPosition(), closedList, aPath);
            default:
                return GetMinHeuristicNodeInClosedList();
        }
    }

    private Tile? GetMinHeuristicNodeInClosedList()
    {
        PathfindingNodeInfo? best = null;
        foreach (var record in closedList.Values)
        {
            if (record.idUsed == mSearchID && (best is null || record.f_score < best.f_score))
                best = record;
        }
        return best?.keyTile;
    }

    /// <summary>From the first step to the last; the tile the owner is on does not belong to it.</summary>
    private void ReconstructTilesPath(List<Tile> aTiles, Tile aLast, KM_Path aPath)
    {
        aTiles.Clear();
        var logic = aPath.mLogic;
        var own = aPath.GetStartTile();
        Tile? tile = aLast;
        do
        {
            if (tile.IsWalkable(
                logic.GetIsFlying(), logic.mCanWalkThroughVentilation, aPath.GetLogicCanWalkThroughVoid(),
                logic.mIsInsideWaterTongue))
                aTiles.Add(tile);
            tile = IsClosed(tile, out var record) ? record.parent : null;
        }
        while (tile is not null && !ReferenceEquals(tile, own));

        // The owner has left the way while it was searched.
        if (own is not null && aTiles.Count == 1
            && Math.Abs(aTiles[0].mPosX - own.mPosX) + Math.Abs(aTiles[0].mPosY - own.mPosY) > 1)
            aTiles.Clear();
        aTiles.Reverse();
    }

    // The tile size stands inside the root: an estimate of 13 for a step that costs 166.
    private float GetHeuristicEuclidean(Tile aFrom, Tile aTo)
    {
        float x = aFrom.mPosX - aTo.mPosX;
        float y = aFrom.mPosY - aTo.mPosY;
        return MathF.Sqrt(mGameManager.GetTileXSize() * x * x + mGameManager.GetTileYSize() * y * y)
            * mGameManager.Pathfind_h_score_weight;
    }

    /// <summary>
    /// Keeps movers out of the tests of a search: the objects in the list, or without a list the owner.
    /// </summary>
    public void MoveCharactersToAuxLayer(LogicInGame aOwner, List<LogicInGame>? aCharacters)
    {
        if (aCharacters is null)
        {
            aOwner.SaveLayer();
            aOwner.MoveToLayer(mGameManager.AuxLayer);
            return;
        }
        foreach (var character in aCharacters)
        {
            character.SaveLayer();
            character.MoveToLayer(mGameManager.AuxLayer);
        }
    }

    public void RestoreCharactersToPreviousLayers(LogicInGame aOwner, List<LogicInGame>? aCharacters)
    {
        if (aCharacters is null)
        {
            aOwner.RestoreToSavedLayer();
            return;
        }
        foreach (var character in aCharacters)
            character.RestoreToSavedLayer();
    }
}
