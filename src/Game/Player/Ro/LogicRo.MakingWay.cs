using NightShift.Engine;

namespace NightShift.Game;

// Making way for whom it follows: it is solid, and a corridor has no room for two.
public partial class LogicRo
{
    /// <summary>A key orders one tile at a time, but whoever holds it walks on.</summary>
    private const int TilesByKey = 3;

    private readonly List<Tile> mWayOut = [];

    /// <summary>The other one is about to come over its tile, or past it, or stands half on it.</summary>
    private bool IsInTheWay => GetCurrentTile() is { } own && (IsOnTheWay(own) || IsBesideTheWay(own) || TileHas(own, ObstacleMask));

    private bool IsBesideTheWay(Tile own)
    {
        foreach (var (x, y) in sNeighbours)
        {
            if (mTilemapModule.GetTile(own, x, y) is { } beside && !ReferenceEquals(beside, mFollowTarget!.GetCurrentTile())
                && IsOnTheWay(beside))
                return true;
        }
        return false;
    }

    private bool IsOnTheWay(Tile tile)
    {
        if (mFollowTarget!.IsTileInPath(tile))
            return true;
        if (mFollowTarget is not LogicVavove intern || !intern.LastWalkIsJoystick() || !intern.HasPathfind())
            return false;
        var ahead = intern.GetCurrentTile();
        for (var i = 0; i < TilesByKey; i++)
        {
            ahead = mTilemapModule.GetTile(ahead, intern.GetOrientation8());
            if (ReferenceEquals(ahead, tile))
                return true;
        }
        return false;
    }

    /// <summary>The nearest one, its own perhaps; in a dead end the last one.</summary>
    private Tile FindTileOffTheWay()
    {
        var own = GetCurrentTile()!;
        mWayOut.Clear();
        // Nose to nose between two tiles there is only the way back.
        mWayOut.Add(TileHas(own, ObstacleMask) ? GetTileItLeansTo(own) : own);
        for (var i = 0; i < mWayOut.Count; i++)
        {
            if (!IsOnTheWay(mWayOut[i]))
                return mWayOut[i];
            foreach (var (x, y) in sNeighbours)
            {
                if (mTilemapModule.GetTile(mWayOut[i], x, y) is { } next && !mWayOut.Contains(next) && IsValidFollowTile(next)
                    && !TileHas(next, ObstacleMask))
                    mWayOut.Add(next);
            }
        }
        return mWayOut.MaxBy(way => Tile.Distance(way, mFollowTarget!.GetCurrentTile()!))!;
    }

    private Tile GetTileItLeansTo(Tile own)
    {
        var aside = GetPosition().ToVector2() - own.GetTileCenterWorldPosition();
        var isAcross = MathF.Abs(aside.X) > MathF.Abs(aside.Y);
        return mTilemapModule.GetTile(own, isAcross ? MathF.Sign(aside.X) : 0, isAcross ? 0 : MathF.Sign(aside.Y)) ?? own;
    }
}
