using System.Buffers.Binary;

namespace NightShift.Engine;

/// <summary>
/// A picture to draw with. Its size is known at once; the picture itself is read once a window needs it.
/// </summary>
public class Texture
{
    public static readonly Texture White = new("white", 1, 1, [255, 255, 255, 255]);

    private readonly int mWidth;
    private readonly int mHeight;
    private byte[]? mPixels;
    private int mVersion;

    protected Texture(string name, int width, int height)
    {
        Name = name;
        mWidth = width;
        mHeight = height;
    }

    /// <summary>A picture made in code: four bytes a pixel (red, green, blue, alpha), top row first.</summary>
    public Texture(string name, int width, int height, byte[]? pixels) : this(name, width, height)
    {
        mPixels = pixels ?? new byte[width * height * 4];
        mVersion = 1;
    }

    public string Name { get; }

    public virtual int Width => mWidth;

    public virtual int Height => mHeight;

    /// <summary>Repeats beyond its edges; otherwise the last pixels go on.</summary>
    public bool Repeats { get; set; } = true;

    /// <summary>Blends neighbouring pixels when drawn larger or smaller.</summary>
    public bool IsSmooth { get; set; } = true;

    /// <summary>The colours in <see cref="Pixels"/> are already multiplied by their alpha.</summary>
    internal virtual bool IsPremultiplied { get; init; }

    /// <summary>File to read the picture from, when it was not made in code.</summary>
    internal PictureFile? File { get; private init; }

    /// <summary>What it takes on the graphics card; a picture from a file has smaller copies there.</summary>
    public long Bytes => (long)Width * Height * 4 * (File is not null && IsSmooth ? 4 : 3) / 3;

    /// <summary>A smaller one is read in a few milliseconds at most.</summary>
    public bool IsLarge => Bytes > 2L << 20;

    /// <summary>Empty for a picture that comes from a file or is drawn by a camera.</summary>
    internal virtual ReadOnlySpan<byte> Pixels => mPixels;

    /// <summary>Grows with each new content, so that the window knows when to send it again.</summary>
    internal virtual int Version => mVersion;

    /// <summary>
    /// By path below the content folder, with or without ".png"; "sprites/NAME-0" is the first page of that atlas, which for a
    /// drawing of one picture is this picture. None when there is no such picture.
    /// </summary>
    public static Texture? Load(string path) => Resources.Get(WithEnding(path), Read);

    /// <summary>New content of the same size, for moving pictures.</summary>
    public void SetPixels(ReadOnlySpan<byte> pixels)
    {
        var own = EditPixels();
        pixels[..Math.Min(pixels.Length, own.Length)].CopyTo(own);
    }

    public override string ToString() => Name;

    /// <summary>To change in place, before the next picture is drawn.</summary>
    internal byte[] EditPixels()
    {
        mVersion++;
        return mPixels ??= new byte[Width * Height * 4];
    }

    internal static Texture InFile(string name, int width, int height, PictureFile file) => new(name, width, height) { File = file };

    private static string WithEnding(string path) => path.EndsWith(".png", StringComparison.Ordinal) ? path : path + ".png";

    // The size stands in the first bytes of a PNG file.
    private static Texture? Read(string path)
    {
        if (!Resources.Exists(path))
            return FindPage(path);
        Span<byte> head = stackalloc byte[24];
        using var file = System.IO.File.OpenRead(Resources.PathOf(path));
        if (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length || !head[1..4].SequenceEqual("PNG"u8))
        {
            Log.Error($"{path} is not a PNG picture");
            return null;
        }
        var (width, height) = (BinaryPrimitives.ReadInt32BigEndian(head[16..]), BinaryPrimitives.ReadInt32BigEndian(head[20..]));
        return InFile(path, width, height, new PictureFile(Resources.PathOf(path)));
    }

    // A texture of its own: unlike the sprites' page, it repeats.
    private static Texture? FindPage(string path)
    {
        const string folder = "sprites/";
        var dash = path.LastIndexOf('-');
        if (!path.StartsWith(folder, StringComparison.Ordinal) || dash < 0
            || !int.TryParse(path[(dash + 1)..^".png".Length], out var number))
            return null;
        return SpriteAtlas.Load(path[folder.Length..dash])?.Pages.ElementAtOrDefault(number) is { File: { } file } page
            ? InFile(path, page.Width, page.Height, file)
            : null;
    }
}
