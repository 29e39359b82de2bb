using System.Runtime.InteropServices;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>Draws a film picture by picture and lets ffmpeg pack it. Without that program the game plays on without it.</summary>
public sealed class FilmStep(string name, string file, IReadOnlyList<string> drawings, DrawingFonts fonts) : IContentStep
{
    public string Name => name;
    public int Version => 2;
    public IReadOnlyList<string> Inputs { get; } = [file, .. drawings];
    public IReadOnlyList<string> Converted => Inputs;

    public void Build(StepOutput output)
    {
        Film film = Film.Read(file, fonts, output);
        string packed = Path.GetTempFileName();
        try
        {
            // Full colour first: the edges of a keyed picture need it.
            if (!Pack(film, packed, ["-c:v", "libx264", "-preset", "veryfast", "-crf", "18", "-pix_fmt", "yuv444p"])
                && !Pack(film, packed, ["-c:v", "mpeg4", "-q:v", "3", "-pix_fmt", "yuv420p"]))
            {
                Console.Error.WriteLine($"{name} is left out: it needs the program ffmpeg.");
                return;
            }
            using FileStream source = File.OpenRead(packed);
            using Stream target = output.Create($"Videos/{Path.GetFileNameWithoutExtension(file)}.mp4");
            source.CopyTo(target);
        }
        finally
        {
            File.Delete(packed);
        }
    }

    private static bool Pack(Film film, string target, string[] codec) => Ffmpeg.Run(
        [
            "-hide_banner", "-loglevel", "error", "-y", "-f", "rawvideo", "-pix_fmt", "rgba",
            "-s", $"{film.Size.Width}x{film.Size.Height}", "-r", $"{film.Rate}", "-i", "pipe:0", .. codec, "-f", "mp4", target,
        ], pipe => Paint(film, pipe), answer: null);

    private static void Paint(Film film, Stream pipe)
    {
        int count = (int)MathF.Round(film.Seconds * film.Rate), together = Environment.ProcessorCount;
        byte[][] pictures = [.. Enumerable.Range(0, together).Select(_ => new byte[film.Size.Width * film.Size.Height * 4])];
        for (int start = 0; start < count; start += together)
        {
            int now = Math.Min(together, count - start);
            Parallel.For(0, now, i => Paint(film, (float)(start + i) / film.Rate, pictures[i]));
            for (int i = 0; i < now; i++)
                pipe.Write(pictures[i]);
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
