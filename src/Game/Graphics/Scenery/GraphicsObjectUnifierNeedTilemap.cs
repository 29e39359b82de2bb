using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Marks scenery that belongs to a grid.</summary>
public class GraphicsObjectUnifierNeedTilemap : Component
{
    public TileMapGame? mTileMapGame;
}
