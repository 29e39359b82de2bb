namespace NightShift.Game;

/// <summary>Column and row of a group of cells that is baked into one mesh.</summary>
public readonly record struct GroupPos(int x, int y) : IComparable<GroupPos>
{
    public int CompareTo(GroupPos other) => (y, x).CompareTo((other.y, other.x));
}
