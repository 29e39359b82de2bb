using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The brush, once: it follows the pointer.</summary>
public sealed class PavekMarker : BrushMesh
{
    private Mesh? mesh;

    protected override string TooBigMessage => "[ PavekMarker ] : MESH DEMASIADO GRANDE PARA PODER PREVISUALIZARSE";

    protected override bool ShowsBothFlips => true;

    /// <summary>It takes the place of any that the map had.</summary>
    public static PavekMarker CreateMarker(TileMap map)
    {
        foreach (var old in map.GetComponentsInChildren<PavekMarker>(includeInactive: true))
            old.Destroy();
        return Create<PavekMarker>("TileMapEditor_Marker", map);
    }

    public void Init(PavekTemplate template)
    {
        var (cells, layers) = (template.selectedTilesList.Length, template.otherSelectedTilesList.Count);
        var quads = cells * (layers + 1) + layers * template.PaintingsSelected.Count * cells;
        if (!Begin(template) || !MakeRoom(quads))
            return;
        AddCopy(template, 0, quads, 0, 0);
        Show(mesh ??= new Mesh(Name));
    }

    protected override float DepthOfLayer(int layer, float tileHeight) => -0.01f * (layer + 1) * tileHeight;

    protected override float DepthOfPaintings(int level, int layer, float tileHeight) =>
        DepthOfLayer(layer, tileHeight) - 0.0001f * (level + 1) * tileHeight;
}
