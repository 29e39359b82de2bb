/*
 * Shows a segment's animation record and keeps its sprite in place and in depth.
 * SetNextTailAnimation cuts the front if that was requested, loads the record, sets the depth, and
 * plays the animation that fits the head's transform state. UpdatePositionOnHeadLateUpdate places
 * the sprite and sorts it again, which also moves the effects on it. A segment inside a void is
 * left out of placing and sorting.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A segment's sprite: applying a record, and its depth.
public partial class LogicVermisTail
{
    /// <summary>
    /// Holds the loop direction of the record last shown, because Next may be refilled before the
    /// following one is.
    /// </summary>
    private bool mIsReversedFrame;

    /// <summary>The head is turning just ahead: the next walk is cut short at its front.</summary>
    private bool mNextAnimationIsTruncateAnimation;

    public bool IsTruncated() => mPiece.IsTruncated();

    public bool IsAnimationDone() => mPiece.mSprite.IsAnimationDone();

    public int GetFrame() => mPiece.mSprite.GetCurrentFrame();

    public bool CanFinishTurn() => true;

    public Vector2 GetCurrentOffset() => Next.mSpriteOffset.ToVector2();

    public Transform GetGraphicsSpriteTransform() => mPiece.mSprite.Transform;

    public void ResetTurnStopPositionNumber() => mPiece.mCurrentTurnStopPositionNumber = 0;

    public void SetUsesTurnStopPositionPerFrame(bool aUses) => mPiece.mUsesTurnStopPositionPerFrame = aUses;

    public void NextAnimationIsHalf() => mNextAnimationIsTruncateAnimation = true;

    /// <summary>
    /// Holds for one animation, as SetNextTailAnimation sets the factor back to 1 when it is done.
    /// </summary>
    public void SetHalfSlowFactorForNextAnimation() => Next.mSlowFactor = 2;

    /// <summary>Shows the segment's record, from that many seconds into it.</summary>
    public void SetNextTailAnimation(float aSkipTime)
    {
        // The cut is made before the record is loaded and applies to upright segments. A sideways
        // segment drops the request unused, since the flag is cleared either way.
        if (mNextAnimationIsTruncateAnimation && LogicVermis.IsUpright(GetOrientation8()))
            CutFront(GetOrientation8() == Orientation8.Up);
        mNextAnimationIsTruncateAnimation = false;
        mIsReversedFrame = Next.mLoopReversed;
        mPiece.Load();
        if (!Next.mBlockMovement)
            SetVermisTailZOrder(mPiece.mCurrentZOrder);
        var name = GetAnimationDependingOnCurrentTransformState(Next.mAnimationName);
        // The animation's time is set before Play, and the slow factor is still needed here, so it
        // is reset at the very end.
        Head.SetSpriteAnimationTime(mPiece.mSprite, name, Next.mAnimationOrientation8, true, mIsLastTail, Next.mSlowFactor);
        mPiece.Play(name, aSkipTime);
        ShowTransformSpriteIfNeeded();
        Next.mSlowFactor = 1;
    }

    private void CutFront(bool isUp)
    {
        var side = isUp ? OrientationBasic.Up : OrientationBasic.Down;
        var share = isUp ? 0.28f : 0.2f;
        // In the two steady states one amount follows a zero, for example 0.335 for Normal going
        // up and 0.22 going down. While the worm is changing, the first three amounts are 0 and
        // the last two take the share: 0, 0, 0, 0.28, 0.28 going up.
        switch (Head.GetTransformState())
        {
            case TransformState.Normal: mPiece.ForceTruncate(side, 0, isUp ? 0.335f : 0.22f); break;
            case TransformState.Transformed: mPiece.ForceTruncate(side, 0, share); break;
            default: mPiece.ForceTruncate(side, 0, 0, 0, share, share); break;
        }
    }

    public string GetAnimationDependingOnCurrentTransformState(string aAnimation)
    {
        // The void has one name for every state. While the worm is changing, WalkB borrows the
        // animation of Walk, and other names get the state's prefix.
        var form = Head.GetTransformState();
        return aAnimation switch
        {
            "Void" => aAnimation,
            "WalkB" when form is TransformState.Transform or TransformState.UnTransform =>
                LogicVermis.GetAnimationTransformPrefix(form, "Walk"),
            _ => LogicVermis.GetAnimationTransformPrefix(form, aAnimation),
        };
    }

    public void SetVoidAnimation()
    {
        Head.CreateBabaForTransformTail(mTailPosition);
        Next.SetVoid();
        SetNextTailAnimation(0);
    }

    public void SetInitialPositionsReference()
    {
        // Takes the reference again with the displacement the piece already has, then places the
        // sprite at once so that it does not wait for the next update.
        mPiece.TakeYReference(mPiece.mCurrentYReferenceForTurnDisplacement);
        UpdatePositionOnHeadLateUpdate();
    }

    public void UpdatePositionOnHeadLateUpdate()
    {
        if (IsInsideVoid())
            return;
        mPiece.PlaceSprite();
        UpdateBasePositionCorrection();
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
        // The row's correction is added inside each case because the last case keeps the present
        // value, which already contains it. Added outside, it would grow with each call for an
        // order not listed here, such as BlockedAndDown.
        mPiece.mSync.BasePositionCorrectionGraphics = mPiece.mCurrentZOrder switch
        {
            VermisTailZOrder.Normal => mPiece.RowCorrection + 66,
            VermisTailZOrder.Over => mPiece.RowCorrection - 20,
            VermisTailZOrder.OverNormalButUnderTurn => mPiece.RowCorrection - 143,
            VermisTailZOrder.OverTorax => mPiece.RowCorrection - 160,
            VermisTailZOrder.HeadIsOverNext => mPiece.RowCorrection - 328,
            VermisTailZOrder.Floor => mPiece.RowCorrection + 166,
            _ => mPiece.mSync.BasePositionCorrectionGraphics,
        };
        mPiece.mSync.UpdateGraphicsSync();
        UpdateTransformForTransformSprite();
    }

    /// <summary>
    /// The first case that matches wins, so HeadIsOverNext goes before the direction; its -356 is
    /// 28 in front of the segment's own -328. A last segment going up skips the Up case and gets
    /// -191. Going down, the segment at position 0 gets -476 only while the head turns.
    /// </summary>
    public float GetTransformSpriteBasePositionCorrection() => mPiece.RowCorrection + GetOrientation8() switch
    {
        _ when mPiece.mCurrentZOrder == VermisTailZOrder.HeadIsOverNext => -356,
        Orientation8.Up when !mIsLastTail => -280,
        Orientation8.Down when mTailPosition > 0 || Head.IsDoingTurn() => -476,
        _ => mIsLastTail ? -191 : -161,
    };

    /// <summary>Sorts something just in front of the segment.</summary>
    public float GetBasePositionCorrectionForFlame() => GetTransformSpriteBasePositionCorrection();

    public void UpdateTransformForTransformSprite()
    {
        var correction = GetTransformSpriteBasePositionCorrection();
        // Eyes and teeth lie further forward than the cloud, by 30 on a sideways segment and 110
        // on an upright one. A sideways middle segment gives -161 - 30 = -191 before the row's
        // correction.
        if (mPiece.mDoingDienteAnimation)
            mPiece.PlaceEffects(0, 0, correction - (LogicVermis.IsSideways(GetOrientation8()) ? 30 : 110));
        else if (mPiece.Cloud.IsEnabled())
            mPiece.PlaceEffects(mIsLastTail ? -30 : -10, 0, correction);
    }
}
