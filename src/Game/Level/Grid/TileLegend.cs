/*
 * Turns a legend's XML into a table from one character to the tile it stands for. Find hands a
 * path and Load to Resources; Load passes each child of the root to Add, which reads the
 * attributes through the Read helpers. A bad value is reported on its element and replaced by a
 * default, so one mistake does not cost the whole legend. TileMapElement then looks up a sign for
 * each cell.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What each sign of a level drawn as text stands for: content/legends/NAME.xml.</summary>
public sealed class TileLegend
{
    /// <summary>A kind of tile, and perhaps an object that stands on it.</summary>
    /// <param name="Water">None leaves it to the tiles around.</param>
    public sealed record Entry(
        ETileInformation Kind, SpecialTileOptions Option, WaterTileOptions? Water, int Height, Template? Template);

    private readonly Dictionary<char, Entry> mEntries = [];

    public static TileLegend? Find(string name) => Resources.Get($"legends/{name}.xml", Load);

    /// <summary>In the order of the file.</summary>
    public IEnumerable<char> Signs => mEntries.Keys;

    /// <summary>
    /// Null for a sign the legend lacks; TileMapElement then uses its outside tile.
    /// </summary>
    public Entry? this[char sign] => mEntries.GetValueOrDefault(sign);

    private static TileLegend? Load(string path)
    {
        if (SceneElement.Load(path, "legend") is not { } root)
            return null;
        var legend = new TileLegend();
        foreach (var element in root.Children)
            legend.Add(element);
        return legend;
    }

    private void Add(SceneElement element)
    {
        if (element["sign"] is not { Length: 1 } sign)
        {
            element.Report("a sign is one character");
            return;
        }
        foreach (var name in element.AttributeNames.Except(["sign", "kind", "option", "water", "height", "template"]))
            element.Report($"a sign has no '{name}'");
        // A missing water attribute must stay null: a written None puts the tile among those kept
        // dry.
        var entry = new Entry(
            Read<ETileInformation>(element, "kind"), Read<SpecialTileOptions>(element, "option"),
            element["water"] is null ? null : Read<WaterTileOptions>(element, "water"), ReadHeight(element), ReadTemplate(element));
        // The first entry for a sign wins; a later one is reported and dropped.
        if (!mEntries.TryAdd(sign[0], entry))
            element.Report($"the sign '{sign}' has a meaning already");
    }

    private static T Read<T>(SceneElement element, string attribute) where T : struct, Enum
    {
        if (element[attribute] is not { } text)
            return default;
        // TryParse also accepts digits, so IsDefined turns away a number that no member has.
        if (Enum.TryParse<T>(text, out var value) && Enum.IsDefined(value))
            return value;
        element.Report($"'{text}' is none of {string.Join(", ", Enum.GetNames<T>())}");
        return default;
    }

    private static int ReadHeight(SceneElement element)
    {
        if (element["height"] is not { } text)
            return 0;
        // "-1" parses but fails the range test, so it is reported and becomes 0.
        if (int.TryParse(text, out var height) && height >= 0)
            return height;
        element.Report($"'{text}' is no height layer: write 0, 1, 2 ...");
        return 0;
    }

    private static Template? ReadTemplate(SceneElement element)
    {
        if (element["template"] is not { } path)
            return null;
        var template = Resources.LoadTemplate(path);
        if (template is null)
            element.Report($"there is no template '{path}'");
        return template;
    }
}
