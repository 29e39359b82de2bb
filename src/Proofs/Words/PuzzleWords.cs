/*
 * Plays the sliding puzzle by hand, as a player would. The deeds first wait for a puzzle through
 * Look, then read its board. Solve and Slide both end in SlideFrom, which drags one piece into the
 * hole and checks that the hole has moved.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The sliding puzzle that is on the screen.</summary>
public static class PuzzleWords
{
    private const float SecondsToSlide = 0.1f;

    /// <summary>Works the moves out from the picture, and makes them.</summary>
    [Deed("solve the puzzle")]
    public static void Solve(Stage stage)
    {
        // The cells must be taken in order, since a move is right only for the board that the move
        // before it has left. Null means that there is no solution.
        foreach (var cell in PuzzleSolver.Solve(Look(stage).Board) ?? throw new ProofFailure("this puzzle has no solution"))
            SlideFrom(stage, cell);
        if (!IsSolved(stage))
            throw new ProofFailure("the way is there, but the puzzle does not light up");
    }

    /// <summary>The one piece that can go that way.</summary>
    [Deed("slide a piece {}")]
    public static void Slide(Stage stage, OrientationBasic way)
    {
        var board = Look(stage).Board;
        // For a way to the right this gives (1, 0), and the piece wanted is at (-1, 0) from the
        // hole, because it moves towards the hole. Hence the minus signs below.
        var (right, up) = way switch
        {
            OrientationBasic.Up => (0, 1),
            OrientationBasic.Down => (0, -1),
            OrientationBasic.Left => (-1, 0),
            _ => (1, 0),
        };
        SlideFrom(stage, board.Beside(board.Hole, -right, -up) ?? throw new Refusal("no piece can go that way"));
    }

    /// <summary>A tap beside the board.</summary>
    [Deed("leave the puzzle")]
    public static void Leave(Stage stage)
    {
        // Waits for a puzzle first, or the check below would pass with none there.
        Look(stage);
        stage.Hand.Down(new Vector2(Screen.Width * 0.03f, Screen.Height * 0.5f));
        stage.Hand.Release();
        if (Shows(stage))
            throw new Refusal("the puzzle stays");
    }

    [Sight("the puzzle shows")]
    public static bool Shows(Stage stage) => ShownPuzzle.Find() is not null;

    [Sight("the puzzle is solved")]
    public static bool IsSolved(Stage stage) => ShownPuzzle.Find()?.IsLit == true;

    private static ShownPuzzle Look(Stage stage)
    {
        stage.Until(() => Shows(stage), "a puzzle");
        return ShownPuzzle.Find()!;
    }

    private static void SlideFrom(Stage stage, int cell)
    {
        var shown = ShownPuzzle.Find() ?? throw new ProofFailure("the puzzle has gone");
        // The drag is the way in pixels from the piece to the hole.
        var way = shown.PixelOf(shown.Board.Hole) - shown.PixelOf(cell);
        stage.Hand.Hold(shown.PieceAt(cell));
        stage.Hand.MoveToPixel(Input.MousePosition + way, SecondsToSlide);
        stage.Hand.Release();
        // After a good slide the hole is where the piece was.
        if (ShownPuzzle.Find()?.Board.Hole != cell)
            throw new Refusal("the piece does not slide");
    }
}
