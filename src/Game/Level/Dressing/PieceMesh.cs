using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Collects pictures of one atlas into one mesh. Places are in tiles from the lower left corner of the grid.
/// What is added later covers what is there, and pictures of a later page of the atlas cover those of an earlier one.
/// </summary>
public sealed class PieceMesh(SpriteAtlas atlas, TileMapGame map)
{
    /// <summary>World size of the tile that drawings are made for.</summary>
    private const float DrawnTile = 166;

    private const int StripTiles = 12;

    private static readonly int[] sQuad = [0, 1, 2, 0, 2, 3];

    private readonly List<Vector3> mVertices = [];
    private readonly List<Vector2> mCoordinates = [];

    /// <summary>Of each picture.</summary>
    private readonly List<int> mPages = [];

    public void Add(string piece, float x, float y, bool mirrored = false) => Add(piece, x, y, TileArea.Everywhere, mirrored);

    /// <summary>Puts the middle of the picture at a place and shows only what lies within <paramref name="cut"/>.</summary>
    public void Add(string piece, float x, float y, in TileArea cut, bool mirrored = false)
    {
        if (atlas.Find(piece) is not { Frames: [var frame, ..] } picture)
        {
            Log.Warning($"{atlas.Name} has no picture {piece}");
            return;
        }
        if (atlas.Pages[frame.Page] is not { } page)
            return;

        var perTile = atlas.Scale * DrawnTile;
        var left = (frame.OffsetX - picture.PivotX) / perTile;
        var top = (picture.PivotY - frame.OffsetY) / perTile;
        var (width, height) = (frame.Width / perTile, frame.Height / perTile);
        if (mirrored)
            left = -left - width;
        var whole = new TileArea(x + left, y + top - height, x + left + width, y + top);
        var seen = new TileArea(
            Math.Max(whole.Left, cut.Left), Math.Max(whole.Bottom, cut.Bottom),
            Math.Min(whole.Right, cut.Right), Math.Min(whole.Top, cut.Top));
        if (seen.Left >= seen.Right || seen.Bottom >= seen.Top)
            return;

        mPages.Add(frame.Page);
        var from = CoordinateOf(seen.Left, seen.Bottom);
        var to = CoordinateOf(seen.Right, seen.Top);
        Corner(seen.Left, seen.Bottom, from.X, from.Y);
        Corner(seen.Right, seen.Bottom, to.X, from.Y);
        Corner(seen.Right, seen.Top, to.X, to.Y);
        Corner(seen.Left, seen.Top, from.X, to.Y);

        Vector2 CoordinateOf(float tileX, float tileY)
        {
            var across = (tileX - whole.Left) / width;
            var u = frame.X + (mirrored ? 1 - across : across) * frame.Width;
            var v = frame.Y + (whole.Top - tileY) / height * frame.Height;
            return new(u / page.Width, 1 - v / page.Height);
        }

        void Corner(float tileX, float tileY, float u, float v)
        {
            mVertices.Add(new(tileX * map.tileSize.X, tileY * map.tileSize.Y, 0));
            mCoordinates.Add(new(u, v));
        }
    }

    /// <summary>
    /// Shows everything as one object of the grid, at a depth in the world. It comes in strips, so that only what is in
    /// sight takes time; what crosses a border belongs to the strip on the right, which covers the one on the left.
    /// </summary>
    public SceneObject Show(string name, float depth)
    {
        var whole = new SceneObject(name, map.Owner) { Layer = map.Owner.Layer };
        whole.Transform.Position = map.Transform.Position with { Z = depth };
        var strips = Enumerable.Range(0, mPages.Count).GroupBy(quad => (Place: StripOf(quad), Page: mPages[quad]));
        foreach (var strip in strips.OrderBy(strip => strip.Key))
            ShowStrip(whole, strip.Key.Page, [.. strip]);
        return whole;
    }

    // Vertex 1 is at the right edge.
    private int StripOf(int quad) => (int)MathF.Floor((mVertices[quad * 4 + 1].X - 1) / (StripTiles * map.tileSize.X));

    private void ShowStrip(SceneObject whole, int page, int[] quads)
    {
        var corners = quads.SelectMany(quad => Enumerable.Range(quad * 4, 4)).ToArray();
        var strip = new SceneObject("Strip", whole) { Layer = whole.Layer };
        strip.Transform.LocalPosition = new(0, 0, -0.01f * page);
        var renderer = strip.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = page == 0 ? atlas.Material : new Material(atlas.Pages[page]) { Name = atlas.Name };
        renderer.SharedMesh = new Mesh(whole.Name)
        {
            Vertices = [.. corners.Select(corner => mVertices[corner])],
            TextureCoordinates = [.. corners.Select(corner => mCoordinates[corner])],
            Triangles = [.. Enumerable.Range(0, quads.Length).SelectMany(i => sQuad.Select(corner => i * 4 + corner))],
        };
    }
}
