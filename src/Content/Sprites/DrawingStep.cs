/*
 * Loads the source, paints its animations, lays the pieces out on pages and writes two outputs:
 * the packed `.pages` and the `.atlas` text that tells where each frame lies in them. The files
 * the source refers to are gathered once, when the step is made. If the output holds errors after
 * loading, the build ends before anything is painted or written.
 */
using System.Globalization;
using System.Text;

namespace NightShift.Content;

/// <summary>Paints a drawing, or what a rig makes of one, into an atlas: a list of animations and the pages they lie on.</summary>
public sealed class DrawingStep(string name, string source, DrawingFonts fonts) : IContentStep
{
    public string Name => name;
    public int Version => 7;
    public IReadOnlyList<string> Inputs { get; } = [.. DrawingReferences.From(source)];

    public void Build(StepOutput output)
    {
        var sprites = SpriteSource.Load(source, fonts, output.Report);
        if (output.Errors.Count > 0)
            return;
        IReadOnlyList<PaintedAnimation> animations = PaintedAnimation.Paint(sprites.Animations, sprites.PixelsPerUnit);
        var sheet = new SpriteSheet(animations, sprites.AreApart);

        string path = Path.ChangeExtension(name, null);
        string file = Path.GetFileName(path);
        var text = new StringBuilder();
        void Line(FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
        Line($"atlas 1");
        foreach ((string note, string says) in sprites.Notes)
            Line($"note {note} {says}");
        Line($"scale {sprites.PixelsPerUnit / sprites.UnitsPerUnit}");
        using Stream pages = output.Create(path + ".pages");
        // The packer answers with one place per page in page order, so the two lists pair up.
        foreach ((var size, (long start, int skip)) in sheet.Pages.Zip(PagePacker.Write(sheet, pages)))
            Line($"page {file}.pages {size.Width} {size.Height} {start} {skip}");
        foreach ((SpriteAnimation animation, var cell, var pieces, var twins) in animations)
        {
            // The last two numbers are the origin seen from the cell's top left: a cell from -20
            // to 30 is 50 wide with its origin at 20.
            Line($"anim {animation.Name} {animation.Rate} {(animation.Loop ? "loop" : "once")} {cell.Width} {cell.Height} {-cell.Left} {-cell.Top}");
            string Place(SpritePiece piece)
            {
                (int page, int x, int y) = sheet.PlaceOf(piece);
                return string.Create(CultureInfo.InvariantCulture, $"{page} {x} {y} {piece.Width} {piece.Height} {piece.X - cell.Left} {piece.Y - cell.Top}{(piece.IsTurned ? " turned" : "")}");
            }
            for (int i = 0; i < pieces.Count; i++)
            {
                // Without a twin, or with one in the same place, the frame gets no `twin` line.
                string place = Place(pieces[i]), twin = i < twins.Count ? Place(twins[i]) : place;
                Line($"f {place}");
                if (twin != place)
                    Line($"twin {twin}");
            }
        }
        output.Write(path + ".atlas", text.ToString());
    }
}
