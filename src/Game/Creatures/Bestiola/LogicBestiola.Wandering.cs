using NightShift.Engine;

namespace NightShift.Game;

// While it walks to one tile of its area, the way from there to the next is already being searched.
public partial class LogicBestiola
{
    public float mFindSafeZoneSpeed = 1;

    // They stand in for the creature, so that ways can be searched from where it is not.
    private Node mWalkCenterNode = null!, mWalkNextNode = null!;
    private KM_Path mPathToIdleTilesCenter = null!, mPathToNextWalkableTile = null!;
    private Tile? mLastSuccessWalkableTile, mNextTileToReach, mLastGasTile;
    private bool mHasReachedNextTile;

    private bool IsWandering => State is LogicState.Idle or LogicBestiolaState.FindSafeZoneIdle;

    private void InitializeWandering()
    {
        (mWalkCenterNode, mWalkNextNode) = (Part<Node>("IdleCenterNode"), Part<Node>("IdleNextNode"));
        mWalkCenterNode.mCanWalkThroughVentilation = mWalkNextNode.mCanWalkThroughVentilation = true;
        mPathToIdleTilesCenter = NewPath(mWalkCenterNode, ignoresFacing: true);
        mPathToNextWalkableTile = NewPath(mWalkNextNode, ignoresFacing: true);
        mPathToNextWalkableTile.SetForceAddFirstTile(true);
    }

    private void ResetWandering()
    {
        mInitialTile = mWalkTileCenter = mLastGasTile = null;
        mWalkTiles.Clear();
        mExcludedByMenaceTiles.Clear();
        mPathToNextWalkableTile.ResetLevel();
        mPathToIdleTilesCenter.ResetLevel();
    }

    private void EnterIdle()
    {
        mFxCaminar?.Play();
        SetGraphicsPositionParams(StandingCorrection - 0.1f * Dice.Value, GraphicsZ.PERSONAJES);
        mLineUpID = NoLineUp;
        mTargets.Restart();
        mEnemies.Restart();
        RestartLineUp(false);
        mSprite.SetEnabled(true);
        ResetWalkTilesMovement(false);
        SetWalkAnimation();
    }

    private StatePair UpdateIdle(bool flees, bool chases)
    {
        if (IsInsideGas())
            return To(LogicBestiolaState.FindSafeZoneIdle);
        if (flees)
            return To(LogicBestiolaState.Escape);
        if (chases)
            return To(LogicBestiolaState.TransformToChase);
        if (HasToLineUp())
            return To(LogicBestiolaState.TransformToLineUp);
        ProcessWalkableTilesMovement(false);
        return currentState;
    }

    private void EnterFindSafeZone()
    {
        mFxCaminar?.SetFast();
        StartSteps();
        mLastGasTile = GetCurrentTile();
        SetSpeedFactor(mFindSafeZoneSpeed);
        ResetWalkTilesMovement(false);
        SetWalkAnimation();
    }

    private StatePair UpdateFindSafeZone()
    {
        if (GetCurrentTile() is not { } tile)
            return currentState;
        if (IsInsideGas())
        {
            if (LogicGas.sGasInstances.Has(tile))
                mLastGasTile = tile;
            mExcludedByMenaceTiles.Add(tile);
            ProcessWalkableTilesMovement(true);
            return currentState;
        }
        // It has not left the gas: the gas has gone.
        if (tile == mLastGasTile && !LogicGas.sGasInstances.Has(tile))
            mExcludedByMenaceTiles.Clear();
        OnEndFindSafe(tile);
        return To(LogicState.Idle);
    }

    private void OnEndFindSafe(Tile tile)
    {
        mExcludedByMenaceTiles.Remove(tile);
        mWalkTiles.Clear();
        SetInitialTile(tile, false);
    }

    private void ResetWalkTilesMovement(bool aIsFindingSafeZone)
    {
        mRoundsWithoutFindingTile = 0;
        mLastSuccessWalkableTile = mNextTileToReach = null;
        mHasReachedNextTile = false;
        StopPathfind();
        mPathToNextWalkableTile.StopPathfind();
        mPathToIdleTilesCenter.StopPathfind();
        CalculateWalkTiles(mInitialTile, aIsFindingSafeZone, false);
        FindNextTile(false);
    }

    private void ProcessWalkableTilesMovement(bool aIsFindingSafeZone)
    {
        if (mNextTileToReach is not null && mNextTileToReach == GetCurrentTile())
            mHasReachedNextTile = true;
        if (!mPathToNextWalkableTile.IsSearchingPathfind() && !mPathToIdleTilesCenter.IsSearchingPathfind()
            && (mHasReachedNextTile || !HasPathfind()))
        {
            if (mPathToNextWalkableTile.HasNonIntermediatePathfind()
                && (aIsFindingSafeZone || mPathToIdleTilesCenter.HasNonIntermediatePathfind()))
                AppendNextStretch(aIsFindingSafeZone);
            FindNextTile(aIsFindingSafeZone);
        }
        if (!ProcessPathfindOrWait(false, !aIsFindingSafeZone) && sClaims.OtherOn(NextTile, this) is not null)
            MakeWay(aIsFindingSafeZone);
    }

    private void AppendNextStretch(bool isFindingSafeZone)
    {
        mRoundsWithoutFindingTile = 0;
        mFoundTileThisRound = true;
        mNextTileToReach = mLastSuccessWalkableTile ?? mPathToNextWalkableTile.GetEndTile();
        mLastSuccessWalkableTile = mPathToNextWalkableTile.GetEndTile();
        var (own, stretch) = (mPath!.GetTilesPath(), mPathToNextWalkableTile.GetTilesPath());
        for (var i = own.Count > 0 && stretch.Count > 0 && own[^1] == stretch[0] ? 1 : 0; i < stretch.Count; i++)
        {
            mPath.AddTileAtTheEnd(stretch[i]);
            if (isFindingSafeZone)
                mWalkTiles.Remove(stretch[i]);
        }
        mPath.RemoveTilesBeforeCurrentPosition();
        mPath.ForceHasPath();
        mHasReachedNextTile = own.Count == 0;
    }

    private void FindNextTile(bool aIsFindingSafeZone)
    {
        if (GetWalkableAreaTile(aIsFindingSafeZone) is not { } goal || (mLastSuccessWalkableTile ?? GetCurrentTile()) is not { } start)
            return;
        mWalkNextNode.MoveToPosition(start, true, false);
        mPathToNextWalkableTile.SetMaxTileLength(2 * WalkRadius + 1);
        mPathToNextWalkableTile.FindPathfind(goal);
        mPathToIdleTilesCenter.SetMaxTileLength(WalkRadius);
        mPathToIdleTilesCenter.FindPathfind(goal);
    }

    /// <summary>Another stands in its way: it steps back, or has those behind it step back first.</summary>
    private void MakeWay(bool isFindingSafeZone)
    {
        if (GetTileAwayFromNext() is not { } back)
            return;
        if (back != NextTile && back != GetCurrentTile() && sClaims.OtherOn(back, this) is null)
        {
            StepBackTo(back, isFindingSafeZone);
            return;
        }
        sClaims.OtherOn(back, this)?.ForceGoBackWards();
        sClaims.OtherGoingTo(back, this)?.ForceGoBackWards();
    }

    private void ForceGoBackWards()
    {
        if (IsWandering && GetTileAwayFromNext() is { } back && back != NextTile)
            StepBackTo(back, State == LogicBestiolaState.FindSafeZoneIdle);
    }

    private Tile? GetTileAwayFromNext()
    {
        if (!HasPathfind() || NextTile is not { } next || GetCurrentTile() is not { } tile)
            return null;
        var heading = next.mPosX == tile.mPosX
            ? next.mPosY > tile.mPosY ? Orientation8.Up : Orientation8.Down
            : next.mPosX > tile.mPosX ? Orientation8.Right : Orientation8.Left;
        return GetTileBackWards(tile, true, heading);
    }

    private void StepBackTo(Tile back, bool isFindingSafeZone)
    {
        mPath!.GetTilesPath().Clear();
        mPath.AddTileAtTheEnd(back);
        mPath.ForceHasPath();
        mLastSuccessWalkableTile = back;
        UpdateBestiolaTileDictionary();
        FindNextTile(isFindingSafeZone);
    }
}
