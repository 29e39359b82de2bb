/*
 * Builds the geometry of one group of cells. ConstructGroup sends plain cells through
 * AddTileToMesh into shared lists, which Fill copies into the group's mesh; cells picked by
 * IsIndependant become child objects through CreateIndependantTile, each with a small mesh of its
 * own. The shared lists are static, so groups must be built one after another, never in parallel.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Cells become quads: merged where nothing ever changes, objects of their own where something may.
public static partial class TileLayerUtil
{
    /// <summary>Water does not reach walls of this height.</summary>
    private const int FirstDryLayer = 6;

    private static readonly int[] sCorners = [0, 1, 2, 1, 3, 2];
    /// <summary>
    /// The same two triangles wound the other way: a single flip reverses the winding, and this
    /// order turns it back. Two flips cancel out and need sCorners.
    /// </summary>
    private static readonly int[] sMirroredCorners = [2, 1, 0, 2, 3, 1];

    // Filled anew for each group.
    private static readonly List<Vector3> vertices = [];
    private static readonly List<int> triangles = [];
    private static readonly List<Vector2> uv = [];
    private static readonly List<SceneObject> mNewSons = [];

    /// <summary>
    /// The name is also the key by which a tile's object is found again, so creating and removing
    /// must both use this format.
    /// </summary>
    public static string IndependantTileName(int x, int y, IndependantTileOptions part = IndependantTileOptions.Full) => part switch
    {
        IndependantTileOptions.Left => $"independant_tile_{x}_{y}_LEFT",
        IndependantTileOptions.Right => $"independant_tile_{x}_{y}_RIGHT",
        _ => $"independant_tile_{x}_{y}",
    };

    public static void ConstructGroup(
        TileMap aTileMap, SceneObject aGroup, int groupX, int groupY, List<CellEntry> aTemp, Mesh aMesh, int aGroupSizeY)
    {
        vertices.Clear();
        triangles.Clear();
        uv.Clear();
        var size = aTileMap.tileSizeOutput;
        var quads = 0;
        foreach (var cell in aTemp)
        {
            // Relative to the group's corner: with cells 64 wide and groups of 9 columns, column
            // 20 in group 2 gives 1280 - 1152 = 128. Each product is cut to a whole number before
            // subtracting.
            var x = (int)(size.X * cell.x) - (int)(size.X * groupX * aTileMap.groupSize.X);
            var y = (int)(size.Y * cell.y) - (int)(size.Y * groupY * aGroupSizeY);
            if (!IsIndependant(cell.tile))
            {
                quads = AddTileToMesh(aTileMap, x, y, cell, cell.tile, quads, vertices, triangles, uv, default, IndependantTileOptions.Full);
                continue;
            }
            ReadOnlySpan<IndependantTileOptions> parts = cell.tile.waterTileOptions == WaterTileOptions.PasilloVerticalFlooded
                ? [IndependantTileOptions.Left, IndependantTileOptions.Right]
                : [IndependantTileOptions.Full];
            foreach (var part in parts)
                mNewSons.Add(CreateIndependantTile(aTileMap, aGroup, cell.x, cell.y, x, y, cell, cell.tile, part));
        }
        // Destroys every child not made or reused in this run, such as halves of a cell that is
        // whole again, so nothing else may be parented to a group. Going backwards keeps the
        // remaining indices valid if a child leaves the list.
        for (var i = aGroup.Children.Count - 1; i >= 0; i--)
        {
            if (!mNewSons.Contains(aGroup.Children[i]))
                aGroup.Children[i].Destroy();
        }
        // At once: it must not keep the objects of a level beyond its end.
        mNewSons.Clear();
        Fill(aMesh, vertices, triangles, uv);
    }

    /// <summary>Appends one quad, with the corners top left, top right, bottom left, bottom right. Answers the count of quads.</summary>
    public static int AddTileToMesh(
        TileMap aTileMap, float x, float y, CellEntry h, TileInstance data, int lCurrentIndexMesh, List<Vector3> vertices,
        List<int> triangles, List<Vector2> uv, Vector3 aPositionOffset, IndependantTileOptions aIndependantTileOptions)
    {
        // Leaves before anything is appended, so the count still matches the lists.
        if (aTileMap.material?.MainTexture is not { } sheet)
        {
            Log.Error(" [ Tilemap Editor ] Error! Material has no main texture");
            return lCurrentIndexMesh;
        }
        // Each quad has four vertices, so the count passed in must equal the quads already in the
        // list.
        var first = 4 * lCurrentIndexMesh;
        var (size, grown) = (aTileMap.tileSizeOutput, aTileMap.overlap);
        var center = new Vector2(x, y) + size / 2;
        foreach (var corner in CornersOf(new Vector2(x, y) - grown, size + 2 * grown))
        {
            var turned = TransformPoint(corner, center, data.flippedHorizontally, data.flippedVertically, data.rotation);
            vertices.Add(new Vector3(turned, h.z) + aPositionOffset);
        }
        foreach (var corner in data.IsMirrored ? sMirroredCorners : sCorners)
            triangles.Add(first + corner);

        var (picture, border) = (aTileMap.tileSizeTexture, aTileMap.borderSize);
        // Max avoids dividing by zero when the sheet is narrower than one picture. The id must not
        // be Empty: -1 would give column -1, left of the sheet.
        var (row, column) = Math.DivRem(data.id, Math.Max(1, aTileMap.TilesetWidth));
        var pitch = picture + 2 * border;
        // Ids count from the top but texture coordinates from the bottom. With 64 by 32 pictures,
        // border 1, no overlap and a sheet of 660 by 340, id 23 is row 2, column 3, and its window
        // starts at 199, 239.
        var window = new Vector2(border.X + column * pitch.X - grown.X, sheet.Height - (picture.Y + grown.Y + border.Y + row * pitch.Y));
        foreach (var corner in CornersOf(window, picture + grown))
            uv.Add(corner / new Vector2(sheet.Width, sheet.Height));

        if (aIndependantTileOptions != IndependantTileOptions.Full)
            Halve(vertices, uv, first, keepsFirstCorner: aIndependantTileOptions == IndependantTileOptions.Left != data.IsMirrored);
        return lCurrentIndexMesh + 1;
    }

    /// <summary>An object at the middle of the cell; as in a group, the depth is in the vertices.</summary>
    public static SceneObject CreateIndependantTile(
        TileMap aTileMap, SceneObject aGroup, int tile_x, int tile_y, float x, float y, CellEntry h, TileInstance data,
        IndependantTileOptions aIndependantTileOptions)
    {
        var name = IndependantTileName(tile_x, tile_y, aIndependantTileOptions);
        var center = new Vector3(new Vector2(x, y) + aTileMap.tileSizeOutput / 2, 0);
        // A whole tile left from before would otherwise stay under the halves.
        if (aIndependantTileOptions != IndependantTileOptions.Full)
            RemoveIndependantTile(aTileMap, aGroup, tile_x, tile_y);
        // An existing object keeps its place and material; only its mesh is filled again.
        if (aGroup.FindChild(name) is not { } tile)
        {
            tile = NewSurface(aGroup, name, aTileMap.material);
            tile.Transform.Position = aGroup.Transform.Position + center;
            GiveNewMesh(tile);
        }
        var (corners, order, window) = (new List<Vector3>(4), new List<int>(6), new List<Vector2>(4));
        // Subtracting the center puts the vertices around the object's own origin, and its
        // position adds the center back.
        AddTileToMesh(aTileMap, x, y, h, data, 0, corners, order, window, -center, aIndependantTileOptions);
        Fill(tile.GetComponent<MeshRenderer>()!.SharedMesh!, corners, order, window);
        return tile;
    }

    public static void RemoveAllIndependantTiles(SceneObject aGroup)
    {
        for (var i = aGroup.Children.Count - 1; i >= 0; i--)
            aGroup.Children[i].Destroy();
    }

    /// <summary>A whole one only, not halves.</summary>
    public static void RemoveIndependantTile(TileMap aTileMap, SceneObject aGroup, int tile_x, int tile_y) =>
        aGroup.FindChild(IndependantTileName(tile_x, tile_y))?.Destroy();

    /// <summary>
    /// Water counts only below FirstDryLayer: layer 5 qualifies, layer 6 does not. The special
    /// options count at any height.
    /// </summary>
    private static bool IsIndependant(TileInstance cell) =>
        cell.specialOptions == SpecialTileOptions.CanBeTurnedIntoVoid || IsAtBreakableWall(cell.specialOptions)
        || (cell.waterTileOptions != WaterTileOptions.None && cell.layer < FirstDryLayer);

    /// <summary>
    /// Vertices and texture coordinates both take this order, which pairs them by index; the
    /// triangle tables and Halve rely on it too.
    /// </summary>
    private static Vector2[] CornersOf(Vector2 bottomLeft, Vector2 size) =>
        [bottomLeft + size with { X = 0 }, bottomLeft + size, bottomLeft, bottomLeft + size with { Y = 0 }];

    /// <summary>
    /// Takes the corners in pairs, top edge then bottom edge, and moves one of each pair to the
    /// middle. Doing the same to the window cuts the picture instead of squeezing it: X from 0 to
    /// 64 becomes 0 to 32 if the first corner stays.
    /// </summary>
    private static void Halve(List<Vector3> corners, List<Vector2> window, int first, bool keepsFirstCorner)
    {
        for (var left = first; left < first + 4; left += 2)
        {
            var moved = keepsFirstCorner ? left + 1 : left;
            corners[moved] = corners[moved] with { X = (corners[left].X + corners[left + 1].X) / 2 };
            window[moved] = window[moved] with { X = (window[left].X + window[left + 1].X) / 2 };
        }
    }

    /// <summary>
    /// Spreads into new collections, because the shared lists are cleared for the next group.
    /// </summary>
    private static void Fill(Mesh mesh, List<Vector3> corners, List<int> order, List<Vector2> window)
    {
        mesh.Vertices = [.. corners];
        mesh.Triangles = [.. order];
        mesh.TextureCoordinates = [.. window];
    }
}
