using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Moves without a path are tested against walls and holes first, and bent along walls they graze.</summary>
public partial class PhysicsMovable
{
    private const float GamepadTolerance = 0.3f;
    private const float Tolerance = 0.05f;

    // Between the two ways along a wall that is met by a mover facing a diagonal.
    private const float DiagonalTangent = 0.6f;

    /// <summary>What blocks instead of walls and holes, -1 for these.</summary>
    private int mLayerMaskForcedForCasts = -1;

    private bool mExcludeMyselfForCasts;

    public virtual void ForceNeedCastChecks(int aLayerMask, bool aExcludeMyself)
    {
        mLayerMaskForcedForCasts = aLayerMask;
        mExcludeMyselfForCasts = aExcludeMyself;
    }

    /// <summary>Moves if the way is free; the movement may come back changed into a slide along a wall.</summary>
    public bool MovePositionWithCastChecks(ref Vector3 rMovement)
    {
        if (mMovementBlocked || !CheckIfCanMove(ref rMovement))
            return false;
        MovePosition(rMovement);
        return true;
    }

    private bool CheckIfCanMove(ref Vector3 rMovement)
    {
        if (mMovementBlocked || mLogicInGame == null)
            return false;
        if (!mExcludeMyselfForCasts)
            return CheckWay(ref rMovement);
        MoveToLayer(mGameManager.AuxLayer);
        var isFree = CheckWay(ref rMovement);
        RestoreToOriginalLayer();
        return isFree;
    }

    private bool CheckWay(ref Vector3 rMovement)
    {
        var direction = rMovement.ToVector2().NormalizedOrZero();
        var length = rMovement.Length();
        var mask = mLayerMaskForcedForCasts >= 0 ? mLayerMaskForcedForCasts : mGameManager.LayerMaskWallsAndHoles;
        var radius = mLogicInGame!.GetColliderSphereRadius();
        var start = mLogicInGame.GetFloorPhysicsWorldPosition() + mMoveVector;
        if (IsBlocked(start + rMovement, radius, mask))
            return false;
        if (!Physics.CastSphere(start, radius, direction.ToVector3(), length, mask, out var hit))
            return true;

        // The wall runs both ways; the larger product is the way the mover already leans.
        var along = new Vector2(hit.Normal.Y, -hit.Normal.X);
        var there = Vector2.Dot(direction, along);
        var back = -there;
        if (!mIsControlledByGamepad && IsLookingDiagonal()
            && (MathF.Abs(there - DiagonalTangent) < Tolerance || MathF.Abs(back - DiagonalTangent) < Tolerance))
            return false;
        if (MathF.Abs(there - back) < (mIsControlledByGamepad ? GamepadTolerance : Tolerance))
            return false;
        var slide = (there > back ? along : -along).NormalizedOrZero();
        var movement = (slide * length).ToVector3();
        if (IsBlocked(start + movement, radius, mask))
            return false;
        OrientateWithDirection(slide);
        rMovement = movement;
        return true;
    }

    private bool IsBlocked(Vector3 aPosition, float aRadius, int aMask) =>
        mGameManager.CheckSphere(mTileMapModule.GetTile(aPosition.ToVector2()), aPosition, aRadius, aMask);
}
