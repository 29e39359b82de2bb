using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A puzzle terminal connects only once its sliding puzzle is solved.
public partial class LogicTerminal
{
    private const float PuzzleSolvedTime = 1;
    private const float TimeOfSolvedSound = 0.99f;

    public bool mIsPuzzleTerminal;

    /// <summary>Cells along a side: 3, 4 or 5.</summary>
    public int mPuzzleSize = 4;

    /// <summary>The player may leave the puzzle unsolved.</summary>
    public bool CanEndPuzzle = true;

    public bool mRandomizePuzzleWhenLeaveTerminal = true;

    /// <summary>A random board always gets the longer of its two ways.</summary>
    public bool mForceMaximumNumberOfYellowPieces;

    /// <summary>Deals <see cref="mPuzzlePositions"/> instead of a random board.</summary>
    public bool mForcePuzzlePositions;

    /// <summary>The columns from the left, each from the bottom.</summary>
    public PuzzlePieceColor[] mPuzzlePositions = [];

    /// <summary>Of the fixed layout, counted from the right and from the top.</summary>
    public int mPuzzleStartX;
    public int mPuzzleStartY;
    public int mPuzzleEndX;
    public int mPuzzleEndY;

    /// <summary>A secret pattern that scripts can ask for, in the order of <see cref="mPuzzlePositions"/>.</summary>
    public PuzzlePieceColor[] mHiddenPuzzlePositions = [];

    /// <summary>Replaces the sound of the solved puzzle.</summary>
    public AudioClip? mPuzzleFinishFx;

    /// <summary>The camera makes room for the board.</summary>
    public bool mZoomCameraPuzzleNode = true;

    /// <summary>Where it then looks; without one, above the terminal.</summary>
    public Node? mPuzzleCameraPositionNode;

    public TextFile? LuaToExecuteOnStartPuzzleInsteadZoom;
    public TextFile? LuaToExecuteOnEndPuzzleInsteadZoom;

    /// <summary>The player has asked to leave the puzzle.</summary>
    public bool mHasToEndPuzzle;

    private LogicPuzzle? mPuzzle;

    /// <summary>He has left the puzzle; it opens again only after he has stepped away.</summary>
    private bool mIgnoreVavoveConnected;

    private float mCurrentPuzzleSolvedTime;

    // What has to be undone, however the puzzle ends. The state cannot tell: disabling overwrites it first.
    private bool mIsBoardUp;
    private bool mIsHoldingIntern;

    private bool IsLockedByPuzzle => mPuzzle is not null && !HasSolvedPuzzle();

    public LogicPuzzle? GetPuzzle() => mPuzzle;

    public HudElement? GetPuzzleBackground() => mPuzzle?.GetBackground();

    public bool IsDoingPuzzle() => State == LogicTerminalState.Puzzle;

    public bool HasToEndPuzzle() => mHasToEndPuzzle;

    public bool HasSolvedPuzzle() => mPuzzle is { mPuzzleCompleted: true } && !mIsBoardUp;

    public bool NumberOfMovementsUnderOrEqual(int aNumber) => mPuzzle?.NumberOfMovementsUnderOrEqual(aNumber) ?? false;

    public bool IsHiddenPuzzleSolved() => mPuzzle?.IsHiddenPuzzleSolved() ?? false;

    public void ForceStartPuzzleState()
    {
        if (mPuzzle is { mPuzzleCompleted: false })
            SetNewState(To(LogicTerminalState.Puzzle));
    }

    public void EndPuzzleState() => mHasToEndPuzzle |= mPuzzle?.IsTheOnlyPieceMoved(null) == true;

    public void TryMovePuzzlePiece(Orientation8 aOrientation)
    {
        if (mPuzzle?.IsTheOnlyPieceMoved(null) == true)
            mPuzzle.TryMovePuzzlePiece(aOrientation);
    }

    public void ForcePuzzleSolved()
    {
        if (mPuzzle is null)
            return;
        mPuzzle.ForcePuzzleSolved();
        DoEndPuzzleActions();
        SetNewState(To(LogicState.Idle));
    }

    private void CreatePuzzle()
    {
        if (mPuzzleSize < 2)
        {
            ContentProblems.Add(Owner, "the puzzle needs at least 2 cells along a side");
            mPuzzleSize = 3;
        }
        if (mGameManager.FindTemplate("GameElements/Puzzle") is not { } template)
            return;
        var created = mGameManager.CreateGameObject(template, "Puzzle");
        created.SetParent(Owner);
        mPuzzle = created.GetComponent<LogicPuzzle>()!;
        mPuzzle.SetTerminal(this);
        mPuzzle.mPuzzleSize = mPuzzleSize;
        mPuzzle.InitPuzzle();
        if (mPuzzleFinishFx is not null && created.FindChild("FxCompleted")?.GetComponent<AudioSource>() is { } source)
            source.Clip = mPuzzleFinishFx;
    }

    // The reset itself frees the camera and the intern, and must start no script.
    private void PreResetPuzzle() => mIsBoardUp = mIsHoldingIntern = false;

    private void LeavePuzzleStates(int newState)
    {
        if (mPuzzle is null)
            return;
        mGameManager.mIsPuzzleActive = false;
        if (State == LogicTerminalState.PuzzleSolved && newState != LogicTerminalState.Powered && IsInternInPlace && !Intern!.IsDead())
            Intern.SetActivateTablet(ActivateTabletMode.TerminalPressEnd);
        mIgnoreVavoveConnected &= IsDoingPuzzle();
        if (mIsBoardUp && newState is not (LogicTerminalState.Puzzle or LogicTerminalState.PuzzleSolved))
            DoEndPuzzleActions();
        if (mIsHoldingIntern)
            Intern?.UnBlockMovement();
        mIsHoldingIntern = false;
    }

    private void EnterPuzzle()
    {
        mGameManager.mIsPuzzleActive = mIsBoardUp = true;
        mFxFront?.Play();
        mHasToEndPuzzle = false;
        if (IsInternInPlace)
        {
            if (!mIsRemoteControlled)
                Intern!.SetIsOnTerminal(this, true);
            Intern!.SetActivateTablet(ActivateTabletMode.TerminalPressStart);
        }
        SetTerminalAnimation("Error");
        DisconnectConnectables();

        var wasFarView = mCameraManager.IsFarViewActive();
        mPuzzle!.ShowPuzzle();
        if (wasFarView)
            mCameraManager.EndFarView();
        mCameraManager.BlockFarView();
        if (mZoomCameraPuzzleNode)
            MakeRoomForBoard(wasFarView);
        RecalculateButton();
        ChooseCurrentButtonAs(LogicTerminalState.Puzzle);
    }

    private void MakeRoomForBoard(bool wasFarView)
    {
        if (LuaToExecuteOnStartPuzzleInsteadZoom is not null)
        {
            StartScript(LuaToExecuteOnStartPuzzleInsteadZoom);
            return;
        }
        var place = mPuzzleCameraPositionNode != null
            ? mPuzzleCameraPositionNode.GetPosition()
            : GetPosition() + Vector3.UnitY * mGameManager.GetTileXSize() * mPuzzleSize;
        // From the far view it comes back to where that began, or the level would stay small after the puzzle.
        var (zoom, speed) = wasFarView
            ? (mCameraManager.GetZoomBeforeFarView(), mCameraManager.mFarViewSpeed)
            : (mCameraManager.GetCameraZoom(), mCameraManager.mFast);
        mCameraManager.CameraSetTransitionInGame(place, zoom, speed, false);
    }

    private StatePair UpdatePuzzle()
    {
        if (HasToCrash())
            return CrashAndThen(opensDoors: true);
        if (mRemoteControlEnabled || (IsInternInPlace && mPuzzle!.mPuzzleCompleted))
            return To(LogicTerminalState.PuzzleSolved);
        var isAtWork = IsInternInPlace && !Intern!.IsDead();
        if (isAtWork && !mHasToEndPuzzle)
            return currentState;
        mIgnoreVavoveConnected |= isAtWork;
        mFxCancel?.Play();
        return To(LogicState.Idle);
    }

    private void EnterPuzzleSolved()
    {
        Intern?.BlockMovement();
        mGameManager.mIsPuzzleActive = mIsHoldingIntern = true;
        mCurrentPuzzleSolvedTime = PuzzleSolvedTime;
    }

    private StatePair UpdatePuzzleSolved()
    {
        var before = mCurrentPuzzleSolvedTime;
        mCurrentPuzzleSolvedTime -= Time.Delta;
        if (before > TimeOfSolvedSound && mCurrentPuzzleSolvedTime <= TimeOfSolvedSound)
            mPuzzle!.PlayCompletedEffect();
        return mCurrentPuzzleSolvedTime <= 0 ? To(LogicTerminalState.Powered) : currentState;
    }

    private void DoEndPuzzleActions()
    {
        mIsBoardUp = false;
        mCameraManager.UnBlockFarView();
        if (LuaToExecuteOnEndPuzzleInsteadZoom is not null)
            StartScript(LuaToExecuteOnEndPuzzleInsteadZoom);
        else
            Intern?.ForceFollowCamera();
        mPuzzle!.HidePuzzle();
        // As long as he believes that he is solving it, he keeps his hands on the keys.
        mHasToEndPuzzle = true;
        Intern?.SetActivateTablet(ActivateTabletMode.TerminalPressEnd);
    }

    private void DealAgainIfUnsolved()
    {
        if (mPuzzle is not { mPuzzleCompleted: false } || !mRandomizePuzzleWhenLeaveTerminal)
            return;
        mPuzzle.RandomizePuzzle();
        mPuzzle.HidePuzzle();
    }
}
