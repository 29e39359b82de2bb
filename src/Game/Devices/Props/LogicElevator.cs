/*
 * Runs the rides as a state machine around the lift's animation. The script methods merely ask for
 * a state through SetNewState; ChangeState then restores the normal ride time, starts sound and
 * picture and hides whoever stands on the tile, and UpdateState waits for the animation to end.
 * Rides from the floor finish in Up or Down. Rides back finish in Arrive, which fetches the rider
 * before Idle sets him free, except that a Dead lift coming up stays in its state. A skip or a
 * blocked skip holds for one state, since ChangeState resets both.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A lift in the floor of one tile. Scripts drive it, and it brings the intern back at a checkpoint. A ride is an animation:
/// whoever stands on the tile is hidden meanwhile, and the lift's own pictures show him (LogicElevator.Looks.cs).
/// </summary>
public partial class LogicElevator : LogicInGame
{
    public enum ElevatorType
    {
        /// <summary>The rider has sprites of his own.</summary>
        Normal,

        /// <summary>Comes back empty.</summary>
        Dead,

        /// <summary>The rider is a part of the cabin's picture.</summary>
        OldIntern,
    }

    /// <summary>Idle is at rest on the floor of the level.</summary>
    public sealed class LogicElevatorState : LogicState
    {
        /// <summary>
        /// The order of the numbers matters: ChangeState hides the rider for the whole range from
        /// Down (2) to GoingToFloorFromUp (7), so a state added inside it would hide him too.
        /// </summary>
        public const int Down = 2;
        public const int Up = 3;
        public const int GoingUp = 4;
        public const int GoingDown = 5;
        public const int GoingToFloorFromDown = 6;
        public const int GoingToFloorFromUp = 7;
        public const int Dead = 8;
    }

    /// <summary>
    /// With the default of 1.5 seconds a skipped ride takes 0.9.
    /// </summary>
    private const float ShareOfSkippedRide = 0.6f;

    /// <summary>Who rides; the intern if nobody is named.</summary>
    public LogicInGame? mVavove;

    /// <summary>Seconds that a ride takes.</summary>
    public float mAnimationTime = 1.5f;

    public ElevatorType mElevatorType;

    /// <summary>
    /// Worked out once in Initialize, so a later change of mAnimationTime does not reach it.
    /// </summary>
    private float mSkipAnimationTime;
    /// <summary>
    /// Cleared by each ChangeState and by ResetLevel, so BlockSkip takes effect only if it is
    /// called once the ride's state has been entered.
    /// </summary>
    private bool mBlockSkip;

    /// <summary>Its floor can be torn out.</summary>
    private bool mHasToUpdateRenderer;
    private AudioComponent? mFxMovingUp;
    private AudioComponent? mFxMovingDown;

    /// <summary>
    /// Tells the two ways of hiding apart: the intern is hidden and woken by his own methods, any
    /// other rider is simply disabled.
    /// </summary>
    private bool RiderIsTheIntern => mVavove != null && mVavove == mGameManager.mVavove;

    /// <summary>
    /// A rider who is about to restart the level counts as absent, so the lift neither hides, moves
    /// nor frees him during that time.
    /// </summary>
    private bool HasRider => mVavove != null && !mVavove.IsAboutToRestartLevel;

    /// <summary>
    /// Compares tiles, not distances: he is on board as soon as his current tile is the lift's.
    /// </summary>
    private bool RiderIsOnBoard => HasRider && mVavove!.GetCurrentTile() == GetCurrentTile();

    private bool HasGrid => mTilemapModule.GetTileMapGame() is not null;

    public override void Initialize()
    {
        base.Initialize();
        mSkipAnimationTime = mAnimationTime * ShareOfSkippedRide;
        FindSprites();
        mFxMovingUp = FindSound("FxMovingUp");
        mFxMovingDown = FindSound("FxMovingDown");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Without a tile map there is no tile to centre on, and the default rider and the clone
        // are left out as well.
        if (!HasGrid)
            return;
        if (GetCurrentTile() is { } tile)
            SetInitialPosition(tile.GetTileCenterWorldPosition());
        if (mVavove == null)
            mVavove = mGameManager.mVavove;
        DrawTheClone();
    }

    public override void PreResetLevel()
    {
        // A reset can cut off a skipped ride, so the normal time is put back before the base class
        // resets.
        SetRideTime(mAnimationTime);
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mBlockSkip = false;
        // Looked up once per reset, so that UpdateState searches for a void tile only if the lift
        // stands on one.
        mHasToUpdateRenderer = HasGrid && LogicVoidTile.sVoidTileInstances.Has(GetCurrentTile());
    }

    public override void Enable()
    {
        base.Enable();
        mGameManager.SubscribeToSkip(this);
    }

    public void GoToFloorFromDown() => SetNewState(To(LogicElevatorState.GoingToFloorFromDown));

    public void GoToFloorFromUp() => SetNewState(To(LogicElevatorState.GoingToFloorFromUp));

    public void GoUp() => SetNewState(To(LogicElevatorState.GoingUp));

    public void GoDown() => SetNewState(To(LogicElevatorState.GoingDown));

    /// <summary>
    /// SetFloor, SetUp and SetDown jump to a resting state without ride or sound. A rider on the
    /// tile is still treated as after a ride: hidden above and below, freed on the floor.
    /// </summary>
    public void SetFloor() => SetNewState(To(LogicState.Idle));

    public void SetUp() => SetNewState(To(LogicElevatorState.Up));

    public void SetDown() => SetNewState(To(LogicElevatorState.Down));

    public void ElevatorDead() => SetNewState(To(LogicElevatorState.Dead));

    /// <summary>At rest, on whichever of the three levels.</summary>
    public bool IsOnFloor() => State is LogicState.Idle or LogicElevatorState.Down or LogicElevatorState.Up;

    /// <summary>
    /// Forward rides pass the mark after 30 percent of the frames, backward ones once fewer than 70
    /// percent remain: with 20 frames, above frame 6 or below frame 14. In any other state there is
    /// no ride to wait for, so the answer is true.
    /// </summary>
    public bool IsHalfWay() => State switch
    {
        LogicElevatorState.GoingUp or LogicElevatorState.GoingDown => mSprite.GetCurrentFrame() > 0.3f * mSprite.GetNumberOfFrames(),
        // These play backwards.
        LogicElevatorState.GoingToFloorFromDown or LogicElevatorState.GoingToFloorFromUp =>
            mSprite.GetCurrentFrame() < 0.7f * mSprite.GetNumberOfFrames(),
        _ => true,
    };

    public override void OnSkip()
    {
        if (!mBlockSkip)
            SetRideTime(mSkipAnimationTime);
    }

    /// <summary>This ride cannot be hurried.</summary>
    public void BlockSkip() => mBlockSkip = true;

    // It keeps its layers in the infrared view.
    public override void OnInfraredEnabled() { }

    public override void OnInfraredDisabled() { }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        // The water look belongs to the lift at rest on the floor or below; ChangeState makes it
        // dry for all other states.
        if (State is LogicState.Idle or LogicElevatorState.Down)
            mSprite.OnInsideWater();
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        if (State is LogicState.Idle or LogicElevatorState.Down)
            mSprite.OnOutsideWater();
    }

    public override void UpdateTileSyncComponents()
    {
        // Off the grid there is no tile to sync with, so the base class is not called there.
        if (HasGrid && mTilemapModule.CheckPosition(GetBaseGraphicsWorldPosition2D()))
            base.UpdateTileSyncComponents();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicElevatorState.Down, LogicElevatorState.Up, LogicElevatorState.GoingUp, LogicElevatorState.GoingDown,
            LogicElevatorState.GoingToFloorFromDown, LogicElevatorState.GoingToFloorFromUp, LogicElevatorState.Dead);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // While its void tile is gone or coming back, the lift's picture vanishes with it. This
        // runs before the state is looked at, so it holds during rides too.
        if (mHasToUpdateRenderer && LogicVoidTile.sVoidTileInstances.At(GetCurrentTile()) is { } floor)
            mSprite.SetEnabled(!floor.TileHasTurnedIntoVoid() && !floor.IsRespawning());
        return State switch
        {
            LogicElevatorState.GoingUp => UpdateGoingUp(),
            LogicElevatorState.GoingDown => UpdateGoingDown(),
            LogicElevatorState.GoingToFloorFromDown => UpdateComingUp(),
            LogicElevatorState.GoingToFloorFromUp => UpdateComingDown(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // Everything left over from the last state is undone before the new one is entered;
        // EnterIdle and EnterDown put the water look back where it is due.
        mSprite.ForceOnOutsideWater();
        mBlockSkip = false;
        SetRideTime(mAnimationTime);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicElevatorState.Down: EnterDown(); break;
            case LogicElevatorState.Up: Show(Look.IdleUp); break;
            case LogicElevatorState.GoingUp: StartRide(mFxMovingUp, Look.FloorToUp); break;
            case LogicElevatorState.GoingDown: StartRide(mFxMovingDown, Look.FloorToDown); break;
            case LogicElevatorState.GoingToFloorFromDown: StartRide(mFxMovingUp, Look.DownToFloor); break;
            case LogicElevatorState.GoingToFloorFromUp: StartRide(mFxMovingDown, Look.UpToFloor); break;
            case LogicElevatorState.Dead: EnterDead(); break;
        }
        // Comes after the switch, so the ride's picture already shows when the rider himself
        // disappears. Idle and Dead lie outside the range and deal with him themselves.
        if (newState.mainState is >= LogicElevatorState.Down and <= LogicElevatorState.GoingToFloorFromUp && RiderIsOnBoard)
            HideRider();
    }

    private void EnterIdle()
    {
        Show(Look.Idle);
        if (mElevatorType != ElevatorType.Dead && RiderIsOnBoard)
            ReleaseRider(mVavove!);
        TakeWaterLook();
    }

    private void EnterDown()
    {
        TakeWaterLook();
        Show(Look.IdleDown);
    }

    private void EnterDead()
    {
        Show(Look.Dead);
        // This takes the intern out even if somebody else is named as the rider.
        if (mGameManager.mVavove != null && !mGameManager.mVavove.IsAboutToRestartLevel)
            mGameManager.mVavove.Disable();
    }

    private void StartRide(AudioComponent? sound, Look look)
    {
        sound?.Play();
        Show(look);
    }

    private StatePair UpdateGoingUp()
    {
        // The front layer changes its depth once the cabin has left the first two frames; the test
        // of the present depth keeps this from being repeated.
        if (mOver.Sync.PositionType == GraphicsZ.PERSONAJES && mSprite.GetCurrentFrame() >= 2)
            MoveFrontTo(GraphicsZ.ASSETS_CASCO_2);
        // If the intern dies on the way, the ride is broken off and Idle gives him back on the
        // lift's tile.
        if (RiderIsTheIntern && mVavove!.IsDead())
            return To(LogicState.Idle);
        return mSprite.IsAnimationDone() ? To(LogicElevatorState.Up) : currentState;
    }

    private StatePair UpdateGoingDown()
    {
        // Unlike the ride up, a Dead lift goes on down with a dead intern, as it is meant to
        // return empty.
        if (RiderIsTheIntern && mVavove!.IsDead() && mElevatorType != ElevatorType.Dead)
            return To(LogicState.Idle);
        return mSprite.IsAnimationDone() ? To(LogicElevatorState.Down) : currentState;
    }

    private StatePair UpdateComingUp()
    {
        if (!mSprite.IsAnimationDone())
            return currentState;
        if (mElevatorType != ElevatorType.Dead)
            return Arrive();
        // A Dead lift that has come up never reaches Idle by itself. It drops the front layer,
        // shows its main picture and waits in this state for a script.
        mOver.Sprite.SetEnabled(false);
        mSprite.SetEnabled(true);
        return currentState;
    }

    private StatePair UpdateComingDown()
    {
        // Mirrors UpdateGoingUp: this ride plays backwards, so the old depth returns at frame 1.
        if (mOver.Sync.PositionType == GraphicsZ.ASSETS_CASCO_2 && mSprite.GetCurrentFrame() <= 1)
            MoveFrontTo(GraphicsZ.PERSONAJES);
        return mSprite.IsAnimationDone() ? Arrive() : currentState;
    }

    /// <summary>The rider comes with it, wherever he was.</summary>
    private StatePair Arrive()
    {
        // He must stand on the lift's tile before Idle is entered, because EnterIdle frees only a
        // rider who is on board.
        if (HasRider)
            mVavove!.MoveToPosition(GetPosition().ToVector2(), true, true);
        return To(LogicState.Idle);
    }

    private void HideRider()
    {
        if (!RiderIsTheIntern)
        {
            mVavove!.Disable();
            return;
        }
        mVavove!.SetRotation(Orientation8.Down);
        mGameManager.mVavove!.Hide();
    }

    private void ReleaseRider(LogicInGame rider)
    {
        // The intern has to leave his hidden state first; enabling, placing and turning him come
        // after that.
        if (RiderIsTheIntern)
            mGameManager.mVavove!.Idle();
        rider.Enable();
        if (GetCurrentTile() is { } tile)
            rider.MoveToPosition(tile, true, true);
        rider.SetRotation(Orientation8.Down);
        rider.ForceLookAtDown();
        if (rider.mType == InGameType.Vavove && mGameManager.mVavove != null)
            mGameManager.mVavove.SetIdleOrAlert();
        // The last rotation is the one that stays, so he ends up facing InitialOrientation and not
        // down.
        rider.SetRotation(InitialOrientation);
    }

    private void TakeWaterLook()
    {
        if (IsInsideWater())
            mSprite.ForceOnInsideWater();
        else
            mSprite.ForceOnOutsideWater();
    }
}
