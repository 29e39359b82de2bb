using NightShift.Engine;

namespace NightShift.Game;

// Dealing. A random board has just as many yellow pieces as the shortest way from start to end needs.
public partial class LogicPuzzle
{
    /// <summary>The rolls that put the end one step further than a side is long.</summary>
    private static readonly int[] sLongRolls = [1, 2, 4, 6];

    private bool mUsesFixedLayout;

    public void RandomizePuzzle()
    {
        mNumberOfMovementsDone = 0;
        mPuzzleCompleted = false;
        SetInitialPuzzlePiecesPositions();
        if (mUsesFixedLayout)
        {
            DealFixedLayout();
        }
        else
        {
            CalculateStartPosition();
            DealAtRandom(CalculateEndPosition());
        }
        PlaceMarker(mHudElementEnd, mEndPositionI, mEndPositionJ);
        PlaceMarker(mHudElementStart, mStartPositionI, mStartPositionJ);
        mHudElementBase.RecalculateTransforms();
        SetMoveLocks();
    }

    private void CheckFixedLayout()
    {
        var mistake = mTerminal.mForcePuzzlePositions ? FindLayoutMistake(mTerminal.mPuzzlePositions) : null;
        mUsesFixedLayout = mTerminal.mForcePuzzlePositions && mistake is null;
        if (mistake is not null)
            ContentProblems.Add(mTerminal.Owner, $"the puzzle's layout {mistake}");
    }

    private string? FindLayoutMistake(PuzzlePieceColor[] layout)
    {
        if (layout.Length > mPuzzleSize * mPuzzleSize)
            return $"has {layout.Length} pieces for {mPuzzleSize * mPuzzleSize} cells";
        if (layout.Count(static color => color == PuzzlePieceColor.Hole) != 1)
            return "needs exactly one hole";
        if (!IsOnBoard(mTerminal.mPuzzleStartX, mTerminal.mPuzzleStartY) || !IsOnBoard(mTerminal.mPuzzleEndX, mTerminal.mPuzzleEndY))
            return "starts or ends off the board";
        var needed = Math.Abs(mTerminal.mPuzzleEndX - mTerminal.mPuzzleStartX) +
            Math.Abs(mTerminal.mPuzzleEndY - mTerminal.mPuzzleStartY) + 1;
        return layout.Count(static color => color == PuzzlePieceColor.Yellow) < needed ? $"needs {needed} yellow pieces" : null;
    }

    private void DealFixedLayout()
    {
        (mStartPositionI, mStartPositionJ) = (mTerminal.mPuzzleStartX, mTerminal.mPuzzleStartY);
        (mEndPositionI, mEndPositionJ) = (mTerminal.mPuzzleEndX, mTerminal.mPuzzleEndY);
        // The list runs backwards. Cells that a short one leaves out must not keep a hole that was slid there.
        var entry = mTerminal.mPuzzlePositions.Length;
        foreach (var piece in Pieces)
            piece.SetPuzzlePieceColor(--entry >= 0 ? mTerminal.mPuzzlePositions[entry] : PuzzlePieceColor.Blue);
    }

    /// <summary>One yellow piece in each column, never in the row of its neighbour's: so no board begins solved.</summary>
    private void DealAtRandom(bool hasExtraYellow)
    {
        var others = mPuzzleSize * Last;
        var hole = Dice.Range(0, hasExtraYellow ? others - 1 : others);
        var extra = Dice.Range(0, others - 1);
        _ = Dice.Value;
        if (hole == extra)
            (hole, extra) = Dice.Value >= 0.5f ? (hole + 1, extra) : (hole, extra + 1);

        var (yellowRow, number) = (0, 0);
        for (var i = 0; i < mPuzzleSize; i++)
        {
            var row = Dice.Range(0, i == 0 ? mPuzzleSize : Last);
            yellowRow = i > 0 && row >= yellowRow ? row + 1 : row;
            for (var j = 0; j < mPuzzleSize; j++)
                mPuzzlePieces[i][j].SetPuzzlePieceColor(j == yellowRow ? PuzzlePieceColor.Yellow : ColorOf(number++));
        }

        PuzzlePieceColor ColorOf(int other) =>
            other == hole ? PuzzlePieceColor.Hole : other == extra && hasExtraYellow ? PuzzlePieceColor.Yellow : PuzzlePieceColor.Blue;
    }

    private void CalculateStartPosition() => (mStartPositionI, mStartPositionJ) = Dice.Value >= 0.5f
        ? (Dice.Range(0, 2) * Last, Dice.Range(0, mPuzzleSize))
        : (Dice.Range(0, mPuzzleSize), Dice.Range(0, 2) * Last);

    /// <summary>True when the way there needs one more yellow piece than a side is long.</summary>
    private bool CalculateEndPosition()
    {
        var roll = Dice.Range(0, 7);
        var (i, j) = (mStartPositionI, mStartPositionJ);
        var isCorner = (i == 0 || i == Last) && (j == 0 || j == Last);
        if (!isCorner && mTerminal.mForceMaximumNumberOfYellowPieces && !sLongRolls.Contains(roll))
            roll = sLongRolls[Dice.Range(0, sLongRolls.Length)];
        (mEndPositionI, mEndPositionJ) = isCorner ? EndForCorner(i, j) : EndForEdge(i, j, roll);
        return Math.Abs(mEndPositionI - i) + Math.Abs(mEndPositionJ - j) == mPuzzleSize;
    }

    /// <summary>The next corner along the column or the row, or the cell beside that.</summary>
    private (int I, int J) EndForCorner(int i, int j)
    {
        var roll = Dice.Range(0, 4);
        var step = roll % 2 == 1 || mTerminal.mForceMaximumNumberOfYellowPieces ? 1 : 0;
        return roll < 2 ? (i == 0 ? step : Last - step, Last - j) : (Last - i, j == 0 ? step : Last - step);
    }

    /// <summary>All four edges are the right one, mirrored or with rows and columns swapped.</summary>
    private (int I, int J) EndForEdge(int i, int j, int roll)
    {
        var isInColumn = i == 0 || i == Last;
        var (edge, place) = isInColumn ? (i, j) : (j, i);
        var (depth, along) = roll switch
        {
            0 => (Last, place),
            1 => (Last, place + 1),
            2 => (Last, place - 1),
            3 => (Last - place, 0),
            4 => (Last - place + 1, 0),
            5 => (place, Last),
            _ => (place + 1, Last),
        };
        var across = edge == 0 ? depth : Last - depth;
        return isInColumn ? (across, along) : (along, across);
    }
}
