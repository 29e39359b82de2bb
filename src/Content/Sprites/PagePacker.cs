using System.IO.Compression;

namespace NightShift.Content;

/// <summary>
/// Compresses the pages of a sheet. Neighbours are mostly frames of one movement and much alike, so they are packed together,
/// which saves a third. The game unpacks a bundle from its start to reach a page, so bundles stay small.
/// </summary>
public static class PagePacker
{
    private const int LargestBundle = 2 << 20;

    // Higher ones take many times as long for a few percent.
    private const int Quality = 5;

    /// <summary>Answers for each page where its bundle starts in the file, and how many unpacked bytes lie before it there.</summary>
    public static List<(long Start, int Skip)> Write(SpriteSheet sheet, Stream file)
    {
        List<List<(int Page, int Skip)>> bundles = [];
        int filled = LargestBundle;
        for (int page = 0; page < sheet.Pages.Count; page++)
        {
            int bytes = sheet.Pages[page].Width * sheet.Pages[page].Height * 4;
            if (filled + bytes > LargestBundle)
            {
                bundles.Add([]);
                filled = 0;
            }
            bundles[^1].Add((page, filled));
            filled += bytes;
        }

        var packed = new MemoryStream[bundles.Count];
        Parallel.For(0, packed.Length, i =>
        {
            using var packer = new BrotliStream(packed[i] = new(), new BrotliCompressionOptions { Quality = Quality }, leaveOpen: true);
            foreach ((int page, _) in bundles[i])
                packer.Write(sheet.PixelsOf(page));
        });

        List<(long Start, int Skip)> places = [];
        for (int i = 0; i < packed.Length; i++)
        {
            places.AddRange(bundles[i].Select(entry => (file.Position, entry.Skip)));
            packed[i].WriteTo(file);
        }
        return places;
    }
}
