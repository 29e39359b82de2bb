using NightShift.Engine;

namespace NightShift.Game;

/// <param name="Shade">Of floor that no light reaches.</param>
/// <param name="Mass">Of the tops of walls.</param>
public readonly record struct MoodColours(Color Shade, Color Lamp, Color Mass)
{
    public static MoodColours Of(ShipMood mood) => mood switch
    {
        ShipMood.Cold => From(0x385098, 0xa8f8ff, 0x6898d8),
        ShipMood.Garden => From(0x4858b8, 0xffe8c0, 0x60a0b0),
        ShipMood.Alarm => From(0x4c3c74, 0xf84c60, 0xc06088),
        _ => From(0x524c90, 0xffc878, 0xb090c8),
    };

    private static MoodColours From(int shade, int lamp, int mass) => new(Color.FromRgb(shade), Color.FromRgb(lamp), Color.FromRgb(mass));
}
