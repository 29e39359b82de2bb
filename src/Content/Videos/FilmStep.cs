using System.Runtime.InteropServices;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>Draws a film picture by picture and packs it.</summary>
public sealed class FilmStep(string name, string file, IReadOnlyList<string> drawings, DrawingFonts fonts) : IContentStep
{
    public string Name => name;
    public int Version => 4;
    public IReadOnlyList<string> Inputs { get; } = [file, .. drawings];
    public IReadOnlyList<string> Converted => Inputs;

    public void Build(StepOutput output)
    {
        Film film = Film.Read(file, fonts, output);
        int count = (int)MathF.Round(film.Seconds * film.Rate), together = Environment.ProcessorCount;
        using Stream target = output.Create($"Videos/{Path.GetFileNameWithoutExtension(file)}.reel");
        using var reel = new ReelWriter(target, film.Size.Width, film.Size.Height, film.Rate, count);
        byte[][] pictures = [.. Enumerable.Range(0, together).Select(_ => new byte[film.Size.Width * film.Size.Height * 4])];
        for (int start = 0; start < count; start += together)
        {
            int now = Math.Min(together, count - start);
            Parallel.For(0, now, i => Paint(film, (float)(start + i) / film.Rate, pictures[i]));
            for (int i = 0; i < now; i++)
                reel.Add(pictures[i]);
        }
    }

    private static void Paint(Film film, float time, byte[] pixels)
    {
        GCHandle pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        var info = new SKImageInfo(film.Size.Width, film.Size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (SKSurface surface = SKSurface.Create(info, pin.AddrOfPinnedObject(), film.Size.Width * 4))
        {
            film.Draw(surface.Canvas, time);
            surface.Canvas.Flush();
        }
        pin.Free();
    }
}
