using SkiaSharp;

namespace NightShift.Content;

/// <summary>The snow of a screen without a signal. It comes in strips, and the more there are, the less is left of the picture.</summary>
public sealed class SnowLayer(RecipeLine line, float length, SKSizeI screen) : FilmLayer(line, length)
{
    private const int Grain = 4;
    private const int Strip = 5;

    private readonly Curve mAmount = line.Curve("amount", 1);

    protected override void Draw(SKCanvas canvas, float time, float part)
    {
        // The grain changes fifteen times a second, like a bad aerial.
        int change = (int)(time * 15);
        var chance = new Chance($"snow {change}");
        int width = screen.Width / Grain, height = screen.Height / Grain;
        using var snow = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        float share = mAmount.Linear(part);
        var pixels = new uint[width * height];
        // The strips only creep upwards, and come and go one by one: if they jumped about, the whole screen would flash.
        var strips = new Chance("strips");
        float strip = 0;
        for (int y = -change; y < height; y++)
        {
            if ((y + change) % Strip == 0)
                strip = strips.Part();
            for (int x = 0; y >= 0 && strip < share && x < width; x++)
            {
                float light = chance.Part();
                int shade = 76 + (int)(light * light * light * 130);
                uint blue = (uint)Math.Min(250, shade + 22 + (int)((1 - strip) * 24));
                pixels[y * width + x] = 0xff000000 | (blue << 16) | ((uint)shade << 8) | (uint)(shade + 8);
            }
        }
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(snow.GetPixelSpan());
        using SKImage image = SKImage.FromBitmap(snow);
        canvas.DrawImage(image, SKRect.Create(screen.Width, screen.Height), new SKSamplingOptions(SKFilterMode.Nearest));
    }
}
