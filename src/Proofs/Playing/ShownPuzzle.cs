/*
 * Rebuilds a PuzzleBoard from where the pieces of a puzzle are and which pictures they show. Find
 * takes the first puzzle with pieces that show something, and the constructor derives the grid
 * from them. Board and the map behind PieceAt are taken once, so after a slide only a new Find
 * gives the new position, whereas IsLit looks at the pictures again.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The sliding puzzle as a player reads it: from where its pictures are and what they show.</summary>
public sealed class ShownPuzzle
{
    private readonly Dictionary<int, HudElementPuzzlePiece> mPieces;
    private readonly int mSize;

    /// <summary>The middle of the lower left cell, and the way from cell to cell, in the world.</summary>
    private readonly Vector2 mCorner;
    private readonly float mPitch;

    private ShownPuzzle(LogicPuzzle puzzle, List<HudElementPuzzlePiece> pieces)
    {
        // The hole has no piece: 8 pieces make a side of 3.
        mSize = (int)Math.Sqrt(pieces.Count + 1);
        // Least X and least Y are taken separately, so the corner is right even if the hole lies
        // there.
        mCorner = pieces.Select(PlaceOf).Aggregate(Vector2.Min);
        mPitch = (pieces.Max(static piece => PlaceOf(piece).X) - mCorner.X) / (mSize - 1);
        // CellOf needs the size, corner and pitch, so they must be set before.
        mPieces = pieces.ToDictionary(CellOf);
        var yellows = mPieces.Where(static cell => LookOf(cell.Value) != "Blue")
            .Aggregate(0UL, static (all, cell) => all | (1UL << cell.Key));
        var hole = Enumerable.Range(0, mSize * mSize).First(cell => !mPieces.ContainsKey(cell));
        Board = new PuzzleBoard(mSize, yellows, hole, CellOf(puzzle.StartMarker), CellOf(puzzle.EndMarker));
    }

    public PuzzleBoard Board { get; }

    public bool IsLit => mPieces.Values.Any(static piece => LookOf(piece) == "Complete");

    public static ShownPuzzle? Find()
    {
        foreach (var puzzle in World.FindAll<LogicPuzzle>(includeInactive: true))
        {
            if (puzzle.Pieces.Where(static piece => LookOf(piece) is not null).ToList() is { Count: > 0 } pieces)
                return new ShownPuzzle(puzzle, pieces);
        }
        return null;
    }

    public HudElementPuzzlePiece PieceAt(int cell) => mPieces[cell];

    public Vector2 PixelOf(int cell) => HudManager.GetInstance().WorldToScreen(mCorner + mPitch * new Vector2(cell % mSize, cell / mSize));

    private static string? LookOf(HudSprite sprite) => Eyes.LooksOf(sprite).FirstOrDefault();

    private static Vector2 PlaceOf(HudSprite sprite) => sprite.Transform.Position.ToVector2();

    /// <summary>For a marker, the cell beside it.</summary>
    private int CellOf(HudSprite sprite)
    {
        // Rounding absorbs small offsets and clamping pulls a marker in from outside: with a side
        // of 3, (-1, 2) becomes (0, 2), which is cell 6.
        var cell = Vector2.Clamp(Vector2.Round((PlaceOf(sprite) - mCorner) / mPitch), Vector2.Zero, new Vector2(mSize - 1));
        return (int)cell.X + (int)cell.Y * mSize;
    }
}
