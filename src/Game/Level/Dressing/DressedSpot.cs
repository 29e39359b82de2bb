using System.Numerics;

namespace NightShift.Game;

/// <summary>The author's word on the decor of one tile.</summary>
public sealed class DressedSpot
{
    /// <summary>Column, row; 17.5 is between two tiles. For something on a wall, the tile of the wall.</summary>
    public Vector2 At;

    /// <summary>
    /// A landmark, or a picture of ship/walls, ship/floors or props/props, as fits the tile. "Lamp" is the lamp of the mood,
    /// "Light" a pool of light without one. Empty keeps the tile bare.
    /// </summary>
    public string Piece = "";
}
