/*
 * Requests and movement are kept apart here. MoveByDirection, MoveByPathfind, MoveByKeys and
 * DisplaceToPosition only store what is wanted, and the next UpdateComponent carries it out
 * through Move. A later request in the same frame replaces an earlier one, and a request counts
 * for one update only, so a lasting movement has to be asked for again each frame. Speed and
 * acceleration live on between requests.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A mover that is steered: each frame the object's logic asks for a direction, and this turns it into a movement by
/// speed and time, and the object towards it.
/// </summary>
public class PhysicsMovableGuided : PhysicsMovable
{
    /// <summary>World units a second.</summary>
    public float mSpeed;

    private float mAcceleration;

    /// <summary>This frame's direction; after a checked move, the movement that was tried.</summary>
    private Vector3 mDirector;

    /// <summary>
    /// Stays true after a directed move until an update that finds no new request; a jump clears it
    /// at once.
    /// </summary>
    private bool mHasMoved;
    private bool mInstantMovement;
    private Vector3 mInstantPosition;
    /// <summary>
    /// Tells a request made since the last update from one already used up, which is why every
    /// update lowers it.
    /// </summary>
    private bool mHasEnteredMove;
    private bool mNeedsRaycastChecks;
    private bool mIgnoreSpeedAndTime;

    public override void Initialize()
    {
        base.Initialize();
        mSpeed = mGameConstants.Gameplay_ReferenceVelocityMovement;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        // Pending requests and the acceleration go, but mSpeed is kept; it is Initialize that
        // loads the default speed.
        mDirector = Vector3.Zero;
        mInstantPosition = Vector3.Zero;
        mHasMoved = false;
        mInstantMovement = false;
        mHasEnteredMove = false;
        mNeedsRaycastChecks = false;
        mIgnoreSpeedAndTime = false;
        mAcceleration = 0;
    }

    public override void ForceNeedCastChecks(int aLayerMask, bool aExcludeMyself)
    {
        base.ForceNeedCastChecks(aLayerMask, aExcludeMyself);
        // RequestMove overwrites this flag and an update without a request clears it, so the call
        // has to come after the request it is meant for and before the update.
        mNeedsRaycastChecks = true;
    }

    /// <summary>The way is known to be free.</summary>
    public void MoveByPathfind(Vector3 aDirection) => RequestMove(aDirection, false);

    public void MoveByDirection(Vector3 aDirection) => RequestMove(aDirection, true);

    public void MoveByDirection(Vector3 aDirection, bool aIgnoreRayCastChecks) => RequestMove(aDirection, !aIgnoreRayCastChecks);

    public void MoveByKeys(Orientation8 aOrientation) => MoveByKeys(aOrientation, false);

    public void MoveByKeys(Orientation8 aOrientation, bool aIgnoreRayCastChecks) =>
        MoveByDirection(GetDirectionByOrientation(GetOrientationFrom8(aOrientation)).ToVector3(), aIgnoreRayCastChecks);

    /// <summary>Jumps there in this frame's update.</summary>
    public void DisplaceToPosition(Vector3 aPosition)
    {
        if (!IsMovable())
            return;
        mHasEnteredMove = true;
        mHasMoved = true;
        mInstantMovement = true;
        mInstantPosition = aPosition;
    }

    /// <summary>The next direction is the movement itself.</summary>
    public void IgnoreSpeedAndTimeNextMove() => mIgnoreSpeedAndTime = true;

    public void SetSpeed(float aSpeed) => mSpeed = aSpeed;

    public float GetSpeed() => mSpeed;

    public void IncreaseSpeed(float aDifference) => mSpeed += aDifference;

    public void DecreaseSpeed(float aDifference) => mSpeed -= aDifference;

    public void SetAcceleration(float aAcceleration) => mAcceleration = aAcceleration;

    public float GetAcceleration() => mAcceleration;

    public void ResetAcceleration() => mAcceleration = 0;

    public Vector3 GetMoveDirector() => mDirector;

    public void SetAsTrigger()
    {
        foreach (var wrapper in GetWrappersList() ?? [])
            wrapper.SetAsTrigger();
    }

    public void SetAsNotTrigger()
    {
        foreach (var wrapper in GetWrappersList() ?? [])
            wrapper.SetAsNotTrigger();
    }

    public override void UpdateComponent()
    {
        // Comes before the move, so this frame already uses the new speed, and it also runs while
        // standing still: speed 3 with acceleration 2 is 4 after half a second.
        mSpeed += mAcceleration * Time.Delta;
        if (!mHasEnteredMove)
        {
            mHasMoved = false;
            mInstantMovement = false;
            mNeedsRaycastChecks = false;
            mDirector = Vector3.Zero;
            mInstantPosition = Vector3.Zero;
        }
        mHasEnteredMove = false;
        if (mHasMoved)
            Move();
        base.UpdateComponent();
    }

    private void RequestMove(Vector3 aDirection, bool aNeedsChecks)
    {
        if (!IsMovable())
            return;
        mHasEnteredMove = true;
        mHasMoved = true;
        mInstantMovement = false;
        mDirector = aDirection;
        mNeedsRaycastChecks = aNeedsChecks;
    }

    private void Move()
    {
        if (mInstantMovement)
        {
            mHasMoved = false;
            OrientateWithDirection((Transform.Position - mInstantPosition).ToVector2());
            MoveToPosition(mInstantPosition.ToVector2());
            return;
        }
        if (mNeedsRaycastChecks)
        {
            // The scaled movement is written back because the call takes it by reference, so
            // GetMoveDirector then returns a step, not a direction: (1, 0) at speed 4 over 0.02
            // seconds becomes (0.08, 0).
            mDirector *= mSpeed * Time.Delta;
            MovePositionWithCastChecks(ref mDirector);
        }
        else if (mIgnoreSpeedAndTime)
        {
            // Used up here alone, so the flag waits through checked moves and jumps until an
            // unchecked move comes or the level is reset.
            mIgnoreSpeedAndTime = false;
            MovePosition(mDirector);
        }
        else
        {
            MovePosition(mDirector * mSpeed * Time.Delta);
        }
        // A zero vector would be read as facing right, so without a direction the old facing is
        // kept.
        if (mDirector != Vector3.Zero && IsMovable())
            OrientateWithDirection(mDirector.ToVector2().NormalizedOrZero());
    }
}
