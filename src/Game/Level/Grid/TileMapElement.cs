using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The level's grid as its author draws it in the scene, <c>&lt;tilemap&gt;</c>, and the attribute
/// <c>tile="column,row"</c> that puts an object on one of its tiles, counted from the bottom left corner.
/// </summary>
public static class TileMapElement
{
    /// <summary>World size of the square that one sign stands for.</summary>
    public const float TileSize = 166;

    /// <summary>What a line does not draw lies outside.</summary>
    private const char Nothing = ' ';

    private static readonly TileLegend.Entry sOutside = new(ETileInformation.SKY, default, default, 0, null);

    /// <summary>Makes scenes understand both; call it before the first scene loads.</summary>
    public static void Register()
    {
        SceneFormat.AddElement("tilemap", Build);
        SceneFormat.AddAttribute("tile", PutOnTile);
    }

    private static void Build(SceneElement element, SceneObject? parent)
    {
        foreach (var attribute in element.AttributeNames.Except(["name", "legend"]))
            element.Report($"a tilemap has no '{attribute}'");
        var legendName = element["legend"] ?? "default";
        if (TileLegend.Find(legendName) is not { } legend)
        {
            element.Report($"there is no legend '{legendName}'");
            return;
        }
        var lines = element.Lines;
        var width = lines.Select(line => line.Text.Length).DefaultIfEmpty(0).Max();
        if (width == 0)
        {
            element.Report("the tilemap is empty");
            return;
        }

        var tileMap = new SceneObject(element["name"] ?? "TileMap", parent).AddComponent<TileMapGame>();
        // So much room that the air above the lowest row still lies behind the HUD.
        tileMap.numberOfHeightLayers = 7;
        tileMap.tileSize = new Vector2(TileSize);
        tileMap.tileMapSize = new Vector2(width, lines.Count);
        tileMap.TileList = new Tile[width * lines.Count];
        var toPlace = new List<(Tile Tile, Template Template)>();
        var keptDry = new HashSet<Tile>();
        for (var row = 0; row < lines.Count; row++)
        {
            // The first line is the top of the level.
            var line = lines[lines.Count - 1 - row];
            for (var column = 0; column < width; column++)
            {
                var entry = Read(element, legend, line, column);
                var tile = new Tile(tileMap, column, row, entry.Kind, entry.Option, entry.Water ?? default, entry.Height);
                tileMap.TileList[column + row * width] = tile;
                if (entry.Water == WaterTileOptions.None)
                    keptDry.Add(tile);
                if (entry.Template is not null)
                    toPlace.Add((tile, entry.Template));
            }
        }
        tileMap.InitTileMap(false);
        TileSurroundings.Derive(tileMap, keptDry);
        TileMapWalls.Raise(tileMap);
        foreach (var (tile, template) in toPlace)
            template.Create(tile.GetTileCenterWorldPosition().ToVector3());
    }

    private static TileLegend.Entry Read(SceneElement element, TileLegend legend, SourceText line, int column)
    {
        var sign = column < line.Text.Length ? line.Text[column] : Nothing;
        if (legend[sign] is { } entry)
            return entry;
        if (sign != Nothing)
            element.Report($"the legend has no sign '{sign}'", line);
        return sOutside;
    }

    private static void PutOnTile(SceneObject target, string value)
    {
        var parts = value.Split(',');
        if (parts.Length != 2 || !int.TryParse(parts[0], out var column) || !int.TryParse(parts[1], out var row))
            throw new FormatException($"'{value}' is no tile: write column,row");
        if (World.FindFirst<TileMapGame>() is not { } tileMap)
            throw new FormatException("the scene has no tilemap");
        if (tileMap.GetTile(column, row) is not { } tile)
            throw new FormatException($"the tile {value} is off the grid of {tileMap.tileMapSizeX} by {tileMap.tileMapSizeY}");
        target.Transform.Position = tile.GetTileCenterWorldPosition().ToVector3(target.Transform.Position.Z);
    }
}
