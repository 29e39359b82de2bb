using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The cells of a <see cref="TileMap"/> at one height.</summary>
public sealed class TileLayer : Component
{
    private TileMap internalTileMap = null!;
    private int internalHeight;

    /// <summary>Row by row from the bottom.</summary>
    public TileInstance[]? tileData;

    public TileMap tileMap => internalTileMap;

    public int height => internalHeight;

    public void InitLayer(TileMap tileMapIn, int aHeight)
    {
        internalTileMap = tileMapIn;
        internalHeight = aHeight;
        foreach (var cell in tileData ?? [])
            cell.layer = aHeight;
    }

    /// <summary>None off the map.</summary>
    public TileInstance? GetTileData(int x, int y)
    {
        if (tileData is null || x < 0 || y < 0 || x >= tileMap.tileMapSize.X || y >= tileMap.tileMapSize.Y)
            return null;
        var index = x + y * (int)tileMap.tileMapSize.X;
        return index < tileData.Length ? tileData[index] : null;
    }

    /// <summary>The kind of tile in a cell. None off the map, in an empty cell, and for an id that the tileset lacks.</summary>
    public PavekTile? GetPavek(int x, int y) =>
        GetTileData(x, y) is { id: >= 0 and var id } && tileMap.tileset != null && id < tileMap.tileset.tiles?.Length
            ? tileMap.tileset.tiles[id]
            : null;
}
