/*
 * Holds the wishes of scripts as flags, which the movement code reads and clears when it acts on
 * them. Orders to destroy a wall can carry a number of holes to let pass before they lapse,
 * counted down by CountHole each time the creature enters one. Scripts learn the outcome by
 * polling HasChangedWall and HasDestroyedWall.
 */
namespace NightShift.Game;

// What scripts tell it. Orders only weigh in the choice of its next movement.
public partial class LogicAranea
{
    private bool mIsRemoteControlled;
    private bool mForceNextMovementIsChangeWall;
    private bool mForceNextMovementIsDestroyWall;

    /// <summary>Only one with somebody behind it.</summary>
    private bool mForceNextMovementIsDestroyHotWall;
    private bool mForceNextMovementCanBreakWithoutHoleSpace;
    private bool mCancelDestroyIfHole;
    private int mHolesToIgnoreBeforeCancel;
    private bool mHasToWaitToPassHoleAfterDestroy;
    private bool mForceNextCantStep;

    /// <summary>It walks on, but breaks nothing and changes no wall unless it is told to.</summary>
    public void StartRemoteControl() => SetRemoteControlled(true);

    public void StopRemoteControl() => SetRemoteControlled(false);

    public void WalkClockwise() => mAraneaDirection = AraneaDirection.Clockwise;

    public void WalkCounterClockwise() => mAraneaDirection = AraneaDirection.CounterClockwise;

    public void Reverse() => mAraneaDirection = Other(mAraneaDirection);

    public bool IsWalkingClockwise() => mAraneaDirection == AraneaDirection.Clockwise;

    public void ChangeWall() => mForceNextMovementIsChangeWall = true;

    /// <summary>
    /// True as soon as the turn begins, not when it ends, and also when no order was given.
    /// </summary>
    public bool HasChangedWall() => !mForceNextMovementIsChangeWall;

    public void NextMovementCanBreakWithoutSpace() => mForceNextMovementCanBreakWithoutHoleSpace = true;

    public void ForceNextCantStep() => mForceNextCantStep = true;

    public void DestroyWall()
    {
        CancelDestroy();
        mForceNextMovementIsDestroyWall = true;
        // With 0, the first hole it enters settles the order, even one that was there before.
        CancelDestroyIfHole(0);
    }

    public void DestroyHotWall()
    {
        CancelDestroy();
        mForceNextMovementIsDestroyHotWall = true;
    }

    /// <summary>
    /// With 2, two holes are passed and the order lapses on entering the third.
    /// </summary>
    public void CancelDestroyIfHole(int aHolesToIgnore) => (mHolesToIgnoreBeforeCancel, mCancelDestroyIfHole) = (aHolesToIgnore, true);

    public void CancelDestroy() =>
        mForceNextMovementIsDestroyWall = mForceNextMovementIsDestroyHotWall = mHasToWaitToPassHoleAfterDestroy = false;

    /// <summary>True while it crawls through the hole.</summary>
    public bool HasDestroyedWall() => !mForceNextMovementIsDestroyWall && !mForceNextMovementIsDestroyHotWall
        && mCurrentMovement == AraneaMovement.Hole && !mHasToWaitToPassHoleAfterDestroy;

    public void StopBreakWall()
    {
        mForceNextMovementIsDestroyWall = mForceNextMovementIsDestroyHotWall = false;
        mStopBreakWall = true;
    }

    private void SetRemoteControlled(bool isControlled)
    {
        // Switching either way drops pending orders, so none given under one kind of control is
        // carried out under the other.
        mIsRemoteControlled = isControlled;
        mForceNextMovementIsChangeWall = mForceNextMovementCanBreakWithoutHoleSpace = false;
        ForgetDestroyOrder();
    }

    private void ForgetDestroyOrder()
    {
        CancelDestroy();
        (mHolesToIgnoreBeforeCancel, mCancelDestroyIfHole) = (0, false);
    }

    private void CountHole()
    {
        // The count is compared before it is lowered: a start of 1 gives 1 < 1, false, at the
        // first hole and 0 < 1, true, at the second.
        if (mCancelDestroyIfHole && mHolesToIgnoreBeforeCancel-- < 1)
            ForgetDestroyOrder();
        mHasToWaitToPassHoleAfterDestroy = false;
    }
}
