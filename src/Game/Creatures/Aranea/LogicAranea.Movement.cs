/*
 * Runs the creature's patrol as a chain of movements: steps, turns, pauses, holes and wall breaks.
 * Each frame UpdateAraneaMovements asks whether the current one has finished; if so it applies the
 * new tile and wall, picks the next movement and starts it, and in either case UpdateMovement then
 * advances what is running. Steps end by position, pauses by mCurrentTime, a wall break by its
 * flag and the rest when their animation is done. Mind the order of the calls, since each reads
 * the tile, wall or movement that the one before it has set.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// One movement after the other. Only a step moves it bit by bit; a turn is drawn, and it is put in its new place at the end.
public partial class LogicAranea
{
    public AraneaDirection mAraneaInitialDirection = AraneaDirection.Clockwise;

    /// <summary>In hundreds of units a second.</summary>
    public float mWalkSpeed = 1;

    /// <summary>Seconds of a pause.</summary>
    public float mIdleTimeBetweenMovements = 1;

    /// <summary>It pauses only to turn back, not after every movement.</summary>
    public bool mIdleOnlyWhenChangeDirection;

    /// <summary>Seconds for a corner and for a hole, with the settling after them.</summary>
    public float mOriginalCantonadaTime = 0.8f, mOriginalHoleTime = 1.2f;

    private AraneaDirection mAraneaDirection;
    private AraneaMovement mLastMovement, mCurrentMovement;
    private float mCurrentTime;
    private float mIdleWaitForNextMovementTime;
    private Tile? mTileGoingTo;
    private Vector2 mDirection;
    private bool mHasDoneSecondLegHit;

    public AraneaMovement CurrentMovement => mCurrentMovement;

    private float StepSpeed => mWalkSpeed * 100;

    private void UpdateAraneaMovements()
    {
        if (HasFinishedMovement())
        {
            // Corners and holes keep their doors blocked when their animation ends; the settling
            // pause that follows such a movement releases them through mLastMovement.
            if (mCurrentMovement == AraneaMovement.IdleWhileEndingLastMovement)
                UnBlockDoors(mLastMovement);
            else if (!IsCorner(mCurrentMovement) && mCurrentMovement != AraneaMovement.Hole)
                UnBlockDoors(mCurrentMovement);
            // Tile and wall must be up to date before the next movement is chosen, and
            // mLastMovement must be set before OnStartMovement, which decides by it which legs
            // hit.
            OnFinishMovement();
            mLastMovement = mCurrentMovement;
            mCurrentMovement = GetNextMovement();
            ReleaseDoorsLeftBehind();
            OnStartMovement();
            BlockDoors(mCurrentMovement);
            mCurrentTime = 0;
        }
        UpdateMovement();
    }

    /// <summary>
    /// Asking also advances the clock of a pause, so this may be called only once a frame; a second
    /// call would make pauses run at double speed.
    /// </summary>
    private bool HasFinishedMovement() => mCurrentMovement switch
    {
        AraneaMovement.Idle => (mCurrentTime += Time.Delta) >= mIdleTimeBetweenMovements,
        AraneaMovement.IdleWhileEndingLastMovement => (mCurrentTime += Time.Delta) >= mIdleWaitForNextMovementTime,
        AraneaMovement.BreakWallAndAbsorb => mHasFinishedBreakWallAndAbsorb,
        _ => IsStep(mCurrentMovement) ? HasReachedNextTile() : mSprite.animationDone,
    };

    private bool HasReachedNextTile()
    {
        // Without a target there is nothing to walk to, and the step ends at once so that another
        // movement can be chosen.
        if (mTileGoingTo is null)
            return true;
        if (GetCurrentTile() is { } here && Tile.Distance(here, mTileGoingTo) > 2)
            return false;
        // The step is over once it has passed the centre along its direction. Going right with
        // direction (1, 0) towards a centre at x = 500, it gives -2 at 498 and walks on, but 3 at
        // 503 and stops. A direction near zero also counts as arrived, or the step would never
        // end.
        var past = GetPosition().ToVector2() - mTileGoingTo.GetTileCenterWorldPosition();
        return past == Vector2.Zero || (MathF.Abs(mDirection.X) < 0.01f && MathF.Abs(mDirection.Y) < 0.01f)
            || past.X * mDirection.X > 0 || past.Y * mDirection.Y > 0;
    }

    private void UpdateMovement()
    {
        if (mCurrentMovement == AraneaMovement.IdleWhileEndingLastMovement)
            SetDisplacementIdleWaitNextMovement();
        if (!IsStep(mCurrentMovement))
            return;
        MoveToPosition(GetPosition().ToVector2() + StepSpeed * Time.Delta * mDirection, true, false);
        // The right leg lands once per step, in the second half of the animation: with 20 frames,
        // from frame 11 on. The left leg has already struck in StartStep.
        if (!mHasDoneSecondLegHit && mSprite.GetCurrentFrame() > mSprite.GetNumberOfFrames() / 2)
        {
            DoLegHit(isLeftLeg: false);
            mHasDoneSecondLegHit = true;
        }
    }

    private void OnStartMovement()
    {
        switch (mCurrentMovement)
        {
            case AraneaMovement.Idle: StartPause(); break;
            case AraneaMovement.IdleWhileEndingLastMovement: StartSettling(); break;
            case AraneaMovement.BreakWallAndAbsorb: StartBreak(); break;
            case var movement when IsStep(movement): StartStep(); break;
            default: StartTurn(); break;
        }
        if (!IsTurn(mCurrentMovement))
            SetFuegoIdleAnimation();
        CheckIfWebIsNeeded(mCurrentMovement);
    }

    private void StartPause()
    {
        mFxMove?.DontPlayNextSoundAndStop();
        SetIdleAnimation();
        // Settling has already set the legs down, so a pause right after it makes no second pair
        // of hits.
        if (mLastMovement == AraneaMovement.IdleWhileEndingLastMovement)
            return;
        DoLegHit(isLeftLeg: false);
        DoLegHit(isLeftLeg: true);
    }

    private void StartSettling()
    {
        mFxMove?.PlayOneMoreAndStop();
        SetIdleAnimation();
        // After an outer corner one leg has no wall under it.
        if (mLastMovement is not (AraneaMovement.CornerExternalTopRight or AraneaMovement.CornerExternalBottomRight))
            DoLegHit(isLeftLeg: false);
        if (mLastMovement is not (AraneaMovement.CornerExternalTopLeft or AraneaMovement.CornerExternalBottomLeft))
            DoLegHit(isLeftLeg: true);
    }

    private void StartBreak()
    {
        ForgetDestroyOrder();
        mForceNextMovementCanBreakWithoutHoleSpace = false;
        // Has to come after ForgetDestroyOrder, which clears this flag too. CountHole lowers it
        // when the creature enters a hole.
        mHasToWaitToPassHoleAfterDestroy = true;
        SetNewState(To(LogicAraneaState.BreakWallStart));
    }

    private void StartStep()
    {
        mFxMove?.Play();
        mTileGoingTo = StanceFor(mCurrentMovement)[1, 0];
        if (mTileGoingTo is not null)
            mDirection = (mTileGoingTo.GetTileCenterWorldPosition() - GetPosition().ToVector2()).NormalizedOrZero();
        SetWalkAnimation();
        DoLegHit(isLeftLeg: true);
        mHasDoneSecondLegHit = false;
    }

    private void StartTurn()
    {
        mFxMove?.Play();
        if (mCurrentMovement == AraneaMovement.ChangeWall)
            mForceNextMovementIsChangeWall = false;
        if (mCurrentMovement == AraneaMovement.Hole)
        {
            // A hole is crossed in two moves of one tile: into the wall here, and out on the far
            // side in OnFinishMovement. SetTurnAnimation counts on the first one having been made.
            MoveTo(Stance[0, 1]);
            CountHole();
        }
        SetTurnAnimation();
    }

    private void OnFinishMovement()
    {
        var finished = mCurrentMovement;
        // Both values are taken from the old stance before anything changes, because rotating or
        // moving first would make the same offsets point to other tiles.
        var (target, wall) = GetOnFinishMovementChanges(finished);
        SetRotation(wall);
        MoveTo(target);
        if (finished == AraneaMovement.Hole)
            CloseGap();
        // On the other side of a wall, the other sense leads the same way.
        if (finished is AraneaMovement.Hole or AraneaMovement.ChangeWall)
        {
            SetIdleAnimation();
            Reverse();
        }
        CheckIfWebIsNeeded(finished);
    }

    private (Tile? Target, Orientation8 Wall) GetOnFinishMovementChanges(AraneaMovement finished)
    {
        // The first index counts tiles ahead, the second tiles towards the wall. Walking right on
        // a floor, an inner corner leads one ahead and one up, with the wall now on the right; an
        // outer one leads two ahead and two down, with the wall now on the left.
        var at = StanceFor(finished);
        return finished switch
        {
            AraneaMovement.ChangeWall => (null, GetReversedOrientation(at.Wall)),
            AraneaMovement.Hole => (at[0, 1], GetReversedOrientation(at.Wall)),
            _ when IsExternalCorner(finished) => (at[2, 2], GetReversedOrientation(at.Way)),
            _ when IsInternalCorner(finished) => (at[1, -1], at.Way),
            _ => (IsStep(finished) ? at.Tile : null, at.Wall),
        };
    }

    /// <summary>
    /// Null means that it stays where it is, as after a change of wall.
    /// </summary>
    private void MoveTo(Tile? tile)
    {
        if (tile is not null)
            MoveToPosition(tile, true, false);
    }
}
