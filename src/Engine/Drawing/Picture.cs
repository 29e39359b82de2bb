using Raylib_cs;

namespace NightShift.Engine;

/// <summary>A decoded picture, its colours multiplied by their alpha, followed by ever smaller copies for drawing at a distance.</summary>
internal sealed class Picture
{
    // Large pages take room while they are decoded: only a few at a time.
    private static readonly SemaphoreSlim sDesks = new(4);

    private Picture(int width, int height, int levels, byte[] pixels)
    {
        Width = width;
        Height = height;
        Levels = levels;
        Pixels = pixels;
    }

    internal int Width { get; }

    internal int Height { get; }

    /// <summary>The picture itself and its smaller copies.</summary>
    internal int Levels { get; }

    internal byte[] Pixels { get; }

    /// <summary>Reads in the background. None when the file cannot be read.</summary>
    internal static async Task<Picture?> Read(string file, bool withCopies)
    {
        await sDesks.WaitAsync().ConfigureAwait(false);
        try
        {
            return await Task.Run(() => Decode(file, withCopies)).ConfigureAwait(false);
        }
        finally
        {
            sDesks.Release();
        }
    }

    private static unsafe Picture? Decode(string file, bool withCopies)
    {
        var image = Raylib.LoadImage(file);
        if (image.Data == null)
            return null;
        Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
        var (width, height) = (image.Width, image.Height);
        var size = width * height * 4;
        var pixels = new byte[withCopies ? size + size / 2 : size];
        new ReadOnlySpan<byte>(image.Data, size).CopyTo(pixels);
        Raylib.UnloadImage(image);
        Premultiply(pixels.AsSpan(0, size));
        return new Picture(width, height, withCopies ? AddCopies(ref pixels, width, height) : 1, pixels);
    }

    internal static void Premultiply(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i + 3];
            if (alpha == 255)
                continue;
            pixels[i] = (byte)(pixels[i] * alpha / 255);
            pixels[i + 1] = (byte)(pixels[i + 1] * alpha / 255);
            pixels[i + 2] = (byte)(pixels[i + 2] * alpha / 255);
        }
    }

    // Each pixel of a copy is the mean of four of the one before.
    private static int AddCopies(ref byte[] pixels, int width, int height)
    {
        var (levels, start) = (1, 0);
        while (width > 1 || height > 1)
        {
            var (nextWidth, nextHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            var next = start + width * height * 4;
            if (pixels.Length < next + nextWidth * nextHeight * 4)
                Array.Resize(ref pixels, next + nextWidth * nextHeight * 4);
            var source = pixels.AsSpan(start, next - start);
            var target = pixels.AsSpan(next);
            var (right, below) = (width > 1 ? 4 : 0, height > 1 ? width * 4 : 0);
            for (int y = 0, to = 0; y < nextHeight; y++)
            {
                for (int x = 0, from = y * 2 * width * 4; x < nextWidth; x++, from += 8, to += 4)
                {
                    for (var part = 0; part < 4; part++)
                    {
                        var at = from + part;
                        target[to + part] = (byte)((source[at] + source[at + right] + source[at + below] + source[at + right + below] + 2) / 4);
                    }
                }
            }
            (start, width, height) = (next, nextWidth, nextHeight);
            levels++;
        }
        return levels;
    }
}
