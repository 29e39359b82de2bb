using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The choice of the next tile, and what going round in circles does to its mood.
public partial class LogicVermis
{
    /// <summary>A tile must be this much nearer to beat one that was looked at before.</summary>
    private const float Tie = 0.5f;

    /// <summary>Tiles in one loop after which it calms down, unless the loop is longer.</summary>
    public int mMinTilesIsSameCircuitToUntransform = 20;

    private readonly List<Tile> mExcludedTile = [];

    // The memory of its last moves orders the neighbours, and so settles ties. Each flag is set by a move the other way.
    private bool mLastWasUp;
    private bool mLastWasRight;

    private bool mHasChangedDirection;
    private bool mIsInsideTunnel;
    private bool mEsCruilla;
    private CircuitVermis? mCircuit;
    private int mTilesIsSameCircuit;

    /// <summary>Counts down the first choices after a reset, in which leaving a loop does not anger it.</summary>
    private int mTilesToFindCircuitAtReset;

    /// <summary>It has noticed prey, and shows that at the next tile.</summary>
    private bool mHasToDoDetectar;

    /// <summary>The door that it keeps from closing.</summary>
    private LogicDoorBase? mHeldDoor;

    public bool HasChangedDirection() => mHasChangedDirection;

    public void ForceDetectar() => mHasToDoDetectar = true;

    public void ExcludeTile(LogicInGame aNode)
    {
        if (mTilemapModule.GetTile(aNode.GetPosition().ToVector2()) is { } tile && !mExcludedTile.Contains(tile))
            mExcludedTile.Add(tile);
    }

    public void ResetExcludedTiles() => mExcludedTile.Clear();

    private void ResetSteering()
    {
        ResetExcludedTiles();
        mTilesIsSameCircuit = 0;
        mLastWasUp = Dice.Value > 0.5f;
        mLastWasRight = Dice.Value > 0.5f;
        mTilesToFindCircuitAtReset = 3;
        mHasToDoDetectar = false;
    }

    /// <summary>The head has reached a tile: the body moves up, and the head takes the next.</summary>
    public void UpdateNextTile(Vector2 aTargetPosition)
    {
        for (var i = mTilesPath.Count - 1; i > 0; i--)
            mTilesPath[i] = mTilesPath[i - 1];
        var (tile, isFree, reason) = ChooseNeighbour(aTargetPosition);
        mTilesPath[0] = tile ??= GetTileStraightOn();
        HoldDoorOn(tile);
        UpdateIsInsideTunnelAndCruilla();
        if (!mIsGiantVermis)
            UpdateHasToDetect();
        if (mHasToDoDetectar)
        {
            StartWave();
            mHasToDoDetectar = false;
            if (IsCalm)
                (mHasToTransform, mHasToUntransform) = (true, false);
        }
        UpdateChangedDirectionAndBlocked(tile, isFree, reason);
    }

    // Blocked tiles count only until a free one is found; a partner beats them all.
    private (Tile? Tile, bool IsFree, VermisBlockedReason Reason) ChooseNeighbour(Vector2 target)
    {
        ReadOnlySpan<(int X, int Y)> steps = (mLastWasUp, mLastWasRight) switch
        {
            (true, true) => [(0, -1), (-1, 0), (0, 1), (1, 0)],
            (false, true) => [(-1, 0), (0, 1), (1, 0), (0, -1)],
            (true, false) => [(1, 0), (0, -1), (0, 1), (-1, 0)],
            (false, false) => [(0, 1), (1, 0), (0, -1), (-1, 0)],
        };
        var (chosen, chosenReason) = ((Tile?)null, VermisBlockedReason.Wall);
        var (nearestBlocked, nearestFree) = (float.PositiveInfinity, float.PositiveInfinity);
        var (hasFoundFree, isChosenInCircuit) = (false, false);
        foreach (var (x, y) in steps)
        {
            if (mTilemapModule.GetTile(mTilesPath[1], x, y) is not { } tile || !IsCandidate(tile))
                continue;
            var distance = Vector2.Distance(tile.GetTileCenterWorldPosition(), target);
            if (TileIsBlocked(tile, out var reason, false, false))
            {
                if (reason == VermisBlockedReason.Fusion && chosenReason != VermisBlockedReason.Fusion)
                {
                    (chosen, chosenReason, nearestFree) = (tile, reason, 0);
                    SetCurrentVermisTilesBlockedForClickAndWalk();
                }
                if (!hasFoundFree && distance < nearestBlocked)
                    (chosen, chosenReason, nearestBlocked) = (tile, reason, distance);
                continue;
            }
            // A tie leads out of a loop that the grid happens to have, and into one that was drawn.
            var isInCircuit = mCircuit is not null && mCircuit.TileBelongsToCircuit(tile);
            var winsTie = mCircuit is not null && isInCircuit != isChosenInCircuit && isInCircuit != mCircuit.IsBasicCircuit();
            if (distance < nearestFree - Tie || (winsTie && MathF.Abs(distance - nearestFree) < Tie))
                (chosen, isChosenInCircuit, nearestFree, hasFoundFree) = (tile, isInCircuit, distance, true);
        }
        return (chosen, hasFoundFree, chosenReason);
    }

    private bool IsCandidate(Tile tile) =>
        (CheckIfTileIsValidForWalk(tile) || (mVermisToFusionWith != null && tile == mVermisToFusionWith.GetCurrentTile()))
        && !mExcludedTile.Contains(tile) && tile != TileBehindHead;

    private Tile TileBehindHead => mTilesPath[Math.Min(2, mTilesPath.Count - 1)];

    // At the edge of the grid it stays where it is.
    private Tile GetTileStraightOn()
    {
        var reached = mTilesPath[1];
        return mTilemapModule.GetTile(reached, GetDirection(TileBehindHead, reached)) ?? reached;
    }

    public void UpdateChangedDirectionAndBlocked(Tile lTargetTile, bool aTargetTileIsNonBlocking, VermisBlockedReason aBlockReason)
    {
        var last = (mLastWasUp, mLastWasRight);
        var (x, y) = (lTargetTile.mPosX - mTilesPath[1].mPosX, lTargetTile.mPosY - mTilesPath[1].mPosY);
        if (x != 0)
            mLastWasRight = x < 0;
        if (y != 0)
            mLastWasUp = y < 0;
        mHasChangedDirection = last != (mLastWasUp, mLastWasRight);
        if (!aTargetTileIsNonBlocking)
            SetBlockOnceReached(true, aBlockReason);
    }

    private void HoldDoorOn(Tile? tile)
    {
        ReleaseDoor();
        if (IsDead())
            return;
        mHeldDoor = mTileZoneController.GetDoor(tile);
        if (mHeldDoor != null)
            mHeldDoor.SetBlockedForClose(true);
    }

    // A door counts its holders, so each hold is given back exactly once.
    private void ReleaseDoor()
    {
        if (mHeldDoor != null)
            mHeldDoor.SetBlockedForClose(false);
        mHeldDoor = null;
    }

    public void UpdateIsInsideTunnelAndCruilla()
    {
        mIsInsideTunnel = EsTunnel(GetNextTile());
        mEsCruilla = !mIsInsideTunnel && EsCruilla(GetNextTile());
    }

    public static bool EsTunnel(Tile? t) =>
        t is not null && CircuitVermis.sLevelTunnels.TryGetValue(t, out var tunnel) && tunnel.CheckAllDoorsAreOk();

    public static bool EsCruilla(Tile? t) => t is not null && CircuitVermis.sLevelCruilles.ContainsKey(t);

    /// <summary>Getting out of a loop angers it; going round one for long enough calms it.</summary>
    public void UpdateHasToDetect()
    {
        if (GetNextTile() is not { } next)
            return;
        var last = mCircuit;
        mCircuit = CircuitVermis.CheckIfItsInsideCurrentCircuitOrFindNewOne(next, last, mVermisTarget, out var hasChanged);
        var limit = Math.Max(mCircuit?.GetCircuitLength() ?? 0, mMinTilesIsSameCircuitToUntransform);
        mTilesIsSameCircuit = mCircuit is null ? 0 : Math.Min(hasChanged ? 1 : mTilesIsSameCircuit + 1, limit);

        var isAwake = mTilesToFindCircuitAtReset <= 1;
        mTilesToFindCircuitAtReset = Math.Max(mTilesToFindCircuitAtReset - 1, 0);
        if ((IsCalm || mAlwaysTransformed) && isAwake && last is not null && (hasChanged || mCircuit is null))
            mHasToDoDetectar = true;
        if (!IsCalm && !mAlwaysTransformed && mTilesIsSameCircuit >= limit && !IsBlockPending(VermisBlockedReason.Attack))
            mHasToUntransform = true;
    }
}
