using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A swatch for each sign of a legend, side by side: its colour tells the tile, blue stripes that it can flood.</summary>
internal static class SignSheet
{
    internal const int Swatch = 32;

    internal static Texture Paint(TileLegend legend, IReadOnlyList<char> signs)
    {
        var width = Swatch * signs.Count;
        var pixels = new byte[4 * width * Swatch];
        for (var i = 0; i < width * Swatch; i++)
        {
            var (entry, x, y) = (legend[signs[i % width / Swatch]]!, i % Swatch, i / width);
            var rgb = x == 0 || y == 0 ? 0x1b1030 : IsStripe(entry, x, y) ? 0x3fa9f5 : ColourOf(entry);
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = ((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, 255);
        }
        return new Texture("signs", width, Swatch, pixels) { IsSmooth = false, Repeats = false };
    }

    internal static string Describe(char sign, TileLegend.Entry entry) =>
        $"{sign}  {(entry.Option == SpecialTileOptions.None ? entry.Kind : entry.Option)}"
        + (entry.Water is { } water ? $", water: {water}" : "");

    private static bool IsStripe(TileLegend.Entry entry, int x, int y) => entry.Water switch
    {
        null or WaterTileOptions.None => false,
        WaterTileOptions.PasilloVerticalFlooded => x % 8 >= 5,
        _ => y % 8 >= 5,
    };

    private static int ColourOf(TileLegend.Entry entry) => (entry.Kind, entry.Option) switch
    {
        (_, SpecialTileOptions.AraneaBreakable) => 0xa0523c,
        (ETileInformation.WALL, _) => 0x4a3d86,
        (ETileInformation.SKY, _) => 0x100a20,
        (ETileInformation.HOLE, _) => 0x000000,
        (_, SpecialTileOptions.VoidTile) => 0x14295c,
        (_, SpecialTileOptions.CanBeTurnedIntoVoid) => 0xf0b46c,
        (_, SpecialTileOptions.Spikes) => 0xe8445a,
        (_, SpecialTileOptions.VentilationTile) => entry.Water is null ? 0x58c48a : 0x2f8058,
        (_, SpecialTileOptions.WaterEntrance) => 0x8ff0ff,
        (_, SpecialTileOptions.NotWalkableNotClickable) => 0x7d7a90,
        (_, SpecialTileOptions.WalkableNotClickable) => 0xb0aec4,
        _ => 0xdcdaea,
    };
}
