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
        // Changes fifteen times a second, like a bad aerial.
        var chance = new Chance($"snow {(int)(time * 15)}");
        int width = screen.Width / Grain, height = screen.Height / Grain;
        using var snow = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        float share = mAmount.Linear(part);
        bool isShown = false;
        float tint = 0;
        var pixels = new uint[width * height];
        for (int y = 0; y < height; y++)
        {
            if (y % Strip == 0)
            {
                isShown = chance.Part() < share;
                tint = chance.Part();
            }
            for (int x = 0; isShown && x < width; x++)
            {
                float light = chance.Part();
                int shade = 64 + (int)(light * light * 158);
                uint blue = (uint)Math.Min(250, shade + 22 + (int)(tint * 24));
                pixels[y * width + x] = 0xff000000 | (blue << 16) | ((uint)shade << 8) | (uint)(shade + 8);
            }
        }
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(snow.GetPixelSpan());
        using SKImage image = SKImage.FromBitmap(snow);
        canvas.DrawImage(image, SKRect.Create(screen.Width, screen.Height), new SKSamplingOptions(SKFilterMode.Nearest));
    }
}
