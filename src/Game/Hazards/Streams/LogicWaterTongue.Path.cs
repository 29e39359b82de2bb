using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Where it goes: straight on, round the corner of a corridor, and both ways at a T.
public partial class LogicWaterTongue
{
    /// <param name="orientation">The way in which the water leaves the tile.</param>
    /// <param name="fork">It splits here; only ever on the last tile.</param>
    public readonly record struct STileOrientation(Tile tile, Orientation8 orientation, bool fork)
    {
        public Vector3 Centre => tile.mCenterWorldPositon.ToVector3();
    }

    private readonly List<STileOrientation> mTilesPath = [];
    private readonly List<STileOrientation> mTilesPathCalculating = [];
    private List<LogicTerminal> mTerminals = [];
    private int mIndexBeforeRecalculate;
    private bool mMustRecalculateTongue;

    public IReadOnlyList<STileOrientation> TilesPath => mTilesPath;

    public static Orientation8 GetReverse(Orientation8 aOrientation) => GetPerpendicular(GetPerpendicular(aOrientation));

    /// <summary>Clockwise.</summary>
    public static Orientation8 GetPerpendicular(Orientation8 aOrientation) => aOrientation switch
    {
        Orientation8.Up => Orientation8.Right,
        Orientation8.Right => Orientation8.Down,
        Orientation8.Down => Orientation8.Left,
        Orientation8.Left => Orientation8.Up,
        _ => Orientation8.Default,
    };

    /// <summary>Finds the path and the front's place on it. True when there is nothing left to flow into.</summary>
    public bool CalculateTongue()
    {
        mMustRecalculateTongue = false;
        mIndexBeforeRecalculate = mNextTileIndex;
        TracePath(mTilesPathCalculating);
        if (PathsEqual(mTilesPath, mTilesPathCalculating))
            return mTilesPath.Count == 0;
        mNextTileIndex = GetNextIndex(mTilesPath, mTilesPathCalculating);
        mTilesPath.Clear();
        mTilesPath.AddRange(mTilesPathCalculating);
        for (var i = 0; i < mLogicToDrag.Count; i++)
            mLogicToDrag[i].OnChangeWaterTongue();
        if (mNextTileIndex < mTilesPath.Count - 1)
            return false;
        if (mTilesPath is [.., var last])
            HitWall(last, LayPart(last));
        return true;
    }

    /// <summary>It turns only where the wall that it ran along ends, and only if that is so on just one side.</summary>
    public Orientation8 GetContinueDirection(Tile aTile, Orientation8 aOrientation)
    {
        var right = GetPerpendicular(aOrientation);
        var left = GetReverse(right);
        return (Opens(right), Opens(left)) switch
        {
            (true, false) => right,
            (false, true) => left,
            _ => Orientation8.Default,
        };

        bool Opens(Orientation8 side) => CanCarry(Next(aTile, side)) && !IsOpen(Next(Next(aTile, side), GetReverse(aOrientation)));
    }

    /// <summary>A wall ahead, a corridor to each side, and walls at all four corners.</summary>
    public bool NeedToFork(Tile aTile, Orientation8 aOrientation)
    {
        var (ahead, behind) = (Next(aTile, aOrientation), Next(aTile, GetReverse(aOrientation)));
        var right = GetPerpendicular(aOrientation);
        if (IsOpen(ahead) || (behind is { mIsWalkableNormal: false } && DoorInTile(behind) && IsTerminalInTile(behind)))
            return false;
        return IsCorridor(right) && IsCorridor(GetReverse(right));

        bool IsCorridor(Orientation8 side) => IsOpen(Next(aTile, side)) && !IsOpen(Next(ahead, side)) && !IsOpen(Next(behind, side));
    }

    public bool DoorInTile(Tile aTile) => mTileZonesController.IsClosedDoorTile(aTile);

    public bool IsTerminalInTile(Tile aTile)
    {
        foreach (var terminal in mTerminals)
        {
            if (terminal != null && terminal.GetCurrentTile() == aTile)
                return true;
        }
        return false;
    }

    public bool IsLastTile(Tile aTile) => mTilesPath.Count == 0 || mTilesPath[^1].tile == aTile;

    private static bool TileInPath(Tile tile, List<STileOrientation> path) => path.Exists(entry => entry.tile == tile);

    private static bool PathsEqual(List<STileOrientation> a, List<STileOrientation> b) =>
        a.Count == b.Count && a.Zip(b).All(static pair => pair.First with { fork = pair.Second.fork } == pair.Second);

    private void TracePath(List<STileOrientation> path)
    {
        path.Clear();
        var (tile, way) = (GetCurrentTile(), InitialOrientation);
        // Through a door it comes from the room behind.
        if (mIsStartTongue && Next(tile, GetReverse(way)) is { mIsWalkableNormal: true } behind)
            tile = behind;
        var hasJustTurned = false;
        while (true)
        {
            if (tile is not null && CanCarry(tile) && !TileInPath(tile, path))
            {
                path.Add(new STileOrientation(tile, way, false));
                tile = Next(tile, way);
                hasJustTurned = false;
                continue;
            }
            // Turned towards its own course, it would go on turning for ever.
            if (path is not [.., var last] || hasJustTurned)
                return;
            var turn = GetContinueDirection(last.tile, way);
            if (turn == Orientation8.Default)
            {
                path[^1] = last with { fork = NeedToFork(last.tile, way) };
                return;
            }
            path[^1] = last with { orientation = turn };
            (tile, way, hasJustTurned) = (Next(last.tile, turn), turn, true);
        }
    }

    /// <summary>The front goes back to where the paths part, if that is behind it.</summary>
    private int GetNextIndex(List<STileOrientation> old, List<STileOrientation> found)
    {
        var same = 0;
        while (same <= mNextTileIndex && AgreeAt(same))
            same++;
        return same > 0 && AgreeAt(same) ? same - 1 : same;

        bool AgreeAt(int i) => i < old.Count && i < found.Count && old[i].tile == found[i].tile;
    }

    private Tile? Next(Tile? tile, Orientation8 way) => mTilemapModule.GetTile(tile, way);

    private bool CanCarry(Tile? tile) => tile is not null && tile.IsWalkable(false, false, false, true) && !IsBarred(tile);

    private bool IsOpen(Tile? tile) => tile is { mIsWalkableNormal: true } && !IsBarred(tile);

    private bool IsBarred(Tile tile) => DoorInTile(tile) || IsTerminalInTile(tile);
}
