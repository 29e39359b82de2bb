namespace NightShift.Game;

/// <summary>A rectangle on the grid, in tiles.</summary>
public readonly record struct TileArea(float Left, float Bottom, float Right, float Top)
{
    public static readonly TileArea Everywhere = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

    public static TileArea Of(int x, int y) => new(x, y, x + 1, y + 1);
}
