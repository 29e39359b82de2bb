namespace NightShift.Game;

/// <summary>
/// Where to run: looks a few steps ahead in all directions and adds up, along each way, how far its tiles are from the menace.
/// Distances are the squares of the steps on the grid, so the last steps count most.
/// </summary>
/// <param name="canEnter">Whether the one who flees may step on a tile.</param>
public sealed class EscapeSearch(Predicate<Tile> canEnter)
{
    private const float Impossible = -100000;
    private const float BeenThere = -50000;
    private const int PenaltyPerDistanceLost = 8;

    /// <summary>Farther than this, three steps, it does not go back to where it has been.</summary>
    private const int CloseDistance = 9;

    private static readonly Orientation8[] sDirections = [Orientation8.Down, Orientation8.Up, Orientation8.Left, Orientation8.Right];

    private readonly List<Tile> mExplored = [];
    private float mLastScore = Impossible;

    /// <summary>Of equally good ways it takes the last of down, up, left and right instead of the first.</summary>
    public bool PrefersLaterDirection { get; init; }

    /// <summary>Tiles on the way to a branch's answer stay closed to later branches.</summary>
    public bool KeepsBranchesApart { get; init; }

    /// <summary>The share of a gain that a tile is worth; all of it without this.</summary>
    public Func<Tile, float>? WorthOf { get; init; }

    /// <summary>The goal before the present one. Stopping there again is the last choice.</summary>
    public Tile? PreviousGoal { get; set; }

    public static int Distance(Tile a, Tile b)
    {
        var steps = Math.Abs(a.GetPos().x - b.GetPos().x) + Math.Abs(a.GetPos().y - b.GetPos().y);
        return steps * steps;
    }

    /// <summary>The next search is taken whatever it scores, unless there is no way at all.</summary>
    public void ForgetScore() => mLastScore = Impossible;

    public void ResetLevel()
    {
        ForgetScore();
        PreviousGoal = null;
        mExplored.Clear();
    }

    /// <summary>The best tile if it scores higher than that of the search before; otherwise the present goal.</summary>
    /// <param name="neverGoesBack">The previous goal is shunned close to the menace too.</param>
    public Tile? Choose(Tile from, Tile menace, Tile? goal, int depth, bool neverGoesBack)
    {
        mExplored.Clear();
        mExplored.Add(from);
        var (tile, score) = Explore(from, Distance(from, menace), 0, depth, menace, neverGoesBack);
        var isBetter = score > mLastScore;
        mLastScore = score;
        return isBetter ? tile : goal;
    }

    private (Tile Tile, float Score) Explore(Tile tile, int distanceBefore, float total, int stepsLeft, Tile menace, bool neverGoesBack)
    {
        var distance = Distance(tile, menace);
        if (distance == 0)
            return (tile, Impossible);
        total += distance > distanceBefore
            ? distance * (WorthOf?.Invoke(tile) ?? 1)
            : (distance - distanceBefore - 1) * PenaltyPerDistanceLost;
        if (stepsLeft <= 0)
            return (tile, total);

        var best = (Tile: tile, Score: float.NegativeInfinity);
        foreach (var direction in sDirections)
        {
            var branch = (Tile: tile, Score: Impossible);
            if (TilemapModule.GetInstance().GetTile(tile, direction) is { } next && !mExplored.Contains(next) && canEnter(next))
            {
                mExplored.Add(next);
                branch = Explore(next, distance, total, stepsLeft - 1, menace, neverGoesBack);
                mExplored.Remove(KeepsBranchesApart ? branch.Tile : next);
            }
            if (branch.Score > best.Score || (PrefersLaterDirection && branch.Score == best.Score))
                best = branch;
        }
        var staying = tile == PreviousGoal && (distance > CloseDistance || neverGoesBack) ? BeenThere : total;
        return staying > best.Score ? (tile, staying) : best;
    }
}
