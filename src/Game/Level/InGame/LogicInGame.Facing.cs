/*
 * Turns the object through its guided mover and reads the facing back from its physics part.
 * Setters do nothing without a guided mover; GetOrientation8 then falls back on the initial facing
 * if there is no physics part at all, while the numeric getters log a warning and return zero. A
 * facing can also be stored ahead of a walk: the WhenFinishedWalk methods only record it, and
 * SetDirectionAfterWalkIfNeeded applies and clears it. Flat objects are turned separately, by
 * rotating the transforms passed in.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Turning and reading the facing. It lives in the solid part; without one the initial facing holds.</summary>
public partial class LogicInGame
{
    /// <summary>Faced when the current walk ends; <see cref="Orientation8.Default"/> when it does not matter.</summary>
    protected Orientation8 mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;

    public virtual void SetLookAtRotation(Vector3 aPosition)
    {
        // The target takes the body's own z, so that a difference in height has no part in the
        // turn.
        if (mPhysicsMovableGuided is not null)
        {
            mPhysicsMovableGuided.OrientateToPositionProfessorOstrakVersion(
                new Vector3(aPosition.ToVector2(), mPhysicsMovableGuided.Transform.Position.Z));
        }
    }

    /// <summary>Turns its back; an object that ends up facing a diagonal stays so.</summary>
    public virtual void SetLookAtContraryRotation(Vector3 aPosition)
    {
        // Turns towards the point first, then reads which of the eight facings came of it and
        // reverses that.
        SetLookAtRotation(aPosition);
        var facing = GetOrientation8();
        var reverse = GetReverseOrientation(facing);
        if (reverse != facing)
            SetRotation(reverse);
    }

    public virtual void SetRotation(Orientation8 aOrientation) => mPhysicsMovableGuided?.OrientateTo(aOrientation);

    /// <summary>
    /// The same as SetRotation here, but virtual on its own: the four ForceLookAt methods go
    /// through it, the SetLookAt ones do not, so an override can treat them differently.
    /// </summary>
    public virtual void ForceSetRotation(Orientation8 aOrientation) => SetRotation(aOrientation);

    public virtual void ForceLookAtDown() => ForceSetRotation(Orientation8.Down);

    public virtual void ForceLookAtRight() => ForceSetRotation(Orientation8.Right);

    public virtual void ForceLookAtLeft() => ForceSetRotation(Orientation8.Left);

    public virtual void ForceLookAtUp() => ForceSetRotation(Orientation8.Up);

    public void SetLookAtDown() => SetRotation(Orientation8.Down);

    public void SetLookAtUp() => SetRotation(Orientation8.Up);

    public void SetLookAtRight() => SetRotation(Orientation8.Right);

    public void SetLookAtLeft() => SetRotation(Orientation8.Left);

    /// <summary>Turns the parts of an object that lies flat and is made to face left; no facing counts as left.</summary>
    public virtual void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        // Values above Default are ignored, and the parts keep their rotation.
        if (aOrientation > Orientation8.Default)
            return;
        // Degrees from the drawn pose, facing left. Value 0 gives 90 either way, which turns left
        // into up. Value 2 gives 180, or (450 - 90) % 360 = 0 when reversed, and value 6 the
        // opposite, so reversing swaps left and right and keeps up and down.
        var angle = aOrientation switch
        {
            Orientation8.Default => 0,
            _ when OrientationIsReversed => (450 - 45 * (int)aOrientation) % 360,
            _ => (90 + 45 * (int)aOrientation) % 360,
        };
        // Clockwise on the screen.
        var turn = Quaternion.CreateFromAxisAngle(
            -Vector3.UnitZ, float.DegreesToRadians(angle + mGraphicsOrientationOffsetAngle));
        // Both parts get the same turn, offset included, so they stay aligned. It replaces the old
        // rotation, so repeated calls do not add up.
        if (aGraphics is not null)
            aGraphics.Rotation = turn;
        if (aPhysics is not null)
            aPhysics.Rotation = turn;
    }

    /// <summary>
    /// Falls back on the initial facing only when there is no physics part to ask.
    /// </summary>
    public Orientation8 GetOrientation8() => GetPhysicsMovable()?.GetOrientation8() ?? InitialOrientation;

    /// <summary>The facing as a number of the mover's own sectors.</summary>
    public int GetOrientation()
    {
        if (mPhysicsMovableGuided is not null)
            return mPhysicsMovableGuided.GetOrientation();
        // Unlike GetOrientation8, this does not fall back on the initial facing; the warning is
        // what tells this 0 from a real answer.
        LogNoGuidedMover("GetOrientation()");
        return 0;
    }

    /// <summary>
    /// The inverse of a given sector; the overload without a parameter leaves the choice of sector
    /// to the mover.
    /// </summary>
    public int GetInverseOrientation(int aOrientation)
    {
        if (mPhysicsMovableGuided is not null)
            return mPhysicsMovableGuided.GetInverseOrientation(aOrientation);
        LogNoGuidedMover("GetInverseOrientation(int)");
        return 0;
    }

    public int GetInverseOrientation()
    {
        if (mPhysicsMovableGuided is not null)
            return mPhysicsMovableGuided.GetInverseOrientation();
        LogNoGuidedMover("GetInverseOrientation()");
        return 0;
    }

    public Vector3 GetDirectionByOrientation(int aOrientation)
    {
        if (mPhysicsMovableGuided is not null)
            return mPhysicsMovableGuided.GetDirectionByOrientation(aOrientation).ToVector3();
        LogNoGuidedMover("GetDirectionByOrientation(int)");
        // A zero vector has no direction, so callers must not normalize it unchecked.
        return Vector3.Zero;
    }

    public Vector3 GetCurrentMovementDirector()
    {
        if (mPhysicsMovableGuided is not null)
            return mPhysicsMovableGuided.GetMoveDirector();
        LogNoGuidedMover("GetCurrentMovementDirector()");
        return Vector3.Zero;
    }

    private void LogNoGuidedMover(string aMethod) =>
        Log.Warning($"[ LOGIC IN GAME ] : {aMethod} : mPhysicsMovableGuided is NULL! - {Name}");

    public bool IsLookingAtRight() => GetOrientation8() == Orientation8.Right;

    public bool IsLookingAtLeft() => GetOrientation8() == Orientation8.Left;

    /// <summary>
    /// Diagonals count as up or down, never as right or left, so for each of the eight directions
    /// exactly one of these four tests is true. For Default none is.
    /// </summary>
    public bool IsLookingAtUp() => GetOrientation8() is Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft;

    public bool IsLookingAtDown() =>
        GetOrientation8() is Orientation8.DownRight or Orientation8.Down or Orientation8.DownLeft;

    /// <summary>The other way round; diagonals stay as they are.</summary>
    public Orientation8 GetReverseOrientation(Orientation8 aOrientation) => aOrientation switch
    {
        Orientation8.Up => Orientation8.Down,
        Orientation8.Down => Orientation8.Up,
        Orientation8.Right => Orientation8.Left,
        Orientation8.Left => Orientation8.Right,
        _ => aOrientation,
    };

    /// <summary>Resets turn the object the way it faces now.</summary>
    public void SaveInitialOrientation() => InitialOrientation = GetOrientation8();

    /// <summary>
    /// Does not turn anything yet. A later request before the end of the walk replaces this one.
    /// </summary>
    public void LookAtUpWhenFinishedWalk() => SetLookAtDirectionAfterWalkToPosition(Orientation8.Up);

    public void LookAtDownWhenFinishedWalk() => SetLookAtDirectionAfterWalkToPosition(Orientation8.Down);

    public void LookAtLeftWhenFinishedWalk() => SetLookAtDirectionAfterWalkToPosition(Orientation8.Left);

    public void LookAtRightWhenFinishedWalk() => SetLookAtDirectionAfterWalkToPosition(Orientation8.Right);

    public void SetLookAtDirectionAfterWalkToPosition(Orientation8 aOrientation) =>
        mDirectionToSetWhenFinishedWalkToPosition = aOrientation;

    /// <summary>At the end of a walk: turns as asked, a diagonal counting as up or down.</summary>
    public void SetDirectionAfterWalkIfNeeded()
    {
        // Default has no case, so without a request the object keeps the facing the walk left it
        // with.
        switch (mDirectionToSetWhenFinishedWalkToPosition)
        {
            case Orientation8.Right or Orientation8.Left:
                SetRotation(mDirectionToSetWhenFinishedWalkToPosition);
                break;
            case Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft:
                SetRotation(Orientation8.Up);
                break;
            case Orientation8.Down or Orientation8.DownRight or Orientation8.DownLeft:
                SetRotation(Orientation8.Down);
                break;
        }
        // Cleared so that the request holds for one walk only and does not turn the object again
        // after the next.
        mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;
    }

    /// <summary>Degrees about z, counter-clockwise from right.</summary>
    public Vector3 GetRotationFromDirection(Vector3 aDirection)
    {
        // Normalizing a zero vector would give NaN, so no direction counts as no rotation.
        if (aDirection.LengthSquared() == 0)
            return Vector3.Zero;
        // Rounding can push the normalized x just past 1, where Acos gives NaN; hence the clamp.
        var angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Normalize(aDirection).X, -1, 1)));
        // Acos covers only 0 to 180, so the sign of y picks the half: (0, 1) gives 90, (0, -1)
        // gives -90 and (-1, 0) gives 180.
        return new Vector3(0, 0, aDirection.Y < 0 ? -angle : angle);
    }

    public void RotateToQuaternion(Quaternion aRotation)
    {
        // The block holds back only the graphics. The physics part turns regardless, so the two
        // can differ while it lasts.
        if (!mGraphicsMovementBlocked)
            mGraphicsParent.Rotation = aRotation;
        mPhysicsParent.Rotation = aRotation;
    }
}
