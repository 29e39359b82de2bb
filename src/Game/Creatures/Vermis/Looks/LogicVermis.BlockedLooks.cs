using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.Orientation8;

namespace NightShift.Game;

// A head that has stopped: it struggles, bites or kisses.
public partial class LogicVermis
{
    private const float Shake = 4;
    private const float KissTolerance = 25;

    /// <summary>Where the picture of two fused heads lies when this one faces left and the other up.</summary>
    public Vector2 mFusionOffsetLeftUp = new(-82, 101);

    /// <summary>The same when the other faces down.</summary>
    public Vector2 mFusionOffsetLeftDown = new(-82, 101);

    private GraphicsSprite mSpriteLove = null!;
    private GraphicsTileSync mSpriteLoveTileSync = null!;

    /// <summary>The neck bends, and the body comes from below.</summary>
    private bool IsNeckRising => GetTailIsDoingTurn(0) && GetTailOrientation(1) == Up;

    private void ShowBlock(VermisBlockedReason reason)
    {
        switch (reason)
        {
            case VermisBlockedReason.Attack when !mIsFinalBoss:
                SetAttackAnimation(0);
                return;
            case VermisBlockedReason.Attack or VermisBlockedReason.UltorInFront or VermisBlockedReason.DieByParvus:
            case VermisBlockedReason.Fusion when mHasSetFusionAnimation:
                return;
        }
        SetBlockedAnimation();
        mIsReadyForFusionAnimation |= reason == VermisBlockedReason.Fusion;
        mFxBlocked?.Play();
    }

    private void ShowCalmBlock()
    {
        if (!IsDoingFusion() || !mHasSetFusionAnimation)
        {
            SetBlockedAnimation();
            mIsReadyForFusionAnimation |= IsDoingFusion();
        }
        SetNextAnimation(0);
        SetNextTailsAnimations(0);
        PauseTailsAnimations();
    }

    /// <summary>An angry worm calms down first.</summary>
    public void SetBlockedAnimation()
    {
        if (mTransformState is TransformState.Transformed or TransformState.UnTransform)
        {
            mHasToUntransformWhileBlocked |= !(mIsGiantVermis && mIsFinalBoss);
            return;
        }
        Next.SetLayout(VermisNextAnimationInfo.WalkSize);
        Next.mPositionType = VermisTailZOrder.OverTorax;
        if (IsSideways(GetOrientation8()))
            LayOutBlockedSideways();
        ShowStanding("Blocked", 0);
        UpdateBasePositionCorrection();
    }

    private void LayOutBlockedSideways()
    {
        if (IsNeckRising)
        {
            Next.SetLayout(new Vector2(224.29f, 286.176f), 0, -18);
            Next.mPositionType = VermisTailZOrder.BlockedAndDown;
        }
        else if (GetTailIsDoingTurn(0))
        {
            Next.SetLayout(new Vector2(224.29f, 277.48f), 0, GetTailOrientation(1) == Down ? 10.5f : 0);
        }
        else if (mBlockReason is VermisBlockedReason.Wall or VermisBlockedReason.Door && GetCurrentTile() is { } tile)
        {
            var drift = MathF.Abs(GetPosition().Y - tile.GetTileCenterWorldPosition().Y);
            Next.mSpriteOffset.Y = mTileZoneController.IsClosedDoorTile(mTilemapModule.GetTile(tile, Down)) ? drift : -drift;
        }
    }

    public void SetAttackAnimation(float aSkipTime)
    {
        switch (GetOrientation8())
        {
            case Up: Next.SetLayout(VermisNextAnimationInfo.WalkSize, 0, GetTailIsDoingTurn(0) ? 55 : 0); break;
            case Down: Next.SetLayout(new Vector2(224.29f, 277.48f)); break;
            default: Next.SetLayout(new Vector2(224.29f, 313), 0, 15); break;
        }
        Next.mPositionType = VermisTailZOrder.Floor;
        ShowStanding("Attack", aSkipTime);
    }

    private void ShowStanding(string name, float skipTime, SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.XUpDown)
    {
        Next.SetStraight(name, GetTailOrientation(0), mode);
        Next.mUseCustomSizes = false;
        SetNextAnimation(skipTime);
    }

    /// <summary>A head that leans on a door below it must not hang into the open doorway.</summary>
    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType is not (InGameType.Door or InGameType.SystemDoor) || !aIsOpen || IsDead() || Next.mAnimationName != "Blocked"
            || mTilemapModule.GetTile(GetCurrentTile(), Down) != aTile)
        {
            return;
        }
        SetWalkAnimation();
        SetNextAnimation(0);
    }

    private void ShowStruggle()
    {
        var shown = mSprite.GetCurrentAnimation();
        var isPushing = shown.Contains("Blocked");
        if (isPushing)
        {
            var push = Shake * (float)Math.Abs(Math.Sin(3 * Time.SinceStart));
            mSprite.Transform.LocalPosition = GetOrientation8() switch
            {
                Up => new Vector3(0, push, 0),
                Down => new Vector3(0, -push, 0),
                Right => new Vector3(-push, 0, 0),
                Left => new Vector3(push, 0, 0),
                _ => mSprite.Transform.LocalPosition,
            };
        }
        if (isPushing || shown.Contains("Fusion") || Next.mAnimationName == Hidden)
            UnPauseNonTurnTails();
    }

    /// <summary>The straight segments of a stuck worm tread on the spot.</summary>
    public void UnPauseNonTurnTails()
    {
        foreach (var tail in mVermisTails)
        {
            if (tail.IsDoingTurn() || tail.IsDead())
                continue;
            if (tail.IsAnimationPaused())
                tail.ResumeAnimation();
            if (!tail.IsAnimationDone())
                continue;
            tail.SetHalfSlowFactorForNextAnimation();
            tail.SetNextTailAnimation(0);
        }
    }

    public void SetFusionAnimation()
    {
        if (mVermisToFusionWith is not { } partner)
            return;
        mHasSetFusionAnimation = true;
        SetCurrentVermisTilesBlockedForClickAndWalk();
        // In a tunnel they may stop a tile apart. Then each keeps its own head, and pines.
        if (IsUpright(GetOrientation8()) ? partner.CanKiss(this) : CanKiss(partner))
            ShowKiss(partner);
        if (!mSpriteLove.IsEnabled())
        {
            ShowHeart();
            if (GetVermisInLoveFrame() == partner.GetVermisInLoveFrame())
                mSpriteLove.SetCurrentFrame((GetVermisInLoveFrame() + 2) % 3);
        }
        if (mFxLove != null && !mFxLove.IsPlaying())
            mFxLove.Play();
    }

    /// <summary>The partner's neck is where the picture of both heads has it, or nearer.</summary>
    private bool CanKiss(LogicVermis partner)
    {
        var (way, partnerWay) = (GetDirectionByOrientation(GetOrientation()), GetDirectionByOrientation(partner.GetOrientation()));
        var miss = (partner.GetPosition() - GetPosition() - (way - partnerWay) * TileMapElement.TileSize / 2) with { Z = 0 };
        return (miss - partnerWay * MathF.Max(0, Vector3.Dot(miss, partnerWay))).Length() < KissTolerance;
    }

    // One picture shows both heads: that of the left or lower worm, or round a corner that of the sideways one.
    private void ShowKiss(LogicVermis partner)
    {
        var (facing, partnerFacing) = (GetOrientation8(), partner.GetOrientation8());
        var isCorner = IsSideways(facing) && IsUpright(partnerFacing);
        var name = Next.mAnimationName = LayOutFusion(facing, partnerFacing, partner.GetPosition() - GetPosition());
        SetFusionAnimationSpriteOffset(facing);
        ShowStanding(name, 0, isCorner ? SpriteNamesOrientationMode.NoInfixButOrientate : SpriteNamesOrientationMode.XUpDown);
        if (name == "Fusion" && IsUpright(facing) && GetTailIsDoingTurn(0))
            mSprite.Truncate(0.25f, OrientationBasic.Down);
    }

    private string LayOutFusion(Orientation8 facing, Orientation8 partnerFacing, Vector3 toPartner)
    {
        if (IsTurnDirections(facing, partnerFacing))
        {
            if (IsUpright(facing))
                return Hidden;
            Next.mSpriteSize = new Vector2(348.46155f, 346.9231f);
            return partnerFacing == Up ? "FusionRightDown" : "FusionRightUp";
        }
        var isShown = (IsUpright(facing) ? toPartner.Y : toPartner.X) > 0;
        Next.mPositionType = IsUpright(facing) || (isShown && IsNeckRising) ? VermisTailZOrder.Normal : VermisTailZOrder.OverTorax;
        if (!isShown)
            return Hidden;
        Next.mSpriteSize = IsUpright(facing) ? new Vector2(194.61539f, 346.9231f)
            : IsNeckRising ? new Vector2(373.07693f, 242.30771f)
            : new Vector2(378.46155f, 245.38463f);
        return "Fusion";
    }

    public void SetFusionAnimationSpriteOffset(Orientation8 aOrientation)
    {
        var sideways = Next.mAnimationName != Hidden && IsNeckRising ? new Vector2(76, -2) : new Vector2(84, 1);
        Next.mSpriteOffset = ((aOrientation, mVermisToFusionWith?.GetOrientation8()) switch
        {
            (Up or Down, _) => new Vector2(-1, 73.5f),
            (Right, Up) => new Vector2(82, -75),
            (Right, Down) => new Vector2(82, 101),
            (Right, Left or Right) => sideways,
            (Left, Up) => mGameManager.GetCurrentLevelName() == "NivellSubstitut4" ? new Vector2(82, -75) : mFusionOffsetLeftUp,
            (Left, Down) => mFusionOffsetLeftDown,
            (Left, Left or Right) => sideways with { X = -sideways.X },
            _ => Next.mSpriteOffset.ToVector2(),
        }).ToVector3();
    }

    /// <summary>They take turns: each pass is the last one the other way round.</summary>
    public void UpdateFusionAnimation()
    {
        if (!mSprite.IsAnimationDone() || Next.mAnimationName == Hidden)
            return;
        Next.mAnimationOrientation8 = GetReverseOrientation(Next.mAnimationOrientation8);
        SetFusionAnimationSpriteOffset(Next.mAnimationOrientation8);
        SetNextAnimation(0);
    }

    public int GetVermisInLoveFrame() => mSpriteLove.GetCurrentFrame();

    private void ResetHeart()
    {
        mSpriteLove.SetOffset(new Vector3(48, 148, 0));
        mSpriteLove.SetAnimation("Idle");
        mSpriteLove.Disable();
        mSpriteLoveTileSync.UpdateGraphicsSync();
    }

    private void ShowHeart()
    {
        if (mSpriteLove.IsEnabled())
            return;
        mSpriteLove.Enable();
        mSpriteLove.SetAnimation("Idle");
        mSpriteLove.SetRandomFrame();
    }

    // It leans towards the middle of the screen.
    private void PlaceHeart()
    {
        if (!mSpriteLove.IsEnabled())
            return;
        var lean = (mHudManager.GetHudCenter() - GetPosition().ToVector2()) / mHudManager.GetHudHalfSize() * 55;
        WormPiece.MoveKeepingDepth(mSpriteLove.Transform, GetPosition().ToVector2() + lean);
    }
}
