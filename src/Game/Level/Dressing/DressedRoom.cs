using System.Numerics;

namespace NightShift.Game;

/// <summary>The author's word on the room around a tile.</summary>
public sealed class DressedRoom
{
    /// <summary>Any tile of the room: column, row.</summary>
    public Vector2 At;

    public ShipTheme Theme;
}
