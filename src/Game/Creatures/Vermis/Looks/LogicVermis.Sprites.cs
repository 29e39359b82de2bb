/*
 * Puts the head's animation record on screen and keeps the head sorted against its body.
 * FindSprites has to run first, since it creates the piece and looks up the sprites that the other
 * methods use. The record is filled through Next, then SetNextAnimation loads it, picks the
 * animation name for the current transform state and starts it on the sprite, and in a bite on the
 * copy over the victim too. Depth goes through SetVermisTailZOrder, which stores an order and has
 * it turned into a sorting correction, and the effect sprites are placed again after that.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The head's sprites: applying a record, and their depth.
public partial class LogicVermis
{
    /// <summary>The name of a record that hides the head.</summary>
    private const string Hidden = "Disable";

    /// <summary>Turning sprites go from stop to stop, as their frames are drawn; otherwise they stay on one tile.</summary>
    public bool mUsesTurnStopPositionPerFrame;

    /// <summary>How far behind its row a head is sorted that comes out of a bend or walks down.</summary>
    public float mNormalPositionCorrection = 66;

    private WormPiece mPiece = null!;
    private GraphicsSprite mSprite = null!;

    /// <summary>In a bite, the head once more: over its victim.</summary>
    private GraphicsSprite mSpriteOver = null!;

    private GraphicsTileSync mSpriteOverTileSync = null!;
    private Renderer? mVermisConfusedSprite;
    private bool mNeedsToSetWalkAnimationAfterTransform;

    /// <summary>
    /// A reference into the piece, so writing to Next changes the piece's own record and not a
    /// copy.
    /// </summary>
    private ref VermisNextAnimationInfo Next => ref mPiece.mNextAnimationInfo;

    public bool IsTruncated() => mPiece.IsTruncated();

    private void FindSprites()
    {
        // The flag is copied once here, so a later change to the head's field does not reach the
        // piece by itself.
        mPiece = new WormPiece(this, Part<GraphicsSprite>, Part<GraphicsTileSync>)
        {
            mUsesTurnStopPositionPerFrame = mUsesTurnStopPositionPerFrame,
        };
        mSprite = mPiece.mSprite;
        (mSpriteOver, mSpriteOverTileSync) = FindSprite("GraphicsParentOver");
        (mSpriteLove, mSpriteLoveTileSync) = FindSprite("GraphicsParentLove");
        (mWaveGraphics, mWaveTileSync) = FindSprite("GraphicsParentWave");
        (mWaveTargetGraphics, mWaveTargetTileSync) = FindSprite("GraphicsParentWaveTarget");
        mVermisConfusedSprite = OptionalPart<Renderer>("GraphicsParent/GraphicsScaler/UnderPulsarEffect");
    }

    private (GraphicsSprite, GraphicsTileSync) FindSprite(string parent)
    {
        var (sprite, sync) = (Part<GraphicsSprite>($"{parent}/GraphicsScaler/Graphics"), Part<GraphicsTileSync>(parent));
        sync.Initialize();
        return (sprite, sync);
    }

    private void HideConfusion()
    {
        if (mVermisConfusedSprite != null)
            mVermisConfusedSprite.Enabled = false;
    }

    /// <summary>Shows the head's record, from that many seconds into it.</summary>
    public void SetNextAnimation(float aSkipTime)
    {
        var isAttack = Next.mAnimationName == "Attack";
        if (!mSprite.IsEnabled())
            mSprite.Enable();
        // The copy over the victim belongs to the bite, so the next record of another kind takes
        // it away.
        if (!isAttack && mSpriteOver.IsEnabled())
            mSpriteOver.Disable();
        mOffsetProgressesToZero = Next.mOffsetProgressesToZero;
        mPiece.Load();
        mSprite.Transform.LocalPosition = Vector3.Zero;
        // A record that blocks movement, as a turn does, leaves the depth as it is at this point.
        if (!Next.mBlockMovement)
            SetVermisTailZOrder(mPiece.mCurrentZOrder);
        // This runs before the check for a hidden head, so the flag that ShowSecondHalf reads is
        // renewed for a hiding record as well.
        var name = GetAnimationDependingOnCurrentTransformState(Next.mAnimationName, out mNeedsToSetWalkAnimationAfterTransform);
        if (Next.mAnimationName == Hidden)
        {
            mSprite.Disable();
            return;
        }
        if (isAttack)
        {
            mFxAttack?.Play();
            mSpriteOver.Enable();
            mPiece.Prepare(mSpriteOver);
            SetSpriteAnimationTime(mSpriteOver, name, Next.mAnimationOrientation8, false, false, 1);
            mPiece.Start(mSpriteOver, name);
        }
        SetSpriteAnimationTime(mSprite, name, Next.mAnimationOrientation8, false, false, 1);
        mPiece.Play(name, aSkipTime);
        ShowTransformSpriteIfNeeded();
        // ShowSecondHalf sets this to false after it has called here. In the other order the flag
        // would stay true, and EndTurnIfOver would never close the turn.
        mHasSetWalkAnimationAfterTurnWithoutTwoParts = true;
    }

    public void SetNextTailsAnimations(float aSkipTime)
    {
        foreach (var tail in mVermisTails)
            tail.SetNextTailAnimation(aSkipTime);
    }

    public void SetVermisTailZOrder(VermisTailZOrder aOrder)
    {
        mPiece.SetZOrder(aOrder);
        UpdateBasePositionCorrection();
    }

    public void UpdateBasePositionCorrection()
    {
        if (IsInsideVoid())
            return;
        // The switch is evaluated before the sum, so the row's correction is added to whichever
        // case matches. Lower results are nearer to the viewer: with a row correction of 10,
        // OverTorax gives -152 and lies in front of Over with -110.
        mPiece.mSync.BasePositionCorrectionGraphics = mPiece.RowCorrection + mPiece.mCurrentZOrder switch
        {
            VermisTailZOrder.Normal => mNormalPositionCorrection,
            VermisTailZOrder.Over => -120,
            VermisTailZOrder.OverNormalButUnderTurn => -140,
            VermisTailZOrder.OverTorax => -162,
            VermisTailZOrder.HeadIsOverNext => -326,
            VermisTailZOrder.BlockedAndDown => -3,
            _ => 66,
        };
        // The copy over the victim ignores the current order and takes the same -326 as
        // HeadIsOverNext.
        mSpriteOverTileSync.BasePositionCorrectionGraphics = mPiece.RowCorrection - 326;
        mPiece.mSync.UpdateGraphicsSync();
        UpdateTransformForTransformSprite();
    }

    public void UpdateYToCalculateBPC() => mPiece.PlaceSprite();

    /// <summary>Of two segments in one row, the one nearer to the head is on top.</summary>
    public void UpdateVermisTailsZ()
    {
        // The first segment gets 0.01, the second 0.02 and so on, so that a larger Z lies further
        // back.
        for (var i = 0; i < mVermisTails.Count; i++)
        {
            var sprite = mVermisTails[i].GetGraphicsSpriteTransform();
            sprite.LocalPosition = sprite.LocalPosition with { Z = (i + 1) * 0.01f };
        }
    }

    public void UpdateSpriteOverPosition()
    {
        // A disabled copy is not moved, and it is sorted again after each move because its place
        // has changed.
        if (!mSpriteOver.IsEnabled())
            return;
        mSpriteOverTileSync.Transform.Position = mGraphicsParent.Position;
        mSpriteOverTileSync.UpdateGraphicsSync();
    }

    /// <summary>
    /// Effects have to stay in front of the head in whatever order it has: -386 is 60 nearer than
    /// HeadIsOverNext with its -326, and -231 is nearer than OverTorax with its -162.
    /// </summary>
    public float GetTransformSpriteBasePositionCorrection() => mPiece.RowCorrection
        + (Next.mAnimationName == Hidden ? -550 : mPiece.mCurrentZOrder == VermisTailZOrder.HeadIsOverNext ? -386 : -231);

    /// <summary>Sorts something just in front of the head.</summary>
    public float GetBasePositionCorrectionForFlame() => GetTransformSpriteBasePositionCorrection();

    public void UpdateTransformForTransformSprite()
    {
        var position = GetPosition();
        // A tiny depth taken from the place separates effects that share a correction. At X 100
        // and Y 200 it is 0.001 + 0.0002 = 0.0012.
        var z = 0.000001f * position.Y + 0.00001f * position.X;
        if (mPiece.mDoingDienteAnimation)
            mPiece.PlaceEffects(0, z, GetTransformSpriteBasePositionCorrection() - 130);
        else if (mPiece.Cloud.IsEnabled())
            mPiece.PlaceEffects(-10, z, GetTransformSpriteBasePositionCorrection());
    }
}
