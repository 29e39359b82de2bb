/*
 * Carries out the leap in three steps: crouch, flight and landing. EnterCrouch fixes the direction
 * and the end tile, and the flight keeps to them even if the prey moves. UpdateLeap ends in an
 * attack on touching the target, or in the landing on reaching the end tile or an obstacle.
 * Hitting an obstacle sets mHasToSetStunnedAnimation, which makes the landing show a bounce and
 * end in Stunned instead of standing up. Crouch and landing share mTimer, so each sets it to 0 on
 * entry.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// It takes aim as it crouches, and leaps to one tile past where the prey stood then.
public partial class LogicBlackFurax
{
    /// <summary>
    /// At the speeds below, the picture goes in within about 0.08 seconds and comes back in 0.25.
    /// </summary>
    private const float BounceAmount = 45;
    private const float SpeedIntoObstacle = 590;
    private const float SpeedOffObstacle = 180;
    private const float HeightOfLeap = 75;

    /// <summary>In the air it is drawn over what it passes.</summary>
    private const float DepthInTheAir = -200;

    private const int LastFrameOfLanding = 7;

    /// <summary>In multiples of the intern's walk.</summary>
    public float mJumpSpeed = 4;

    /// <summary>Tiles ahead within which it leaps.</summary>
    public int mJumpRange = 4;

    /// <summary>Seconds of crouching, and of getting up.</summary>
    public float mTimeBeforeJump = 1, mTimeAfterJump = 1;

    private Orientation8 mJumpOrientation;
    private Tile? mJumpTileEnd;
    private float mJumpDistance;
    private bool mHasToSetStunnedAnimation;

    /// <summary>How far its picture is pressed into what it hit.</summary>
    private float mBounceDisplacement;

    private bool mIsBouncingPart1, mIsBouncingPart2;

    private Vector3 JumpDirection => mJumpOrientation switch
    {
        Orientation8.Up => Vector3.UnitY,
        Orientation8.Right => Vector3.UnitX,
        Orientation8.Down => -Vector3.UnitY,
        _ => -Vector3.UnitX,
    };

    /// <summary>
    /// The animation is checked too, because a frame number above 7 means a landing only in
    /// AttackUp.
    /// </summary>
    private bool HasLanded => mSprite.GetCurrentAnimation() == "AttackUp" && mSprite.GetCurrentFrame() > LastFrameOfLanding;

    /// <summary>
    /// Measured between tile centres, so it changes in steps as the creature enters a new tile. It
    /// is 0 if either tile is missing.
    /// </summary>
    private float DistanceToLanding => GetCurrentTile() is { } own && mJumpTileEnd is { } end
        ? Vector2.Distance(own.GetTileCenterWorldPosition(), end.GetTileCenterWorldPosition())
        : 0;

    /// <summary>
    /// A missing tile counts as an obstacle. A closed energy door does not count as a closed door
    /// here, though its tile must still be walkable.
    /// </summary>
    private bool StopsLeap(Tile? tile) => tile is null || !tile.IsWalkable() || mTileZoneController.IsClosedDoorTileExceptEnergyDoor(tile);

    private bool CanJump()
    {
        var (tile, facing) = (GetCurrentTile(), GetOrientation8());
        if (mCurrentChaseTarget == null || mCurrentChaseTarget.mIsInsideWaterTongue || tile is null || tile.IsFlooded(true)
            || facing is not (Orientation8.Up or Orientation8.Right or Orientation8.Down or Orientation8.Left))
        {
            return false;
        }
        // Begins at its own tile, so a range of 4 looks at up to five tiles. An obstacle ends the
        // search, and prey behind it is not found.
        for (var ahead = 0; ahead <= mJumpRange && !StopsLeap(tile); ahead++, tile = mTilemapModule.GetTile(tile, facing))
        {
            if (tile == mCurrentChaseTarget.GetCurrentTile())
                return true;
        }
        return false;
    }

    private void ShiftSprite(Vector3 offset)
    {
        mSprite.SetOffset(offset);
        mSprite.ForceUpdateOffset();
    }

    private void EnterCrouch()
    {
        OwnPath.StartIgnoreCheckAdvanteNextNode();
        mHasToSetStunnedAnimation = false;
        _fxJump?.Play();
        mJumpOrientation = GetOrientation8();
        var prey = mCurrentChaseTarget?.GetCurrentTile();
        // If there is no tile beyond the prey, it aims at the prey's own tile.
        mJumpTileEnd = mTilemapModule.GetTile(prey, mJumpOrientation) ?? prey;
        // Must follow the choice of the end tile, from which the distance is measured. UpdateLeap
        // needs this full length to shape the arc.
        mJumpDistance = DistanceToLanding;
        SetSpeedFactor(mJumpSpeed);
        mTimer = 0;
        Show("Crouch");
    }

    private StatePair UpdateCrouch() => (mTimer += Time.Delta) > mTimeBeforeJump ? To(LogicBlackFuraxState.Jump) : currentState;

    private void EnterLeap()
    {
        mIsBouncingPart1 = mIsBouncingPart2 = mHasToSetStunnedAnimation = false;
        mBounceDisplacement = 0;
        OwnPath.StartIgnoreCheckAdvanteNextNode();
        // From here on JumpDirection moves the body, not a path.
        StopPathfind();
        SetAttackAnimation();
    }

    private StatePair UpdateLeap()
    {
        SetSpeedFactor(mJumpSpeed);
        // Ray casts are ignored, so obstacles are found by the tile check further down.
        mPhysicsMovableGuided?.MoveByDirection(JumpDirection, aIgnoreRayCastChecks: true);
        // Only sideways leaps are drawn with an arc. The height is 0 at both ends and 75 halfway;
        // with a quarter of the way done it is 75 * (1 - 0.5) = 37.5. The test for a distance
        // above 0 also prevents a division by zero.
        if (mJumpOrientation is Orientation8.Left or Orientation8.Right && mJumpDistance > 0)
            ShiftSprite(new Vector3(0, HeightOfLeap * (1 - MathF.Abs(1 - 2 * DistanceToLanding / mJumpDistance)), DepthInTheAir));
        // Tested before the obstacle, so prey reached right in front of a wall is attacked and the
        // leap does not end in a stun.
        if (HasCollidedWithTarget())
            return To(LogicFuraxState.Attack);

        var next = mTilemapModule.GetTile(GetCurrentTile(), mJumpOrientation);
        // Looks one tile ahead, so it stops before entering the obstacle. This holds on the end
        // tile too: a wall right behind it also stuns.
        if (StopsLeap(next))
        {
            // Both parts are set at once, but UpdateBounce starts the second only when the first
            // is over.
            mHasToSetStunnedAnimation = mIsBouncingPart1 = mIsBouncingPart2 = true;
            OnHit(next?.GetTileCenterWorldPosition().ToVector3() ?? GetPosition());
        }
        return mHasToSetStunnedAnimation || GetCurrentTile() == mJumpTileEnd ? To(LogicBlackFuraxState.JumpEnd) : currentState;
    }

    private void EnterLanding()
    {
        mSprite.PlayFrom("AttackUp", 0, isReversed: false);
        StopPathfind();
        // The leap can end anywhere inside a tile, so the body is put back on its centre.
        if (GetCurrentTile() is { } tile)
            CenterInTile(tile);
        SetSpeedFactor(mSpeed);
        mTimer = 0;
    }

    private StatePair UpdateLanding()
    {
        UpdateBounce();
        // A clean landing ends at whichever comes first, the time or the frame.
        if (!mHasToSetStunnedAnimation)
            return (mTimer += Time.Delta) > mTimeAfterJump || HasLanded ? StandFacingDown() : currentState;
        // The stun waits until the picture has come all the way back, even if the animation is
        // over sooner.
        return !mIsBouncingPart2 && (mSprite.IsAnimationDone() || HasLanded) ? To(LogicBlackFuraxState.Stunned) : currentState;
    }

    private void UpdateBounce()
    {
        if (mIsBouncingPart1)
        {
            // Limited to BounceAmount, so a long frame cannot press the picture in further;
            // reaching the limit ends this part.
            mBounceDisplacement = MathF.Min(mBounceDisplacement + SpeedIntoObstacle * Time.Delta, BounceAmount);
            mIsBouncingPart1 = mBounceDisplacement < BounceAmount;
        }
        else if (mIsBouncingPart2)
        {
            mBounceDisplacement = MathF.Max(mBounceDisplacement - SpeedOffObstacle * Time.Delta, 0);
            mIsBouncingPart2 = mBounceDisplacement > 0;
        }
        // After a clean landing the displacement is 0, so this also takes away the height and
        // depth that the arc gave the picture.
        ShiftSprite(JumpDirection * mBounceDisplacement);
    }
}
