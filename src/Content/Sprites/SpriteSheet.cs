using System.Numerics;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>
/// Lays pieces out on pages. The game holds only the pages that it shows, so each frame of an animation and each large picture
/// has its own. Small pictures that stand still share one, to be drawn together. Equal pieces share their place.
/// </summary>
public sealed class SpriteSheet
{
    private const int PageSize = 2048;
    private const int NarrowestPage = 1024;
    private const int WidthStep = 64;
    private const int LargestShared = 512 * 512;
    private const int Gap = 4;
    private const int Overhang = 2; // how far a tile's edge is repeated into the gap
    private const int SideStep = 8; // so that a page can be halved three times without shifting its picture

    private readonly Dictionary<SpritePiece, (int Page, int X, int Y)> mPlaces = new(new SamePixels());
    private readonly List<SKSizeI> mSizes;

    public SpriteSheet(IReadOnlyList<PaintedAnimation> animations, bool areApart = false)
    {
        SpritePiece[] shared = [.. animations.Where(a => a.Pieces.Count == 1).SelectMany(a => a.Pieces.Concat(a.Twins))
            .Where(p => !areApart && p.Width * p.Height <= LargestShared)
            .Distinct(new SamePixels()).OrderByDescending(p => p.Height).ThenByDescending(p => p.Width)];
        var spots = new (int Page, int X, int Y)[shared.Length];
        // On narrower pages the rows often leave less room at their ends, but there should not be more pages.
        int width = Enumerable.Range(0, (PageSize - NarrowestPage) / WidthStep + 1).Select(i => PageSize - i * WidthStep)
            .MinBy(w => Cost(Arrange(shared, w, spots)));
        mSizes = Arrange(shared, width, spots);
        for (int i = 0; i < shared.Length; i++)
            mPlaces.Add(shared[i], spots[i]);

        foreach (SpritePiece piece in animations.SelectMany(a => a.Pieces.Concat(a.Twins)))
            if (mPlaces.TryAdd(piece, (mSizes.Count, Gap, Gap)))
                mSizes.Add(new(piece.Width + 2 * Gap, piece.Height + 2 * Gap));
        mSizes = mSizes.ConvertAll(size => new SKSizeI(Side(size.Width), Side(size.Height)));
    }

    // Never a power of two: for those a driver without a graphics card compiles its shaders anew, in the middle of the game.
    private static int Side(int needed)
    {
        int side = (needed + SideStep - 1) / SideStep * SideStep;
        while (BitOperations.IsPow2(side))
            side += SideStep;
        return side;
    }

    private static (int Pages, long Pixels) Cost(List<SKSizeI> pages) => (pages.Count, pages.Sum(p => (long)p.Width * p.Height));

    private static List<SKSizeI> Arrange(SpritePiece[] pieces, int pageWidth, (int Page, int X, int Y)[] spots)
    {
        var pages = new List<SKSizeI>();
        int x = 0, y = 0, row = 0;
        for (int i = 0; i < pieces.Length; i++)
        {
            SpritePiece piece = pieces[i];
            if (x + piece.Width + Gap > Math.Max(pageWidth, piece.Width + 2 * Gap))
                (x, y, row) = (Gap, y + row + Gap, 0);
            if (pages.Count == 0 || y + piece.Height + Gap > Math.Max(PageSize, piece.Height + 2 * Gap))
            {
                pages.Add(default);
                (x, y, row) = (Gap, Gap, 0);
            }
            spots[i] = (pages.Count - 1, x, y);
            x += piece.Width + Gap;
            row = Math.Max(row, piece.Height);
            pages[^1] = new(Math.Max(pages[^1].Width, x), Math.Max(pages[^1].Height, y + row + Gap));
        }
        return pages;
    }

    public IReadOnlyList<SKSizeI> Pages => mSizes;

    public (int Page, int X, int Y) PlaceOf(SpritePiece piece) => mPlaces[piece];

    /// <summary>The pixels of a page, row by row.</summary>
    public byte[] PixelsOf(int page)
    {
        SKSizeI size = mSizes[page];
        var pixels = new byte[size.Width * size.Height * 4];
        foreach ((SpritePiece piece, (int on, int x, int y)) in mPlaces)
            if (on == page)
                Place(piece, x, y, pixels, size.Width);
        return pixels;
    }

    private static void Place(SpritePiece piece, int left, int top, byte[] page, int width)
    {
        int over = piece.Tile ? Overhang : 0;
        for (int y = -over; y < piece.Height + over; y++)
        {
            ReadOnlySpan<byte> row = piece.Pixels.AsSpan(Math.Clamp(y, 0, piece.Height - 1) * piece.Width * 4, piece.Width * 4);
            int start = ((top + y) * width + left) * 4;
            row.CopyTo(page.AsSpan(start));
            for (int i = 1; i <= over; i++)
            {
                row[..4].CopyTo(page.AsSpan(start - 4 * i));
                row[^4..].CopyTo(page.AsSpan(start + row.Length + 4 * (i - 1)));
            }
        }
    }

    private sealed class SamePixels : IEqualityComparer<SpritePiece>
    {
        public bool Equals(SpritePiece? a, SpritePiece? b) =>
            ReferenceEquals(a, b) || (a!.Width == b!.Width && a.Height == b.Height && a.Tile == b.Tile && a.Pixels.AsSpan().SequenceEqual(b.Pixels));

        public int GetHashCode(SpritePiece piece)
        {
            var hash = new HashCode();
            hash.Add(piece.Width);
            hash.AddBytes(piece.Pixels);
            return hash.ToHashCode();
        }
    }
}
