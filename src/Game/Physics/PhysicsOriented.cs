/*
 * Holds the current facing as a sector number and tells listeners when it changes. The setters
 * that turn the object end in SetOrientation, which is the one place that notifies. A sector
 * number means something only together with mNumberOfDirections, so Initialize has to set that
 * count before facings are set or read. The main directions and the IsLooking tests are worked out
 * from the count as quarters of a turn, and with an unsupported count they log a warning and fall
 * back to 0 or false.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A solid part with a facing: one of 8, 12 or 16 sectors, counted clockwise from up. Most of the game speaks
/// <see cref="Orientation8"/>; the conversions are in PhysicsOriented.Conversions.cs.
/// </summary>
public partial class PhysicsOriented : PhysicsComponent
{
    public delegate void DelegateOnOrientationChange(int aLastOrientation, int aNewOrientation);

    protected int mOrientation;
    protected int mNumberOfDirections = 16;
    private DelegateOnOrientationChange? mDelegateOnOrientationChange;

    public override void Initialize()
    {
        base.Initialize();
        SetNumberOfDirections(mGameConstants.Default_number_of_directions);
        // Drops all listeners, so they have to subscribe after this has run.
        mDelegateOnOrientationChange = null;
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        // Written straight to the field, so listeners hear nothing of the turn to down at a reset.
        mOrientation = DownDirection;
    }

    /// <summary>
    /// The current sector is not translated, and the same number can then mean another facing: 4 is
    /// down with 8 directions but right with 16. Being virtual, an override also runs from within
    /// Initialize.
    /// </summary>
    public virtual void SetNumberOfDirections(int aNumberOfDirections) => mNumberOfDirections = aNumberOfDirections;

    public int GetNumberOfDirections() => mNumberOfDirections;

    public int UpDirection => 0;

    public int RightDirection => IsSupported() ? mNumberOfDirections / 4 : 0;

    public int DownDirection => IsSupported() ? mNumberOfDirections / 2 : 0;

    /// <summary>
    /// Multiplied before dividing, so that whole numbers lose nothing: 12 * 3 / 4 = 9.
    /// </summary>
    public int LeftDirection => IsSupported() ? mNumberOfDirections * 3 / 4 : 0;

    public int GetOrientation() => mOrientation;

    public void SetOrientation(int aOrientation)
    {
        if (aOrientation == mOrientation)
            return;
        var last = mOrientation;
        // Stored before the call, so a listener that asks GetOrientation already sees the new
        // facing. Setting the same sector again returns earlier and notifies nobody.
        mOrientation = aOrientation;
        mDelegateOnOrientationChange?.Invoke(last, aOrientation);
    }

    public Orientation8 GetOrientation8() => ToOrientation8(mOrientation, mNumberOfDirections);

    public void SetOrientationFrom8(Orientation8 aOrientation) => SetOrientation(GetOrientationFrom8(aOrientation));

    public void OrientateTo(Orientation8 aOrientation) => SetOrientationFrom8(aOrientation);

    public void SetOrientationUp() => SetOrientation(UpDirection);

    public void SetOrientationDown() => SetOrientation(DownDirection);

    public void SetOrientationRight() => SetOrientation(RightDirection);

    public void SetOrientationLeft() => SetOrientation(LeftDirection);

    public int GetInverseOrientation() => GetInverseOrientation(mOrientation);

    public int GetInverseOrientation(int aOrientation) => mNumberOfDirections is 8 or 12 or 16
        ? (aOrientation + mNumberOfDirections / 2) % mNumberOfDirections
        : aOrientation;

    public void OrientateWithDirection(Vector2 aDirector) => SetOrientation(GetOrientationByDirection(aDirector));

    /// <summary>Turns towards a point; with 16 sectors only up, right, down and left are faced.</summary>
    public void OrientateToPositionProfessorOstrakVersion(Vector3 aPosition) =>
        SetOrientation(GetOrientationByDirectionProfessorOstrakVersion((aPosition - Transform.Position).ToVector2()));

    /// <summary>
    /// Any sector that is not a whole number of quarters from up counts. The check comes first
    /// because a count below 4 would make this a division by zero.
    /// </summary>
    public bool IsLookingDiagonal() => IsSupported() && mOrientation % (mNumberOfDirections / 4) != 0;

    public bool IsLookingUp(bool aIncludeRightLeft) => IsLookingTowards(UpDirection, aIncludeRightLeft);

    public bool IsLookingRight(bool aIncludeUpDown) => IsLookingTowards(RightDirection, aIncludeUpDown);

    public bool IsLookingDown(bool aIncludeRightLeft) => IsLookingTowards(DownDirection, aIncludeRightLeft);

    public bool IsLookingLeft(bool aIncludeUpDown) => IsLookingTowards(LeftDirection, aIncludeUpDown);

    public void SubscribeDelegateOnOrientationChange(DelegateOnOrientationChange aAction) =>
        mDelegateOnOrientationChange = mDelegateOnOrientationChange - aAction + aAction;

    public void UnsubscribeDelegateOnOrientationChange(DelegateOnOrientationChange aAction) =>
        mDelegateOnOrientationChange -= aAction;

    // Less than a quarter turn away from that direction.
    private bool IsLookingTowards(int aDirection, bool aIncludeQuarters)
    {
        if (!IsSupported())
            return false;
        var turn = Math.Abs(mOrientation - aDirection);
        // The shorter way round counts: from 15 to up with 16 sectors is 15 one way but 1 the
        // other.
        turn = Math.Min(turn, mNumberOfDirections - turn);
        var quarter = mNumberOfDirections / 4;
        // Exactly a quarter away, such as right when asked about up, passes only if the caller
        // includes it.
        return turn < quarter || (aIncludeQuarters && turn == quarter);
    }

    private bool IsSupported()
    {
        if (mNumberOfDirections is 8 or 12 or 16)
            return true;
        Log.Warning($"[ PHYSICSCHARACTER ] - Error! numero de direcciones no validas! : {mNumberOfDirections}");
        return false;
    }
}
