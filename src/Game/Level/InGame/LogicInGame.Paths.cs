using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The object's own path, safe to ask also where there is none.</summary>
public partial class LogicInGame
{
    public bool HasPathfind() => mPath?.HasPathfind() ?? false;

    public bool HasNonIntermediatePathfind() => mPath?.HasNonIntermediatePathfind() ?? false;

    public bool IsSearchingPathfind() => mPath?.IsSearchingPathfind() ?? false;

    /// <summary>The path ends short of where it was asked to go.</summary>
    public bool PathfindPathIsIntermediatePosition() => mPath?.IsIntermediatePosition() ?? false;

    public virtual bool HasFinishedPathfind() => mPath?.HasReachedPathfindEnd() ?? true;

    public virtual bool HasReachedPathfindIntermediateTile() => mPath?.HasReachedPathfindIntermediateTile() ?? true;

    public virtual void SearchPathfind(Tile aTile) => mPath?.FindPathfind(aTile);

    public virtual void SearchPathfind(LogicInGame aTarget) => mPath?.FindPathfind(aTarget);

    /// <summary>With <paramref name="aIsPersistent"/> the object goes after a target that moves.</summary>
    public virtual void SearchPathfind(LogicInGame aTarget, bool aIsPersistent) =>
        mPath?.FindPathfind(aTarget, Vector3.Zero, aIsPersistent);

    public void SearchPathfind(LogicInGame aTarget, Vector3 aOffset) => GetOrCreatePath().FindPathfind(aTarget, aOffset, true);

    public virtual void SearchPathfindToObject(LogicComponent aTarget) => GetOrCreatePath().FindPathfind(
        (aTarget as LogicInGame)?.GetGraphicsParentTransform().Position ?? aTarget.Transform.Position, null, false);

    public virtual void SearchPathfind(Vector3 aPosition) => mPath?.FindPathfind(aPosition, null, false);

    /// <summary>The search looks through the excluded objects; with the flag set they take the same way as a group.</summary>
    public virtual void SearchPathfind(Vector3 aPosition, List<LogicInGame>? aExclusions, bool aHasToCopyToExclusions) =>
        mPath?.FindPathfind(aPosition, aExclusions, aHasToCopyToExclusions);

    private KM_Path GetOrCreatePath() => mPath ??= new KM_Path(this);

    public void PausePathfind() => mPath?.PausePathfind();

    public void ResumePathfind() => mPath?.ResumePathfind();

    public virtual void StopPathfind() => mPath?.StopPathfind();

    /// <summary>Who has no way yet stays where he is.</summary>
    public virtual void StopAtNextTile()
    {
        if (HasPathfind())
            mPath!.StopAtNextTile();
        else
            StopPathfind();
    }

    public void ReversePathfind() => mPath?.ReversePath();

    public virtual bool IsTileInPath(Tile aTile) => mPath?.IsTileInPath(aTile) ?? false;

    public bool IsLinePath() => mPath is not null && mPath.HasPathfind() && mPath.IsLinePath();

    /// <summary>Tiles still to go, -1 without a path.</summary>
    public float GetPathTileLength() => HasPathfind() ? mPath!.GetPathTileLength() : -1;

    public float GetPathLength() => HasPathfind() ? mPath!.GetPathLength() : -1;

    public void SetPathfindLayerMask(int aLayerMask) => mPath?.SetLayerMask(aLayerMask);

    public void SetPathfindRecalculateBlocked(bool aIsBlocked) => mPath?.SetRecalculateBlocked(aIsBlocked);

    public void SetPathfindIgnoreDiagonalPaths(bool aHasToIgnore) => mPath?.SetIgnoreDiagonalPaths(aHasToIgnore);

    /// <summary>Where the path leads now, zero when it does not go on.</summary>
    public Vector2 GetNextPathFindDirection() =>
        mPath is not null && mPath.GetCanProcessAndNextMove(out var direction, out _) ? direction : Vector2.Zero;

    /// <summary>One frame along the path; false when there is no way to go.</summary>
    public virtual bool ProcessPathfind()
    {
        if (mPath is null || !mPath.GetCanProcessAndNextMove(out var direction, out var hasToIgnoreSpeed))
            return false;
        if (mPhysicsMovableGuided is not null)
            mPhysicsMovableGuided.MoveByPathfind(direction.ToVector3());
        else
            ProcessAlternativePathFind(direction.ToVector3(), hasToIgnoreSpeed);
        return true;
    }

    /// <summary>What somebody who walks for a script waits for.</summary>
    protected int ObstacleMask => mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharacters
        | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskVavove;

    /// <summary>One frame along the path, unless an obstacle or a flame is on its next tile.</summary>
    protected bool StepIfNextTileIsFree(int ignoredLayers = 0)
    {
        if (mPath?.GetTileIAmGoing(false) is not { } next || TileHas(next, ObstacleMask & ~ignoredLayers) || TileDangers.IsBurning(next))
            return false;
        ProcessPathfind();
        return true;
    }

    /// <summary>For objects that move themselves.</summary>
    public virtual void ProcessAlternativePathFind(Vector3 aDirection, bool aHasToIgnoreSpeedAndTime) { }

    public void PathfindSetPrecalculatedPathWithOffset(List<Vector2> aPoints, Vector2 aOffset, List<LogicInGame>? aExclusions) =>
        GetOrCreatePath().SetForcedPrecalculatedSmoothPathWithOffset(aPoints, aOffset, aExclusions);

    public void RemoveFromExclusions(LogicInGame aLogicInGame) => mPath?.RemoveFromExclusions(aLogicInGame);
}
