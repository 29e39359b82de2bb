/*
 * Moves the insects over the screen and decides when one walks, stops, flies off or gives way. The
 * enter and update methods here are called by the state machine in the other half of the class. A
 * usual life runs from UpdateFlyIn, which waits for a free landing, to UpdateWalk and
 * UpdateIdleWalk in turn, and then to UpdateFly, which carries it out of view. Insects find each
 * other through the shared list in LogicParvus and write into each other's fields when one has to
 * give way. Places are kept in positionOffset without the camera zoom, and overlap tests multiply
 * by it.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Flying and walking, measured from the middle of the screen, and keeping out of each other's way.
public partial class HudParvus
{
    /// <summary>
    /// An insect looks around only on frames whose remainder by ten equals that of its id: id 23
    /// looks on frames 3, 13, 23 and so on.
    /// </summary>
    private const int FramesBetweenChecks = 10;

    /// <summary>In halves of the view: beyond this nothing of it shows.</summary>
    private const float OutOfSight = 1.2f;

    /// <summary>In hundreds of units a second.</summary>
    public float mMinSpeed = 1, mMaxSpeed = 2, mMinFlySpeed = 5, mMaxFlySpeed = 7;

    /// <summary>
    /// Length by which the direction vector changes in a second. From a unit vector to its opposite
    /// is a length of 2, so at 5 a half turn takes 0.4 seconds.
    /// </summary>
    public float mChangeDirectionSpeed = 5;
    public float mMinWalkTime = 2, mMaxWalkTime = 5;

    /// <summary>Seconds that it waits at the edge, at most.</summary>
    public float mMaxFlyInTime = 1;

    /// <summary>Seconds that it takes no notice of one that has stopped for it.</summary>
    public float mMaxTimeToIgnoreParvus = 1;

    /// <summary>Share of its speed that it regains in a second after that.</summary>
    public float mSlowDownPercRecuperationSpeed = 0.1f;

    /// <summary>
    /// The target is a unit vector or zero. The direction itself gets shorter in the middle of a
    /// turn, which also slows the walk.
    /// </summary>
    private Vector2 mDirection, mTargetDirection, mDirectionChangeVector;
    private Vector2 mTargetFlyInPosition;
    private float mCurrentSpeed;
    /// <summary>
    /// Factor on the speed, 1 for full. Another insect may set it to 0.5, and a change of state
    /// puts it back to 1.
    /// </summary>
    private float mSlowDownPerc = 1;
    private float mMinTimeToStartFlying;
    private bool mHasCheckedOverlapFirstTime;
    private HudParvus? mHudParvusToIgnoreOverlap, mParvusWhoIgnoresMe;
    /// <summary>
    /// When the insect to ignore was last set; UpdateState forgets that insect once
    /// mMaxTimeToIgnoreParvus has passed.
    /// </summary>
    private double mTimeForLastIgnore;

    /// <summary>
    /// Divided by the zoom to be in the same units as positionOffset.
    /// </summary>
    private Vector2 HalfView => Vector2.Abs(mHudManager.GetHudHalfSize()) / mCameraManager.mZoom;

    /// <summary>They take turns.</summary>
    private bool IsCheckFrame => Time.FrameCount % FramesBetweenChecks == mHudParvusID % FramesBetweenChecks;

    /// <summary>
    /// Handed to Overlaps as a shift, this tests the insect as if it had already landed.
    /// </summary>
    private Vector2 WayToLanding => (mTargetFlyInPosition - positionOffset) * mCameraManager.mZoom;

    private static float CoinToss() => Dice.Value <= 0.5f ? 1 : -1;

    /// <summary>
    /// Keeps a step from overshooting the goal, whichever way it goes: with a change above zero,
    /// 0.9 towards 0.8 becomes 0.8. Without a change the value stays.
    /// </summary>
    private static float StopAt(float value, float goal, float change) =>
        change > 0 ? MathF.Min(value, goal) : change < 0 ? MathF.Max(value, goal) : value;

    private bool IsBeyond(float halves) =>
        MathF.Abs(positionOffset.X) > halves * HalfView.X || MathF.Abs(positionOffset.Y) > halves * HalfView.Y;

    private void Move() => positionOffset += mDirection * mCurrentSpeed * mSlowDownPerc * Time.Delta;

    private void ChooseFlySpeed() => mCurrentSpeed = Dice.Range(mMinFlySpeed, mMaxFlySpeed) * 100;

    /// <summary>
    /// Only sets the goal. The direction follows bit by bit in Turn, or at once where a caller
    /// copies the target.
    /// </summary>
    private void SetTargetDirection(Vector2 direction)
    {
        if (mParvusWhoIgnoresMe is { } other && other.mHudParvusToIgnoreOverlap == other.mParvusWhoIgnoresMe)
            other.mHudParvusToIgnoreOverlap = null;
        mTargetDirection = direction.NormalizedOrZero();
        // Fixed here for the whole turn, so Turn moves in a straight line from the present
        // direction to the target.
        mDirectionChangeVector = (mTargetDirection - mDirection).NormalizedOrZero();
    }

    /// <summary>
    /// Bends the last change of direction by up to about 25 degrees. If that was zero, chance alone
    /// decides.
    /// </summary>
    private void ChooseWalkDirection() =>
        SetTargetDirection(mDirectionChangeVector + new Vector2(Dice.Range(-0.3f, 0.3f), Dice.Range(-0.3f, 0.3f)));

    private void Turn()
    {
        if (Maths.Approximately(mDirection, mTargetDirection))
            return;
        var turned = mDirection + mChangeDirectionSpeed * mDirectionChangeVector * Time.Delta;
        // Each axis stops by itself at its target, so a long frame cannot carry the direction past
        // it.
        mDirection = new Vector2(
            StopAt(turned.X, mTargetDirection.X, mDirectionChangeVector.X), StopAt(turned.Y, mTargetDirection.Y, mDirectionChangeVector.Y));
    }

    /// <summary>
    /// Gives the first match in list order, or null. Those that fly, lie squashed or wait do not
    /// count, nor does the one being ignored.
    /// </summary>
    private HudParvus? FindInTheWay(float border, Vector2 shift)
    {
        foreach (var other in LogicParvus.sHudParvus)
        {
            if (other != this && other != mHudParvusToIgnoreOverlap && other.IsOnScreen()
                && Overlaps(other, border, border, shift, Vector2.Zero))
                return other;
        }
        return null;
    }

    /// <summary>
    /// Off its check frame it answers false without looking.
    /// </summary>
    private bool OverLaps() => IsCheckFrame && FindInTheWay(-50 * mCameraManager.mZoom, Vector2.Zero) != null;

    /// <summary>This one gives way; the other slows down and walks on.</summary>
    private bool IsGoingToHitAnotherParvus()
    {
        // Looks ahead along the present direction: with a unit direction and a zoom of 1, id 7
        // tests a place 127 units away.
        if (FindInTheWay(0, (mHudParvusID + 120) * mDirection * mCameraManager.mZoom) is not { } other)
            return false;
        (other.mHudParvusToIgnoreOverlap, other.mSlowDownPerc, other.mTimeForLastIgnore) = (this, 0.5f, Time.SinceStart);
        mParvusWhoIgnoresMe = other;
        return true;
    }

    private bool IsLandingTaken()
    {
        var border = 60 * mCameraManager.mZoom;
        foreach (var other in LogicParvus.sHudParvus)
        {
            // One on screen counts where it is now, one flying in counts where it will land, even
            // while still hidden.
            if (other != this && (other.IsOnScreen() || other.IsFlyin())
                && Overlaps(other, border, border, WayToLanding, other.IsFlyin() ? other.WayToLanding : Vector2.Zero))
                return true;
        }
        return false;
    }

    /// <summary>It comes from the corner, the side or the edge nearest to where it will land.</summary>
    private void SetFlyInPosition()
    {
        // The same signs serve the start and the landing, so both lie in the same quarter of the
        // view.
        var side = new Vector2(CoinToss(), CoinToss());
        mTargetFlyInPosition = side * HalfView * new Vector2(Dice.Value, Dice.Value) * 0.8f;
        var outside = HalfView * new Vector2(Dice.Range(1.1f, 1.2f), Dice.Range(1.1f, 1.2f));
        var along = mHudManager.GetHudHalfSize() * Dice.Value * 0.7f;
        // The signs apply to whichever case is drawn. 0.9 gives a corner, 0.5 a start above or
        // below the view, and 0.2 one to the left or right.
        positionOffset = side * Dice.Value switch
        {
            > 0.8f => outside,
            > 0.4f => outside with { X = along.X },
            _ => outside with { Y = along.Y },
        };
        SetTargetDirection(mTargetFlyInPosition - positionOffset);
        // It faces the landing from the start, with no turn in the air.
        mDirection = mTargetDirection;
        RecalculateHudQuad();
    }

    private void EnterFlyIn()
    {
        ChooseFlySpeed();
        CalculateExtraZ(isFlying: true);
        SetFlyInPosition();
        // ChangeState has just shown it, so it must be hidden again until Appears finds a free
        // landing.
        SetRendererEnabled(false);
        (mCurrentTime, mCurrentMaxTime) = (0, Dice.Value * mMaxFlyInTime);
    }

    private StatePair UpdateFlyIn()
    {
        if (!IsVisible() && !Appears())
            return currentState;
        // Runs only once it is visible, so the wait at the edge starts after a landing was found.
        mCurrentTime = MathF.Min(mCurrentTime + Time.Delta, mCurrentMaxTime);
        if (mCurrentTime >= mCurrentMaxTime && MoveToTargetPositionOffsetByDirection(mTargetFlyInPosition, mCurrentSpeed))
            return To(mHasToAttackVavoveOnceFinishedFlyIn ? LogicHudParvusState.AttackVavove : LogicHudParvusState.Walk);
        // A tap counts on the way in, except for one that comes to attack. Arriving in the same
        // frame goes first.
        return mHasTouch && !mHasToAttackVavoveOnceFinishedFlyIn ? To(LogicHudParvusState.Die) : currentState;
    }

    private bool Appears()
    {
        if (!IsCheckFrame)
            return false;
        if (IsLandingTaken())
        {
            // Draws a new start and landing, which are tested at its next check, ten frames later.
            SetFlyInPosition();
            return false;
        }
        Buzz();
        SetRendererEnabled(true);
        Play(mHasToAttackVavoveOnceFinishedFlyIn ? "FlyExcited" : "Fly");
        return true;
    }

    private void Buzz()
    {
        if (!IsParvusSplasherStarter)
            mFxEnterOrLeave?.Play();
    }

    private void GetOnFeet()
    {
        // Both requests end with landing, so ForceOneFly causes one flight and not a series.
        mForceFly = mHasToAttackVavoveOnceFinishedFlyIn = false;
        CalculateExtraZ(isFlying: false);
        Land("Walk");
    }

    private void EnterWalk()
    {
        GetOnFeet();
        mCurrentSpeed = Dice.Range(mMinSpeed, mMaxSpeed) * 100;
        mCurrentMaxTime = Dice.Range(mMinWalkTime, mMaxWalkTime);
    }

    private StatePair LeaveMenu()
    {
        // The mark makes UpdateFly deactivate it at the edge instead of sending it round again.
        MarkDispersed();
        return To(LogicHudParvusState.Fly);
    }

    private StatePair UpdateWalk()
    {
        if (IsOutOfPlace)
            return LeaveMenu();
        Turn();
        if (mHasTouch)
            return To(LogicHudParvusState.Die);
        // From 0.5 at 0.1 a second, full speed is back after five seconds.
        mSlowDownPerc = MathF.Min(mSlowDownPerc + mSlowDownPercRecuperationSpeed * Time.Delta, 1);
        Move();
        if (IsCheckFrame && IsGoingToHitAnotherParvus())
            return To(LogicHudParvusState.IdleWalk);
        if (OverLaps() || IsBeyond(1) || mForceFly)
            return To(LogicHudParvusState.Fly);
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mCurrentMaxTime ? To(LogicHudParvusState.IdleWalk) : currentState;
    }

    private void EnterIdleWalk()
    {
        GetOnFeet();
        // Lets the first update look at once instead of waiting for the check frame.
        mHasCheckedOverlapFirstTime = false;
        ChooseWalkDirection();
    }

    private StatePair UpdateIdleWalk()
    {
        if (IsOutOfPlace)
            return LeaveMenu();
        if (mHasTouch)
            return To(LogicHudParvusState.Die);
        if (IsCheckFrame || !mHasCheckedOverlapFirstTime)
        {
            mHasCheckedOverlapFirstTime = true;
            // Looking also slows the other one down, so the answer is kept and not asked for
            // twice.
            var isBlocked = IsGoingToHitAnotherParvus();
            if (OverLaps())
                return To(LogicHudParvusState.Fly);
            if (!isBlocked)
            {
                Turn();
                return To(LogicHudParvusState.Walk);
            }
            // Nothing has moved since it looked, so a second look finds the same.
            ChooseWalkDirection();
        }
        if (mForceFly)
            return To(LogicHudParvusState.Fly);
        // The look ahead follows the present direction, so turning on the spot is what can open a
        // way at the next check.
        Turn();
        return currentState;
    }

    private void TakeOff(string animation)
    {
        mDirection = mTargetDirection;
        mParvusWhoIgnoresMe = null;
        CalculateExtraZ(isFlying: true);
        Buzz();
        ChooseFlySpeed();
        Play(animation);
    }

    private StatePair UpdateFly()
    {
        if (mHasTouch)
            return To(LogicHudParvusState.Die);
        Move();
        // Flies straight on until it is past 1.2 half views on either axis.
        if (!IsBeyond(OutOfSight))
            return currentState;
        return mDeactivateAfterDisperse ? Deactivated : ComeAgainAfter(0);
    }

    private void EnterCrossing()
    {
        CalculateAttackVavoveFlyingStuff();
        TakeOff("AttackVavove");
    }

    private void CalculateAttackVavoveFlyingStuff()
    {
        mCurrentTime = 0;
        // The landing only gives the heading here: the insect flies through it and out on the far
        // side.
        SetFlyInPosition();
        ChooseFlySpeed();
        mMinTimeToStartFlying = Dice.Value;
    }

    private StatePair UpdateCrossing()
    {
        if (mCurrentTime > mMinTimeToStartFlying)
            Move();
        mCurrentTime = MathF.Min(mCurrentTime + Time.Delta, 1);
        // Each pass lasts at least a second, then a new one is drawn. The state does not end by
        // itself.
        if (mCurrentTime >= 1 && IsBeyond(OutOfSight))
            CalculateAttackVavoveFlyingStuff();
        return currentState;
    }
}
