namespace NightShift.Game;

/// <summary>
/// How creatures of one kind keep out of each other's way: each stands on one tile and claims the one it enters next.
/// Only this class writes the kind's tables, so that both directions stay in step. Where two share a tile, the later
/// one has the entry, and nobody removes an entry but its own.
/// </summary>
public sealed class TileClaims<T>(
    TileTable<T> standers, Dictionary<T, Tile> standsOn, TileTable<T> claimants, Dictionary<T, Tile> goesTo) where T : class
{
    /// <summary>For a kind that only stands, and claims nothing ahead.</summary>
    public TileClaims(TileTable<T> standers, Dictionary<T, Tile> standsOn) : this(standers, standsOn, [], []) { }

    /// <summary>The tile it was last entered on; none before that and after <see cref="Release"/>.</summary>
    public Tile? TileOf(T creature) => standsOn.GetValueOrDefault(creature);

    public T? OtherOn(Tile? tile, T asker) => Other(standers.At(tile), asker);

    public T? OtherGoingTo(Tile? tile, T asker) => Other(claimants.At(tile), asker);

    public bool IsTakenByOther(Tile? tile, T asker) => OtherOn(tile, asker) is not null || OtherGoingTo(tile, asker) is not null;

    /// <summary>After a reset: it stands on its tile and claims it.</summary>
    public void Enter(T creature, Tile? tile) => Update(creature, tile, next: null);

    /// <summary>
    /// A frame's entry. With a next tile it claims that one if it is free; with none it claims the one it stands on,
    /// free or not. Without a tile it is released. True when it has come onto another tile.
    /// </summary>
    public bool Update(T creature, Tile? tile, Tile? next)
    {
        if (tile is null)
        {
            Release(creature);
            return false;
        }
        if (next is null)
            Move(claimants, goesTo, creature, tile);
        else
            TryClaim(creature, next);
        return StandOn(creature, tile);
    }

    /// <summary>True when that is another tile than before.</summary>
    public bool StandOn(T creature, Tile tile) => Move(standers, standsOn, creature, tile);

    /// <summary>False when another has claimed the tile; the old claim is kept then.</summary>
    public bool TryClaim(T creature, Tile tile)
    {
        if (OtherGoingTo(tile, creature) is not null)
            return false;
        Move(claimants, goesTo, creature, tile);
        return true;
    }

    /// <summary>It is gone or hidden, and in nobody's way. Doing so every frame does no harm.</summary>
    public void Release(T creature)
    {
        Leave(standers, standsOn, creature);
        Leave(claimants, goesTo, creature);
    }

    public void Clear()
    {
        standers.Clear();
        standsOn.Clear();
        claimants.Clear();
        goesTo.Clear();
    }

    private static T? Other(T? found, T asker) => ReferenceEquals(found, asker) ? null : found;

    private static bool Move(TileTable<T> byTile, Dictionary<T, Tile> byCreature, T creature, Tile tile)
    {
        if (byCreature.GetValueOrDefault(creature) == tile)
            return false;
        Leave(byTile, byCreature, creature);
        byTile[tile] = creature;
        byCreature[creature] = tile;
        return true;
    }

    private static void Leave(TileTable<T> byTile, Dictionary<T, Tile> byCreature, T creature)
    {
        if (byCreature.Remove(creature, out var tile))
            byTile.RemoveOwn(tile, creature);
    }
}
