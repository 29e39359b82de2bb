/*
 * Fills the record of what a worm's segment shows on its next step and works out where its sprite
 * stands during a bend. SetOrientation compares old and new facing and goes through SetWalk or
 * SetTurn, which choose drawing, size, offset, depth and fitting. Halfway,
 * SetSecondPartAnimationIfNeeded swaps in the other half and hands over to SetNextTailAnimation,
 * while UpdateSpriteTurnStopPosition finds the stop for the current frame. A bend reads its
 * neighbours' facings and may write corrections into the piece in front, so that piece needs its
 * own orientation set first.
 */
using System.Numerics;
using static NightShift.Game.Orientation8;

namespace NightShift.Game;

// A segment's walks and turns. A middle segment has two bends drawn, each in two halves, and plays them backwards for
// the other two; the last one has all four, and is straight again on the centre of the corner tile.
public partial class LogicVermisTail
{
    private const float Stop = 16.6f;

    // A frame that plays backwards belongs one stop further.
    private static readonly Vector2[] mTurnStopPositionPerFramesDisplacementsUp =
        [.. Enumerable.Repeat(new Vector2(-Stop, 0), 5), .. Enumerable.Repeat(new Vector2(0, -Stop), 5)];

    /// <summary>
    /// Entries 0 to 4 serve the frames of a Part1 drawing, 5 to 9 those of Part2. Left into Down
    /// starts with UpToRightPart2 backwards, so it takes entries 5 to 9, which lead left, and then
    /// 0 to 4, which lead down.
    /// </summary>
    private static readonly Vector2[] mTurnStopPositionPerFramesDisplacementsRight =
        [.. Enumerable.Repeat(new Vector2(0, -Stop), 5), .. Enumerable.Repeat(new Vector2(-Stop, 0), 5)];

    private static readonly Vector2[] mTurnStopPositionPerFramesDisplacementsRightToDownTail =
        [new(-26.2f, 0), new(-26.2f, 0), new(-17.6f, 0), new(-17.6f, 0), new(-17.6f, 0)];

    /// <summary>
    /// For a middle segment's UpToRight drawings, 16 wider than TurnSize. It has to go into the
    /// record after SetTurn has put TurnSize there.
    /// </summary>
    private static readonly Vector2 sBendSize = new(296, 310);

    /// <summary>
    /// By reference, because the record is a struct: its methods would otherwise change a copy.
    /// </summary>
    private ref VermisNextAnimationInfo Next => ref mPiece.mNextAnimationInfo;

    /// <summary>None for the segment next to the head.</summary>
    private Orientation8? FrontFacing => mTailPosition > 0 ? Head.GetTailOrientation(mTailPosition - 1) : null;

    private WormPiece Front => Head.GetTail(mTailPosition - 1).Piece;

    private bool IsFrontTurning => Head.GetTailIsDoingTurn(mTailPosition - 1);

    private Orientation8 BehindFacing => Head.GetTailOrientation(mTailPosition + 1);

    public bool IsDoingTurn() => mPiece.mIsDoingTurn;

    /// <summary>
    /// A change that is due counts as done: Normal with GetHasToTransform gives true, Transformed
    /// with GetHasToUnTransform gives false.
    /// </summary>
    public bool IsTransformed() =>
        (Head.GetTransformState() == TransformState.Transformed || Head.GetHasToTransform()) && !Head.GetHasToUnTransform();

    /// <summary>Turns the segment and fills its record, without showing it yet.</summary>
    public void SetOrientation(Orientation8 aOrientation, bool aIsResetLevel)
    {
        var last = GetOrientation8();
        // Has to come before the Force calls, which raise these flags again. Run after the segment
        // behind has fitted this one, it would wipe that fitting.
        Next.ClearCorrections();
        mPiece.mCurrentYReferenceForTurnDisplacement = 0;
        mNextAnimationIsTruncateAnimation = false;
        if (aOrientation == last || aIsResetLevel)
            SetWalk(aOrientation);
        else
            SetTurn(last, aOrientation);
        mPiece.Face(aOrientation);
    }

    private void SetWalk(Orientation8 facing)
    {
        // Null keeps the depth already in the record, as for a calm last segment walking up behind
        // one that is not turning.
        if (GetWalkOrder(facing) is { } order)
            Next.SetOrder(order, order);
        Next.SetStraight(mTailPosition % 2 == 0 ? "Walk" : "WalkB", facing);
        Next.SetLayout(VermisNextAnimationInfo.WalkSize);
        mPiece.TakeYReference(facing);
    }

    // What lies just below a bend slips under it.
    private VermisTailZOrder? GetWalkOrder(Orientation8 facing)
    {
        if (!mIsLastTail)
        {
            var isBelowBend = facing == Down && Head.GetTailCount() >= 3 && BehindFacing != Down;
            return isBelowBend ? VermisTailZOrder.Floor : VermisTailZOrder.Normal;
        }
        if (facing != Up)
            return IsTransformed() ? VermisTailZOrder.Over : VermisTailZOrder.Normal;
        return IsFrontTurning ? VermisTailZOrder.Floor : IsTransformed() ? VermisTailZOrder.Normal : null;
    }

    private void SetTurn(Orientation8 from, Orientation8 to)
    {
        Next.mBlockMovement = Next.mIsDoingTurn = true;
        Next.mSpriteSize = VermisNextAnimationInfo.TurnSize;
        switch (from, to)
        {
            case (Down, Left or Right): SetDownToSide(to); break;
            case (Up, Left or Right): SetUpToSide(to); break;
            case (Left or Right, Down): SetSideToDown(from); break;
            case (Left or Right, Up): SetSideToUp(from); break;
        }
        // The row comes from the old facing: leaving Down it is one tile lower, otherwise the
        // tile's own, and it then holds for the whole bend.
        if (LogicVermis.IsTurnDirections(from, to))
            mPiece.TakeYReference(from);
        // SetNextAnimationZOrder reads the drawing's name and direction of play, so it can only
        // run after the switch.
        if (mIsLastTail && LogicVermis.IsSideways(from) && to == Down && IsTransformed())
            Next.SetOrder(VermisTailZOrder.HeadIsOverNext, VermisTailZOrder.HeadIsOverNext);
        else
            SetNextAnimationZOrder();
    }

    private void SetDownToSide(Orientation8 side)
    {
        // A middle segment going Down then Left plays RightToUp backwards, facing Right: right
        // then up, reversed, is down then left. Part2 therefore comes first.
        if (mIsLastTail)
            Next.SetTurn("DownToRight", side, -40, -35);
        else
            Next.SetTurn("RightToUpPart2", GetReverseOrientation(side), 40, -35, "RightToUpPart1", isReversed: true);
        switch (FrontFacing, mIsLastTail)
        {
            case (Down, true):
                mPiece.ForceCustomSizes(280, 280, 290, 290, 290, 300);
                mPiece.ForceDisplacements((0, -10), (0, -10), (0, -9), (0, -2), (0, -1));
                break;
            case (Down, false):
                mPiece.ForceDisplacements((0, 0), (0, 0), (0, -5), (0, -5), (0, 0));
                mPiece.ForceCustomSizes(280, 310, 310, 310, 280, 300);
                // Entries go by frame number, not by time. This second half runs backwards from
                // frame 4, so the two zeros come first and the cut starts at 0.14.
                mPiece.ForceSecondPartTruncate(OrientationBasic.Left, 0.12f, 0.1f, 0.14f, 0, 0);
                break;
            case (Up, false):
                mPiece.ForceSecondPartTruncate(OrientationBasic.Left, 0, 0, 0.1f, 0.17f, 0.1f);
                break;
            case (var front, true) when front == side:
                mPiece.ForceDisplacements((0, 0), (0, 0), (0, -5), (0, 0), (0, 0));
                mPiece.ForceCustomSizes(280, 310, 310, 290, 300, 310);
                break;
        }
    }

    private void SetUpToSide(Orientation8 side)
    {
        if (mIsLastTail)
        {
            Next.SetTurn("UpToRight", side, -40, 35);
        }
        else
        {
            Next.SetTurn("UpToRightPart1", side, -40, 35, "UpToRightPart2");
            Next.mSpriteSize = sBendSize;
        }
        FitUpToSideToFront(side);
        // Rewrites all five entries, so it replaces the 1.5 nudge for a front that faces the same
        // side. These shifts are not mirrored as in ShiftTurnStop, hence the sign chosen here.
        if (!mIsLastTail && BehindFacing == Right)
            mPiece.ForceDisplacements((0, 0), (0, 0), (0, 0), (0, 0), (side == Left ? 4.5f : -4.5f, 0));
    }

    private void FitUpToSideToFront(Orientation8 side)
    {
        switch (FrontFacing)
        {
            case Up:
                // Cuts the neighbour, not this segment. ForceTruncate raises the running flag as
                // well as the record's, so it holds even if the front has already loaded its
                // record.
                Front.ForceTruncate(OrientationBasic.Left, 0.1f, 0.1f, 0.15f, 0.1f, IsTransformed() ? 0.05f : 0.1f);
                Front.ForceSecondPartDisplacements((0, 0), (0, 0), (0, -4.5f), (0, -6), (0, -5.5f));
                mPiece.ForceSecondPartTruncate(OrientationBasic.Right, 0, 0.1f, 0.1f, 0.2f, 0.2f);
                break;
            case Down when mIsLastTail:
                mPiece.ForceTruncate(OrientationBasic.Right, 0, 0, 0, 0.05f, 0.05f);
                break;
            case Down:
                mPiece.ForceTruncate(OrientationBasic.Right, 0.1f, 0.1f, 0.1f, 0.085f, 0.08f);
                mPiece.ForceSecondPartCustomSizes(296, 328, 310, 305, 305, 325);
                mPiece.ForceSecondPartDisplacements((0, -3), (0, 0), (0, 0), (0, 0), (0, -3));
                Front.ForceCustomSizes(296, 310, 320, 325, 320, 325);
                Front.ForceDisplacements((0, 0), (0, -4), (0, -3), (0, -4), (0, 0));
                Front.ForceSecondPartTruncate(OrientationBasic.Right, 0.1f, 0.085f, 0.08f, 0.08f, 0.1f);
                break;
            case var front when front == side:
                mPiece.ForceDisplacements((0, 0), (0, 0), (0, 0), (0, 0), (0, 1.5f));
                break;
        }
    }

    private void SetSideToDown(Orientation8 side)
    {
        if (!mIsLastTail)
        {
            Next.SetTurn("UpToRightPart2", GetReverseOrientation(side), -40, 35, "UpToRightPart1", isReversed: true);
            Next.mSpriteSize = sBendSize;
            return;
        }
        // Sets it back on the side it comes from: heading left it stands 82 right of the centre,
        // heading right 81 left of it.
        MoveBesideCentre(side == Left ? 82 : -81);
        Next.SetTurn("RightToDown", side, 74, 35);
        if (!IsTransformed() && FrontFacing == Down)
            mPiece.ForceDisplacements((side == Left ? 2.5f : -2.5f, 11), (0, side == Left ? 6 : 7), (0, 0), (0, 0), (0, 0));
    }

    private void SetSideToUp(Orientation8 side)
    {
        if (!mIsLastTail)
        {
            Next.SetTurn("RightToUpPart1", side, 40, -35, "RightToUpPart2");
            if (Head.IsLastTail(mTailPosition + 1) && !Head.GetTailIsDoingTurn(mTailPosition + 1))
                mPiece.ForceDisplacements((0, 0), (0, 0), (0, 0), (0, 3.5f), (0, 0));
            return;
        }
        MoveBesideCentre(side == Left ? 88 : -88);
        Next.SetTurn("RightToUp", side, 40, -35);
        // The "or" belongs to the pattern, so the front must face Up in both moods. The state is
        // asked directly, so a change that is only due does not count here, unlike in
        // IsTransformed.
        if (Head.GetTransformState() is TransformState.Normal or TransformState.Transform && FrontFacing == Up)
            mPiece.ForceDisplacements((0, 0), (0, 0), (0, 0), (0, 1.4f), (side == Left ? 3.2f : -3.2f, 0));
    }

    private void MoveBesideCentre(float x)
    {
        if (GetCurrentTile() is { } tile)
            MoveToPosition(new Vector2(tile.GetTileCenterWorldPosition().X + x, GetPosition().Y), true, false);
    }

    public void SetNextAnimationZOrder()
    {
        // True for bends that end sideways: Down into a side is RightToUp backwards, Up into a
        // side is UpToRight forwards.
        var leavesSideways = Next.mAnimationName.Contains(Next.mLoopReversed ? "RightToUp" : "UpToRight");
        if (IsFrontTurning && mIsLastTail)
            Next.SetOrder(VermisTailZOrder.OverTorax, VermisTailZOrder.OverTorax);
        else if (IsFrontTurning && leavesSideways)
            Next.SetOrder(VermisTailZOrder.OverNormalButUnderTurn, VermisTailZOrder.Over);
        else
            Next.SetOrder(VermisTailZOrder.Over, VermisTailZOrder.OverNormalButUnderTurn);
    }

    /// <summary>At the centre of a tile: a bend goes into its second half, and a walk shows a change of mood.</summary>
    public void SetSecondPartAnimationIfNeeded(float lTimeToSkip, bool mNeedsWalkSecondHalfDueTransform)
    {
        if (mIsLastTail)
        {
            // The facing stays the same, so this ends in SetWalk and clears the bend. The name it
            // picks is then swapped for the other walk, WalkB at even positions.
            SetOrientation(GetOrientation8(), false);
            Next.mAnimationName = mTailPosition % 2 == 0 ? "WalkB" : "Walk";
        }
        else if (mPiece.mTurnAnimationHasTwoParts)
        {
            Next.TakeSecondPart();
            if (Next.mOrientationMode == SpriteNamesOrientationMode.XUpDown)
                Next.mBlockMovement = Next.mIsDoingTurn = false;
        }
        else if (!mNeedsWalkSecondHalfDueTransform)
        {
            return;
        }
        SetNextTailAnimation(lTimeToSkip);
    }

    public int GetIncrIfPart2() => !mIsLastTail && Next.mAnimationName.Contains("Part2") ? 5 : 0;

    public void UpdateSpriteTurnStopPosition(float mTimeSinceLastTile, float mTimeToWalkOneTile, Tile aCurrentTile, Tile aNextTile)
    {
        // Has to come first: it sets the stop anew, and the shifts below add to it without piling
        // up from frame to frame.
        mPiece.UpdateTurnStops(mTimeSinceLastTile, mTimeToWalkOneTile, aCurrentTile, aNextTile, fixedStop: aNextTile);
        if (mIsReversedFrame)
        {
            mPiece.ShiftTurnStop(
                GetOrientation8() == Down ? mTurnStopPositionPerFramesDisplacementsRight : mTurnStopPositionPerFramesDisplacementsUp,
                GetIncrIfPart2());
        }
        // Starting at entry 5 gives DownToRight a shift of 16.6 downwards for frames 0 to 4 and
        // none after that.
        if (mIsLastTail && Next.mAnimationName == "RightToDown")
            mPiece.ShiftTurnStop(mTurnStopPositionPerFramesDisplacementsRightToDownTail);
        else if (mIsLastTail && Next.mAnimationName == "DownToRight")
            mPiece.ShiftTurnStop(mTurnStopPositionPerFramesDisplacementsUp, 5);
    }
}
