using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Bakes the cells of a <see cref="TileMap"/> into meshes below the grid, a group of cells at a time. Water and the void find
/// the pieces by name, so names and nesting are a format: docs/ship-art.md shows it.
/// </summary>
public static partial class TileLayerUtil
{
    /// <summary>How far each level of paintings lies before what it covers, in steps of depth.</summary>
    private const float PaintingsLift = 0.0001f;

    /// <summary>However many changes a group had, its floor and its walls are each baked once for each level of paintings.</summary>
    public static void CheckAndRedrawGroups(Dictionary<TRedrawGroupControlKey, CRedrawGroupControlValue> aGroupsToRedraw)
    {
        var done = new HashSet<(bool IsFloor, int? Paintings)>();
        foreach (var (group, changes) in aGroupsToRedraw)
        {
            if (!changes.HasToRedraw)
                continue;
            changes.HasToRedraw = false;
            done.Clear();
            for (var i = 0; i < changes.Layers.Count; i++)
            {
                var (layer, isPaintings, level) = (changes.Layers[i], changes.IsPaintings[i], changes.LevelPaintings[i]);
                if (done.Add((layer.height == 0, isPaintings ? level : null)))
                    RedrawGroup(changes.Tilemaps[i], changes.TilemapsGame[i], layer, group.GroupX, group.GroupY, isPaintings, level);
            }
        }
    }

    /// <summary>The floor of a group for a layer of height 0; for any other, its walls of all heights.</summary>
    public static void RedrawGroup(
        TileMap aTileMap, TileMapGame aTileMapGame, TileLayer? aLayer, int groupX, int groupY, bool aIsPaintings, int aPaintingsLevel)
    {
        if (aLayer == null)
            return;
        var graphics = Child(aTileMapGame.Owner, "Graphics");
        int? paintings = aIsPaintings ? aPaintingsLevel : null;
        if (aLayer.height == 0)
            RedrawFloor(aTileMap, Child(graphics, ContainerName(isFloor: true, paintings)), aLayer, new(groupX, groupY), paintings);
        else
            RedrawWalls(aTileMap, Child(graphics, ContainerName(isFloor: false, paintings)), new(groupX, groupY), paintings);
    }

    public static GroupPos TileToGroup(TileLayer layer, int tileX, int tileY) =>
        new((int)MathF.Floor(tileX / layer.tileMap.groupSize.X), (int)MathF.Floor(tileY / layer.tileMap.groupSize.Y));

    public static GroupPos TileToGroup(TileLayer layer, TilePos tile) => TileToGroup(layer, tile.x, tile.y);

    /// <summary>The child of "Graphics" that holds the floor or the walls, of the main layers or of a level of paintings.</summary>
    public static string ContainerName(bool isFloor, int? paintings) =>
        (paintings is null ? "Layer " : $"Paintings Level {paintings + 1} - ") + (isFloor ? "0" : "Other");

    /// <summary>The child of that name; a new one where there is none.</summary>
    public static SceneObject Child(SceneObject parent, string name) => parent.FindChild(name) ?? NewChild(parent, name);

    private static SceneObject NewChild(SceneObject parent, string name) => new(name, parent) { Layer = parent.Layer };

    private static void RedrawFloor(TileMap map, SceneObject container, TileLayer layer, GroupPos group, int? paintings)
    {
        var depth = DepthOfPaintings(map, paintings) + map.GetMapDepth();
        var cells = new List<CellEntry>();
        var (left, bottom, width, height) = CellsOf(map, group);
        for (var x = left; x < left + width; x++)
        {
            for (var y = bottom; y < bottom + height; y++)
            {
                if (layer.GetTileData(x, y) is not { id: not TileInstance.Empty } cell)
                    continue;
                TakeLowestOptions(map, x, y, cell);
                cells.Add(new(x, y, depth, cell));
            }
        }

        var name = $"group_{group.x}_{group.y}";
        var shown = container.FindChild(name);
        if (cells.Count == 0)
        {
            shown?.Destroy();
            return;
        }
        shown ??= NewSurface(container, name, map.materialNoOverlay);
        shown.Transform.LocalPosition = new(map.tileSizeOutput.X * left, map.tileSizeOutput.Y * bottom, 0);
        ConstructGroup(map, shown, group.x, group.y, cells, GiveNewMesh(shown), (int)map.groupSize.Y);
    }

    // From the top down, so that the lowest layer with an option has the last word.
    private static void TakeLowestOptions(TileMap map, int x, int y, TileInstance cell)
    {
        var (special, water) = (cell.specialOptions, cell.waterTileOptions);
        for (var height = map.tileLayers.Length - 1; height >= 0; height--)
        {
            var layer = map.GetLayer(height);
            if (layer.GetPavek(x, y) is null)
                continue;
            var other = layer.GetTileData(x, y)!;
            if (other.specialOptions != SpecialTileOptions.None)
                special = other.specialOptions;
            if (other.waterTileOptions != WaterTileOptions.None)
                water = other.waterTileOptions;
        }
        (cell.specialOptions, cell.waterTileOptions) = (special, water);
    }

    private static (int Left, int Bottom, int Width, int Height) CellsOf(TileMap map, GroupPos group)
    {
        var (columns, rows) = ((int)map.groupSize.X, (int)map.groupSize.Y);
        var (left, bottom) = (group.x * columns, group.y * rows);
        return (left, bottom, Math.Clamp((int)map.tileMapSize.X - left, 0, columns), Math.Clamp((int)map.tileMapSize.Y - bottom, 0, rows));
    }

    private static float DepthOfPaintings(TileMap map, int? paintings) => -PaintingsLift * map.tileHeight * (paintings + 1 ?? 0);

    private static SceneObject NewSurface(SceneObject parent, string name, Material? material)
    {
        var surface = NewChild(parent, name);
        surface.AddComponent<MeshRenderer>().SharedMaterial = material;
        return surface;
    }

    private static Mesh GiveNewMesh(SceneObject surface) => surface.GetComponent<MeshRenderer>()!.SharedMesh = new Mesh(surface.Name);
}
