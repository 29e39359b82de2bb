using System.Numerics;

namespace NightShift.Game;

/// <summary>The author's word on the decor of one tile.</summary>
public sealed class DressedSpot
{
    /// <summary>Column, row. For something on a wall, the tile of the wall.</summary>
    public Vector2 At;

    /// <summary>Name of a picture of ship/walls, ship/floors or props/props, as fits the tile. Empty keeps the tile bare.</summary>
    public string Piece = "";
}
