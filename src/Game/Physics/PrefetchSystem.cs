namespace NightShift.Game;

/// <summary>
/// Movers reserve the tile they are about to enter, so that two never make for the same one. A reservation lasts until
/// its holder reserves another tile, dies or the level is reset.
/// </summary>
public static class PrefetchSystem
{
    private static readonly Dictionary<LogicInGame, Tile> sPrefetchers = [];
    private static readonly Dictionary<Tile, LogicInGame> sTiles = [];

    public static bool TryPrefetch(Tile? tile, LogicInGame? newPrefetcher)
    {
        if (tile is null || newPrefetcher is null)
            return false;
        if (sTiles.TryGetValue(tile, out var holder))
        {
            if (ReferenceEquals(holder, newPrefetcher))
                return true;
            if (holder != null && !holder.IsDead())
                return false;
            sPrefetchers.Remove(holder!);
        }
        if (sPrefetchers.TryGetValue(newPrefetcher, out var last))
            sTiles.Remove(last);
        sPrefetchers[newPrefetcher] = tile;
        sTiles[tile] = newPrefetcher;
        return true;
    }

    public static void Clear()
    {
        sPrefetchers.Clear();
        sTiles.Clear();
    }
}
