namespace NightShift.Game;

/// <summary>Column and row on the grid; (0, 0) is at the bottom left.</summary>
public readonly record struct TilePos(int x, int y) : IComparable<TilePos>
{
    /// <summary>Rows first, then columns.</summary>
    public int CompareTo(TilePos other) => y != other.y ? y.CompareTo(other.y) : x.CompareTo(other.x);

    public override string ToString() => $"{x} {y}";
}
