using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Taking orders to walk. Each starts up to six searches that treat different things as obstacles; which of their
/// answers is walked is decided in LogicVavove.Walking.cs.
/// </summary>
public partial class LogicVavove
{
    private const string WalkController = "HudVavoveController";

    /// <summary>The order is about the tile it stands on, this near to its centre.</summary>
    private const float NearCenter = 5;

    /// <summary>Walls and creatures block.</summary>
    private KM_Path mPathDirect = null!;

    /// <summary>The way may lead through creatures that move on.</summary>
    private KM_Path mPathWithEnemies = null!;
    private KM_Path mPathWithEnemiesAndVavoveBlockers = null!;

    /// <summary>The way may lead through doors that can be opened.</summary>
    private KM_Path mPathWithWallsAndNoEnemies = null!;
    private KM_Path mPathWithWallsAndEnemies = null!;
    private KM_Path mPathWithWallsAndEnemiesAndVavoveBlockers = null!;

    /// <summary>The six of them, the best first.</summary>
    private KM_Path[] mPathVariants = [];

    /// <summary>Keeps the way of orders given while a script has blocked walking.</summary>
    private KM_Path mPathToCloneWhenPathIsBlocked = null!;

    /// <summary>Only tells scripts whether a place can be reached.</summary>
    private KM_Path mPathToLevelTarget = null!;

    private KM_Path[] _pathsWhereToAvoidSpikes = [];
    private Tile[]? _spikesToAvoid;
    private List<LogicPincho> spikes = [];
    private List<LogicVavovePathBlocker> mLevelPathBlockers = [];
    private readonly Dictionary<Tile, LogicVavovePathBlocker> mPathBlockers = [];
    private bool mLevelHasPathBlockers;
    private int mOriginalDirectLayer;

    /// <summary>Lamps, boxes and the like. Doors open, these never do.</summary>
    private int mFixtures;

    /// <summary>An order to walk is being carried out.</summary>
    private bool mIsDoingPathfind;

    private bool mSearchingPathAfterUnblock;

    /// <summary>Where it is to go; where it stands without an order.</summary>
    private Vector3 mCurrentPathfindPosition;

    /// <summary>Where the path being walked leads.</summary>
    private Vector3 mWalkTargetPathfindPosition;

    /// <summary>What the running searches look for.</summary>
    private Vector3 mLastSearchedPathfindPosition;

    private LogicWalkPositionMarker? mWalkPositionMarker;
    private LogicWalkPositionMarker? mRefusalMarker;
    private bool mIgnoreHideWalkPositionMarker;

    /// <summary>A script blocked walking: the intern finishes its path and goes on when the block ends.</summary>
    public bool mPathBlocked;

    /// <summary>The last order came from direction keys.</summary>
    public bool mLastPathfindIsJoystick;

    private void InitializePaths()
    {
        var masks = mGameManager;
        var walls = masks.LayerMaskWallsAndHoles | masks.LayerMaskVentilation;
        var pathBlockers = masks.LayerMaskVavovePathBlocker;
        mOriginalDirectLayer = walls | masks.LayerMaskCharacters | pathBlockers;
        SetPathfindLayerMask(mOriginalDirectLayer);

        mPathToCloneWhenPathIsBlocked = new KM_Path(this);
        mPathDirect = CreateVariant(mOriginalDirectLayer, 5);
        mPathWithEnemies = CreateVariant(walls | masks.LayerMaskBlockedCharacters | pathBlockers, 5);
        mPathWithEnemiesAndVavoveBlockers = CreateVariant(walls | masks.LayerMaskBlockedCharacters, 0);
        mFixtures = Layers.Mask("Fixture");
        var neverOpen = masks.LayerMaskVentilation | mFixtures;
        mPathWithWallsAndNoEnemies = CreateVariant(neverOpen | masks.LayerMaskCharacters | pathBlockers, 0);
        mPathWithWallsAndEnemies = CreateVariant(neverOpen | masks.LayerMaskBlockedCharacters | pathBlockers, 0);
        mPathWithWallsAndEnemiesAndVavoveBlockers = CreateVariant(neverOpen | masks.LayerMaskBlockedCharacters, 0);
        mPathVariants =
        [
            mPathDirect, mPathWithEnemies, mPathWithEnemiesAndVavoveBlockers,
            mPathWithWallsAndNoEnemies, mPathWithWallsAndEnemies, mPathWithWallsAndEnemiesAndVavoveBlockers,
        ];
        mPathToLevelTarget = new KM_Path(this) { mLayerMaskToCheck = mOriginalDirectLayer };

        mPath!.mPriority = 5;
        mPath.aForceCanWalkThroughVoid = true;
        _pathsWhereToAvoidSpikes =
            [mPath, mPathDirect, mPathWithEnemies, mPathWithWallsAndNoEnemies, mPathWithWallsAndEnemies];
    }

    private KM_Path CreateVariant(int aLayerMask, int aPriority) =>
        new(this) { mLayerMaskToCheck = aLayerMask, mPriority = aPriority, aForceCanWalkThroughVoid = true };

    private void InitializeWalkMarkers()
    {
        mWalkPositionMarker = CreateWalkMarker("WalkPositionMarker");
        mRefusalMarker = CreateWalkMarker("WalkRefusalMarker");
    }

    private LogicWalkPositionMarker? CreateWalkMarker(string aName) => Resources.LoadTemplate("GUI/WalkPositionMarker") is { } template
        ? mGameManager.CreateGameObject(template, aName, GetPosition(), Vector3.Zero, false).GetComponent<LogicWalkPositionMarker>()
        : null;

    private void ResetObstacles()
    {
        spikes = World.FindAll<LogicPincho>(includeInactive: true);
        _spikesToAvoid ??= [.. spikes.Select(static s => s.GetCurrentTile()).OfType<Tile>()];
        mPathBlockers.Clear();
        foreach (var blocker in mLevelPathBlockers)
        {
            if (blocker.IsEnabled() && blocker.GetCurrentTile() is { } tile)
                mPathBlockers[tile] = blocker;
        }
        mLevelHasPathBlockers = mLevelPathBlockers.Count > 0;
    }

    /// <summary>The player's order, by tap or by direction key.</summary>
    public void SearchPathfindHUD(Vector3 aPosition, bool aIsArrow)
    {
        if (mIsInsideWaterTongue)
        {
            mReachedTerminalTile = null;
            return;
        }
        mTerminalToActivateIfAIsPressed?.CancelHasTurnedAfterConnect();
        mNewPathfindHUD = !IsSamePathFindPosition(aPosition);
        // Sent there once more while he waits, he thinks it over: another way may have opened since.
        if (!aIsArrow && mIsDoingPathfind && !HasMoved() && IsSamePlace(aPosition, mCurrentPathfindPosition))
            StopPathfind();
        SearchPathfind(aPosition);
        if (!aIsArrow)
            mCameraManager.CameraStopFollowTargetOnceReached();
    }

    public override void SearchPathfind(Vector3 aPosition)
    {
        if (!IsSamePathFindPosition(aPosition))
            ExcludeNotBrokenSpikes();
        StartWalkOrder(aPosition);
    }

    public override void SearchPathfind(LogicInGame aTarget) => StartWalkOrder(aTarget.GetFloorPhysicsWorldPosition());

    public override void SearchPathfindToObject(LogicComponent aTarget) => StartWalkOrder(
        (aTarget as LogicInGame)?.GetGraphicsParentTransform().Position ?? aTarget.Transform.Position);

    private void StartWalkOrder(Vector3 aPosition)
    {
        mStopCameraIfHasNotMoved = false;
        mLastPathfindIsJoystick = false;
        mLastArrowTarget = null;
        mIgnoreStopPathFindWhenEndTongue = false;
        if (!IsSamePathFindPosition(aPosition))
        {
            mCurrentPathfindPosition = aPosition;
            DisableVavovePathBlockersAtTile(mTilemapModule.GetTile(aPosition.ToVector2()));
            mIsDoingPathfind = true;
            if (!mPathBlocked)
                HideWalkPositionMarker();
            // A way on which he waits would be thought over only now and then.
            if (!mPathBlocked && !HasMoved())
            {
                mPath!.StopPathfind();
                mPath.SetLayerMask(mPathDirect.GetLayerMask());
                Search(mPath);
            }
            SearchVariants();
        }
        mReachedTerminalTile = null;
        mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;
    }

    /// <summary>A scripted walk also goes on after a ride on a water stream.</summary>
    public override void WalkToPosition(LogicInGame aTarget)
    {
        base.WalkToPosition(aTarget);
        mIgnoreStopPathFindWhenEndTongue = true;
    }

    private void SearchVariants() => SearchVariants(mPathVariants.Length);

    private void SearchVariants(int aCount)
    {
        for (var i = 0; i < aCount; i++)
        {
            if (IsVariantUsed(i))
                Search(mPathVariants[i]);
        }
    }

    // Where something stands on the goal, a place beside it will do. Whoever is beside it already need not change sides.
    private void Search(KM_Path aPath)
    {
        aPath.mHasToCheckIfItFits = GetCurrentTile() is not { } own
            || mTilemapModule.GetTile(mCurrentPathfindPosition.ToVector2()) is not { } goal || !mTilemapModule.IsNextToTile(goal, own);
        aPath.FindPathfind(mCurrentPathfindPosition);
    }

    // Two of them differ from others only where the level blocks ways for the intern alone.
    private bool IsVariantUsed(int aIndex) => mLevelHasPathBlockers || aIndex % 3 != 2;

    // Without an order the target is where he last stood, and the void or a stream may have carried him off since.
    private bool IsSamePathFindPosition(Vector3 aPosition) => IsSamePlace(aPosition, GetFloorPhysicsWorldPosition())
        || (mIsDoingPathfind && IsSamePlace(aPosition, mCurrentPathfindPosition));

    private static bool IsSamePlace(Vector3 a, Vector3 b) => Maths.Approximately(a.X, b.X) && Maths.Approximately(a.Y, b.Y);

    // Spikes that broke since the last order are safe to walk on.
    private void ExcludeNotBrokenSpikes()
    {
        foreach (var path in _pathsWhereToAvoidSpikes)
        {
            foreach (var tile in _spikesToAvoid ?? [])
                path.ExcludeTile(tile);
            foreach (var spike in spikes)
            {
                if (spike.isBroken)
                    path.RemoveExcludedTile(spike.GetCurrentTile());
            }
        }
    }

    public override void StopPathfind()
    {
        mSearchingPathAfterUnblock = false;
        mLastPathfindIsJoystick = false;
        mCurrentPathfindPosition = GetFloorPhysicsWorldPosition();
        DisableVavovePathBlockersAtTile(mTilemapModule.GetTile(mCurrentPathfindPosition.ToVector2()));
        StopAllPaths();
        mIsDoingPathfind = false;
        if (State is not (LogicVavoveState.InsideWaterTongue or LogicVavoveState.EndWaterTongue))
            mReachedTerminalTile = null;
    }

    private void StopAllPaths()
    {
        mPath!.StopPathfind();
        StopVariants();
    }

    private void StopVariants()
    {
        foreach (var path in mPathVariants)
            path.StopPathfind();
    }

    public override void StopAtNextTile()
    {
        base.StopAtNextTile();
        // They know only the way beyond that tile.
        StopVariants();
        HideWalkPositionMarker();
        if (mPath!.GetEndTile() is not { } end)
            return;
        mCurrentPathfindPosition = end.GetTileCenterWorldPosition().ToVector3();
        DisableVavovePathBlockersAtTile(end);
    }

    public override bool HasFinishedPathfind()
    {
        if (mScriptedWalkAfterRide is not null && State is LogicVavoveState.InsideWaterTongue or LogicVavoveState.EndWaterTongue)
            return false;
        return !mIsDoingPathfind || (mPathBlocked && !mPath!.HasPathfind() && !mPath.IsSearchingPathfind());
    }

    /// <summary>The drift through the void has carried it somewhere.</summary>
    public override void CheckVoidMoveToPosition()
    {
        if (!mIsDoingPathfind)
        {
            mCurrentPathfindPosition = GetFloorPhysicsWorldPosition();
        }
        else if (IsSamePlace(GetPosition(), mCurrentPathfindPosition))
        {
            StopPathfind();
            SetDirectionAfterWalkIfNeeded();
        }
    }

    public void BlockPath() => mPathBlocked = true;

    public void UnBlockPath()
    {
        if (mPathBlocked && IsWalkMarkerShown && GetWalkPositionTile() is { } marked)
        {
            mPathBlocked = false;
            if (ReferenceEquals(mPath!.GetEndTile(), marked))
            {
                mPathToCloneWhenPathIsBlocked.StopPathfind();
                mSearchingPathAfterUnblock = false;
            }
            else
            {
                ResumeWalkTo(marked);
                mSearchingPathAfterUnblock = true;
            }
        }
        mPathBlocked = false;
    }

    private void ResumeWalkTo(Tile aMarked)
    {
        if (mPathToCloneWhenPathIsBlocked.HasPathfind())
        {
            mPath!.ClonePath(mPathToCloneWhenPathIsBlocked);
            mPathToCloneWhenPathIsBlocked.StopPathfind();
            return;
        }
        var terminalTile = mReachedTerminalTile;
        SearchPathfind(aMarked.GetTileCenterWorldPosition().ToVector3());
        mReachedTerminalTile = terminalTile;
    }

    public bool IsPathBlocked() => mPathBlocked;

    public void ShowWalkPositionMarker(Vector3 aPosition)
    {
        var tile = mTilemapModule.GetTile(aPosition.ToVector2());
        var isHere = tile is not null && ReferenceEquals(tile, GetCurrentTile())
            && Vector2.Distance(GetPosition().ToVector2(), tile.GetTileCenterWorldPosition()) <= NearCenter;
        if (isHere)
            return;
        mWalkPositionMarker?.Show(aPosition);
        mAudioManager.PlayFx("FxTap");
    }

    /// <summary>Tells the player that no way leads there.</summary>
    public void RefuseWalk(Vector3 aPosition) => mRefusalMarker?.Refuse(aPosition);

    private bool IsWalkMarkerShown => mWalkPositionMarker is not null && !mWalkPositionMarker.IsHidden();

    public void HideWalkPositionMarker() => mWalkPositionMarker?.Hide();

    /// <summary>The marker stays when control is taken away.</summary>
    public void IgnoreHideWalkPositionMarker() => mIgnoreHideWalkPositionMarker = true;

    public void EndIgnoreHideWalkPositionMarker() => mIgnoreHideWalkPositionMarker = false;

    public Tile? GetWalkPositionTile() => mWalkPositionMarker?.GetCurrentTile();

    public Tile? GetTargetWalkTile() =>
        mIsDoingPathfind ? mTilemapModule.GetTile(mCurrentPathfindPosition.ToVector2()) : GetCurrentTile();

    public bool LastWalkIsJoystick() => mLastPathfindIsJoystick;

    public void SearchPathToLevelTarget(LogicInGame aTarget)
    {
        mPathToLevelTarget.StopPathfind();
        mPathToLevelTarget.FindPathfind(aTarget.GetPosition());
    }

    public bool HasFinishedSearchPathToLevelTarget() => !mPathToLevelTarget.IsSearchingPathfind();

    public bool HasPathToLevelTarget() => HasFinishedSearchPathToLevelTarget() && mPathToLevelTarget.HasNonIntermediatePathfind();

    private void RestoreVavovePathBlockers()
    {
        foreach (var blocker in mLevelPathBlockers)
        {
            if (!blocker.IsDisabledByTrigger())
                blocker.EnablePhysics();
        }
    }

    /// <summary>Whoever is sent onto a blocker's tile may go there; all the others block again.</summary>
    private void DisableVavovePathBlockersAtTile(Tile? aTile)
    {
        RestoreVavovePathBlockers();
        if (aTile is not null && mPathBlockers.TryGetValue(aTile, out var blocker))
            blocker.DisablePhysics(false);
    }
}
