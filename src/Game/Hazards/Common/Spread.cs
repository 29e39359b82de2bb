using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The sides to which a tile of water or gas has yet to spread. Each is tried once: up, down, left, right.</summary>
/// <param name="tryStep">One try, given the step in columns and rows.</param>
public sealed class Spread(Action<int, int> tryStep)
{
    private static readonly TilePos[] sSteps = [new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];

    private readonly bool[] mIsPending = new bool[sSteps.Length];

    public bool IsPending => Array.IndexOf(mIsPending, true) >= 0;

    /// <summary>Nothing spreads from the last column or the last row.</summary>
    public static bool IsOnFarBorder(Tile tile) =>
        tile.mPosX == tile.mTileMap.tileMapSizeX - 1 || tile.mPosY == tile.mTileMap.tileMapSizeY - 1;

    public static Orientation8 FacingOf(int x, int y) => (x, y) switch
    {
        (-1, 0) => Orientation8.Left,
        (1, 0) => Orientation8.Right,
        (0, 1) => Orientation8.Up,
        (0, -1) => Orientation8.Down,
        _ => Orientation8.Default,
    };

    /// <summary>Adds sides, and never takes one away.</summary>
    public void Add(bool up, bool down, bool left, bool right)
    {
        mIsPending[0] |= up;
        mIsPending[1] |= down;
        mIsPending[2] |= left;
        mIsPending[3] |= right;
    }

    public void AddAll() => Array.Fill(mIsPending, true);

    public void Clear() => Array.Clear(mIsPending);

    /// <param name="holdsDownBack">The way down is left for later.</param>
    public void TryPending(bool holdsDownBack = false)
    {
        for (var i = 0; i < sSteps.Length; i++)
        {
            if (!mIsPending[i] || (holdsDownBack && sSteps[i].y < 0))
                continue;
            tryStep(sSteps[i].x, sSteps[i].y);
            mIsPending[i] = false;
        }
    }

    /// <summary>How many tiles something can fill from those places, with every door open.</summary>
    public static int CountTilesInReach(IEnumerable<Vector3> sources, Predicate<Tile> hasRoom)
    {
        var grid = TilemapModule.GetInstance();
        var reached = new HashSet<Tile>();
        var ahead = new Stack<Tile?>(sources.Select(source => grid.GetTile(source.ToVector2())));
        while (ahead.TryPop(out var tile))
        {
            if (tile is null || !hasRoom(tile) || !reached.Add(tile))
                continue;
            foreach (var side in Sides.Clockwise)
                ahead.Push(grid.GetTile(tile, side.x, side.y));
        }
        return reached.Count;
    }
}
