/*
 * Chooses the head's walk or turn for each tile and carries a turn through to the walk after it.
 * SetNextTileAnimations calls SetOrientation, which fills the record through SetWalk or SetTurn,
 * and then shows it. Around the middle of the tile ShowSecondHalf swaps in the second part if
 * there is one, and EndTurnIfOver goes back to a walk once the time worked out there has passed.
 * The shape of a turn also depends on whether the first segment is still bending, and some turns
 * write corrections into that segment's piece. Times are counted from mTimeSinceLastTile.
 */
using System.Numerics;
using static NightShift.Game.Orientation8;

namespace NightShift.Game;

// The head's walks and turns. A turn begins on the centre of the corner tile and has a second part from its edge on.
public partial class LogicVermis
{
    private static readonly Vector2[] mUpToRightDisplacements =
        [new(3, 2), new(0.15f, 2), new(1.15f, 2), new(5.4f, 10), new(26.4f, 20)];

    private static readonly Vector2[] mRightToDownDisplacements =
        [new(5, -20), new(16.6f, -4), new(33.2f, -4), new(38.2f, -4), new(41.2f, -4)];

    private Orientation8 mLastOrientation;
    /// <summary>
    /// While this is false, a turn past its middle still owes its closing walk. ShowSecondHalf
    /// clears it and SetNextAnimation sets it.
    /// </summary>
    private bool mHasSetWalkAnimationAfterTurnWithoutTwoParts;
    private float mTurnAnimationWithoutTwoPartsEndTime;

    /// <summary>Out of a bend the sprite is ahead of its object, which catches up.</summary>
    private bool mOffsetProgressesToZero;

    /// <summary>
    /// This fails on a worm without segments. The turns here read it after GetTailIsDoingTurn(0)
    /// has returned true, which it cannot do for an empty list.
    /// </summary>
    private WormPiece Neck => mVermisTails[0].Piece;

    public bool IsDoingTurn() => mPiece.mIsDoingTurn;

    /// <summary>Beyond the last segment the body goes on as that one faces.</summary>
    public Orientation8 GetTailOrientation(int i) =>
        mVermisTails.Count > 0 ? mVermisTails[Math.Min(i, mVermisTails.Count - 1)].GetOrientation8() : GetOrientation8();

    /// <summary>
    /// An index outside the list counts as not turning, so callers need not check the worm's length
    /// first.
    /// </summary>
    public bool GetTailIsDoingTurn(int i) => i >= 0 && i < mVermisTails.Count && mVermisTails[i].IsDoingTurn();

    /// <summary>The frame from which a turn would go on the other way round.</summary>
    public int GetFrame(bool isReversed, bool lastWasReversed, bool isDoingTurn) =>
        !isDoingTurn ? -1
        : isReversed == lastWasReversed ? mSprite.GetNumberOfFrames() - mSprite.GetCurrentFrame()
        : mSprite.GetCurrentFrame() - 1;

    public void SetNextTileAnimations()
    {
        mHasToSetAnimationsIfUnBlocked = false;
        SetOrientation(GetHeadOrientation8(), false);
        SetNextAnimation(mTimeSinceLastTile);
        // When the head bends away from an upright, straight neck, the neck's walk is shown again
        // with its front cut. The cut must be requested before the segment's record is shown,
        // because showing it uses up the request. A worm with fewer than two segments is left
        // alone.
        if (Next.mAnimationName is not ("UpToRight" or "DownToRight") || GetTailIsDoingTurn(0) || mVermisTails.Count < 2)
            return;
        mVermisTails[0].NextAnimationIsHalf();
        mVermisTails[0].SetNextTailAnimation(mTimeSinceLastTile);
    }

    /// <summary>Turns the head and fills its record, without showing it yet.</summary>
    public void SetOrientation(Orientation8 aOrientation, bool aIsResetLevel)
    {
        mLastOrientation = GetOrientation8();
        // Corrections forced by the previous turn must go before the new record is filled, as
        // SetTurn may add fresh ones.
        Next.ClearCorrections();
        mPiece.mSync.Offset = new Vector2(0, -25);
        mPiece.mCurrentYReferenceForTurnDisplacement = 0;
        // A level reset takes a walk even if the direction differs, so no turn is played from the
        // old direction.
        if (aOrientation == mLastOrientation || aIsResetLevel)
            SetWalk(aOrientation);
        else
            SetTurn(mLastOrientation, aOrientation);
        mPiece.Face(aOrientation);
    }

    public void SetWalkAnimation() => SetWalk(GetOrientation8());

    private void SetWalk(Orientation8 facing)
    {
        // A head walking down gets Normal, which sorts it behind its row. The other directions get
        // OverTorax, which sorts it in front.
        var order = facing == Down ? VermisTailZOrder.Normal : VermisTailZOrder.OverTorax;
        Next.SetStraight("Walk", facing);
        Next.SetLayout(VermisNextAnimationInfo.WalkSize);
        Next.SetOrder(order, order);
        mPiece.TakeYReference(facing);
    }

    private void SetTurn(Orientation8 from, Orientation8 to)
    {
        Next.mBlockMovement = Next.mIsDoingTurn = true;
        Next.mSpriteSize = VermisNextAnimationInfo.TurnSize;
        if (IsTurnDirections(from, to))
            mPiece.TakeYReference(displacement: 0);
        // Both sides share one method, which receives the side and mirrors its numbers where
        // needed. A pair without a bend between upright and sideways gets nothing but a depth.
        switch (from, to)
        {
            case (Down, Left or Right): SetDownToSide(to); break;
            case (Up, Left or Right): SetUpToSide(to); break;
            case (Left or Right, Down): SetSideToDown(from); break;
            case (Left or Right, Up): SetSideToUp(from); break;
            default: SetNextAnimationZOrder(); break;
        }
    }

    private void SetDownToSide(Orientation8 side)
    {
        // The body doubles back if the second segment faces against the new side, for example
        // left, then down, then right. With a single segment GetTailOrientation(1) reads that one.
        var isHairpin = GetTailIsDoingTurn(0) && GetTailOrientation(1) == GetReverseOrientation(side);
        Next.SetTurn("DownToRight", side, isHairpin ? -39 : -39.7f, -35, "DownToRightPart2");
        // Has to follow SetTurn, because the depth is chosen by the animation name in the record.
        SetNextAnimationZOrder();
        if (GetTailIsDoingTurn(0))
            Neck.ForceTruncate(OrientationBasic.Down, 0.22f, 0.28f, 0.22f, 0, 0);
    }

    private void SetUpToSide(Orientation8 side)
    {
        Next.SetTurn("UpToRight", side, -40, 25, mIsFinalBoss ? "Walk" : "WalkLong");
        Next.mSecondPartSpriteNamesOrientationMode = SpriteNamesOrientationMode.XUpDown;
        SetNextAnimationZOrder();
        mPiece.ForceSecondPartTruncate(OrientationBasic.Left, 0.07f, 0.08f);
        if (mIsFinalBoss)
        {
            // The shift is mirrored, 60 to the right and -60 to the left, and is the same at all
            // five stops.
            var shift = (side == Right ? 60 : -60, 0);
            mPiece.ForceSecondPartCustomSizes(195, 241, 241, 241, 241, 241);
            mPiece.ForceSecondPartDisplacements(shift, shift, shift, shift, shift);
        }
        if (!GetTailIsDoingTurn(0))
            return;
        Neck.ForceTruncate(OrientationBasic.Up, 0, 0.07f, 0.1f, 0.17f, 0.22f);
        // The last two cases are a step, such as right, up and right again, where the neck already
        // faces up and the second segment faces the new side. Other shapes take the small shifts
        // of the first case.
        if (GetTailOrientation(0) != Up || GetTailOrientation(1) != side)
            Neck.ForceDisplacements((0, 0), (0, 0), (0, -1.2f), (0, -0.2f), (0, -0.2f));
        else if (mTransformState == TransformState.Transformed)
            Neck.ForceDisplacements((0, 0), (0, 0), (0, -4), (0, -11), (0, -2));
        else
            Neck.ForceDisplacements((0, 0), (0, 0), (0, 0), (0, 0), (0, 0));
    }

    private void SetSideToDown(Orientation8 side)
    {
        Next.SetTurn("RightToDown", side, 20, 55, "RightToDownPart2");
        SetNextAnimationZOrder();
        if (!GetTailIsDoingTurn(0))
            return;
        // The neck's depth changes at once and does not wait for its next record. Over puts it at
        // -20, behind the head's OverTorax at -162.
        mVermisTails[0].SetVermisTailZOrder(VermisTailZOrder.Over);
        mPiece.ForceTruncate(OrientationBasic.Left, 0.12f, 0.07f, 0, 0, 0);
        mPiece.ForceDisplacements((side == Right ? -2 : 2, -2), (0, -1.2f), (0, 2), (0, 0), (0, 0));
    }

    private void SetSideToUp(Orientation8 side)
    {
        Next.SetTurn("RightToUp", side, 30, -35, "WalkUp");
        Next.mSpriteSize = new Vector2(side == Left ? 315 : 316, 350);
        SetNextAnimationZOrder();
        // Three shapes are told apart: a straight neck, a step where the second segment also faces
        // up, and a doubling back where it faces down. Any other direction behind a bending neck
        // keeps the plain turn.
        if (!GetTailIsDoingTurn(0))
        {
            mPiece.ForceCustomSizes(316, 350, 330, 370, 350, 350);
            mPiece.ForceDisplacements((0, 0), (0, 0), (0, 4), (0, 0), (0, 0));
        }
        else if (GetTailOrientation(1) == Up)
        {
            mPiece.ForceTruncate(OrientationBasic.Left, 0.1f, 0.14f, 0.15f, 0.13f, 0.1f);
            mPiece.ForceDisplacements((0, -16), (0, -22), (0, 0), (0, -8.5f), (0, -9));
            // Replaces the order that SetNextAnimationZOrder has just chosen, so it must stay
            // after that call.
            Next.SetOrder(VermisTailZOrder.HeadIsOverNext, VermisTailZOrder.Normal);
            Neck.ForceCustomSizes(296, 350, 380, 310, 330, 310);
        }
        else if (GetTailOrientation(1) == Down)
        {
            Neck.ForceTruncate(OrientationBasic.Left, 0.2f, 0.1f, 0.2f, 0.2f, 0.25f);
            mPiece.ForceDisplacements((0, 0), (0, 0), (0, 4), (0, 2), (0, 1));
        }
    }

    /// <summary>
    /// The first value of each pair is for the turn and the second for its second part. A straight
    /// neck, or a name that is not listed, takes the last case.
    /// </summary>
    public void SetNextAnimationZOrder() =>
        (Next.mPositionType, Next.mPositionTypePart2) = (Next.mAnimationName, GetTailIsDoingTurn(0)) switch
        {
            ("UpToRight", true) => (VermisTailZOrder.HeadIsOverNext, VermisTailZOrder.HeadIsOverNext),
            ("RightToDown" or "RightToUp", true) => (VermisTailZOrder.OverTorax, VermisTailZOrder.OverTorax),
            ("DownToRight", true) => (VermisTailZOrder.Over, VermisTailZOrder.OverTorax),
            _ => (VermisTailZOrder.Over, VermisTailZOrder.OverNormalButUnderTurn),
        };

    private void ShowSecondHalf(float late)
    {
        // Without a turn the only thing to do in the middle of a tile is to return to the walk, if
        // the animation for the transform state asked for that.
        if (!mPiece.mIsDoingTurn)
        {
            mHasToDoDetectar = false;
            if (!mNeedsToSetWalkAnimationAfterTransform)
                return;
            (Next.mAnimationName, Next.mLoopReversed) = ("Walk", false);
            SetNextAnimation(late);
            return;
        }
        // The end is half a tile's time plus the length of the second part. If a tile takes 0.6
        // seconds and the part 0.2, the turn ends at 0.5. The length is read after
        // SetNextAnimation, when the sprite already holds the second part. A turn without one ends
        // at the half, 0.3.
        mTurnAnimationWithoutTwoPartsEndTime = mTimeToWalkOneTile / 2;
        if (mPiece.mTurnAnimationHasTwoParts)
        {
            TakeSecondPart();
            SetNextAnimation(late);
            mTurnAnimationWithoutTwoPartsEndTime += mSprite.GetAnimationDuration();
        }
        mHasSetWalkAnimationAfterTurnWithoutTwoParts = false;
    }

    private void TakeSecondPart()
    {
        // Kept before the record moves on to its second part, because the walk's size below
        // depends on the turn it came from.
        var firstPart = Next.mAnimationName;
        Next.TakeSecondPart();
        switch (Next.mAnimationName)
        {
            case "DownToRightPart2":
                Next.mSpriteOffset = new Vector3(-60, 20, 0);
                return;
            case "RightToDownPart2":
                Next.mSpriteOffset = new Vector3(50, 45, 0);
                return;
        }
        // The other second parts are walks, and end the turn at once.
        Next.mBlockMovement = Next.mIsDoingTurn = false;
        Next.mPositionType = VermisTailZOrder.Normal;
        Next.mOffsetProgressesToZero = true;
        if (firstPart == "UpToRight")
            Next.SetLayout(new Vector2(348.5f, 250), mTransformState is TransformState.Normal or TransformState.Transform ? 50 : 34);
        else
            Next.SetLayout(VermisNextAnimationInfo.WalkSize, 0, 33);
    }

    private void EndTurnIfOver()
    {
        // Waits until the turn is on its last part, its closing walk has not been shown and its
        // end time has come.
        if (!mPiece.mIsDoingTurn || mPiece.mTurnAnimationHasTwoParts || mHasSetWalkAnimationAfterTurnWithoutTwoParts
            || mTimeSinceLastTile < mTurnAnimationWithoutTwoPartsEndTime)
        {
            return;
        }
        // Passing the direction the head already has makes SetOrientation choose a walk. The walk
        // starts as far in as the turn ran over: an end at 0.5 noticed at 0.52 skips 0.02 seconds.
        SetOrientation(GetOrientation8(), false);
        mHasToDoDetectar = false;
        SetNextAnimation(mTimeSinceLastTile - mTurnAnimationWithoutTwoPartsEndTime);
    }

    private void ShrinkOffset(float walked)
    {
        // The factor falls evenly with the share of the tile walked: 1 at 0.5, 0.7 at 0.75 and 0.4
        // at 1. The sprite's own Z is put back, so shrinking does not change its depth.
        var offset = Next.mSpriteOffset * (0.4f + 2 * (1 - walked) * 0.6f);
        mSprite.SetOffset(offset with { Z = mSprite.GetOffset().Z });
        mSprite.ForceUpdateOffset();
    }

    public void UpdateTurnStopPositions()
    {
        UpdateSpriteTurnStopPosition();
        for (var i = 0; i < mVermisTails.Count; i++)
            UpdateTailTurnStopPosition(i);
    }

    public void UpdateSpriteTurnStopPosition()
    {
        // The path must hold at least two tiles here. The shifts below are applied after the stop
        // has been updated, since they move that stop.
        mPiece.UpdateTurnStops(mTimeSinceLastTile, mTimeToWalkOneTile, mTilesPath[1], mTilesPath[0], fixedStop: mTilesPath[1]);
        if (Next.mAnimationName == "UpToRight")
            mPiece.ShiftTurnStop(mUpToRightDisplacements);
        else if (Next.mAnimationName == "RightToDown")
            mPiece.ShiftTurnStop(mRightToDownDisplacements);
    }

    public void UpdateTailTurnStopPosition(int i)
    {
        // Segment i runs between tiles i + 2 and i + 1, one pair behind the one before it, so the
        // first uses 2 and 1. If the path is still too short, the segment's stop is not updated.
        if (i + 2 < mTilesPath.Count)
            mVermisTails[i].UpdateSpriteTurnStopPosition(mTimeSinceLastTile, mTimeToWalkOneTile, mTilesPath[i + 2], mTilesPath[i + 1]);
    }
}
