namespace NightShift.Game;

/// <summary>
/// The sliding puzzle of a terminal: solved when yellow pieces join its start and its end. A cell is (i, j), with the
/// column i counted from the right and the row j from the top. It has no states; the terminal and the pieces call it.
/// </summary>
public partial class LogicPuzzle : LogicInGame
{
    /// <summary>Cells along a side; the terminal sets it.</summary>
    public int mPuzzleSize = 5;

    public bool mPuzzleCompleted;

    /// <summary>The board shows from the start of the level.</summary>
    public bool mShowAtStart;

    private int mStartPositionI;
    private int mStartPositionJ;
    private int mEndPositionI;
    private int mEndPositionJ;

    /// <summary>By column, then by row.</summary>
    private List<List<HudElementPuzzlePiece>> mPuzzlePieces = [];

    /// <summary>The pieces that the last search for a way has visited.</summary>
    private List<HudElementPuzzlePiece> mPuzzleSolution = [];

    private LogicTerminal mTerminal = null!;
    private HudCantControl? mHudCantControl;
    private AudioComponent? mFxMove;
    private AudioComponent? mFxCompleted;
    private bool mPuzzleHasBeenInitialized;
    private int mNumberOfMovementsDone;

    /// <summary>In the order of the cells: column after column.</summary>
    public IEnumerable<HudElementPuzzlePiece> Pieces => mPuzzlePieces.SelectMany(static column => column);

    protected override string LogPrefix => "[ LOGIC Puzzle ]";

    private int Last => mPuzzleSize - 1;

    public override void Initialize()
    {
        base.Initialize();
        mPuzzlePieces = [];
        mPuzzleSolution = [];
        mPuzzleHasBeenInitialized = false;
        mFxMove = FindSound("FxMove");
        mFxCompleted = FindSound("FxCompleted");
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        SetInitialPuzzlePiecesPositions();
        mPuzzleCompleted = false;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mNumberOfMovementsDone = 0;
        if (mHudCantControl == null)
            mHudCantControl = mHudManager.GetHudElement<HudCantControl>("HudCantControl");
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (mPuzzleHasBeenInitialized)
            RandomizePuzzle();
        if (!mShowAtStart)
            HidePuzzle();
    }

    public bool IsPuzzleCompleted() => mPuzzleCompleted;

    /// <summary>The board stays as it is.</summary>
    public void ForcePuzzleSolved() => mPuzzleCompleted = true;

    public void PlayCompletedEffect() => mFxCompleted?.Play();

    public void AddMovement() => mNumberOfMovementsDone++;

    public bool NumberOfMovementsUnderOrEqual(int aNumber) => mNumberOfMovementsDone <= aNumber;

    public bool CanEndPuzzle() => mTerminal.CanEndPuzzle;

    /// <summary>The player has tapped beside the board.</summary>
    public void EndPuzzle(bool aIsCursor)
    {
        if (CanEndPuzzle())
            mTerminal.EndPuzzleState();
        else if (mHudCantControl != null)
            mHudCantControl.Show(aIsCursor);
    }

    /// <summary>No other piece is held; without a piece, none at all.</summary>
    public bool IsTheOnlyPieceMoved(HudElementPuzzlePiece? aPiece) => Pieces.All(piece => piece == aPiece || !piece.HasLockedTouch());

    /// <summary>A key slides the one piece that can go that way.</summary>
    public void TryMovePuzzlePiece(Orientation8 aOrientation) => Pieces.FirstOrDefault(piece => piece.CanMove(aOrientation))?.ForceMove();

    /// <summary>That piece has slid into the hole. The hole's own piece changes its cell only on paper.</summary>
    public void MovePiece(HudElementPuzzlePiece aPiece, Orientation8 aDirection)
    {
        (int I, int J)? hole = null, moved = null;
        foreach (var (i, j) in Cells)
        {
            var piece = mPuzzlePieces[i][j];
            if (piece.GetPuzzlePieceColor() == PuzzlePieceColor.Hole)
                hole = (i, j);
            if (piece == aPiece)
                moved = (i, j);
            else
                piece.ResetMovement();
        }
        if (hole is { } to && moved is { } from)
            (mPuzzlePieces[to.I][to.J], mPuzzlePieces[from.I][from.J]) = (aPiece, mPuzzlePieces[to.I][to.J]);
        CheckPuzzleCompleted();
        SetMoveLocks();
        mFxMove?.Play();
    }

    /// <summary>The board shows the terminal's secret pattern, hole and all.</summary>
    public bool IsHiddenPuzzleSolved() =>
        Pieces.Select(static piece => piece.GetPuzzlePieceColor()).Reverse().SequenceEqual(mTerminal.mHiddenPuzzlePositions);

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        SubState > LogicState.Deactivated ? UnknownState() : currentState;

    protected override void ChangeState(StatePair newState)
    {
        if (newState.subState > LogicState.Deactivated)
            LogUnknownState("[ LOGIC Puzzle  ]", "ChangeState", newState.subState);
    }

    private IEnumerable<(int I, int J)> Cells =>
        Enumerable.Range(0, mPuzzleSize * mPuzzleSize).Select(k => Math.DivRem(k, mPuzzleSize));

    private bool Holds(int i, int j, PuzzlePieceColor color) =>
        IsOnBoard(i, j) && mPuzzlePieces[i][j].GetPuzzlePieceColor() == color;

    private bool IsOnBoard(int i, int j) => i >= 0 && i <= Last && j >= 0 && j <= Last;

    private void SetMoveLocks()
    {
        foreach (var (i, j) in Cells)
        {
            var piece = mPuzzlePieces[i][j];
            piece.mCanMoveLeft = Holds(i + 1, j, PuzzlePieceColor.Hole);
            piece.mCanMoveRight = Holds(i - 1, j, PuzzlePieceColor.Hole);
            piece.mCanMoveDown = Holds(i, j + 1, PuzzlePieceColor.Hole);
            piece.mCanMoveUp = Holds(i, j - 1, PuzzlePieceColor.Hole);
            piece.UpdateTouchable();
        }
    }

    private void CheckPuzzleCompleted()
    {
        mPuzzleSolution.Clear();
        mPuzzleCompleted = IsConnected(mStartPositionI, mStartPositionJ);
        if (!mPuzzleCompleted)
            return;
        foreach (var piece in Pieces)
        {
            piece.isTouchable = false;
            if (piece.GetPuzzlePieceColor() == PuzzlePieceColor.Yellow)
                piece.DoCompleteAnimation();
        }
    }

    /// <summary>Yellow pieces lead from that cell to the end.</summary>
    private bool IsConnected(int i, int j)
    {
        if (!Holds(i, j, PuzzlePieceColor.Yellow) || mPuzzleSolution.Contains(mPuzzlePieces[i][j]))
            return false;
        if (i == mEndPositionI && j == mEndPositionJ)
            return true;
        mPuzzleSolution.Add(mPuzzlePieces[i][j]);
        return IsConnected(i + 1, j) || IsConnected(i - 1, j) || IsConnected(i, j + 1) || IsConnected(i, j - 1);
    }
}
