using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>The first picture of a film with rounded corners, as the window, Windows and macOS want an icon.</summary>
public sealed class IconStep(string name, string file, IReadOnlyList<string> drawings, DrawingFonts fonts) : IContentStep
{
    private static readonly int[] sWindowsSides = [16, 32, 48, 256];
    private static readonly (string Type, int Side)[] sMacSides = [("ic07", 128), ("ic08", 256), ("ic09", 512)];

    public string Name => name;
    public int Version => 1;
    public IReadOnlyList<string> Inputs { get; } = [file, .. drawings];

    public void Build(StepOutput output)
    {
        Film film = Film.Read(file, fonts, output);
        foreach ((string ending, byte[] bytes) in new[] { (".png", Paint(film, 128)), (".ico", ForWindows(film)), (".icns", ForMac(film)) })
        {
            using Stream target = output.Create(Path.ChangeExtension(name, ending));
            target.Write(bytes);
        }
    }

    private static byte[] ForWindows(Film film)
    {
        byte[][] pictures = [.. sWindowsSides.Select(side => Paint(film, side))];
        var icon = new MemoryStream();
        var writer = new BinaryWriter(icon);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        int start = 6 + 16 * pictures.Length;
        foreach ((int side, byte[] picture) in sWindowsSides.Zip(pictures))
        {
            // A side of 256 is written as 0.
            writer.Write([(byte)side, (byte)side, 0, 0, 1, 0, 32, 0]);
            writer.Write(picture.Length);
            writer.Write(start);
            start += picture.Length;
        }
        return [.. icon.ToArray(), .. pictures.SelectMany(picture => picture)];
    }

    private static byte[] ForMac(Film film) => Box("icns", [.. sMacSides.SelectMany(entry => Box(entry.Type, Paint(film, entry.Side)))]);

    private static byte[] Box(string type, byte[] content)
    {
        byte[] box = [.. Encoding.ASCII.GetBytes(type), 0, 0, 0, 0, .. content];
        BinaryPrimitives.WriteInt32BigEndian(box.AsSpan(4), box.Length);
        return box;
    }

    private static byte[] Paint(Film film, int side)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(film.Size.Width, film.Size.Height));
        surface.Canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(film.Size), film.Size.Width / 5f), antialias: true);
        film.Draw(surface.Canvas, 0);
        using SKImage whole = surface.Snapshot();
        using var small = new SKBitmap(side, side);
        whole.ScalePixels(small.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using SKData png = small.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
