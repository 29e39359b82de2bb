using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Shows a brush over a map, as a quad for each cell of each of its layers.</summary>
public abstract class BrushMesh : Component
{
    private const int TooManyVertices = 65000;

    private static readonly int[] sCorners = [0, 1, 2, 1, 3, 2];

    /// <summary>Where a quarter turn takes the corners top left, top right, bottom left and bottom right.</summary>
    private static readonly int[] sTurned = [1, 3, 0, 2];

    protected readonly record struct TTileInstancesToInitMarker(TileInstance? mTile, float mHeight);

    public MeshRenderer meshRenderer = null!;
    public TileMap? tileMap;

    private readonly List<TTileInstancesToInitMarker> mInstancesToInitMarker = [];
    private bool mHasStarted;

    protected Vector3[] vertices = [];
    protected int[] triangles = [];
    protected Vector2[] uv = [];

    protected abstract string TooBigMessage { get; }

    /// <summary>Else a cell that is flipped both ways shows only the horizontal flip.</summary>
    protected abstract bool ShowsBothFlips { get; }

    public void Destroy()
    {
        meshRenderer.SharedMesh = null;
        Owner.Destroy();
    }

    protected static T Create<T>(string name, TileMap map) where T : BrushMesh, new()
    {
        var brush = new SceneObject(name, map.Owner).AddComponent<T>();
        brush.meshRenderer = brush.Owner.AddComponent<MeshRenderer>();
        brush.tileMap = map;
        return brush;
    }

    protected override void OnFrame()
    {
        if (!mHasStarted && tileMap == null)
            Owner.Destroy();
        mHasStarted = true;
    }

    /// <summary>Of the further layer of that number, counted from 0.</summary>
    protected abstract float DepthOfLayer(int layer, float tileHeight);

    protected abstract float DepthOfPaintings(int level, int layer, float tileHeight);

    /// <summary>Hides what it showed and lists the brush's cells. False when there is nothing to show.</summary>
    protected bool Begin(PavekTemplate template)
    {
        meshRenderer.SharedMesh = null;
        if (tileMap?.material?.MainTexture is null || template.selectedTilesHeight == 0)
            return false;
        if (tileMap.tileSizeOutput == -Vector2.One)
            tileMap.tileSizeOutput = tileMap.tileSizeTexture;
        meshRenderer.SharedMaterial = tileMap.material;

        List(template.selectedTilesList, 0);
        foreach (var (layer, cells) in template.otherSelectedTilesList.Index())
            List(cells.array, DepthOfLayer(layer, tileMap.tileHeight));
        foreach (var (level, layers) in template.PaintingsSelected.Index())
        {
            foreach (var (layer, cells) in layers.list.Index())
                List(cells.array, DepthOfPaintings(level, layer, tileMap.tileHeight));
        }
        return true;
    }

    /// <summary>Empty room for so many quads. False, and logged, when they are too many to show.</summary>
    protected bool MakeRoom(long quads)
    {
        if (4 * quads >= TooManyVertices)
        {
            Log.Info(TooBigMessage);
            mInstancesToInitMarker.Clear();
            return false;
        }
        if (vertices.Length != 4 * quads)
            (vertices, uv, triangles) = (new Vector3[4 * quads], new Vector2[4 * quads], new int[6 * quads]);
        Array.Clear(vertices);
        Array.Clear(uv);
        Array.Clear(triangles);
        return true;
    }

    /// <summary>One copy of the brush, so many cells to the right of and above the brush's own place.</summary>
    protected void AddCopy(PavekTemplate template, int firstQuad, int quads, int right, int up)
    {
        var (width, rows, size) = (template.selectedTilesWidth, template.selectedTilesHeight, tileMap!.tileSizeOutput);
        for (var k = 0; k < quads; k++)
        {
            var first = 4 * (firstQuad + k);
            for (var i = 0; i < sCorners.Length; i++)
                triangles[6 * (firstQuad + k) + i] = first + sCorners[i];
            if (mInstancesToInitMarker.ElementAtOrDefault(k) is not ({ id: not TileInstance.Empty } cell, var depth))
                continue;
            var (x, y) = ((int)((right + k % width) * size.X), (int)((up - k / width % rows) * size.Y));
            for (var corner = 0; corner < 4; corner++)
            {
                var (isRight, isBottom) = (corner % 2, corner / 2);
                vertices[first + corner] = new(x + isRight * size.X, y + (1 - isBottom) * size.Y, depth);
                uv[first + VertexOf(corner, cell)] = OnSheet(cell.id, new(isRight, isBottom));
            }
        }
    }

    protected void Show(Mesh mesh)
    {
        (mesh.Vertices, mesh.Triangles, mesh.TextureCoordinates) = (vertices, triangles, uv);
        meshRenderer.SharedMesh = mesh;
        mInstancesToInitMarker.Clear();
    }

    private void List(TileInstance[] cells, float depth) =>
        mInstancesToInitMarker.AddRange(cells.Select(cell => new TTileInstancesToInitMarker(cell, depth)));

    /// <summary>The vertex that shows that corner of the cell's picture.</summary>
    private int VertexOf(int corner, TileInstance cell)
    {
        // The picture is turned first, then flipped, as the baker does it.
        for (var i = 0; i < (int)cell.rotation; i++)
            corner = sTurned[corner];
        var isUpsideDown = cell.flippedVertically && (ShowsBothFlips || !cell.flippedHorizontally);
        return corner ^ (cell.flippedHorizontally ? 1 : 0) ^ (isUpsideDown ? 2 : 0);
    }

    private Vector2 OnSheet(int id, Vector2 fromTopLeft)
    {
        var (picture, border, sheet) = (tileMap!.tileSizeTexture, tileMap.borderSize, tileMap.material!.MainTexture!);
        var (row, column) = Math.DivRem(id, Math.Max(1, tileMap.TilesetWidth));
        var pixel = border + new Vector2(column, row) * (picture + 2 * border) + fromTopLeft * picture;
        return new(pixel.X / sheet.Width, 1 - pixel.Y / sheet.Height);
    }
}
