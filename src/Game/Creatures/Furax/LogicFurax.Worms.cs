using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A pack dares to bite a worm that is stuck, each from a tile of its own beside the last segment.
public partial class LogicFurax
{
    private const float RoomNeeded = 55;
    private const float LeanOverWorm = 80;
    private const float LeaningBaseCorrection = -30;
    private const float CloseEnoughToBite = 20;
    private const int LastFrameBeforeBite = 3;

    /// <summary>The tiles beside stuck worms, and who has booked them.</summary>
    public static readonly TileTable<LogicFurax> mVermisTailPositions = [];

    private List<LogicVermisTail> mLevelVermisTails = [];
    private Predicate<LogicVermisTail>? mCanBeBitten;
    private Tile? mVermisTailTile;
    private LogicVermisTail? mVermisTailToAttack;
    private bool mDoEndVermisAttackAnimation;
    private bool mHasSplashedThisBite;

    private void ResetWormBites()
    {
        ReleaseVermisTailTile();
        mVermisTailToAttack = null;
    }

    private void ReleaseVermisTailTile()
    {
        mVermisTailPositions.RemoveOwn(mVermisTailTile, this);
        mVermisTailTile = null;
    }

    private LogicInGame? ReserveBlockedVermisTail()
    {
        mCanBeBitten ??= tail => tail.IsBlocked() && tail.IsLastTail() && GetClosestFreeNearCharacterPosition(tail) is not null;
        if (Nearest(mLevelVermisTails, Approach.Direct, mCanBeBitten) is not { } nearest)
            return null;
        mVermisTailTile = GetClosestFreeNearCharacterPosition(nearest)!;
        mVermisTailPositions[mVermisTailTile] = this;
        return nearest;
    }

    private Tile? GetClosestFreeNearCharacterPosition(LogicInGame aTail)
    {
        // Neither of the two is in its own way.
        SaveLayer();
        aTail.SaveLayer();
        MoveToLayer(mGameManager.AuxLayer);
        aTail.MoveToLayer(mGameManager.AuxLayer);
        var (nearest, least) = ((Tile?)null, float.PositiveInfinity);
        foreach (var (x, y) in Sides.RightLeftUpDown)
        {
            if (mTilemapModule.GetTile(aTail.GetCurrentTile(), x, y) is not { } tile || !IsValidFreeVermisTile(tile))
                continue;
            var distance = Vector2.Distance(tile.GetTileCenterWorldPosition(), GetPosition().ToVector2());
            if (distance < least)
                (nearest, least) = (tile, distance);
        }
        RestoreToSavedLayer();
        aTail.RestoreToSavedLayer();
        return nearest;
    }

    private bool IsValidFreeVermisTile(Tile aNewTile)
    {
        var obstacles = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskFuraxBlockers
            | mGameManager.LayerMaskFuraxCoordinated | mGameManager.LayerMaskCharacters;
        return (mVermisTailPositions.At(aNewTile) ?? this) == this && aNewTile.IsWalkable()
            && !mGameManager.CheckSphere(aNewTile, aNewTile.GetTileCenterWorldPosition().ToVector3(), RoomNeeded, obstacles);
    }

    private bool HasCollidedWithBlockedVermisTailAndIsCoordinated()
    {
        if (State == LogicFuraxState.Chase && mVermisTailTile is not null && mVermisTailTile == GetCurrentTile() && !HasPathfind()
            && mCurrentChaseTarget is LogicVermisTail chased)
        {
            mVermisTailToAttack = chased;
            return true;
        }
        if (!mIsCoordinated || !HasCollidedWith(InGameType.VermisTail) || mLogicInGameCollided is not LogicVermisTail touched
            || !touched.IsBlocked())
        {
            return false;
        }
        mVermisTailToAttack = touched;
        return true;
    }

    private void EnterWormBite()
    {
        mDoEndVermisAttackAnimation = false;
        Halt();
        PlayFxAttack();
        var tail = mVermisTailToAttack!;
        if (GetCurrentTile() is { } own && tail.GetCurrentTile() is { } bitten)
        {
            if (mVermisTailTile != own)
                TakeOverVermisTailTile(own);
            var way = new Vector2(bitten.GetPos().x - own.GetPos().x, bitten.GetPos().y - own.GetPos().y);
            LungeTo(own.GetTileCenterWorldPosition() + (way.Y < 0 ? way * LeanOverWorm : Vector2.Zero));
            MoveCloserToDisplacementForAMomentPosition();
        }
        SetLookAtRotation(tail.GetPosition());
        if (GetOrientation8() == Orientation8.Down)
            SetGraphicsPositionParams(LeaningBaseCorrection, mGraphicsPositionParamsZ);
        GiveUpDoor();
        AttackVermis(tail);
    }

    private void TakeOverVermisTailTile(Tile own)
    {
        ReleaseVermisTailTile();
        mVermisTailPositions.At(own)?.SetNullVermisTile();
        mVermisTailPositions[mVermisTailTile = own] = this;
    }

    private StatePair UpdateWormBite()
    {
        MoveCloserToDisplacementForAMomentPosition();
        if (!mDoEndVermisAttackAnimation)
        {
            if (!mHasSplashedThisBite && mSprite.GetCurrentFrame() > LastFrameBeforeBite)
            {
                CreateBigBaba();
                mHasSplashedThisBite = true;
            }
            if (mSprite.IsAnimationDone())
                AttackVermis(mVermisTailToAttack!);
        }
        else if (HasPathfind())
        {
            WalkThroughWorm();
        }
        else
        {
            SetIdleAnimation();
            return BackToIdle(wasTransformed: true);
        }
        return HasToEscapeFromVermis() ? To(LogicFuraxState.Escape) : currentState;
    }

    private void AttackVermis(LogicVermisTail tail)
    {
        if (!tail.TakeFuraxAttack(this, OwnPath))
        {
            PlayAttackOrRoar();
            SetAttackAnimation();
            mHasSplashedThisBite = false;
            mDoEndVermisAttackAnimation = tail.IsDead();
            return;
        }
        // The last bite: the worm bursts segment by segment, and has laid the way along its body.
        if (!tail.IsDead())
            tail.KillByMultiExplosion(OwnPath, this);
        MoveToLayer(mGameManager.AuxLayer);
        mDoEndVermisAttackAnimation = true;
        if (NextTile is { } next && next == GetCurrentTile())
            OwnPath.RemoveTileAt(0);
        WalkThroughWorm();
    }

    private void WalkThroughWorm()
    {
        SetWalkAnimation();
        ProcessPathfind();
    }

    private void MoveCloserToDisplacementForAMomentPosition()
    {
        if (mReachedDisplacementForAMoment)
            return;
        var place = GetPosition().ToVector2();
        var way = mDisplacementForAMomentPosition - place;
        mReachedDisplacementForAMoment = way.Length() <= CloseEnoughToBite;
        MoveToPosition(place + (mReachedDisplacementForAMoment ? way : way.NormalizedOrZero() * LungeSpeed * Time.Delta), true, false);
    }
}
