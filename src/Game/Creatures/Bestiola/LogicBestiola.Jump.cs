using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The tongue flies until it sticks to something, and pulls the body after it.
public partial class LogicBestiola
{
    /// <summary>Of the tongue; the body follows half as fast again.</summary>
    public float mJumpSpeed = 1.3f;

    /// <summary>The tip feels a wall this far ahead of it.</summary>
    private const float Feeler = 10;

    private const float TimeToCountAsStuck = 0.2f;

    /// <summary>The human or door that it has run into or stuck to; none for a wall.</summary>
    private LogicInGame? mObstacleCollided;

    private LogicInGame? mHeldHuman;
    private LogicDoorBase? mDoorBlocked;
    private Vector2 mJumpStart, mObstaclePosition, mPositionAtJumpEndBegin, mLastPositionToCheck;
    private float mLastJumpEndPerc, mCurrentTimeInSamePositionToCheck;

    /// <summary>Whether a human that its tongue has touched must go on standing still.</summary>
    public bool KeepsHoldOf(LogicInGame human) => !IsDead() && (mHeldHuman == human || IsFollowing(human));

    private void ResetJump()
    {
        ClearTongueTiles();
        LetGoOfHuman();
        mObstacleCollided = mMeal = null;
        mDoorBlocked = null;
        mJumpDirection = Vector2.Zero;
        SetNormalPhysicsOffsetAndSize();
    }

    /// <summary>Whatever ends a jump, it lets go of tiles, human and door.</summary>
    private void LeaveJump(int next)
    {
        mMiddleTonguePhysics.Disable();
        if (next == LogicBestiolaState.JumpEnd)
            return;
        ClearTongueTiles();
        DisableAllTongue();
        if (next == LogicBestiolaState.Attack)
            mHeldHuman = null;
        LetGoOfHuman();
        if (next == LogicBestiolaState.JumpStunt)
            return;
        mDoorBlocked?.SetBlockedForOpen(false);
        mDoorBlocked = null;
        if (mTileAfterJumpStunt is { } landing && next != LogicBestiolaState.DieExplosion)
            CenterInTile(landing);
        if (mTileAfterJumpStunt is not null)
            SetNormalPhysicsOffsetAndSize();
    }

    /// <summary>The intern frees himself, unless an elevator has taken him in: see <see cref="KeepsHoldOf"/>.</summary>
    private void LetGoOfHuman()
    {
        var freesHimself = mHeldHuman is LogicVavove intern && !intern.IsInsideElevator();
        if (mHeldHuman != null && !freesHimself && !mHeldHuman.IsInsideBestiolaTrap())
            mHeldHuman.UnBlockMovement();
        mHeldHuman = null;
    }

    private void EnterJumpStart()
    {
        StopPathfind();
        mFxTongueStart?.Play();
        mGameManager.ForceHudEffect();
        UpdateLookAtWithJumpDirection();
        var centre = TileCentreAt(Place);
        mJumpStart = ShootsSideways ? Place with { Y = centre.Y } : Place with { X = centre.X };
        MoveToPosition(mJumpStart, true, false);
        mBestiolaTongue.Enable();
        ShootTongue();
        SetJumpStartAnimation();
        SetSpeedFactor(mJumpSpeed);
        mTongueSpriteEnd.SetAnimation("TongueEnd", Orientation8.Left, SpriteNamesOrientationMode.XUpDown);
        mLastPositionToCheck = TipPlace;
        mCurrentTimeInSamePositionToCheck = 0;
    }

    private StatePair UpdateJumpStart()
    {
        TongueMover?.MoveByDirection(mJumpDirection.ToVector3());
        var human = FindHumanAtTongue();
        if (human != null)
            Seize(human);
        // A wall in the same frame counts for more.
        var hitsObstacle = TongueHasCollidedWithObstacle() || IsDuct(mBestiolaTongue.GetCurrentTile());
        if (hitsObstacle)
            StickToObstacle();
        UpdateMiddleTongue(State, true);
        MoveToPosition(mJumpStart, true, false);
        return human != null || hitsObstacle ? To(LogicBestiolaState.JumpEnd) : currentState;
    }

    private LogicInGame? FindHumanAtTongue()
    {
        foreach (var contact in TongueMover?.GetCollisions() ?? [])
        {
            if (IsTouching(contact, false) && contact.otherPhysics.GetLogicAssociated() is { } other && IsHuman(other) && !other.IsDead())
                return other;
        }
        // Downwards the tip starts beyond whoever stands that near.
        if (!ShootsDown || !IsHuman(mHumanToChase) || mHumanToChase.GetCurrentTile() is not { } tile)
            return null;
        return tile == GetCurrentTile() || tile == mTilemapModule.GetTile(GetCurrentTile(), 0, -1) ? mHumanToChase : null;
    }

    private void Seize(LogicInGame human)
    {
        mObstacleCollided = mHeldHuman = human;
        if (human is LogicVavove intern)
        {
            intern.SetDieByBestiolaState(this);
            intern.SetRotation(ShootsUp ? Orientation8.Down : mJumpDirection.X > 0 ? Orientation8.Left : Orientation8.Right);
        }
        else
        {
            human.SetLookAtUp();
        }
        human.BlockMovement();
        SetTongueOffsetDependingOnTargetAndDirection(human);
    }

    private bool TongueHasCollidedWithObstacle()
    {
        var tip = TipPlace;
        if (Vector2.Distance(tip, mLastPositionToCheck) >= 0.1f)
            mCurrentTimeInSamePositionToCheck = 0;
        else if ((mCurrentTimeInSamePositionToCheck += Time.Delta) > TimeToCountAsStuck)
            return true;
        mLastPositionToCheck = tip;
        return mGameManager.CheckSphere(null, tip.ToVector3(), TipRadius + Feeler, mGameManager.LayerMaskWallsAndHoles);
    }

    private void StickToObstacle()
    {
        // A shut door nearly fills its tile, so the tip feels it from the tile before.
        var ahead = TipPlace + mJumpDirection * (TipRadius + 2 * Feeler);
        mObstacleCollided = mDoorBlocked = ShutDoorAt(TipPlace) ?? ShutDoorAt(ahead);
        mDoorBlocked?.SetBlockedForOpen(true);
        SetTongueOffsetDependingOnTargetAndDirection(mObstacleCollided);
    }

    private LogicDoorBase? ShutDoorAt(Vector2 point) =>
        mTileZoneController.GetDoor(mTilemapModule.GetTile(point)) is { } door && door.IsClosedOrClosing() ? door : null;

    private void EnterJumpEnd()
    {
        mTongueSpriteEnd.SetAnimation("TongueEndAttack", Orientation8.Left, SpriteNamesOrientationMode.XUpDown);
        mFxTongueEnd?.Play();
        mLastJumpEndPerc = 0;
        if (ShootsDown)
            mMiddleTongueStartSpriteOffset = new Vector2(0.02f, -0.5f) * mSprite.GetWidth();
        else if (ShootsUp)
            SetDepths(-80, -185);
        SetCollider(false);
        SetSpeedFactor(mJumpSpeed * 1.5f);
        mPositionAtJumpEndBegin = SpritePlace;
        UpdateMiddleTongue(LogicBestiolaState.JumpEnd, false);
        SetJumpAnimation();
    }

    private StatePair UpdateJumpEnd()
    {
        if (Burns(GetCurrentTile()))
            return To(LogicBestiolaState.DieExplosion);
        if (!ReachedFinalJumpPosition())
        {
            FlyAlongTongue();
            return currentState;
        }
        if (!HasCollidedWithObstacleAndIsHuman())
        {
            MoveToPosition(mObstaclePosition + (ShootsUp ? GraphicsOffset with { Y = 0 } : GraphicsOffset), true, false);
            return To(LogicBestiolaState.JumpStunt);
        }
        if (!mObstacleCollided!.IsDead())
            return To(LogicBestiolaState.Attack);
        DoEndAttackStuff(mObstacleCollided);
        return To(LogicBestiolaState.TransformToIdle);
    }

    private bool ReachedFinalJumpPosition() => Vector2.Dot(Place - mObstaclePosition, mJumpDirection) > 0;

    /// <summary>On the way its picture rises to the height of the tip's.</summary>
    private void FlyAlongTongue()
    {
        mPhysicsMovableGuided?.MoveByDirection(mJumpDirection.ToVector3(), true);
        var goal = mObstaclePosition + mMaxTongueOffset;
        var left = Vector2.Distance(goal, SpritePlace) - 0.5f * TipWidth;
        var whole = Vector2.Distance(goal, mPositionAtJumpEndBegin) - 0.5f * TipWidth;
        mLastJumpEndPerc = mLastJumpEndPerc == 1 || left <= 5 || whole == 0 ? 1 : Math.Clamp(1 - left / whole, 0, 1);
        GraphicsOffset = new Vector2(0, mLastJumpEndPerc * (mTonguePhysicsOffset.Y - mTongueOffset.Y));
        UpdateMiddleTongue(State, true);
    }
}
