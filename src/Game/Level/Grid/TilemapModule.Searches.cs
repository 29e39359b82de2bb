/*
 * Spreads over the grid breadth first, in two independent ways. The search for free tiles runs to
 * its end within one call, moves in steps of two tiles, and tests each tile for walkability and
 * for colliders in the way. The search for a tile that a path search reached moves one tile at a
 * time, ignores walls, and is split over several calls, with its queue, visited set and busy flag
 * kept in between. Both draw a new order of directions for each tile they expand, so which of
 * several equally near tiles wins is left to chance.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Searches that spread over the grid from a point: free tiles to stand on, and tiles a path search reached.</summary>
public sealed partial class TilemapModule
{
    public enum EMovementTypeBFS { UP, LEFT, RIGHT, DOWN }

    // Each spread takes one of these orders by chance, so that groups do not always fill up the same way.
    private static readonly EMovementTypeBFS[][] sOrders =
    [
        [EMovementTypeBFS.UP, EMovementTypeBFS.DOWN, EMovementTypeBFS.LEFT, EMovementTypeBFS.RIGHT],
        [EMovementTypeBFS.DOWN, EMovementTypeBFS.UP, EMovementTypeBFS.LEFT, EMovementTypeBFS.RIGHT],
        [EMovementTypeBFS.RIGHT, EMovementTypeBFS.LEFT, EMovementTypeBFS.DOWN, EMovementTypeBFS.UP],
        [EMovementTypeBFS.LEFT, EMovementTypeBFS.UP, EMovementTypeBFS.RIGHT, EMovementTypeBFS.DOWN],
    ];

    /// <summary>
    /// These three serve both searches for free tiles and are cleared at the start of each, so a
    /// search for one tile also empties the list handed out by the last search for several.
    /// </summary>
    private readonly Queue<Tile> mBFS_TilesQueue = [];
    private readonly HashSet<Tile> mBFS_TilesVisited = [];
    private readonly List<Tile> mBFS_ValidPoints = [];
    /// <summary>
    /// Kept apart from the set above because this search pauses between calls: a search for free
    /// tiles in the meantime would otherwise wipe its progress.
    /// </summary>
    private readonly Queue<Tile> mBFS_TilesQueuePathfind = [];
    private readonly HashSet<Tile> mBFS_TilesVisitedPathfind = [];

    /// <summary>The search for a reachable tile goes on with the next call.</summary>
    private bool mBFSPathfindBusy;

    /// <summary>The nearest tile where the object fits; the search moves two tiles at a time.</summary>
    public Tile? BFS_SearchValidTile(Vector2 aPosition, LogicInGame? aLogic, bool aCheckCharacters)
    {
        StartValidTileSearch();
        // Leaves before any layer is changed, so there is nothing to restore on this way out.
        if (aLogic is null || GetTile(aPosition) is not { } start)
            return null;
        // While the object is on the auxiliary layer, the sphere tests do not meet it under its
        // usual layer. Every way out from here on has to pass the restore below.
        aLogic.MoveToLayer(GameManager.GetInstance().AuxLayer);
        var mask = GetMaskForValidTiles(aLogic.GetIsFlying(), aCheckCharacters);
        Visit(start);
        Tile? found = null;
        while (mBFS_TilesQueue.TryPeek(out var tile))
        {
            if (IsFree(tile, aLogic, mask))
            {
                found = tile;
                break;
            }
            // Reached only if the tile was not free. An empty queue ends the loop with nothing
            // found.
            BFS_RandomizerLookNeighbours2Step(tile, aLogic);
            mBFS_TilesQueue.Dequeue();
        }
        aLogic.RestoreToOriginalLayer();
        return found;
    }

    /// <summary>A tile for each character in turn, as many as there are.</summary>
    /// <param name="aBreadthToStart">Tiles nearer than this to the start are not handed out.</param>
    public List<Tile> BFS_SearchValidTiles(
        Vector2 aPosition, List<LogicInGame>? aCharacters, bool aCheckCharacters, int aBreadthToStart = 0)
    {
        StartValidTileSearch();
        // No characters, or a start off the grid, gives the emptied list, not null.
        if (aCharacters is not { Count: > 0 } || GetTile(aPosition) is not { } start)
            return mBFS_ValidPoints;
        var auxLayer = GameManager.GetInstance().AuxLayer;
        // All of them move at once, so that none blocks a tile for another from where it stands
        // now.
        foreach (var character in aCharacters)
            character.MoveToLayer(auxLayer);
        // The looser mask for flying applies only if all of them fly; a single walker makes the
        // stricter one count for the whole group.
        var mask = GetMaskForValidTiles(aCharacters.TrueForAll(static c => c.GetIsFlying()), aCheckCharacters);
        Visit(start);
        while (mBFS_TilesQueue.TryPeek(out var tile))
        {
            // Excludes a square around the start. Offsets are even because of the double steps, so
            // a breadth of 3 excludes offsets of 0 and 2 both ways, nine tiles at most, and (4, 0)
            // can be handed out. With 0 nothing is excluded. Excluded tiles are still expanded, or
            // the search would never get past them.
            var isTooNear = Math.Abs(tile.mPosX - start.mPosX) < aBreadthToStart
                && Math.Abs(tile.mPosY - start.mPosY) < aBreadthToStart;
            // The count of tiles found is also the index of the character that is next, so tile i
            // of the result belongs to character i. If the grid runs out first, the list is
            // shorter than the group.
            var placed = mBFS_ValidPoints.Count;
            if (!isTooNear && IsFree(tile, aCharacters[placed], mask) && HasRoomBesideOthers(tile, aCharacters, placed))
            {
                mBFS_ValidPoints.Add(tile);
                // Has to break before the expansion below, which would otherwise index one past
                // the last character.
                if (++placed == aCharacters.Count)
                    break;
            }
            // Spreads by the abilities of the character still to be placed, which after a hit is
            // already the next one.
            BFS_RandomizerLookNeighbours2Step(tile, aCharacters[placed]);
            mBFS_TilesQueue.Dequeue();
        }
        foreach (var character in aCharacters)
            character.RestoreToOriginalLayer();
        return mBFS_ValidPoints;
    }

    /// <summary>
    /// The tile nearest to the origin, walls or not, that the path's last search reached. False: call again next frame.
    /// </summary>
    public bool BFS_SearchPathfindReachableTile(
        Tile? aOriginTile, Dictionary<Tile, PathfindingModule.PathfindingNodeInfo> aClosed, KM_Path aCurrentPath, out Tile? oTile)
    {
        oTile = null;
        // A missing origin also drops a search in progress and counts as finished, with no tile.
        if (aOriginTile is null)
        {
            mBFSPathfindBusy = false;
            return true;
        }
        // Only the first call takes in the origin. Until the search ends, later calls carry on
        // from the stored queue, whatever other tile they pass.
        if (!mBFSPathfindBusy)
        {
            mBFSPathfindBusy = true;
            mBFS_TilesQueuePathfind.Clear();
            mBFS_TilesVisitedPathfind.Clear();
            mBFS_TilesQueuePathfind.Enqueue(aOriginTile);
            mBFS_TilesVisitedPathfind.Add(aOriginTile);
        }

        var limit = GameConstants.GetInstance().Pathfind_UnreachableBFSMaxTilesCheckedPerFrame;
        var count = 0;
        while (mBFS_TilesQueuePathfind.TryPeek(out var tile))
        {
            if (IsReached(tile, aClosed, aCurrentPath))
            {
                oTile = tile;
                break;
            }
            BFS_RandomizerLookNeighbours1TileStep(tile);
            mBFS_TilesQueuePathfind.Dequeue();
            // The limit is exceeded by one: with 50, the call returns after the 51st tile. That
            // tile is already expanded and dequeued, so the next call starts with a new one.
            if (++count > limit)
                return false;
        }
        // Reached with a tile, or with null once the queue is empty. Either way the next call
        // starts afresh.
        mBFSPathfindBusy = false;
        return true;
    }

    /// <summary>
    /// Being in the dictionary is not enough: the entry must bear the id of this path's search, so
    /// entries with another id do not count.
    /// </summary>
    private static bool IsReached(
        Tile aTile, Dictionary<Tile, PathfindingModule.PathfindingNodeInfo> aClosed, KM_Path aPath) =>
        aClosed.TryGetValue(aTile, out var record) && record.idUsed == aPath.mSearchID;

    private void StartValidTileSearch()
    {
        mBFS_TilesQueue.Clear();
        mBFS_TilesVisited.Clear();
        mBFS_ValidPoints.Clear();
    }

    /// <summary>
    /// Marks a tile when it is queued, not when it is looked at, so that it cannot be queued twice.
    /// </summary>
    private void Visit(Tile aTile)
    {
        mBFS_TilesQueue.Enqueue(aTile);
        mBFS_TilesVisited.Add(aTile);
    }

    /// <summary>
    /// Flying objects are not tested against holes. Checking characters widens the mask for both
    /// kinds.
    /// </summary>
    private static int GetMaskForValidTiles(bool aIsFlying, bool aCheckCharacters)
    {
        var manager = GameManager.GetInstance();
        if (aCheckCharacters)
        {
            return aIsFlying
                ? manager.LayerMaskCharacters | manager.LayerMaskVavove | manager.LayerMaskWalls
                : manager.LayerMaskAll;
        }
        return aIsFlying ? manager.LayerMaskWalls : manager.LayerMaskWallsAndHoles;
    }

    private static bool IsWalkableFor(Tile aTile, LogicInGame aLogic) => aTile.IsWalkable(
        aLogic.GetIsFlying(), aLogic.mCanWalkThroughVentilation, aLogic.mCanWalkThroughVoid, aLogic.mIsInsideWaterTongue);

    /// <summary>
    /// Walkability comes first, so the sphere test runs only for tiles that pass it.
    /// </summary>
    private static bool IsFree(Tile aTile, LogicInGame aLogic, int aMask) =>
        IsWalkableFor(aTile, aLogic)
        && !GameManager.GetInstance().CheckSphere(
            aTile, aTile.GetTileCenterWorldPosition().ToVector3(), aLogic.GetColliderSphereRadius(), aMask);

    /// <summary>
    /// The characters chosen for earlier tiles have not moved there yet, so no sphere test can see
    /// them. Their tiles are compared by distance instead: radii of 50 and 40 need centres at least
    /// 90 apart, and exactly 90 is enough.
    /// </summary>
    private bool HasRoomBesideOthers(Tile aTile, List<LogicInGame> aCharacters, int aPlaced)
    {
        for (var i = 0; i < aPlaced; i++)
        {
            var distance = Vector2.Distance(
                aTile.GetTileCenterWorldPosition(), mBFS_ValidPoints[i].GetTileCenterWorldPosition());
            if (distance < aCharacters[aPlaced].GetColliderSphereRadius() + aCharacters[i].GetColliderSphereRadius())
                return false;
        }
        return true;
    }

    /// <summary>
    /// A draw of 0.6 gives 2.4 and so order 2. The cap at 3 covers a draw of exactly 1, which would
    /// give index 4.
    /// </summary>
    private static EMovementTypeBFS[] DrawOrder() => sOrders[Math.Min((int)(Dice.Value * 4), 3)];

    private static TilePos StepOf(EMovementTypeBFS aDirection) => aDirection switch
    {
        EMovementTypeBFS.UP => new TilePos(0, 1),
        EMovementTypeBFS.LEFT => new TilePos(-1, 0),
        EMovementTypeBFS.RIGHT => new TilePos(1, 0),
        _ => new TilePos(0, -1),
    };

    private void BFS_RandomizerLookNeighbours2Step(Tile aTile, LogicInGame aLogic)
    {
        foreach (var direction in DrawOrder())
            BFS_LookWalkableNeighbours2TileStep(aTile, StepOf(direction), aLogic);
    }

    /// <summary>Never jumps over a blocked tile, unless it started inside one.</summary>
    private void BFS_LookWalkableNeighbours2TileStep(Tile aTile, TilePos aStep, LogicInGame aLogic)
    {
        // Both tiles must be on the grid. From (5, 5) this leads to (7, 5) or (5, 3) but never to
        // (6, 5), so a search sees only tiles an even number of columns and rows from its start.
        if (GetTile(aTile, 2 * aStep.x, 2 * aStep.y) is not { } far || GetTile(aTile, aStep.x, aStep.y) is not { } middle)
            return;
        var isMiddleWalkable = IsWalkableFor(middle, aLogic);
        // Returns without marking the far tile, which can still be reached from another side.
        if (!isMiddleWalkable && IsWalkableFor(aTile, aLogic))
            return;
        // Past a walkable middle, the far tile must be walkable too. From one blocked tile over
        // another it is queued in any case, so that a search begun inside an obstacle can work its
        // way out. A tile refused here stays marked and is not tried again in this search.
        if (mBFS_TilesVisited.Add(far) && (!isMiddleWalkable || IsWalkableFor(far, aLogic)))
            mBFS_TilesQueue.Enqueue(far);
    }

    private void BFS_RandomizerLookNeighbours1TileStep(Tile aTile)
    {
        foreach (var direction in DrawOrder())
            BFS_PathfindLookAllNeighbours1TileStep(aTile, StepOf(direction));
    }

    /// <summary>
    /// No test for walkability: the origin may be cut off by walls, and the spread has to cross
    /// them.
    /// </summary>
    private void BFS_PathfindLookAllNeighbours1TileStep(Tile aTile, TilePos aStep)
    {
        if (GetTile(aTile, aStep.x, aStep.y) is { } near && mBFS_TilesVisitedPathfind.Add(near))
            mBFS_TilesQueuePathfind.Enqueue(near);
    }
}
