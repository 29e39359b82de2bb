namespace NightShift.Proofs;

/// <summary>A position of the sliding puzzle. Cells count along the rows from the lower left; each is a bit of the yellows.</summary>
public readonly record struct PuzzleBoard(int Size, ulong Yellows, int Hole, int Start, int End)
{
    private static readonly (int Right, int Up)[] sWays = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    public bool IsSolved => LeadsToEnd(Start, 0);

    public bool IsYellow(int cell) => (Yellows >> cell & 1) != 0;

    public int Distance(int from, int to) => Math.Abs(from % Size - to % Size) + Math.Abs(from / Size - to / Size);

    public int? Beside(int cell, int right, int up) =>
        (uint)(cell % Size + right) < Size && (uint)(cell / Size + up) < Size ? cell + right + up * Size : null;

    public IEnumerable<int> Around(int cell)
    {
        foreach (var (right, up) in sWays)
        {
            if (Beside(cell, right, up) is { } next)
                yield return next;
        }
    }

    /// <summary>After the piece in that cell has slid into the hole.</summary>
    public PuzzleBoard Slide(int cell) =>
        this with { Yellows = IsYellow(cell) ? Yellows ^ (1UL << cell) ^ (1UL << Hole) : Yellows, Hole = cell };

    private bool LeadsToEnd(int cell, ulong visited)
    {
        if (!IsYellow(cell) || (visited >> cell & 1) != 0)
            return false;
        var board = this;
        return cell == End || Around(cell).Any(next => board.LeadsToEnd(next, visited | (1UL << cell)));
    }
}
