using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Moving without a path, being pushed and held, and the tiles ahead and behind.</summary>
public partial class LogicInGame
{
    /// <summary>While set, only the solid part moves and turns.</summary>
    protected bool mGraphicsMovementBlocked;

    protected Vector2 mForcedDisplacementDirection;
    protected float mForcedDisplacementSpeed;

    public virtual void WalkToPosition(LogicInGame aTarget)
    {
        mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;
        SearchPathfind(aTarget.GetFloorPhysicsWorldPosition());
    }

    public virtual bool HasFinishedWalk() => HasFinishedPathfind();

    public virtual bool IsClosedSagittaEnemy(bool aIncludeProtected) => false;

    public virtual bool IsEndingFireOrGas() => false;

    public virtual bool NoNeedToFear() => false;

    /// <summary>Where it would flee to from an aggressor.</summary>
    public virtual Vector3 GetCurrentEscapePosition(Vector3 aAggressorPosition) => GetPosition();

    public virtual bool CheckIfTileIsValidForWalk(Tile? aTile) => aTile is not null && CanWalkOn(aTile);

    private bool CanWalkOn(Tile aTile) =>
        aTile.IsWalkable(false, mCanWalkThroughVentilation, mCanWalkThroughVoid, mIsInsideWaterTongue);

    public virtual bool IsInBall() => false;

    public virtual bool IsDoorHittenByUltor() => false;

    public virtual void BlockMovement() => mPhysicsMovableGuided?.ForceNotMovable(true);

    public virtual void UnBlockMovement() => mPhysicsMovableGuided?.ForceNotMovable(false);

    public bool IsMovementBlocked() => mPhysicsMovableGuided is not null && !mPhysicsMovableGuided.IsMovable();

    private bool CanBeMovedByVoid => mPhysicsMovableGuided is null || mPhysicsMovableGuided.IsMovable();

    public void BlockGraphicsMovement() => mGraphicsMovementBlocked = true;

    public void UnBlockGraphicsMovement() => mGraphicsMovementBlocked = false;

    public virtual void MoveToLayer(int aLayer) => mPhysicsComponent?.MoveToLayer(aLayer);

    public virtual void RestoreToSavedLayer() => mPhysicsComponent?.RestoreToSavedLayer();

    public virtual void RestoreToOriginalLayer() => mPhysicsComponent?.RestoreToOriginalLayer();

    public void SaveLayer() => mPhysicsComponent?.SaveLayer();

    public void SetOriginalLayer(int aLayer) => mPhysicsComponent?.SetOriginalLayer(aLayer);

    public void SetTempLayerMaskToMainPhysics(int aLayer) => mPhysicsComponent?.MoveToLayer(aLayer);

    public void RestoreLayerMaskToMainPhysics() => mPhysicsComponent?.RestoreToOriginalLayer();

    /// <summary>The next step would meet the target in one of the directions it moves in.</summary>
    public bool HasReachedTargetPosition(Vector2 aNextPosition, Vector2 aTarget, Vector2 aDirection) =>
        (aDirection.X < 0 && aNextPosition.X <= aTarget.X)
        || (aDirection.Y < 0 && aNextPosition.Y <= aTarget.Y)
        || (aDirection.X > 0 && aNextPosition.X >= aTarget.X)
        || (aDirection.Y > 0 && aNextPosition.Y >= aTarget.Y);

    /// <summary>One frame of straight movement; true once there.</summary>
    public bool MoveToTargetPositionByDirection(Vector2 aTarget, float aSpeed, bool aInstant)
    {
        var position = GetGraphicsWorldPosition().ToVector2();
        if (Maths.Approximately(position.X, aTarget.X) && Maths.Approximately(position.Y, aTarget.Y))
            return true;
        var direction = (aTarget - position).NormalizedOrZero();
        var next = position + direction * aSpeed * Time.Delta;
        var hasReached = HasReachedTargetPosition(next, aTarget, direction);
        MoveToPosition(hasReached ? aTarget : next, aInstant, false);
        return hasReached;
    }

    /// <summary>Pushes the object each frame until stopped; flames and goo throw the dying this way.</summary>
    public void SetForcedDisplacement(Vector2 aDirection, float aSpeed)
    {
        mForcedDisplacementDirection = aDirection;
        mForcedDisplacementSpeed = aSpeed;
    }

    public void StopForcedDisplacement() => SetForcedDisplacement(Vector2.Zero, 0);

    public void UpdateForcedDisplacement()
    {
        var direction = mForcedDisplacementDirection.NormalizedOrZero();
        if (direction == Vector2.Zero)
            return;
        var next = GetGraphicsWorldPosition().ToVector2() + direction * mForcedDisplacementSpeed * Time.Delta;
        var wasBlocked = mGraphicsMovementBlocked;
        UnBlockMovement();
        MoveToPosition(next, true, false);
        if (wasBlocked)
            BlockMovement();
    }

    private static (int X, int Y) StepForward(Orientation8 aOrientation) => aOrientation switch
    {
        Orientation8.Right or Orientation8.Default => (1, 0),
        Orientation8.Left => (-1, 0),
        Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => (0, 1),
        _ => (0, -1),
    };

    public Tile? GetTileBackWards() => GetTileBackWards(GetCurrentTile(), false);

    public Tile? GetTileBackWards(Tile? aTile, bool aMustBeWalkable) =>
        GetTileBackWards(aTile, aMustBeWalkable, GetOrientation8());

    /// <summary>The tile behind, or when that cannot be walked one beside, else the tile itself.</summary>
    public Tile? GetTileBackWards(Tile? aTile, bool aMustBeWalkable, Orientation8 aOrientation)
    {
        // An object without a facing backs off to the right, like one that goes forward.
        var (x, y) = StepForward(aOrientation);
        return aOrientation == Orientation8.Default
            ? GetTileAhead(aTile, aMustBeWalkable, aOrientation, x, y)
            : GetTileAhead(aTile, aMustBeWalkable, aOrientation, -x, -y);
    }

    public Tile? GetTileForward() => GetTileForward(GetCurrentTile(), false);

    public Tile? GetTileForward(Tile? aTile, bool aMustBeWalkable) =>
        GetTileForward(aTile, aMustBeWalkable, GetOrientation8());

    public Tile? GetTileForward(Tile? aTile, bool aMustBeWalkable, Orientation8 aOrientation)
    {
        var (x, y) = StepForward(aOrientation);
        return GetTileAhead(aTile, aMustBeWalkable, aOrientation, x, y);
    }

    private Tile? GetTileAhead(Tile? aTile, bool aMustBeWalkable, Orientation8 aOrientation, int aX, int aY)
    {
        if (aOrientation > Orientation8.Default)
            return aMustBeWalkable ? aTile : null;
        var ahead = mTilemapModule.GetTile(aTile, aX, aY);
        if (!aMustBeWalkable || CheckIfTileIsValidForWalk(ahead))
            return ahead;
        var side = mTilemapModule.GetTile(aTile, Math.Abs(aY), Math.Abs(aX));
        if (CheckIfTileIsValidForWalk(side))
            return side;
        side = mTilemapModule.GetTile(aTile, -Math.Abs(aY), -Math.Abs(aX));
        return CheckIfTileIsValidForWalk(side) ? side : aTile;
    }

    public void GoTileBackwardsIfPossible(Orientation8 aOrientation) =>
        GoTileBackwardsIfPossible(GetCurrentTile(), aOrientation);

    public void GoTileBackwardsIfPossible(Tile? aTile, Orientation8 aOrientation) =>
        GoToCentre(GetTileBackWards(aTile, true, aOrientation));

    public void GoTileForwardIfPossible() => GoToCentre(GetTileForward(GetCurrentTile(), true));

    private void GoToCentre(Tile? aTile)
    {
        if (aTile is not null)
            SearchPathfind(aTile.GetTileCenterWorldPosition().ToVector3());
    }

    /// <summary>For a tap on a tile that cannot be walked: the neighbour nearest to the finger.</summary>
    public Tile? GetNearestWalkableTile(Tile aTile, Vector2 aPoint)
    {
        if (CanWalkOn(aTile) || !mGameManager.GetNearestTileIfClickedNonWalkable)
            return aTile;
        var relative = mTilemapModule.GetTileRelativePositionToCenter(aPoint, aTile);
        var beside = mTilemapModule.GetTile(aTile, relative.X > 0 ? 1 : -1, 0);
        var otherSide = mTilemapModule.GetTile(aTile, relative.X > 0 ? -1 : 1, 0);
        var above = mTilemapModule.GetTile(aTile, 0, relative.Y > 0 ? 1 : -1);
        var below = mTilemapModule.GetTile(aTile, 0, relative.Y > 0 ? -1 : 1);
        return MathF.Abs(relative.Y) >= MathF.Abs(relative.X)
            ? FirstWalkable(above, beside, otherSide) ?? below
            : FirstWalkable(beside, above, below) ?? otherSide;
    }

    private Tile? FirstWalkable(Tile? aFirst, Tile? aSecond, Tile? aThird) =>
        CheckIfTileIsValidForWalk(aFirst) ? aFirst
        : CheckIfTileIsValidForWalk(aSecond) ? aSecond
        : CheckIfTileIsValidForWalk(aThird) ? aThird
        : null;
}
