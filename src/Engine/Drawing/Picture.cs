using System.Runtime.InteropServices;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>
/// A decoded picture, its colours multiplied by their alpha, followed by ever smaller copies for drawing at a distance.
/// It lies outside the managed memory, which would keep such large pieces for long.
/// </summary>
internal sealed unsafe class Picture : IDisposable
{
    // Large pages take room while they are decoded: only a few at a time.
    private static readonly SemaphoreSlim sDesks = new(4);

    private Picture(int width, int height, bool withCopies)
    {
        Width = width;
        Height = height;
        Levels = withCopies ? (int)Math.Log2(Math.Max(width, height)) + 1 : 1;
        var size = 0;
        for (var level = 0; level < Levels; level++)
            size += Math.Max(1, width >> level) * Math.Max(1, height >> level) * 4;
        Pixels = (byte*)NativeMemory.Alloc((nuint)size);
    }

    internal int Width { get; }

    internal int Height { get; }

    /// <summary>The picture itself and its smaller copies.</summary>
    internal int Levels { get; }

    internal byte* Pixels { get; private set; }

    /// <summary>Reads in the background. None when the file cannot be read.</summary>
    internal static Task<Picture?> Read(string file, bool withCopies) =>
        sDesks.WaitAsync().ContinueWith(_ =>
        {
            try
            {
                return Decode(file, withCopies);
            }
            finally
            {
                sDesks.Release();
            }
        }, TaskScheduler.Default);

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

    public void Dispose()
    {
        NativeMemory.Free(Pixels);
        Pixels = null;
    }

    private static Picture? Decode(string file, bool withCopies)
    {
        var image = Raylib.LoadImage(file);
        if (image.Data == null)
            return null;
        Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
        var picture = new Picture(image.Width, image.Height, withCopies);
        var size = image.Width * image.Height * 4;
        var pixels = new Span<byte>(picture.Pixels, size);
        new ReadOnlySpan<byte>(image.Data, size).CopyTo(pixels);
        Raylib.UnloadImage(image);
        Premultiply(pixels);
        picture.FillCopies();
        return picture;
    }

    // Each pixel of a copy is the mean of four of the one before.
    private void FillCopies()
    {
        var source = Pixels;
        var (width, height) = (Width, Height);
        for (var level = 1; level < Levels; level++)
        {
            var target = source + width * height * 4;
            var (right, below) = (width > 1 ? 4 : 0, height > 1 ? width * 4 : 0);
            var (nextWidth, nextHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            var to = target;
            for (var y = 0; y < nextHeight; y++)
            {
                var from = source + y * 2 * width * 4;
                for (var x = 0; x < nextWidth; x++, from += 8)
                {
                    for (var part = 0; part < 4; part++)
                        *to++ = (byte)((from[part] + from[part + right] + from[part + below] + from[part + right + below] + 2) / 4);
                }
            }
            source = target;
            (width, height) = (nextWidth, nextHeight);
        }
    }
}
