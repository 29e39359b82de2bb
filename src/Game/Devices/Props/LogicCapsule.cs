/*
 * Flies the capsule away from the place where it last entered Idle. It waits there until TakeOff
 * fixes the direction and starts the chain CloseDoors, TakeOff, Accelerate, Deactivated. Entering
 * a state sets the timers or the speed that its update method then works on, and the chain moves
 * on when a time is up or the distance is exceeded. Two sprites show the same animation, so that
 * the passengers appear between them.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The escape capsule. Told where to go, it shuts its door, lifts off slowly and then speeds away.</summary>
public class LogicCapsule : LogicInGame
{
    public sealed class LogicCapsuleState : LogicState
    {
        public const int CloseDoors = 2;
        public const int TakeOff = 3;
        public const int Accelerate = 4;
    }

    /// <summary>Passengers of these names are set down at a reset.</summary>
    private static readonly string[] sPassengers = ["Ridu", "Furax1"];

    /// <summary>Units a second while it lifts off.</summary>
    public float mTakeOffSpeed = 1;

    /// <summary>Hundreds of units a second that it gains every second.</summary>
    public float mAcceleration = 1;

    /// <summary>
    /// Units a second, unlike mAcceleration. With the defaults the speed climbs from 1 to 5 at 100
    /// a second, so this cap is reached after 0.04 seconds.
    /// </summary>
    public float mAccelerateMaxSpeed = 5;

    /// <summary>Seconds of slow flight.</summary>
    public float mTakeOffTime = 2;

    /// <summary>Seconds that the door takes.</summary>
    public float mClosetime;

    /// <summary>
    /// Counted only once mClosetime has run out; with mClosetime at zero it starts at the first
    /// update.
    /// </summary>
    public float mTimeAfterDoorsAreClosed = 2;

    /// <summary>So far from its place it is gone.</summary>
    public float mMaxDistance = 5000;

    private GraphicsSprite mSprite = null!;

    /// <summary>Drawn over the passengers.</summary>
    private GraphicsSprite mSpriteOver = null!;
    private AudioComponent? mFxCapsule;
    private AudioComponent? mFxDoor;
    private Vector2 mStartPosition;
    private Vector2 mDirection;
    private float mSpeed;
    /// <summary>
    /// Shared by CloseDoors and TakeOff, which is why both set it back to zero on entry.
    /// </summary>
    private float mCurrentTime;
    private float mCurrentCloseTime;

    protected override string LogPrefix => "[ LOGIC Capsule ]";

    private bool IsFarAway => Vector2.Distance(mStartPosition, GetPosition().ToVector2()) > mMaxDistance;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteOver = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Sprite");
        mFxCapsule = FindSound("FxCapsule");
        mFxDoor = FindSound("FxDoor");
    }

    public override void PreResetLevel()
    {
        // Done before the base reset, so that the passengers no longer hang on the capsule by
        // then. A name that is not aboard is skipped.
        foreach (var name in sPassengers)
            Owner.FindChild(name)?.SetParent(null);
        base.PreResetLevel();
    }

    public void TakeOff(LogicInGame aPosition)
    {
        // The target gives only a direction: the flight does not stop there but goes on until
        // mMaxDistance is exceeded. It has to lie elsewhere, as equal positions give a zero
        // direction and no movement.
        mDirection = (aPosition.GetGraphicsWorldPosition() - GetGraphicsWorldPosition()).ToVector2().NormalizedOrZero();
        SetNewState(To(LogicCapsuleState.CloseDoors));
    }

    public override Transform GetObjectToParent() => mSpriteOver.Owner.Parent!.Transform;

    /// <summary>It always stands upright.</summary>
    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics) { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicCapsuleState.CloseDoors, LogicCapsuleState.TakeOff, LogicCapsuleState.Accelerate);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        LogicCapsuleState.CloseDoors => UpdateCloseDoors(),
        LogicCapsuleState.TakeOff => UpdateTakeOff(),
        LogicCapsuleState.Accelerate => UpdateAccelerate(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicCapsuleState.CloseDoors: EnterCloseDoors(); break;
            case LogicCapsuleState.TakeOff: EnterTakeOff(); break;
            case LogicCapsuleState.Accelerate: mSpeed = mTakeOffSpeed; break;
            default: LogUnknownState("[ LOGIC Capsule  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterIdle()
    {
        // IsFarAway measures from here, so a capsule that enters Idle in another place is measured
        // from that one.
        mStartPosition = GetPosition().ToVector2();
        Play("Waiting");
    }

    private void EnterDeactivated()
    {
        mSprite.Disable();
        mSpriteOver.Disable();
    }

    private void EnterCloseDoors()
    {
        mCurrentTime = 0;
        mCurrentCloseTime = mClosetime;
        Play("Closing");
        mFxDoor?.Play();
    }

    private StatePair UpdateCloseDoors()
    {
        // The frame that uses up the closing time also counts toward the wait after it.
        if (mCurrentCloseTime > 0)
            mCurrentCloseTime -= Time.Delta;
        if (mCurrentCloseTime > 0)
            return currentState;
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTimeAfterDoorsAreClosed ? To(LogicCapsuleState.TakeOff) : currentState;
    }

    private void EnterTakeOff()
    {
        mCurrentTime = 0;
        mSpeed = mTakeOffSpeed;
        mFxCapsule?.Play();
        Play("Flying");
    }

    private StatePair UpdateTakeOff()
    {
        UpdateMove();
        if (IsFarAway)
            return Deactivated;
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTakeOffTime ? To(LogicCapsuleState.Accelerate) : currentState;
    }

    private StatePair UpdateAccelerate()
    {
        if (IsFarAway)
            return Deactivated;
        // The cap can also slow it down: a take-off speed above it drops to the cap at once.
        mSpeed = MathF.Min(mSpeed + Time.Delta * mAcceleration * 100, mAccelerateMaxSpeed);
        UpdateMove();
        return currentState;
    }

    /// <summary>
    /// Scaled by Time.Delta, so the distance depends on the time passed and not on the number of
    /// frames: at speed 5, a frame of 0.02 seconds moves it 0.1 units.
    /// </summary>
    private void UpdateMove() =>
        MoveToPosition(GetGraphicsWorldPosition().ToVector2() + mDirection * Time.Delta * mSpeed, true, false);

    private void Play(string animation)
    {
        mSprite.SetAnimation(animation);
        mSpriteOver.SetAnimation(animation);
    }
}
