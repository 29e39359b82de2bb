using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The grid of a level. Its object stands at the bottom left corner of the tile (0, 0).</summary>
public sealed class TileMapGame : Component
{
    /// <summary>World size of one tile.</summary>
    public Vector2 tileSize = new(64, 32);

    /// <summary>Columns and rows.</summary>
    public Vector2 tileMapSize = new(10, 10);

    public int tileMapSizeX;
    public int tileMapSizeY;

    /// <summary>How much deeper each row lies than the one below it.</summary>
    public float tileHeight = 32;

    public int numberOfHeightLayers = 3;

    public float InverseTileSizeX;
    public float InverseTileSizeY;

    public Quad mTileMapQuad;

    /// <summary>Row by row from the bottom: the tile at (x, y) is entry x + y * <see cref="tileMapSizeX"/>.</summary>
    public Tile[] TileList = [];

    public float mReferenceZ;

    /// <summary>Shows the water of the tiles. None where nothing can flood.</summary>
    public FloodMap? Flood { get; set; }

    /// <summary>Every grid looks like a ship; a level that wants it otherwise brings a dressing of its own.</summary>
    protected override void OnCreated()
    {
        if (World.FindFirst<ShipDressing>(includeInactive: true) is null)
            Owner.AddComponent<ShipDressing>();
    }

    /// <summary>None off the grid.</summary>
    public Tile? GetTile(int x, int y) =>
        (uint)x < (uint)tileMapSizeX && (uint)y < (uint)tileMapSizeY ? TileList[x + y * tileMapSizeX] : null;

    public Tile? GetTile(TilePos aPos) => GetTile(aPos.x, aPos.y);

    /// <summary>Readies the grid for play. The outer ring becomes wall, so that every tile inside has four neighbours.</summary>
    public void InitTileMap(bool precalculateStuff)
    {
        InverseTileSizeX = 1 / tileSize.X;
        InverseTileSizeY = 1 / tileSize.Y;
        mTileMapQuad = CalculateBounds();
        tileMapSizeX = (int)tileMapSize.X;
        tileMapSizeY = (int)tileMapSize.Y;
        if (precalculateStuff)
        {
            foreach (var tile in TileList)
            {
                if (tile.mPosX == 0 || tile.mPosY == 0 || tile.mPosX == tileMapSizeX - 1 || tile.mPosY == tileMapSizeY - 1)
                    tile.SetTileInformation(ETileInformation.WALL);
                tile.PrecalculateStuff();
            }
        }
        mReferenceZ = tileHeight * (tileMapSize.Y + numberOfHeightLayers - 1);
    }

    public Quad GetBounds()
    {
        if (!mTileMapQuad.IsInitialized())
            mTileMapQuad = CalculateBounds();
        return mTileMapQuad;
    }

    public bool IsPointInsideLayer(Vector3 aPoint) => GetBounds().IsPointInsideQuad(aPoint.ToVector2());

    /// <summary>The depth from which drawn objects are placed.</summary>
    public float GetReferenceZ() => mReferenceZ;

    private Quad CalculateBounds()
    {
        var size = tileMapSize * tileSize;
        return new Quad(new Vector3(Transform.Position.ToVector2() + size / 2, 0), size.X, size.Y);
    }
}
