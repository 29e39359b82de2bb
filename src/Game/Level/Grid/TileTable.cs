namespace NightShift.Game;

/// <summary>What lies on each tile, one of its kind at most: the gas, the flame, the web. A newcomer replaces the entry.</summary>
public sealed class TileTable<T> : Dictionary<Tile, T> where T : class
{
    /// <summary>Off the grid there is no tile, and nothing on it.</summary>
    public T? At(Tile? tile) => tile is not null && TryGetValue(tile, out var found) ? found : null;

    public bool Has(Tile? tile) => At(tile) is not null;

    /// <summary>
    /// The way to leave the table. A pooled object ends, and is reset, at a place that may be another's by now;
    /// that one's entry stays, and the answer is false.
    /// </summary>
    public bool RemoveOwn(Tile? tile, T owner) => tile is not null && ReferenceEquals(At(tile), owner) && Remove(tile);
}
