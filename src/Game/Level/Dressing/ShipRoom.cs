/*
 * Gathers the tiles of a room and widens its bounds with each. The bounds start inside out so that
 * the first tile sets all four; before that they mean nothing.
 */
namespace NightShift.Game;

/// <summary>Floor that hangs together, up to its walls and doorways.</summary>
public sealed class ShipRoom
{
    public ShipTheme Theme { get; set; }

    public List<TilePos> Tiles { get; } = [];

    public int Left { get; private set; } = int.MaxValue;

    public int Right { get; private set; } = int.MinValue;

    public int Bottom { get; private set; } = int.MaxValue;

    public int Top { get; private set; } = int.MinValue;

    /// <summary>
    /// Both edges count: columns 3 to 5 are 3 wide.
    /// </summary>
    public int Width => Right - Left + 1;

    public int Height => Top - Bottom + 1;

    public void Add(TilePos tile)
    {
        Tiles.Add(tile);
        (Left, Right) = (Math.Min(Left, tile.x), Math.Max(Right, tile.x));
        (Bottom, Top) = (Math.Min(Bottom, tile.y), Math.Max(Top, tile.y));
    }
}
