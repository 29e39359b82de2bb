using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the pictures of a sheet are, and what maps that use it start with.</summary>
public sealed class PavekTileset : Component
{
    public Vector2 defaultTileSizeTexture;
    public Vector2 defaultTileSizeOutput;
    public Vector2 defaultTileBorder;
    public Vector2 defaultTileOverlap;
    public int defaultNumberOfHeightLayers;
    public int defaultNumberOfPaintingsLayers;

    /// <summary>By id: row by row from the top of the sheet.</summary>
    public PavekTile[]? tiles;

    public PavekTemplate[] templates = [];
}
