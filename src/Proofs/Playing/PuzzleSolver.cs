namespace NightShift.Proofs;

/// <summary>
/// Solves the sliding puzzle as a person would: picks the way from start to end that lacks least, and tries first
/// whatever brings yellow pieces nearer to it. The solution is short, though not always the shortest.
/// </summary>
public static class PuzzleSolver
{
    /// <summary>Bringing a piece one cell further takes about that many moves, the hole's way round it included.</summary>
    private const int MovesACell = 5;

    /// <summary>The cells whose pieces are to be slid, one after another; none if it cannot be done.</summary>
    public static List<int>? Solve(PuzzleBoard first)
    {
        var way = ShortestWays(first, first.Start).MinBy(candidate => Lack(first, candidate))!;
        var cameFrom = new Dictionary<PuzzleBoard, PuzzleBoard> { [first] = first };
        var open = new PriorityQueue<(PuzzleBoard Board, int Moves), int>([((first, 0), 0)]);
        while (open.TryDequeue(out var from, out _))
        {
            foreach (var next in first.Around(from.Board.Hole).Select(from.Board.Slide))
            {
                // The game looks only after a move, so the first position may also be the last.
                if (next.IsSolved)
                    return [.. MovesTo(from.Board), next.Hole];
                if (cameFrom.TryAdd(next, from.Board))
                    open.Enqueue((next, from.Moves + 1), from.Moves + MovesACell * Lack(next, way));
            }
        }
        return null;

        IEnumerable<int> MovesTo(PuzzleBoard board) => board == first ? [] : MovesTo(cameFrom[board]).Append(board.Hole);
    }

    private static IEnumerable<int[]> ShortestWays(PuzzleBoard board, int from) => from == board.End
        ? [[from]]
        : board.Around(from).Where(next => board.Distance(next, board.End) < board.Distance(from, board.End))
            .SelectMany(next => ShortestWays(board, next), (_, rest) => rest.Prepend(from).ToArray());

    /// <summary>Cells that the yellow pieces off the way have to travel to its gaps.</summary>
    private static int Lack(PuzzleBoard board, int[] way)
    {
        var spare = Enumerable.Range(0, board.Size * board.Size).Where(cell => board.IsYellow(cell) && !way.Contains(cell)).ToList();
        var lack = 0;
        foreach (var gap in way.Where(cell => !board.IsYellow(cell)).Take(spare.Count))
        {
            var nearest = spare.MinBy(cell => board.Distance(cell, gap));
            spare.Remove(nearest);
            lack += board.Distance(nearest, gap);
        }
        return lack;
    }
}
