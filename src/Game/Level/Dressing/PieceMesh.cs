using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Collects pictures of one atlas into one mesh. Places are in tiles from the lower left corner of the grid.
/// What is added later covers what is there.
/// </summary>
/// <param name="materialOf">What draws a page of the atlas, if not the atlas's own material.</param>
public sealed class PieceMesh(SpriteAtlas atlas, TileMapGame map, Func<Texture, Material>? materialOf = null)
{
    /// <summary>World size of the tile that drawings are made for.</summary>
    private const float DrawnTile = 166;

    private const int StripTiles = 12;

    /// <summary>How far each layer of pages lies before the last.</summary>
    private const float LayerStep = 0.01f;

    private static readonly int[] sQuad = [0, 1, 2, 0, 2, 3];

    /// <summary>The part <paramref name="Seen"/> of a picture that covers <paramref name="Whole"/>.</summary>
    private readonly record struct Piece(AtlasFrame Frame, TileArea Whole, TileArea Seen, bool IsMirrored, Func<Vector2, Color>? Tint);

    private List<Piece> mPieces = [];

    /// <summary>The colour, by place, of what is added from now on. None leaves it as it is drawn.</summary>
    public Func<Vector2, Color>? Tint { get; set; }

    public void Add(string piece, float x, float y, bool mirrored = false) => Add(piece, x, y, TileArea.Everywhere, mirrored);

    /// <summary>Puts the middle of the picture at a place and shows only what lies within <paramref name="cut"/>.</summary>
    public void Add(string piece, float x, float y, in TileArea cut, bool mirrored = false)
    {
        if (atlas.Find(piece) is not { Frames: [var frame, ..] } picture)
        {
            Log.Warning($"{atlas.Name} has no picture {piece}");
            return;
        }
        if (atlas.Pages[frame.Page] is null)
            return;

        var perTile = atlas.Scale * DrawnTile;
        var left = (frame.OffsetX - picture.PivotX) / perTile;
        var top = (picture.PivotY - frame.OffsetY) / perTile;
        var (width, height) = (frame.Width / perTile, frame.Height / perTile);
        if (mirrored)
            left = -left - width;
        var whole = new TileArea(x + left, y + top - height, x + left + width, y + top);
        Add(new Piece(frame, whole, whole, mirrored, Tint), cut);
    }

    /// <summary>A new mesh with what lies within an area.</summary>
    public PieceMesh Within(in TileArea area)
    {
        var part = new PieceMesh(atlas, map, materialOf);
        foreach (var piece in mPieces)
            part.Add(piece, area);
        return part;
    }

    /// <summary>Cuts out what lies on some tiles, and answers it tile by tile.</summary>
    public Dictionary<TilePos, PieceMesh> CutOut(Func<int, int, bool> isWanted)
    {
        var (all, parts) = (mPieces, new Dictionary<TilePos, PieceMesh>());
        mPieces = [];
        foreach (var piece in all)
        {
            if (!piece.Seen.Tiles().Any(tile => isWanted(tile.x, tile.y)))
            {
                mPieces.Add(piece);
                continue;
            }
            foreach (var tile in piece.Seen.Tiles())
            {
                var mesh = isWanted(tile.x, tile.y) ? parts.GetValueOrDefault(tile) ?? (parts[tile] = new(atlas, map, materialOf)) : this;
                mesh.Add(piece, TileArea.Of(tile.x, tile.y));
            }
        }
        return parts;
    }

    /// <summary>
    /// Shows everything as one object of the grid, at a depth in the world. It comes in strips, so that only what is in
    /// sight takes time; what crosses a border belongs to the strip on the right, which covers the one on the left.
    /// </summary>
    public SceneObject Show(string name, float depth)
    {
        var whole = new SceneObject(name, map.Owner) { Layer = map.Owner.Layer };
        var strips = InLayers().GroupBy(entry => (StripOf(entry.Piece), entry.Layer, entry.Piece.Frame.Page), entry => entry.Piece);
        foreach (var strip in strips.OrderBy(strip => strip.Key))
            Draw(new("Strip", whole), [.. strip], depth - LayerStep * strip.Key.Layer);
        return whole;
    }

    /// <summary>Shows everything as paintings of one tile, where the void finds them and hides them with it.</summary>
    public void ShowAsPaintings(TilePos tile, bool isFloor, float depth)
    {
        var container = TileLayerUtil.Child(TileLayerUtil.Child(map.Owner, "Graphics"), TileLayerUtil.ContainerName(isFloor, 0));
        foreach (var surface in InLayers().GroupBy(entry => (entry.Layer, entry.Piece.Frame.Page), entry => entry.Piece))
        {
            // Only one object of a name is found in each group.
            var group = TileLayerUtil.Child(container, $"pieces_{surface.Key.Layer}_{surface.Key.Page}");
            Draw(new(TileLayerUtil.IndependantTileName(tile.x, tile.y), group), [.. surface], depth - LayerStep * surface.Key.Layer);
        }
    }

    private void Add(in Piece piece, in TileArea cut)
    {
        if (piece.Seen.Within(cut) is { } seen)
            mPieces.Add(piece with { Seen = seen });
    }

    // A mesh has one page: what covers a picture of another page goes into a mesh in front of that one.
    private List<(Piece Piece, int Layer)> InLayers()
    {
        var layered = new List<(Piece Piece, int Layer)>(mPieces.Count);
        var hasSeveralPages = false;
        foreach (var piece in mPieces)
        {
            hasSeveralPages |= piece.Frame.Page != mPieces[0].Frame.Page;
            var layer = 0;
            for (var i = 0; hasSeveralPages && i < layered.Count; i++)
            {
                var (other, otherLayer) = layered[i];
                if (piece.Seen.Within(other.Seen) is not null)
                    layer = Math.Max(layer, other.Frame.Page == piece.Frame.Page ? otherLayer : otherLayer + 1);
            }
            layered.Add((piece, layer));
        }
        return layered;
    }

    private static int StripOf(in Piece piece) => (int)MathF.Floor((piece.Seen.Right - 0.01f) / StripTiles);

    private void Draw(SceneObject surface, Piece[] pieces, float depth)
    {
        var page = atlas.Pages[pieces[0].Frame.Page]!;
        var (places, coordinates) = (new Vector3[4 * pieces.Length], new Vector2[4 * pieces.Length]);
        var colours = new Color[pieces.Any(piece => piece.Tint is not null) ? places.Length : 0];
        for (var i = 0; i < places.Length; i++)
        {
            var (frame, whole, seen, isMirrored, tint) = pieces[i / 4];
            var corner = new Vector2(i % 4 is 1 or 2 ? seen.Right : seen.Left, i % 4 < 2 ? seen.Bottom : seen.Top);
            var across = (corner.X - whole.Left) / (whole.Right - whole.Left);
            var down = (whole.Top - corner.Y) / (whole.Top - whole.Bottom);
            places[i] = new(corner * map.tileSize, 0);
            if (colours.Length > 0)
                colours[i] = tint?.Invoke(corner) ?? Color.White;
            coordinates[i] = new(
                (frame.X + (isMirrored ? 1 - across : across) * frame.Width) / page.Width, 1 - (frame.Y + down * frame.Height) / page.Height);
        }

        surface.Layer = map.Owner.Layer;
        surface.Transform.Position = map.Transform.Position with { Z = depth };
        var renderer = surface.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = materialOf?.Invoke(page) ?? new Material(page) { Name = atlas.Name };
        renderer.SharedMesh = new Mesh(surface.Name)
        {
            Vertices = places,
            TextureCoordinates = coordinates,
            Colors = colours,
            Triangles = [.. Enumerable.Range(0, pieces.Length).SelectMany(i => sQuad.Select(corner => i * 4 + corner))],
        };
    }
}
