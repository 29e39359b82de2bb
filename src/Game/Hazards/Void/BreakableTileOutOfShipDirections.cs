using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Says for some breakable walls where the things fly that leave through them. The three lists run side by side.</summary>
public class BreakableTileOutOfShipDirections : Component
{
    /// <summary>Each stands on a breakable wall.</summary>
    public Node[] mBreakableTilesToChange = [];

    /// <summary>The two edges of the fan in which things fly off.</summary>
    public Node[] mOutOfShipDirection1 = [], mOutOfShipDirection2 = [];

    public void Aim(LogicBreakableTile wall, Tile tile)
    {
        var i = Array.FindLastIndex(mBreakableTilesToChange, marker => marker != null && marker.GetCurrentTile() == tile);
        if (i < 0)
            return;
        wall.OutOfShipDirection1 = mOutOfShipDirection1.ElementAtOrDefault(i);
        wall.OutOfShipDirection2 = mOutOfShipDirection2.ElementAtOrDefault(i);
    }
}
