using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The brush, repeated over the area that is being dragged open.</summary>
public sealed class PreviewBrush : BrushMesh
{
    private const string ObjectName = "PreviewBrush";

    protected override string TooBigMessage => "[ PREVIEW BRUSH ] : LA MESH ES DEMASIADO GRANDE!";

    protected override bool ShowsBothFlips => false;

    /// <summary>It takes the place of any that the map had.</summary>
    public static PreviewBrush CreatePreviewBrush(TileMap map)
    {
        foreach (var old in map.Owner.Children.Where(child => child.Name == ObjectName).ToList())
            old.Destroy();
        return Create<PreviewBrush>(ObjectName, map);
    }

    /// <summary>So many copies across and along, going right or left and up or down from the brush's own place.</summary>
    /// <param name="restX">Adds empty quads, which count towards the limit.</param>
    public void Init(PavekTemplate template, int sizeX, int sizeY, bool positiveX, bool positiveY, int restX, int restY)
    {
        var (cells, layers) = (template.selectedTilesList.Length, template.otherSelectedTilesList.Count);
        var (width, rows) = (template.selectedTilesWidth, template.selectedTilesHeight);
        var quads = cells * (layers + 1) + 2 * layers * cells;
        if (!Begin(template) || !MakeRoom((long)sizeX * sizeY * quads + (long)restX * sizeX * (layers + 1) * width))
            return;
        for (var a = 0; a < sizeX; a++)
        {
            for (var b = 0; b < sizeY; b++)
                AddCopy(template, (a * sizeY + b) * quads, quads, (positiveX ? a : -a) * width, (positiveY ? b : -b) * rows);
        }
        Show(new Mesh(Name));
    }

    protected override float DepthOfLayer(int layer, float tileHeight) => -(layer + 1) * (int)tileHeight;

    protected override float DepthOfPaintings(int level, int layer, float tileHeight) => -(layer + 1 + 0.0001f) * tileHeight;
}
