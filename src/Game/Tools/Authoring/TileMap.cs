using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A level's tiles as they are edited: layers of cells that name pictures of one sheet. <see cref="TileLayerUtil"/> bakes
/// them into meshes; the running game knows only those and the grid.
/// </summary>
public sealed partial class TileMap : Component
{
    /// <summary>By height; 0 is the floor.</summary>
    public TileLayer[] tileLayers = [];

    /// <summary>What is painted over the layers: for each level of paintings, a layer for each height.</summary>
    public SerializableTileLayerArray[] tilePaintings = [];

    /// <summary>The brush.</summary>
    public PavekTemplate selection = new();

    public bool useUvSpace;
    public bool Is_isometric = true;

    /// <summary>Pixels of one picture of the sheet.</summary>
    public Vector2 tileSizeTexture = new(64, 32);

    /// <summary>World size of a cell.</summary>
    public Vector2 tileSizeOutput;

    /// <summary>By how much each quad and its window on the sheet grow.</summary>
    public Vector2 overlap;

    /// <summary>Columns and rows that are baked into one mesh.</summary>
    public Vector2 groupSize = new(9, 8);

    /// <summary>Columns and rows.</summary>
    public Vector2 tileMapSize = new(10, 10);

    /// <summary>Pixels around each picture of the sheet.</summary>
    public Vector2 borderSize = new(1, 1);

    public Vector2 borderSizeUv;
    public PavekTileset? tileset;

    /// <summary>Holds the sheet, and draws the tiles that are objects of their own.</summary>
    public Material? material;

    /// <summary>Draws the merged groups.</summary>
    public Material? materialNoOverlay;

    // Settings of the editor, kept with the map.
    public bool readableTexture;
    public bool OneLayerGameplay = true;
    public bool BuildSingleHeight;
    public int BuildCollidersToHeight;
    public bool BuildSkyColliders;
    public bool BuildStairsColliders;
    public float StairsColliderSizeX = 8;
    public bool ShowLayer;
    public bool ShowId;
    public bool ShowGridPos;
    public bool ShowPhysics;
    public bool ShowSpecialTileOption;
    public bool NullTilesAreWalkable;
    public bool TileMapBordersAreWall;
    public bool walkableLayer = true;

    /// <summary>How much deeper each row lies, and how much nearer each layer.</summary>
    public float tileHeight = 32;

    public int numberOfHeightLayers = 3;
    public int numberOfPaintingsLayers = 3;

    private Quad tileMapQuad;
    private bool mGizmosActivated;
    private bool mForceDrawSpecialTileGizmosActivated;
    private bool mForceDrawWaterTileGizmosActivated;

    public float InverseTileSizeX;
    public float InverseTileSizeY;

    /// <summary>Names the set of replacer rules that goes with this map.</summary>
    public string replacerGUID = "";

    public PavekResizeMode resizeMode = PavekResizeMode.ANCHOR_BOTTOM_LEFT;

    /// <summary>Columns of the sheet.</summary>
    public int TilesetWidth => (int)MathF.Floor((SheetSize?.X ?? 0) / (tileSizeTexture.X + 2 * borderSize.X));

    /// <summary>Rows of the sheet.</summary>
    public int TilesetHeight => (int)MathF.Floor((SheetSize?.Y ?? 0) / (tileSizeTexture.Y + 2 * borderSize.Y));

    public Vector2 tileUvSize
    {
        get => tileSizeTexture / SheetSize ?? new Vector2(0.1f);
        set => tileSizeTexture = value * SheetSize ?? tileSizeTexture;
    }

    public Vector2 overlapUv
    {
        get => overlap / SheetSize ?? Vector2.Zero;
        set => overlap = value * SheetSize ?? overlap;
    }

    private Vector2? SheetSize => material?.MainTexture is { } sheet ? new Vector2(sheet.Width, sheet.Height) : null;

    public TileLayer GetLayer(int aIndex) => tileLayers[aIndex];

    public TileLayer GetPaintingsLayer(int aIndex, int aLevel) => tilePaintings[aLevel][aIndex];

    public void InitTileMap()
    {
        InverseTileSizeX = 1 / tileSizeOutput.X;
        InverseTileSizeY = 1 / tileSizeOutput.Y;
        var size = tileMapSize * tileSizeOutput;
        tileMapQuad = new Quad(new Vector3(Transform.Position.ToVector2() + size / 2, 0), size.X, size.Y);
    }

    /// <summary>Gives the map all its layers and levels of paintings, every cell empty.</summary>
    public void MakeEmptyLayers()
    {
        tileLayers = [.. Enumerable.Range(0, numberOfHeightLayers).Select(height => MakeEmptyLayer(height, -1))];
        tilePaintings = new SerializableTileLayerArray[numberOfPaintingsLayers];
        for (var level = 0; level < tilePaintings.Length; level++)
        {
            tilePaintings[level] = new(numberOfHeightLayers);
            for (var height = 0; height < numberOfHeightLayers; height++)
                tilePaintings[level][height] = MakeEmptyLayer(height, level);
        }
    }

    public Quad GetBounds() => tileMapQuad;

    public bool IsPointInsideLayer(Vector3 point) => tileMapQuad.IsPointInsideQuad(point.ToVector2());

    /// <summary>Where the floor lies: behind everything else.</summary>
    public float GetMapDepth() => tileHeight * (tileMapSize.Y + numberOfHeightLayers - 1);

    public void SetGizmos(bool aActivated) => mGizmosActivated = aActivated;

    public bool GetGizmos() => mGizmosActivated;

    public void SetForceDrawSpecialTileOptions(bool aActivated) => mForceDrawSpecialTileGizmosActivated = aActivated;

    public bool GetForceDrawSpecialTileOptions() => mForceDrawSpecialTileGizmosActivated;

    public void SetForceDrawWaterTileOptions(bool aActivated) => mForceDrawWaterTileGizmosActivated = aActivated;

    public bool GetForceDrawWaterTileOptions() => mForceDrawWaterTileGizmosActivated;

    private TileLayer MakeEmptyLayer(int height, int levelPaintings)
    {
        var layer = Owner.AddComponent<TileLayer>();
        layer.tileData = new TileInstance[(int)tileMapSize.X * (int)tileMapSize.Y];
        for (var i = 0; i < layer.tileData.Length; i++)
            layer.tileData[i] = new(TileInstance.Empty, default, default) { levelPaintings = levelPaintings };
        layer.InitLayer(this, height);
        return layer;
    }
}
