using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>
/// A decoded picture, its colours multiplied by their alpha, followed by ever smaller copies for drawing at a distance.
/// It lies outside the managed memory, which would keep such large pieces for long.
/// </summary>
internal sealed unsafe class Picture : IDisposable
{
    internal Picture(int width, int height, bool withCopies)
    {
        Width = width;
        Height = height;
        Levels = withCopies ? (int)Math.Log2(Math.Max(width, height)) + 1 : 1;
        var size = 0;
        for (var level = 0; level < Levels; level++)
            size += Math.Max(1, width >> level) * Math.Max(1, height >> level) * 4;
        Pixels = (byte*)NativeHeap.Allocate((nuint)size);
    }

    internal int Width { get; }

    internal int Height { get; }

    /// <summary>The picture itself and its smaller copies.</summary>
    internal int Levels { get; }

    internal byte* Pixels { get; private set; }

    private Span<byte> FullSize => new(Pixels, Width * Height * 4);

    /// <summary>On any thread. False when the file cannot be read.</summary>
    internal bool Read(PictureFile file)
    {
        try
        {
            if (file.PageStart is { } start)
                ReadPage(file.Path, start, file.Skip);
            else if (!ReadPng(file.Path))
                return false;
        }
        catch (Exception error) when (error is IOException or InvalidOperationException or UnauthorizedAccessException)
        {
            return false;
        }
        FillCopies();
        return true;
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

    public void Dispose()
    {
        NativeMemory.Free(Pixels);
        Pixels = null;
    }

    private void ReadPage(string path, long start, int skip)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite, bufferSize: 0);
        file.Position = start;
        using var pixels = new BrotliStream(file, CompressionMode.Decompress);
        for (; skip > 0; skip -= FullSize.Length)
            pixels.ReadExactly(FullSize[..Math.Min(skip, FullSize.Length)]);
        pixels.ReadExactly(FullSize);
    }

    private bool ReadPng(string path)
    {
        // On Windows the library itself cannot open a path with letters from other scripts.
        var image = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(path));
        var fits = image.Data != null && (image.Width, image.Height) == (Width, Height);
        if (fits)
        {
            Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
            new ReadOnlySpan<byte>(image.Data, FullSize.Length).CopyTo(FullSize);
            Premultiply(FullSize);
        }
        Raylib.UnloadImage(image);
        return fits;
    }

    // Each pixel of a copy is the mean of four of the one before.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void FillCopies()
    {
        var source = (uint*)Pixels;
        var (width, height) = (Width, Height);
        for (var level = 1; level < Levels; level++)
        {
            var target = source + width * height;
            var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
            var (nextWidth, nextHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            var to = target;
            for (var y = 0; y < nextHeight; y++)
            {
                var from = source + y * 2 * width;
                for (var x = 0; x < nextWidth; x++, from += 2)
                    *to++ = Mean(from[0], from[right], from[below], from[right + below]);
            }
            source = target;
            (width, height) = (nextWidth, nextHeight);
        }
    }

    // Two channels at a time: with a byte free between them, their sums cannot run into each other.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint two = 0x00ff00ff, rounding = 0x00020002;
        var even = (a & two) + (b & two) + (c & two) + (d & two) + rounding;
        var odd = (a >> 8 & two) + (b >> 8 & two) + (c >> 8 & two) + (d >> 8 & two) + rounding;
        return even >> 2 & two | (odd >> 2 & two) << 8;
    }
}
