namespace NightShift.Game;

/// <summary>A rectangle on the grid, in tiles.</summary>
public readonly record struct TileArea(float Left, float Bottom, float Right, float Top)
{
    /// <summary>Areas that share less than this only touch.</summary>
    private const float Touching = 0.0005f;

    public static readonly TileArea Everywhere = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

    public static TileArea Of(int x, int y) => new(x, y, x + 1, y + 1);

    /// <summary>What it shares with another area, if anything.</summary>
    public TileArea? Within(in TileArea other)
    {
        var shared = new TileArea(
            Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom), Math.Min(Right, other.Right), Math.Min(Top, other.Top));
        return shared.Right - shared.Left > Touching && shared.Top - shared.Bottom > Touching ? shared : null;
    }

    /// <summary>The tiles that it lies on.</summary>
    public IEnumerable<TilePos> Tiles()
    {
        for (var y = (int)MathF.Floor(Bottom); y < Top; y++)
        {
            for (var x = (int)MathF.Floor(Left); x < Right; x++)
                yield return new(x, y);
        }
    }
}
