using System.Runtime.CompilerServices;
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

    // Every searchable tile has a record in both; it is open or closed while that one carries the id of the search.
    private readonly Dictionary<Tile, PathfindingNodeInfo> openList = [];
    private readonly Dictionary<Tile, PathfindingNodeInfo> closedList = [];

    private readonly OpenNodes mMinHeuristicNodeList = new();
    private int mClosedListCount;
    private int mLimitNodesOpened;
    private int mSearchID;
    private Tile mTargetTile = null!;

    /// <summary>Counts the calls of <see cref="ExpandNodes"/>. Nothing moves during one, so it need not ask twice for room.</summary>
    private long mRound;

    private void CreateNodes()
    {
        mSearchID = 0;
        foreach (var tile in openList.Keys)
            tile.mOpenRecord = tile.mClosedRecord = null;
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
    }

    private PathfindingNodeInfo CreateNode(Tile aTile)
    {
        closedList[aTile] = aTile.mClosedRecord = new PathfindingNodeInfo { keyTile = aTile };
        return openList[aTile] = aTile.mOpenRecord = new PathfindingNodeInfo { keyTile = aTile };
    }

    // A tile that was blocked when the level started has none yet.
    private PathfindingNodeInfo OpenRecordOf(Tile aTile) => aTile.mOpenRecord ?? CreateNode(aTile);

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
        Reach(OpenRecordOf(start), null, 0, 0);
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

    // Thousands of tiles a frame, from a level's first second on: it cannot wait until the runtime finds it worth optimising.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private SearchResult ExpandNodes(KM_Path aPath)
    {
        var logic = aPath.mLogic;
        var canWalkThroughVoid = aPath.GetLogicCanWalkThroughVoid();
        var radius = aPath.GetPhysicsSphereRadius();
        var costX = mGameManager.mGHeuristicModifierX * mGameManager.GetTileXSize() * mGameManager.Pathfind_g_score_weight;
        var costY = mGameManager.mGHeuristicModifierY * mGameManager.GetTileYSize() * mGameManager.Pathfind_g_score_weight;
        var hasMaxLength = aPath.HasMaxTileLength();
        mRound++;
        for (var expanded = 1; !mMinHeuristicNodeList.IsEmpty; expanded++)
        {
            var node = mMinHeuristicNodeList.TakeBest();
            var tile = node.keyTile;
            node.idUsed = -1;
            tile.mClosedRecord!.SetData(mSearchID, node.g_score, node.f_score, node.parent, tile, node.tileDistanceFromStart);
            mClosedListCount++;
            if (ReferenceEquals(tile, mTargetTile))
                return SearchResult.Reached;

            var canGoOn = !hasMaxLength || node.tileDistanceFromStart < aPath.mMaxTileLength;
            for (var i = 0; canGoOn && i < sSteps.Length; i++)
            {
                var step = sSteps[i];
                var next = mTileMap!.GetTile(tile.mPosX + step.x, tile.mPosY + step.y);
                if (next is null
                    || next.mClosedRecord?.idUsed == mSearchID
                    || !next.IsWalkable(false, logic.mCanWalkThroughVentilation, canWalkThroughVoid, logic.mIsInsideWaterTongue))
                    continue;
                if (next.mOpenRecord?.roundWithRoom != mRound
                    && (aPath.IsTileExcluded(next) || !HasRoom(next, radius, aPath.mLayerMaskToCheck)))
                    continue;
                var neighbour = OpenRecordOf(next);
                neighbour.roundWithRoom = mRound;
                var cost = node.g_score + (step.x != 0 ? costX : costY);
                if (neighbour.idUsed != mSearchID || cost < neighbour.g_score)
                    Reach(neighbour, tile, cost, node.tileDistanceFromStart + 1);
            }
            if (mClosedListCount > mLimitNodesOpened)
                return SearchResult.Unreachable;
            if (expanded > mGameConstants.Pathfind_MaxNodesCheckedPerFrame)
                return SearchResult.Interrupted;
        }
        return SearchResult.Unreachable;
    }

    /// <summary>Notes the first way to a tile, or a cheaper one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Reach(PathfindingNodeInfo aNode, Tile? aParent, float aCost, int aDistance)
    {
        var (tile, wasOpen) = (aNode.keyTile, aNode.idUsed == mSearchID);
        aNode.SetData(mSearchID, aCost, aCost + GetHeuristicEuclidean(tile, mTargetTile), aParent, tile, aDistance);
        if (wasOpen)
            mMinHeuristicNodeList.Promote(aNode);
        else
            mMinHeuristicNodeList.Add(aNode);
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
            tile = tile.mClosedRecord is { } record && record.idUsed == mSearchID ? record.parent : null;
        }
        while (tile is not null && !ReferenceEquals(tile, own));

        // The owner has left the way while it was searched.
        if (own is not null && aTiles.Count == 1
            && Math.Abs(aTiles[0].mPosX - own.mPosX) + Math.Abs(aTiles[0].mPosY - own.mPosY) > 1)
            aTiles.Clear();
        aTiles.Reverse();
    }

    // The tile size stands inside the root: an estimate of 13 for a step that costs 166.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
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
