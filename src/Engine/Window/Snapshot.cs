using Raylib_cs;

namespace NightShift.Engine;

/// <summary>A picture as it showed on the screen. Pixels count from the lower left corner.</summary>
public sealed class Snapshot(int width, int height, byte[] pixels)
{
    public Color this[int x, int y]
    {
        get
        {
            var at = ((height - 1 - y) * width + x) * 4;
            return new(pixels[at] / 255f, pixels[at + 1] / 255f, pixels[at + 2] / 255f);
        }
    }

    internal unsafe byte[] ToPng()
    {
        fixed (byte* data = pixels, type = ".png"u8)
        {
            var image = new Image { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            int length;
            var packed = Raylib.ExportImageToMemory(image, (sbyte*)type, &length);
            var copy = new ReadOnlySpan<byte>(packed, length).ToArray();
            Raylib.MemFree(packed);
            return copy;
        }
    }
}
