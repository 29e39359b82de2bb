using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Choosing a human, running after him, and judging whether the tongue would reach.
public partial class LogicBestiola
{
    /// <summary>Tiles of way at which it notices a human.</summary>
    public int mIDLEChaseTileDistance = 5;

    /// <summary>Tiles of way at which it loses the one it is after.</summary>
    public int mCHASEChaseTileDistance = 10;

    /// <summary>Tiles at which it shoots.</summary>
    public int mJumpAttackTileDistance = 3;

    public float mChaseSpeed = 0.6f;

    /// <summary>How far the human may stand beside the line of the shot.</summary>
    public float mJumpStartMarginFromTileCenter = 10;

    /// <summary>In a line-up it shoots only straight ahead, unless the human is as near as this.</summary>
    public float mMaxDistanceToKillOnLineUpAnyDirection = 168;

    /// <summary>It does not chase along a way that burns.</summary>
    public bool mCheckPathContainsFlame;

    /// <summary>A door that shuts on its way does not end the chase at once.</summary>
    public bool mIgnoreDoorsClosedOnChase;

    /// <summary>Bodies nudge each other, so nobody stands on a line exactly.</summary>
    private const float Nudge = 0.5f;

    private static readonly InGameType[] sHumans = [InGameType.Vavove, InGameType.Fire, InGameType.Soldier, InGameType.RandomGuy];

    private NearestByPath mTargets = null!;
    private KM_Path mPathToTarget = null!;
    private LogicInGame? mHumanToChase, mLastHumanToChase;
    private int mJumpLayerMask;
    private bool mCanJumpChase, mHasToJumpAfterTransform;
    private Vector2 mJumpDirection;

    public bool IsFollowing(LogicInGame aLogicInGame) => mHumanToChase != null && mHumanToChase == aLogicInGame && IsChaseOrJumpState();

    /// <summary>Whoever is inside an elevator does not count, nor who has got out: it hunts from memory too.</summary>
    private static bool IsHuman([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicInGame? thing) =>
        thing != null && Array.IndexOf(sHumans, thing.mType) >= 0 && thing is not LogicVavove { IsSafeInExit: true }
        && (thing as LogicVavove)?.IsInsideElevator() != true;

    private static bool IsLivingHuman(LogicInGame thing) => IsHuman(thing) && IsLiving(thing);

    private static bool Burns(Tile? tile) => LogicFlame.sFlameInstances.At(tile)?.IsFlameEnd() == false;

    private static bool IsDuct(Tile? tile) => tile is { mSpecialTileOptions: SpecialTileOptions.VentilationTile };

    private void InitializeHunting()
    {
        mJumpLayerMask = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharacters | mGameManager.LayerMaskVavove;
        mPathToTarget = NewPath(this, ignoresFacing: true);
        mTargets = new NearestByPath(this, FillPosibleTargets, IsLivingHuman, SearchHuman)
        {
            WinsTies = human => human == mHumanToChase,
            PassEnded = TakeNearestHuman,
        };
        Prepare(mTargets.Probe, ignoresFacing: true);
        Prepare(mTargets.Shortest, ignoresFacing: true);
    }

    private void ResetHunting()
    {
        mHumanToChase = mLastHumanToChase = null;
        mCanJumpChase = false;
        mTargets.ResetLevel();
        mPathToTarget.ResetLevel();
    }

    private bool CanChaseHuman()
    {
        mTargets.Step();
        return HasWayToHuman() && !(mCheckPathContainsFlame && PathContainsFlame());
    }

    private bool HasWayToHuman() =>
        mHumanToChase != null && mPathToTarget.HasNonIntermediatePathfind() && mIterationsToWaitBeforeCanChaseHuman == 0;

    private bool PathContainsFlame() => mPathToTarget.GetTilesPath().Exists(Burns);

    private void FillPosibleTargets(List<LogicInGame> targets)
    {
        AddDetected(targets, IsLivingHuman);
        if (mHumanToChase != null && !targets.Contains(mHumanToChase))
            targets.Add(mHumanToChase);
    }

    private void SearchHuman(KM_Path probe, LogicInGame human)
    {
        var isChased = IsChaseOrJumpState() && (human == mLastHumanToChase || human == mHumanToChase);
        probe.SetMaxTileLength(isChased ? mCHASEChaseTileDistance : mIDLEChaseTileDistance);
        probe.FindPathfind(human.GetGraphicsWorldPosition());
    }

    private void TakeNearestHuman()
    {
        mCanJumpChase = false;
        mLastHumanToChase = mHumanToChase;
        if (!mTargets.Shortest.HasNonIntermediatePathfind())
        {
            mHumanToChase = null;
            mPathToTarget.StopPathfind();
            return;
        }
        mHumanToChase = mTargets.Nearest;
        mPathToTarget.ClonePath(mTargets.Shortest);
        mCanJumpChase = mHumanToChase != null && CanJumpChase(mHumanToChase, mTargets.Shortest);
        // A jump that is under way keeps its direction.
        if (mCanJumpChase && State is not (LogicBestiolaState.JumpStart or LogicBestiolaState.JumpEnd or LogicBestiolaState.JumpStunt))
            mJumpDirection = GetJumpDirection(mHumanToChase!);
        if (State == LogicBestiolaState.Chase && mIterationsToWaitBeforeCanChaseHuman == 0)
            mPath!.ClonePath(mPathToTarget);
    }

    private bool CanJumpChase(LogicInGame human, KM_Path way)
    {
        var direction = GetJumpDirection(human);
        if (way.GetPathTileLength() > mJumpAttackTileDistance || !IsOnCenterOfJumpTile(this, direction, Nudge)
            || !IsOnCenterOfJumpTile(human, direction, mJumpStartMarginFromTileCenter) || way.GetEndTile() != human.GetCurrentTile()
            || !CanTraceRay(human, direction))
            return false;
        foreach (var tile in way.GetTilesPath())
        {
            if (sClaims.OtherOn(tile, this) is not null || IsDuct(tile))
                return false;
        }
        var toHuman = human.GetPosition().ToVector2() - Place;
        return !IsLineUpState() || toHuman.Length() <= mMaxDistanceToKillOnLineUpAnyDirection || IsRightOrientationToJumpOnLineUp(toHuman);
    }

    private Vector2 GetJumpDirection(LogicInGame human)
    {
        if (GetCurrentTile() is not { } own || human.GetCurrentTile() is not { } other)
            return Vector2.Zero;
        var way = own == other ? human.GetPosition().ToVector2() - Place : other.GetTileCenterWorldPosition() - own.GetTileCenterWorldPosition();
        return way.Y != 0 ? new Vector2(0, MathF.Sign(way.Y)) : new Vector2(MathF.Sign(way.X), 0);
    }

    private static bool IsOnCenterOfJumpTile(LogicInGame aLogic, Vector2 direction, float aMargin)
    {
        if (direction == Vector2.Zero || aLogic.GetCurrentTile() is not { } tile)
            return false;
        var off = Vector2.Abs(aLogic.GetPosition().ToVector2() - tile.GetTileCenterWorldPosition());
        return (direction.X == 0 ? off.X : off.Y) <= aMargin;
    }

    private bool IsRightOrientationToJumpOnLineUp(Vector2 toHuman) => GetOrientation8() switch
    {
        Orientation8.Default => false,
        Orientation8.Right => toHuman.X >= 0 && MathF.Abs(toHuman.Y) <= Nudge,
        Orientation8.Left => toHuman.X <= 0 && MathF.Abs(toHuman.Y) <= Nudge,
        _ => (IsLookingAtUp() ? toHuman.Y >= 0 : toHuman.Y <= 0) && MathF.Abs(toHuman.X) <= Nudge,
    };

    /// <summary>No wall and nobody else is in between.</summary>
    private bool CanTraceRay(LogicInGame human, Vector2 direction)
    {
        MoveToLayer(mGameManager.AuxLayer);
        var reach = mGameManager.GetTileXSize() * mJumpAttackTileDistance;
        var hits = Physics.CastRay(mPhysicsParent.Position, direction.ToVector3(), reach, mJumpLayerMask, out var hit);
        RestoreToOriginalLayer();
        return hits && hit.Object.GetComponentInParent<LogicInGame>() == human;
    }

    private bool HasCollidedWithHuman()
    {
        if (FindTouched(sHumans) is not { } human || !IsHuman(human))
            return false;
        mObstacleCollided = human;
        return true;
    }

    private void UpdateLookAtWithJumpDirection()
    {
        if (mJumpDirection.X != 0)
            SetRotation(mJumpDirection.X > 0 ? Orientation8.Right : Orientation8.Left);
        else if (mJumpDirection.Y != 0)
            SetRotation(mJumpDirection.Y > 0 ? Orientation8.Up : Orientation8.Down);
    }

    private void EnterTransformToChase()
    {
        mFxTransform?.Play();
        mCreatedBigBaba = false;
        mGameManager.ForceHudEffect();
        mHasToJumpAfterTransform = mCanJumpChase;
        SetTransformToChaseAnimation();
        StartBabasAnimation();
        mTargets.DropPass();
        mTargets.Probe.StopPathfind();
    }

    /// <summary>Once it has had a clear shot it takes it, wherever the human has gone since.</summary>
    private StatePair UpdateTransformToChase()
    {
        UpdateTransformDrool();
        if (mCanJumpChase)
        {
            mHasToJumpAfterTransform = true;
            UpdateLookAtWithJumpDirection();
        }
        if (!mSprite.IsAnimationDone())
            return currentState;
        return To(mHasToJumpAfterTransform ? LogicBestiolaState.JumpStart : LogicBestiolaState.Chase);
    }

    private void EnterChase()
    {
        StartSteps();
        if (HasWayToHuman())
            mPath!.ClonePath(mPathToTarget);
        SetSpeedFactor(mChaseSpeed);
        SetChaseAnimation();
    }

    private StatePair UpdateChase(bool flees, bool chases)
    {
        SetChaseAnimation();
        if (IsInsideGas())
        {
            SettleHere();
            return To(LogicBestiolaState.FindSafeZoneIdle);
        }
        if (flees)
            return To(LogicBestiolaState.TransformToIdle);
        if (chases)
        {
            if (!HasNonIntermediatePathfind())
                return currentState;
            if (HasCollidedWithHuman())
                return To(LogicBestiolaState.Attack);
            if (mCanJumpChase)
                return To(LogicBestiolaState.JumpStart);
            if (ProcessPathfindOrWait(true, false))
                return currentState;
        }
        SettleHere();
        return GiveUpChase();
    }

    private StatePair GiveUpChase()
    {
        mPath!.SetMaxTileLength(-1);
        mHumanToChase = null;
        mPathToTarget.StopPathfind();
        return To(LogicBestiolaState.TransformToIdle);
    }
}
