using System.Xml.Linq;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>What a drawing and its rig say: the animations, and how large they are painted.</summary>
public sealed class SpriteSource
{
    private const float TileSize = 166;
    private const float TilePixels = 180;
    private const string NotePrefix = "data-";

    private SpriteSource(Drawing drawing)
    {
        // By default a tile is 100 units of the drawing, 166 units of the world and 180 pixels of the atlas.
        UnitsPerUnit = SvgShape.Number(drawing.Root, "unit") ?? TileSize / 100;
        PixelsPerUnit = UnitsPerUnit * (SvgShape.Number(drawing.Root, "scale") ?? TilePixels / TileSize);
        Animations = [];
        AreApart = SvgShape.Number(drawing.Root, "apart") > 0;
        Notes = [.. drawing.Root.Attributes().Where(a => a.Name.LocalName.StartsWith(NotePrefix, StringComparison.Ordinal))
            .Select(a => (a.Name.LocalName[NotePrefix.Length..], a.Value.Replace("#", "")))];
    }

    /// <summary>World units a drawing unit.</summary>
    public float UnitsPerUnit { get; }

    /// <summary>Pixels a drawing unit.</summary>
    public float PixelsPerUnit { get; }

    /// <summary>Few of its pictures show at a time, so none shares its page.</summary>
    public bool AreApart { get; }

    /// <summary>What the drawing tells the game, in attributes that begin with "data-".</summary>
    public IReadOnlyList<(string Name, string Text)> Notes { get; }

    public IReadOnlyList<SpriteAnimation> Animations { get; private set; }

    /// <param name="file">A drawing, or the rig that moves one.</param>
    public static SpriteSource Load(string file, DrawingFonts fonts, Action<ContentError> report)
    {
        RigFile? rig = file.EndsWith(".anim", StringComparison.Ordinal) ? new(file, report) : null;
        Drawing drawing = Drawing.Load(rig?.Svg ?? file, fonts, rig?.Colours ?? []);
        var source = new SpriteSource(drawing);
        source.Animations = rig == null ? source.Stills(drawing, report) : new Rig(rig, drawing, source, report).Animations;
        return source;
    }

    // Each group is an animation of one frame; `Steam.1`, `Steam.2` ... are the frames of "Steam".
    private List<SpriteAnimation> Stills(Drawing drawing, Action<ContentError> report)
    {
        var animations = new Dictionary<string, SpriteAnimation>();
        var pose = new Pose(new(PixelsPerUnit, PixelsPerUnit));
        foreach ((string id, XElement group) in drawing.Pictures)
        {
            try
            {
                int dot = id.LastIndexOf('.');
                string name = dot > 0 && int.TryParse(id[(dot + 1)..], out _) ? id[..dot] : id;
                float outline = SvgShape.Number(group, "outline") ?? SvgShape.Number(drawing.Root, "outline") ?? 0;
                var frame = new SpriteFrame(drawing.Picture(id), pose, outline);
                var frames = Enumerable.Repeat(frame, (int)(SvgShape.Number(group, "for") ?? 1));
                if (animations.TryGetValue(name, out SpriteAnimation? known))
                    animations[name] = known with { Frames = [.. known.Frames, .. frames] };
                else
                    animations.Add(name, new(name, SvgShape.Number(group, "fps") ?? 12, (string?)group.Attribute("play") != "once", Cell(group), (string?)group.Attribute("edge") == "repeat", [.. frames]));
            }
            catch (ContentError error)
            {
                report(error);
            }
        }
        if (drawing.Pictures.Count == 0)
            report(Drawing.Error(drawing.Root, "no picture: a top-level group with an id is one"));
        return [.. animations.Values];
    }

    private static SKRect? Cell(XElement group) => SvgShape.Numbers(group, "cell") switch
    {
        null when (string?)group.Attribute("edge") == "repeat" => throw Drawing.Error(group, "a picture with edge=\"repeat\" needs a cell"),
        null => null,
        [var x, var y, var w, var h] => SKRect.Create(x, y, w, h),
        _ => throw Drawing.Error(group, "a cell is four numbers: x y width height"),
    };
}
