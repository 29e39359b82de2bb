using System.Drawing;

namespace NightShift.Game;

/// <summary>Rules that strew special tiles among the plain ones of a layer.</summary>
public sealed class TileReplacerSet
{
    /// <summary>Rule i asks the dice this question plus i.</summary>
    private const int FirstQuestion = 1000;

    public PavekTileset? tileset;
    public List<TileReplacerRule> rules = [new("New Rule")];
    public bool entireMap = true;

    /// <summary>In cells; counts when the set is not for the entire map.</summary>
    public RectangleF area = new(2, 2, 10, 10);

    /// <summary>
    /// Each cell takes the first rule that fits there and has luck. A block hangs down from its top left cell; its empty
    /// cells fit anything and change nothing.
    /// </summary>
    public void Apply(TileLayer layer, TileDice dice)
    {
        var size = layer.tileMap.tileMapSize;
        for (var y = 0; y < size.Y; y++)
        {
            for (var x = 0; x < size.X; x++)
            {
                if (entireMap || area.Contains(x, y))
                    ApplyAt(layer, x, y, dice);
            }
        }
    }

    private void ApplyAt(TileLayer layer, int x, int y, TileDice dice)
    {
        for (var i = 0; i < rules.Count; i++)
        {
            var rule = rules[i];
            if (!rule.active || !dice.Chance(x, y, FirstQuestion + i, rule.chance / 100)
                || CellsUnder(rule.source, layer, x, y).Any(pair => pair.Cell?.id != pair.Id) || HasTwinBeside(rule, layer, x, y))
                continue;
            foreach (var (cell, id) in CellsUnder(rule.destination, layer, x, y))
                cell?.id = id;
            return;
        }
    }

    private static IEnumerable<(TileInstance? Cell, int Id)> CellsUnder(PavekTemplate block, TileLayer layer, int x, int y) =>
        block.selectedTilesList
            .Select((cell, i) => (layer.GetTileData(x + i % block.selectedTilesWidth, y - i / block.selectedTilesWidth), cell.id))
            .Where(pair => pair.id != TileInstance.Empty);

    // What is strewn by chance would look like a pattern next to its twin.
    private static bool HasTwinBeside(TileReplacerRule rule, TileLayer layer, int x, int y) =>
        rule.chance < 100 && rule.destination.GetTileData(0, 0) is { id: not TileInstance.Empty and var id }
        && Enumerable.Range(0, 9).Any(i => layer.GetTileData(x + i % 3 - 1, y + i / 3 - 1)?.id == id);
}
