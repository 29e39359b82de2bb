using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The ball: it watches its row and column, rolls to the end of the line, and is dizzy.
public partial class LogicOrbis
{
    private const float LookTimeFactor = 1.3f;
    private const int LongestRoll = 51;
    private const float RollSoundDelay = 0.2f;

    /// <summary>Seconds that it leans against what it can neither crush nor push before it bounces off.</summary>
    private const float LongestPush = 0.5f;

    /// <summary>From straight ahead to each of its eyes.</summary>
    private const float EyeAngle = 80 * MathF.PI / 180;

    private static readonly InGameType[] sCrushed =
    [
        InGameType.Vavove, InGameType.RandomGuy, InGameType.Soldier, InGameType.Fire, InGameType.Ro, InGameType.Ultor,
        InGameType.Fulgidus, InGameType.BlackFurax, InGameType.BossLeftArm, InGameType.Spore,
    ];

    private readonly OrbisCollisionBouncer _orbisBouncer = new();
    private readonly Headway mHeadway = new();
    private int mVisionLayerMask;
    private float mMaxVisionDistance;
    private Vector2 mRollDir;
    private Tile? mTargetTile;
    private float mTimeToPlayRollSound;
    private Vector2 mStuntDistanceToTileCenter;

    /// <summary>It is about to come this way.</summary>
    public bool IsTileInChasePath(Tile aTile)
    {
        if (State != LogicOrbisState.Roll || GetCurrentTile() is not { } own || mRollDir == Vector2.Zero)
            return false;
        // Its own tile is judged as part of its column.
        if (aTile == own)
            return mRollDir.Y != 0 && own.IsWalkable();
        for (var tile = own; tile is not null && tile.IsWalkable(); tile = mTilemapModule.GetTile(tile, mRollDir))
        {
            if (tile == aTile)
                return true;
        }
        return false;
    }

    private void EnterWait()
    {
        Rest();
        mCurrentTime = mLookTime * LookTimeFactor * 0.5f * Dice.Value;
        if (State == LogicOrbisState.Attack)
            mSprite.SetAnimation("FloorTransformToAttack", GetOrientation8(), true, SpriteNamesOrientationMode.XUpDown);
        else
            mSprite.SetAnimation("FloorIdle");
    }

    private StatePair UpdateWait()
    {
        if (mSprite.IsAnimationDone())
            mSprite.SetAnimation("FloorIdle");
        return (mCurrentTime += Time.Delta) >= mLookTime * LookTimeFactor ? To(LogicOrbisState.Look) : Watch();
    }

    private void EnterLook()
    {
        Rest();
        _fxStaticBall?.Play();
        var (animation, isReversed) = Dice.Value switch
        {
            < 0.25f => ("FloorMirandoUp", false),
            < 0.5f => ("FloorMirandoDown", false),
            < 0.75f => ("FloorLook", true),
            _ => ("FloorLook", false),
        };
        mSprite.SetAnimation(animation, isReversed);
    }

    /// <summary>At rest it is in the way of everybody's paths.</summary>
    private void Rest()
    {
        MoveToLayer(mGroundIdleLayer);
        mSpriteSombra.SetAnimation(BigShadow);
        mTarget = null;
        mCurrentTime = 0;
    }

    private StatePair Watch() => (mTarget = CheckVisibility()) != null ? To(LogicOrbisState.Roll) : currentState;

    private LogicInGame? CheckVisibility()
    {
        var (nearest, least) = (default(LogicInGame), float.MaxValue);
        foreach (var human in mHumanTargets)
        {
            var distance = Vector3.Distance(human.GetPosition(), GetPosition());
            if (distance < least && IsLiving(human) && IsInVisionRange(human, mVisionLayerMask))
                (nearest, least) = (human, distance);
        }
        return nearest;
    }

    private bool IsInVisionRange(LogicInGame aTarget, int aLayerMask)
    {
        if (GetCurrentTile() is { } own && aTarget.GetCurrentTile() == own)
            return true;
        var direction = GetDirectionTo(aTarget);
        if (direction == Vector2.Zero)
            return false;
        SaveLayer();
        MoveToLayer(mGameManager.AuxLayer);
        var isSeen = SeesWithEye(aTarget, direction, -EyeAngle, aLayerMask) && SeesWithEye(aTarget, direction, EyeAngle, aLayerMask);
        RestoreToSavedLayer();
        return isSeen;
    }

    private bool SeesWithEye(LogicInGame target, Vector2 direction, float angle, int mask)
    {
        var aside = Vector2.Transform(direction, Matrix3x2.CreateRotation(angle)) * mRayHalfWidthForVisionRange;
        var eye = mPhysicsParent.Position + aside.ToVector3();
        var gaze = (target.GetGraphicsWorldPosition() - eye).ToVector2().NormalizedOrZero();
        return Physics.CastRay(eye, gaze.ToVector3(), mMaxVisionDistance, mask, out var hit)
            && hit.Object.GetComponentInParent<LogicInGame>() == target;
    }

    /// <summary>Zero outside its row and column; up on its own tile.</summary>
    private Vector2 GetDirectionTo(LogicInGame aLogic)
    {
        if (GetCurrentTile() is not { } own || aLogic.GetCurrentTile() is not { } other)
            return Vector2.Zero;
        return (other.mPosX - own.mPosX, other.mPosY - own.mPosY) switch
        {
            (0, var y) => new Vector2(0, y < 0 ? -1 : 1),
            (var x, 0) => new Vector2(Math.Sign(x), 0),
            _ => Vector2.Zero,
        };
    }

    private void EnterRoll()
    {
        mPath!.StartIgnoreCheckAdvanteNextNode();
        _fxRollStart?.Play();
        mTimeToPlayRollSound = RollSoundDelay;
        mTimeToNextDustAnimation = Time.Delta + 0.01f;
        SetSpeedFactor(mRollSpeed);
        mTargetTile = GetCurrentTile();
        if (mTarget != null)
        {
            mRollDir = GetDirectionTo(mTarget);
            mTargetTile = GetTargetRollTile();
        }
        mHeadway.Reset();
        _orbisBouncer.Setup(mPhysicsMovableGuided!, OnHit, () => SetNewState(To(LogicOrbisState.Stunt)));
    }

    private StatePair UpdateRoll()
    {
        mSprite.SetAnimation("FloorWalk", GetOrientation8(), SpriteNamesOrientationMode.XUpDown, this);
        if (FindVictim(sCrushed) is { } victim)
            LogicBabas.CreateDieBaba(this, victim);
        mTargetTile = GetTargetRollTile();
        if (_orbisBouncer.CanUpdate)
            _orbisBouncer.Update();
        else if (!RollOn())
            return To(LogicOrbisState.Stunt);
        RaiseDust();
        if (State == LogicOrbisState.Roll && mTimeToPlayRollSound > 0 && (mTimeToPlayRollSound -= Time.Delta) <= 0)
            _fxRoll?.Play();
        return currentState;
    }

    /// <summary>False where the roll ends with nothing to bounce off.</summary>
    private bool RollOn()
    {
        mPhysicsMovableGuided!.MoveByDirection(mRollDir.ToVector3());
        if (GetCurrentTile() is not { } tile || mTilemapModule.GetTile(tile, mRollDir) is not { } next)
            return false;
        if (GetDepthOfBounce(tile, next) is not { } depth)
            return tile != mTargetTile;
        _orbisBouncer.Start(next, tile, depth);
        return true;
    }

    /// <summary>How far it gets into the next tile before it hits; none when the way is free.</summary>
    private float? GetDepthOfBounce(Tile own, Tile next)
    {
        if (!next.IsWalkable())
            return -50;
        if (IsBlockedTile(next))
            return 0;
        if (OtherOrbisInTile(next) || OtherOrbisInTile(own))
            return -OrbisCollisionBouncer.HALF_TILE_DISTANCE;
        if (OtherOrbisInTile(mTilemapModule.GetTile(next, mRollDir)))
            return 10;
        return mHeadway.SecondsWithout(mPhysicsParent.Position.ToVector2(), mRollDir) > LongestPush
            ? -OrbisCollisionBouncer.HALF_TILE_DISTANCE
            : null;
    }

    /// <summary>The end of the line, which moves on when a door opens.</summary>
    private Tile? GetTargetRollTile()
    {
        if (mRollDir == Vector2.Zero)
            return mTargetTile;
        var end = mTargetTile;
        for (var steps = 0; steps < LongestRoll; steps++)
        {
            var next = mTilemapModule.GetTile(end, mRollDir);
            if (EndsLine(next))
                return end;
            end = next;
        }
        return GetCurrentTile();
    }

    private static bool EndsLine(Tile? tile) => tile is null || !tile.IsWalkable() || Zones.IsClosedDoorTileExceptEnergyDoor(tile);

    private static bool IsBlockedTile(Tile tile) => EndsLine(tile) || IsTerminalInTile(tile);

    private static bool IsTerminalInTile(Tile tile)
    {
        foreach (var terminal in Zones.AllTerminals)
        {
            if (terminal.IsEnabled() && terminal.GetCurrentTile() == tile)
                return true;
        }
        return false;
    }

    private bool OtherOrbisInTile(Tile? tile)
    {
        foreach (var other in _otherOrbis)
        {
            if (IsLiving(other) && tile is not null && other.GetCurrentTile() == tile)
                return true;
        }
        return false;
    }

    private void OnHit()
    {
        CreateBounceAhead(new Vector2(66, 44));
        mTimeToPlayRollSound = 0;
        _fxRoll?.Stop();
        _fxHit?.Play();
    }

    private void EnterStunt()
    {
        _fxStun?.Play();
        mSpriteSombra.SetAnimation(BigShadow);
        MoveToLayer(mGroundIdleLayer);
        mSprite.SetSize(mSpriteScaleFactor * new Vector2(196.92308f, 231.53847f));
        mSprite.SetAnimation("FloorStunt");
        mCurrentTime = 0;
        mStuntDistanceToTileCenter = GetPosition().ToVector2() - GetCurrentTile()?.GetTileCenterWorldPosition() ?? Vector2.Zero;
    }

    private StatePair UpdateStunt()
    {
        var left = mCurrentTime + Time.Delta >= mStuntTime ? 0 : 1 - mCurrentTime / mStuntTime;
        if (GetCurrentTile() is { } tile)
            MoveToPosition(tile.GetTileCenterWorldPosition() + mStuntDistanceToTileCenter * left, true, true);
        return (mCurrentTime += Time.Delta) >= mStuntTime ? To(LogicOrbisState.Wait) : currentState;
    }
}
