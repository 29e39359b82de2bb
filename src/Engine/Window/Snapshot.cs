namespace NightShift.Engine;

/// <summary>A picture as it showed on the screen. Pixels count from the lower left corner.</summary>
public sealed class Snapshot(int width, int height, byte[] pixels)
{
    public int Width => width;

    public int Height => height;

    public Color this[int x, int y]
    {
        get
        {
            var at = ((height - 1 - y) * width + x) * 4;
            return new(pixels[at] / 255f, pixels[at + 1] / 255f, pixels[at + 2] / 255f);
        }
    }
}
