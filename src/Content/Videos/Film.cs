/*
 * Reads a film line by line into settings and a list of layers, then draws the layers for any
 * given time. Read builds the layers and loads the drawings they show, while DrawingsOf only picks
 * the drawings' paths out of the text, so that they can be known without loading anything. Both
 * resolve paths through PathOf.
 */
using SkiaSharp;

namespace NightShift.Content;

/// <summary>A film as it is written down: its size and length, and what moves through it, from back to front.</summary>
public sealed class Film
{
    private readonly List<FilmLayer> mLayers = [];
    private SKColor mBehind = SKColors.Black;

    public SKSizeI Size { get; private set; } = new(1280, 720);
    public float Seconds { get; private set; } = 1;
    public int Rate { get; private set; } = 30;

    /// <summary>Drawings that it shows.</summary>
    public static IEnumerable<string> DrawingsOf(string file) => File.ReadLines(file)
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(words => words.Length > 1 && words[0] is "show" or "walk")
        .Select(words => PathOf(file, words[1]))
        .Distinct();

    /// <summary>
    /// Layers take the length and size as they stand when their line is read, so the film line has
    /// to come before them; otherwise they get 1 second and 1280 by 720.
    /// </summary>
    public static Film Read(string file, DrawingFonts fonts, StepOutput output)
    {
        var film = new Film();
        // Keyed by full path, so a drawing shown by several lines is loaded, and its mistakes
        // reported, once.
        var drawings = new Dictionary<string, SpriteSource>();
        foreach (RecipeLine line in RecipeLine.ReadAll(file))
        {
            switch (line.Kind)
            {
                case "film":
                    film.Size = new((int)line.Number("width", 1280), (int)line.Number("height", 720));
                    film.Seconds = line.Number("seconds", 1);
                    film.Rate = (int)line.Number("rate", 30);
                    film.mBehind = SKColor.Parse(line.Text("behind", "#000000"));
                    break;
                case "snow":
                    film.mLayers.Add(new SnowLayer(line, film.Seconds, film.Size));
                    break;
                case "show" or "walk":
                    film.mLayers.Add(new PictureLayer(line, film.Seconds, FindAnimation(line, file, fonts, drawings, output)));
                    break;
                default:
                    throw line.Error($"'{line.Kind}' is not film, show, walk or snow");
            }
            line.CheckAllUsed();
        }
        return film;
    }

    public void Draw(SKCanvas canvas, float time)
    {
        canvas.Clear(mBehind);
        // Layers are drawn in the order of their lines, so a later one covers an earlier one.
        foreach (FilmLayer layer in mLayers)
            layer.Draw(canvas, time);
    }

    private static string PathOf(string film, string picture) =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(film)!, picture.Split('#')[0]));

    private static SpriteAnimation FindAnimation(
        RecipeLine line, string file, DrawingFonts fonts, Dictionary<string, SpriteSource> drawings, StepOutput output)
    {
        // For "a.svg#Steam" the path ends in a.svg and the name is Steam. Without a '#', IndexOf
        // gives -1 and the whole word is the name.
        string path = PathOf(file, line.Word), name = line.Word[(line.Word.IndexOf('#') + 1)..];
        if (!drawings.TryGetValue(path, out SpriteSource? source))
            drawings[path] = source = SpriteSource.Load(path, fonts, output.Report);
        return source.Animations.FirstOrDefault(a => a.Name == name) ?? throw line.Error($"there is no picture '{name}' in {Path.GetFileName(path)}");
    }
}
