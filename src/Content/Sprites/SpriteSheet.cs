using SkiaSharp;

namespace NightShift.Content;

/// <summary>Lays pieces out on pages, row by row, tallest first. Equal pieces share their place.</summary>
public sealed class SpriteSheet
{
    private const int PageSize = 2048;
    private const int Gap = 4;
    private const int Overhang = 2; // how far a tile's edge is repeated into the gap

    private readonly Dictionary<SpritePiece, (int Page, int X, int Y)> places = new(new SamePixels());
    private readonly List<List<SpritePiece>> pages = [];
    private readonly List<SKSizeI> sizes = [];

    public SpriteSheet(IEnumerable<SpritePiece> pieces)
    {
        int x = 0, y = 0, row = 0;
        foreach (SpritePiece piece in pieces.Distinct(new SamePixels()).OrderByDescending(p => p.Height).ThenByDescending(p => p.Width))
        {
            int limit = Math.Max(PageSize, Math.Max(piece.Width, piece.Height) + 2 * Gap);
            if (x + piece.Width + Gap > limit)
                (x, y, row) = (Gap, y + row + Gap, 0);
            if (pages.Count == 0 || y + piece.Height + Gap > limit)
            {
                pages.Add([]);
                sizes.Add(default);
                (x, y, row) = (Gap, Gap, 0);
            }
            places[piece] = (pages.Count - 1, x, y);
            pages[^1].Add(piece);
            x += piece.Width + Gap;
            row = Math.Max(row, piece.Height);
            sizes[^1] = new(Math.Max(sizes[^1].Width, x), Math.Max(sizes[^1].Height, y + row + Gap));
        }
    }

    public IReadOnlyList<SKSizeI> Pages => sizes;

    public (int Page, int X, int Y) PlaceOf(SpritePiece piece) => places[piece];

    /// <summary>Writes a page as PNG: little compression, because it is read at every start of a level.</summary>
    public unsafe void Write(int page, Stream stream)
    {
        SKSizeI size = sizes[page];
        var pixels = new byte[size.Width * size.Height * 4];
        foreach (SpritePiece piece in pages[page])
            Place(piece, pixels, size.Width);
        fixed (byte* start = pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)start);
            map.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 2));
        }
    }

    private void Place(SpritePiece piece, byte[] page, int width)
    {
        (_, int left, int top) = places[piece];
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
