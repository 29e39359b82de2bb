using System.Numerics;

namespace NightShift.Game;

/// <summary>
/// A piece of the sliding puzzle. It follows a finger towards the hole; let go anywhere on the way, or only tapped, it
/// slides in. Only a piece that was all the way in and is pulled back stays where it was.
/// </summary>
public class HudElementPuzzlePiece : HudSprite
{
    public sealed class HudElementPuzzlePieceState : LogicState
    {
        public const int Moving = 2;
    }

    /// <summary>How far it goes for each unit of the finger's way.</summary>
    private const float DragShare = 0.5f;

    /// <summary>This near to its middle a drag chooses its axis anew.</summary>
    public float mCenterMargin = 20;

    // Where the hole is; the puzzle says.
    public bool mCanMoveUp;
    public bool mCanMoveDown;
    public bool mCanMoveLeft;
    public bool mCanMoveRight;

    private Vector2 mCenterPosition;
    private Vector2 mUpPosition;
    private Vector2 mDownPosition;
    private Vector2 mLeftPosition;
    private Vector2 mRightPosition;
    private Vector2 mOriginalPosition;
    private Vector2 mDragStart;
    private bool hasToGetNewInitialPosition;
    private bool mHasMovedToAnotherFinishPosition;
    private PuzzlePieceColor mPuzzlePieceColor;
    private LogicPuzzle? mLogicPuzzle;

    protected override string LogPrefix => "[ LOGIC HudPuzzlePiece ]";

    private Vector2 OpenSide =>
        mCanMoveDown ? mDownPosition : mCanMoveUp ? mUpPosition :
        mCanMoveLeft ? mLeftPosition : mCanMoveRight ? mRightPosition : mCenterPosition;

    public override void Initialize()
    {
        base.Initialize();
        mOriginalPosition = positionOffset;
        mPuzzlePieceColor = PuzzlePieceColor.Blue;
        UpdateTouchable();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        CalculateNewPositions(mOriginalPosition);
        mCanMoveUp = mCanMoveDown = mCanMoveLeft = mCanMoveRight = false;
        positionOffset = mOriginalPosition;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        RecalculateTransforms();
    }

    public void SetLogicPuzzle(LogicPuzzle aPuzzle) => mLogicPuzzle = aPuzzle;

    public void SetSpriteSize(float aSize) => SetSpriteSize(new Vector2(aSize));

    public PuzzlePieceColor GetPuzzlePieceColor() => mPuzzlePieceColor;

    public void SetPuzzlePieceColor(PuzzlePieceColor aColor)
    {
        mPuzzlePieceColor = aColor;
        if (aColor == PuzzlePieceColor.Hole)
            Hide();
        else
            Show();
        if (aColor == PuzzlePieceColor.Blue)
            mSprite.SetAnimation("Blue");
    }

    public void Show()
    {
        mSprite.Enable();
        if (mPuzzlePieceColor == PuzzlePieceColor.Yellow)
            mSprite.SetAnimation("Yellow");
        isTouchable = true;
    }

    public void Hide()
    {
        mSprite.Disable();
        isTouchable = false;
    }

    public void DoCompleteAnimation() => mSprite.SetAnimation("Complete");

    public void UpdateTouchable() => isTouchable =
        (mLogicPuzzle == null || !mLogicPuzzle.IsPuzzleCompleted()) && (mCanMoveUp || mCanMoveDown || mCanMoveLeft || mCanMoveRight);

    public bool CanMove(Orientation8 direction) => direction switch
    {
        Orientation8.Up => mCanMoveUp,
        Orientation8.Down => mCanMoveDown,
        Orientation8.Left => mCanMoveLeft,
        Orientation8.Right => mCanMoveRight,
        _ => false,
    };

    /// <summary>Makes that place its cell.</summary>
    public void UpdateNewPosition(Vector2 aPosition)
    {
        SetPuzzlePosition(aPosition);
        CalculateNewPositions(aPosition);
    }

    /// <summary>Ends a drag without a move.</summary>
    public void ResetMovement()
    {
        SetPuzzlePosition(mCenterPosition);
        SetNewState(To(LogicState.Idle));
    }

    /// <summary>Slides into the hole without a touch.</summary>
    public void ForceMove()
    {
        SetPuzzlePosition(OpenSide);
        SetToNearestCenter();
        SetNewState(To(LogicState.Idle));
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(HudElementPuzzlePieceState.Moving);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle when mHasTouch && mLogicPuzzle!.IsTheOnlyPieceMoved(this) => To(HudElementPuzzlePieceState.Moving),
        LogicState.Idle or LogicState.Deactivated => currentState,
        HudElementPuzzlePieceState.Moving => UpdateMoving(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicState.Deactivated: break;
            case HudElementPuzzlePieceState.Moving: hasToGetNewInitialPosition = true; break;
            default: UnknownState(newState); break;
        }
    }

    private StatePair UpdateMoving()
    {
        var click = mClicksInfo[0];
        // A pause or a script has taken the touch away.
        if (!click.mHasClickInfo)
        {
            ResetMovement();
            return currentState;
        }
        if (hasToGetNewInitialPosition)
        {
            hasToGetNewInitialPosition = mHasMovedToAnotherFinishPosition = false;
            mDragStart = click.mClickPosition;
        }
        var target = KeepOnTrack(mCenterPosition + (click.mClickPosition - mDragStart) * DragShare);
        var isInHole = target != mCenterPosition && target == OpenSide;
        mHasMovedToAnotherFinishPosition |= isInHole;
        SetPuzzlePosition(target);
        if (click.mClickPhase != EClickPhase.UP)
            return currentState;

        var wasPulledBack = target == mCenterPosition && mHasMovedToAnotherFinishPosition;
        if (!wasPulledBack)
            SetPuzzlePosition(OpenSide);
        SetToNearestCenter();
        return To(LogicState.Idle);
    }

    /// <summary>Along one axis, towards the hole, and no further than its middle.</summary>
    private Vector2 KeepOnTrack(Vector2 target)
    {
        var (wanted, moved) = (Vector2.Abs(target - mCenterPosition), Vector2.Abs(positionOffset - mCenterPosition));
        var isAcross = moved.X <= mCenterMargin && moved.Y <= mCenterMargin ? wanted.X >= wanted.Y : moved.X != 0;
        if (isAcross)
        {
            var (least, most) = (mCanMoveLeft ? mLeftPosition : mCenterPosition, mCanMoveRight ? mRightPosition : mCenterPosition);
            return mCenterPosition with { X = Math.Clamp(target.X, least.X, most.X) };
        }
        var (lowest, highest) = (mCanMoveDown ? mDownPosition : mCenterPosition, mCanMoveUp ? mUpPosition : mCenterPosition);
        return mCenterPosition with { Y = Math.Clamp(target.Y, lowest.Y, highest.Y) };
    }

    private void SetToNearestCenter()
    {
        (Vector2 Place, Orientation8 Direction)[] cells =
        [
            (mUpPosition, Orientation8.Up), (mDownPosition, Orientation8.Down), (mLeftPosition, Orientation8.Left),
            (mRightPosition, Orientation8.Right), (mCenterPosition, Orientation8.Default),
        ];
        var (place, direction) = cells.MinBy(cell => Vector2.Distance(cell.Place, positionOffset));
        UpdateNewPosition(place);
        if (direction == Orientation8.Default)
            return;
        mLogicPuzzle!.AddMovement();
        mLogicPuzzle.MovePiece(this, direction);
    }

    private void SetPuzzlePosition(Vector2 aPosition)
    {
        if (aPosition == positionOffset)
            return;
        positionOffset = aPosition;
        RecalculateTransforms();
    }

    private void CalculateNewPositions(Vector2 aCenter)
    {
        mCenterPosition = aCenter;
        mUpPosition = aCenter + new Vector2(0, mSpriteInitialSize.Y + 2 * clickQuadOffsetTop);
        mDownPosition = aCenter - new Vector2(0, mSpriteInitialSize.Y + 2 * clickQuadOffsetBottom);
        mLeftPosition = aCenter - new Vector2(mSpriteInitialSize.X + 2 * clickQuadOffsetLeft, 0);
        mRightPosition = aCenter + new Vector2(mSpriteInitialSize.X + 2 * clickQuadOffsetRight, 0);
        RecalculateTransforms();
    }
}
