/*
 * Finds one drawing by part of its path, paints its chosen animations and saves them as a single
 * PNG for a person to look at. The public Write selects and reports; the private one first
 * measures and places each animation, since the bitmap's size depends on all of them, and then
 * draws in a second pass. Both passes work in pixels around the origin of a frame, with AsDrawn
 * undoing the animation's stretch.
 */
using SkiaSharp;

namespace NightShift.Content;

/// <summary>All animations of a drawing in one picture, a row each, on the colour of a corridor floor.</summary>
public static class ContactSheet
{
    private static readonly SKColor sFloor = new(0x73, 0x85, 0xad);
    private static readonly SKColor sLine = new(0x63, 0x74, 0x9b);
    private const int Margin = 8;
    private const int Label = 26;
    /// <summary>
    /// Limits the columns of an animation and decides when the next one starts a new row. A single
    /// frame wider than this still gets its column, and the picture grows to fit it.
    /// </summary>
    private const int WidestRow = 2600;

    /// <param name="wanted">Part of the drawing's path; after a colon, part of the animations' names.</param>
    public static void Write(ContentFolder content, DrawingFonts fonts, string wanted, string output)
    {
        // `guard:walk` gives the words `guard` and `walk`; without a colon all animations are
        // taken.
        string[] words = wanted.Split(':');
        // The shortest path wins, so a short name is not hidden by longer ones that contain it. On
        // a tie MinBy keeps the first, so an .anim goes before the .svg of the same name.
        string file = new[] { ".anim", ".svg" }.SelectMany(e => content.Find("sprites", e)).Where(f => content.Relative(f).Contains(words[0], StringComparison.OrdinalIgnoreCase)).MinBy(f => Path.ChangeExtension(f, null).Length)
            ?? throw new ContentError("content/sprites", 0, $"no drawing '{words[0]}'");
        var errors = new List<ContentError>();
        // Mistakes reported while loading are printed but do not stop the sheet.
        SpriteSource source = SpriteSource.Load(file, fonts, errors.Add);
        foreach (ContentError error in errors)
            Console.Error.WriteLine(error);

        SpriteAnimation[] chosen = [.. source.Animations.Where(a => words.Length == 1 || a.Name.Contains(words[1], StringComparison.OrdinalIgnoreCase))];
        PaintedAnimation[] animations = [.. PaintedAnimation.Paint(chosen, source.PixelsPerUnit).Where(a => a.Source.Frames.Count > 0)];
        if (animations.Length == 0)
            throw new ContentError(file, 0, $"no animation '{words.ElementAtOrDefault(1)}'");
        Write(animations, fonts, output);
        Console.WriteLine($"{output}: {animations.Length} animations, {animations.Sum(a => a.Pieces.Count)} frames");
    }

    private static void Write(IReadOnlyList<PaintedAnimation> animations, DrawingFonts fonts, string output)
    {
        var places = new List<(PaintedAnimation Animation, SKRectI Box, int X, int Y)>();
        int x = Margin, y = Margin, row = 0, width = 0;
        foreach (PaintedAnimation animation in animations)
        {
            // One box around the cell and all pieces, relative to the origin. Giving each frame
            // the same box keeps the origins in line, even where a piece reaches out of the cell.
            SKRectI box = animation.Pieces.Aggregate(AsDrawn(animation, animation.Cell), (all, piece) => SKRectI.Union(all, AsDrawn(animation, piece.Bounds)));
            // A box 192 wide takes 200 with its margin, so 13 fit in a row and 30 frames need 3
            // rows. There must be at least one piece, or Clamp throws because its limits cross.
            int columns = Math.Clamp(WidestRow / (box.Width + Margin), 1, animation.Pieces.Count);
            int rows = (animation.Pieces.Count + columns - 1) / columns;
            int w = columns * (box.Width + Margin), h = rows * (box.Height + Margin) + Label;
            // The first animation of a row is never moved on, however wide it is; otherwise it
            // would leave an empty row behind.
            if (x > Margin && x + w > WidestRow)
                (x, y, row) = (Margin, y + row, 0);
            places.Add((animation, box, x, y));
            x += w + 2 * Margin;
            row = Math.Max(row, h);
            width = Math.Max(width, x);
        }

        using var bitmap = new SKBitmap(Math.Max(width, 100), y + row + Margin);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(sFloor);
        using var text = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var ground = new SKPaint { Color = sLine, Style = SKPaintStyle.Stroke };
        using SKFont font = fonts.Label(18);
        foreach ((PaintedAnimation animation, SKRectI box, int left, int top) in places)
        {
            canvas.DrawText($"{animation.Source.Name}  {animation.Source.Rate}/s", left, top + 18, SKTextAlign.Left, font, text);
            // Must stay the same sum as in the first pass, or the frames leave the space reserved
            // for them.
            int columns = Math.Clamp(WidestRow / (box.Width + Margin), 1, animation.Pieces.Count);
            for (int i = 0; i < animation.Pieces.Count; i++)
            {
                SpritePiece piece = animation.Pieces[i];
                // Subtracting the box's left and top turns its corner into a place for the origin:
                // with left 8 and a box starting at -60, the first origin lies at 68.
                int originX = left + i % columns * (box.Width + Margin) - box.Left, originY = top + Label + i / columns * (box.Height + Margin) - box.Top;
                SKRectI cell = AsDrawn(animation, animation.Cell), bounds = AsDrawn(animation, piece.Bounds);
                // The half pixel puts the thin line on the middle of pixels, so it stays sharp,
                // and the smaller size keeps it inside the cell.
                canvas.DrawRect(originX + cell.Left + .5f, originY + cell.Top + .5f, cell.Width - 1, cell.Height - 1, ground);
                canvas.DrawLine(originX - 6, originY, originX + 6, originY, ground);
                bounds.Offset(originX, originY);
                Draw(canvas, piece, bounds);
            }
        }
        using FileStream file = File.Create(output);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>
    /// Passes on the inverse of the stretch: 2 becomes 0.5.
    /// </summary>
    private static SKRectI AsDrawn(PaintedAnimation animation, SKRectI area) =>
        SpritePainter.Pixels(area, new(1 / animation.Source.Stretch.X, 1 / animation.Source.Stretch.Y));

    private static unsafe void Draw(SKCanvas canvas, SpritePiece piece, SKRectI place)
    {
        // The array needs to be pinned just for this call, as FromPixelCopy takes its own copy.
        // The image is then scaled to the given place, which may differ from the piece's size in
        // pixels.
        fixed (byte* pixels = piece.Pixels)
        {
            using var image = SKImage.FromPixelCopy(new SKImageInfo(piece.Width, piece.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
            canvas.DrawImage(image, SKRect.Create(place.Left, place.Top, place.Width, place.Height), new SKSamplingOptions(SKFilterMode.Linear));
        }
    }
}
