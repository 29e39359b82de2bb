/*
 * Turns the pictures of an SVG file into trees of DrawItems that can be painted in a pose. Load
 * reads the file, swaps colours and indexes the ids; Picture then builds a picture on first
 * request and keeps it. Build is the heart: it walks the elements in painting order, records
 * neighbours that need nothing special as one flat picture, and makes separate items for parts,
 * inked shapes and sided ones. A `use` may point into another file, which is loaded as a Drawing
 * of its own, and that owner builds the target. Attributes inherited from groups are passed down
 * as a context, because recorded elements are taken out of their parents.
 */
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace NightShift.Content;

/// <summary>
/// An SVG file whose top-level groups with an id are pictures, each drawn around its own origin: the `transform` of
/// such a group only lays the pictures out on the sheet. Groups named `picture.part` inside can be moved by a rig.
/// </summary>
public sealed class Drawing
{
    // What the SVG renderer inherits from groups around a shape.
    private static readonly string[] sInherited =
        ["fill", "fill-opacity", "fill-rule", "stroke", "stroke-width", "stroke-opacity", "stroke-linecap", "stroke-linejoin", "stroke-dasharray", "font-family", "font-size", "font-weight", "text-anchor"];

    private static readonly XNamespace sSvg = "http://www.w3.org/2000/svg";

    private readonly Dictionary<string, XElement> mGroups = [];
    /// <summary>
    /// Ids at any depth, for `use` to find; mGroups holds just those of top-level groups.
    /// </summary>
    private readonly Dictionary<string, XElement> mById = [];
    private readonly Dictionary<string, DrawItem> mBuilt = [];
    private readonly List<XElement> mDefinitions = [];
    /// <summary>
    /// Drawings that a `use` of this one points to, by full path, so that each is loaded once here.
    /// </summary>
    private readonly Dictionary<string, Drawing> mOthers = [];
    private readonly DrawingFonts mFonts;
    private readonly string mFile;
    private readonly IReadOnlyDictionary<string, string> mColours;

    private Drawing(string file, XElement root, DrawingFonts fonts, IReadOnlyDictionary<string, string> colours)
    {
        mFile = file;
        mFonts = fonts;
        mColours = colours;
        Root = root;
        foreach (XElement e in root.Descendants())
        {
            if (e.Name.LocalName == "defs")
                mDefinitions.Add(e);
            if ((string?)e.Attribute("id") is not { Length: > 0 } id)
                continue;
            // A second element with the same id would make the target of a `use` ambiguous.
            if (!mById.TryAdd(id, e))
                throw Error(e, $"id '{id}' is used twice");
            if (e.Parent == root && e.Name.LocalName == "g")
                mGroups.Add(id, e);
        }
    }

    public XElement Root { get; }

    /// <summary>The pictures in the order of the file.</summary>
    public IReadOnlyDictionary<string, XElement> Pictures => mGroups;

    /// <param name="colours">Colours to replace by others: the same figure in other clothes.</param>
    public static Drawing Load(string file, DrawingFonts fonts, IReadOnlyDictionary<string, string> colours)
    {
        if (!File.Exists(file))
            throw new ContentError(file, 0, "no such drawing");
        XElement root = XmlFile.Load(file, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!;
        // Swaps whole attribute values equal to a key; a colour inside a longer value, such as a
        // style, stays. It must happen before the constructor, as everything is built from this
        // tree.
        foreach (XAttribute attribute in root.Descendants().Attributes())
            if (colours.TryGetValue(attribute.Value, out string? other))
                attribute.Value = other;
        return new(file, root, fonts, colours);
    }

    /// <summary>
    /// File and line come from what Load asked the parser to keep; an element without a document is
    /// reported as `drawing`.
    /// </summary>
    public static ContentError Error(XElement e, string message) =>
        new(e.Document?.BaseUri is { Length: > 0 } uri ? new Uri(uri).LocalPath : "drawing", ((IXmlLineInfo)e).LineNumber, message);

    /// <summary>Names of all parts of a picture, those it repeats from elsewhere included.</summary>
    public IEnumerable<string> PartsOf(string picture) => Parts(mGroups[picture]);

    public DrawItem Picture(string id)
    {
        if (!mBuilt.TryGetValue(id, out DrawItem? item))
        {
            // An id that is not a top-level group throws KeyNotFoundException. The group's opacity
            // goes to the item, as it applies to the whole and is not in the inherited context.
            XElement group = mGroups[id];
            mBuilt[id] = item = new GroupItem("all", SKMatrix.Identity, SvgShape.Number(group, "opacity") ?? 1, Build(group.Elements(), Context([], group)));
        }
        return item;
    }

    private IEnumerable<string> Parts(XElement group)
    {
        foreach (XElement e in group.Elements())
        {
            if (PartName(e) is { } own)
                yield return own;
            // For anything but a `use` the owner is this drawing and the walk goes on into the
            // element itself. For a `use` it goes on in the owner, whose own references are
            // relative to its own file.
            if (Target(e, out Drawing owner) is not { } target)
                target = e;
            else if (PartName(target) is { } repeated)
                yield return repeated;
            foreach (string inner in owner.Parts(target))
                yield return inner;
        }
    }

    /// <summary>`picture.part` names a part; so does the id of a `use` that repeats one from another picture.</summary>
    private static string? PartName(XElement e) =>
        (string?)e.Attribute("id") is { } id && id.IndexOf('.') is >= 0 and var dot ? id[(dot + 1)..] : null;

    // What a `use` repeats: "#crate" from this drawing, "other.svg#crate" from another, which then is the owner.
    private XElement? Target(XElement e, out Drawing owner)
    {
        owner = this;
        if (e.Name.LocalName != "use")
            return null;
        string href = (string?)e.Attribute("href") ?? (string?)e.Attribute(XName.Get("href", "http://www.w3.org/1999/xlink")) ?? "";
        // `#crate` gives an empty first word and stays in this drawing; `other.svg#crate` gives
        // the file and the id.
        string[] words = href.Split('#');
        if (words[0].Length > 0)
        {
            // Relative to the folder of this file, not to the working directory. The other drawing
            // gets the same fonts and colours, so a figure in other clothes stays so in its
            // borrowed parts.
            string path = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(mFile)!, words[0]));
            if (!mOthers.TryGetValue(path, out owner!))
                mOthers[path] = owner = Load(path, mFonts, mColours);
        }
        return owner.mById.GetValueOrDefault(words[^1]) ?? throw Error(e, $"'{href}' is not there");
    }

    // Where a picture lies on its sheet says nothing about it.
    private static SKMatrix Place(XElement e) => e.Parent is { Parent: null } ? SKMatrix.Identity : SvgShape.Transform(e);

    /// <summary>
    /// Items come out in the order of the file, which is the order of painting. Two rectangles, an
    /// inked path and a circle become a plain item, an inked one and another plain one.
    /// </summary>
    private List<DrawItem> Build(IEnumerable<XElement> elements, List<XAttribute> context)
    {
        var items = new List<DrawItem>();
        var run = new List<XElement>();
        foreach (XElement e in elements)
        {
            if (e.Name.LocalName is "defs" or "title" or "desc" or "metadata" or "style" || e.Name.Namespace != sSvg)
                continue;
            if (!NeedsOwnItem(e))
            {
                // Looks for mistakes before the elements are merged, while each still knows its
                // line.
                Check(e);
                run.Add(e);
                continue;
            }
            // What was gathered so far lies beneath this element, so it has to become an item
            // first.
            Flush();
            // Ink comes first, since an inked shape builds its children itself. The last case is
            // an element that is separate just because of its `light`.
            DrawItem item = e.Attribute("ink") != null ? Inked(e, context) : HasOwnItems(e) ? Group(e, context) : new PlainItem(Record([e], context));
            items.Add(SvgShape.Number(e, "light") is { } middle ? new SidedItem(middle, item) : item);
        }
        Flush();
        return items;

        void Flush()
        {
            if (run.Count > 0)
                items.Add(new PlainItem(Record(run, context)));
            run.Clear();
        }
    }

    private bool NeedsOwnItem(XElement e) => e.Attribute("ink") != null || e.Attribute("light") != null || HasOwnItems(e);

    /// <summary>
    /// Also true for a `use` into another file: Record can supply definitions and targets from this
    /// drawing alone, so the owner has to build the target.
    /// </summary>
    private bool HasOwnItems(XElement e) =>
        PartName(e) != null || e.Elements().Any(NeedsOwnItem)
        || (Target(e, out Drawing owner) is { } target && (owner != this || NeedsOwnItem(target)));

    private GroupItem Group(XElement e, List<XAttribute> context)
    {
        List<XAttribute> inner = Context(context, e);
        float opacity = SvgShape.Number(e, "opacity") ?? 1;
        SKMatrix transform = Place(e);
        if (Target(e, out Drawing owner) is not { } target)
            return new(PartName(e), transform, opacity, Build(e.Elements(), inner));
        // The shift applies before the element's own transform: x = 10 under a scale of 2 moves
        // the target by 20.
        float x = SvgShape.Number(e, "x") ?? 0, y = SvgShape.Number(e, "y") ?? 0;
        // A repeated part moves by its own name, or by that of the part it repeats.
        return new(PartName(e), transform.PreConcat(SKMatrix.CreateTranslation(x, y)), opacity, owner.Build([target], inner));
    }

    private InkItem Inked(XElement e, List<XAttribute> context)
    {
        string data = SvgShape.PathData(e) ?? throw Error(e, $"<{e.Name.LocalName}> cannot have ink: only shapes can");
        SKPath path = Parse(e, data);
        if ((string?)e.Attribute("fill-rule") == "evenodd")
            path.FillType = SKPathFillType.EvenOdd;
        // Carries the fill but no transform, because the item gets that separately and would
        // otherwise apply it twice.
        var flat = new XElement(sSvg + "path", new XAttribute("d", data), e.Attributes().Where(a => a.Name.LocalName.StartsWith("fill", StringComparison.Ordinal)));
        // A single number serves for both directions: `3` becomes 3 and 3.
        float[] lit = SvgShape.Numbers(e, "lit") ?? [4, 5];
        // A plain colour needs no recording. Gradients, which do not parse as a colour, and fills
        // with an opacity are left to the SVG renderer.
        DrawItem fill = SKColor.TryParse((string?)e.Attribute("fill"), out SKColor colour) && e.Attribute("fill-opacity") == null
            ? new FillItem(colour)
            : new PlainItem(Record([flat], context));
        return new(path, SvgShape.Transform(e), fill, Build(e.Elements(), []),
            SvgShape.Number(e, "ink")!.Value, new(lit[0], lit[^1]), (string?)e.Attribute("outline") != "0");
    }

    /// <summary>
    /// The inner value wins: fill red and stroke blue outside, with fill green on the element, give
    /// stroke blue and fill green. The outer list is not changed, so siblings can share it.
    /// </summary>
    private static List<XAttribute> Context(List<XAttribute> outer, XElement e)
    {
        var own = e.Attributes().Where(a => sInherited.Contains(a.Name.LocalName)).ToList();
        return [.. outer.Where(a => own.All(o => o.Name != a.Name)), .. own];
    }

    private SKPicture Record(List<XElement> elements, List<XAttribute> context)
    {
        // The view box puts the origin in the middle of the sheet, so that shapes with negative
        // coordinates are kept. XElement copies content that already has a parent, so the
        // drawing's own tree stays whole.
        const int size = 2 * PlainItem.HalfSheet;
        // Without an explicit size the picture would be cut to its content and lose its place.
        var sheet = new XElement(sSvg + "svg", new XAttribute("width", size), new XAttribute("height", size),
            new XAttribute("viewBox", $"-{size / 2} -{size / 2} {size} {size}"), mDefinitions, new XElement(sSvg + "g", context, elements));
        // A `use` can repeat something outside the recorded elements, so its target is brought
        // along as a definition. Targets within `defs` are there already and would be doubled.
        foreach (string id in Uses(elements).Distinct())
            if (mById.TryGetValue(id, out XElement? target) && !target.Ancestors().Any(mDefinitions.Contains))
                sheet.AddFirst(new XElement(sSvg + "defs", target));
        using var svg = new SKSvg();
        mFonts.AddTo(svg);
        svg.FromSvg(sheet.ToString(SaveOptions.DisableFormatting));
        return svg.Picture is { } picture ? Copy(picture) : throw Error(elements[0], "cannot be drawn");
    }

    private static IEnumerable<string> Uses(IEnumerable<XElement> elements) =>
        elements.DescendantsAndSelf(sSvg + "use").Select(u => ((string?)u.Attribute("href") ?? "").TrimStart('#'));

    // Outlives the parsed document it came from.
    private static SKPicture Copy(SKPicture picture)
    {
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(picture.CullRect).DrawPicture(picture);
        return recorder.EndRecording();
    }

    /// <summary>
    /// Checks paths and font names at any depth, so that the message names the exact element; after
    /// recording, the line numbers are lost.
    /// </summary>
    private void Check(XElement e)
    {
        foreach (XElement inner in e.DescendantsAndSelf())
        {
            if (inner.Name.LocalName == "path")
                Parse(inner, SvgShape.PathData(inner)!).Dispose();
            if ((string?)inner.Attribute("font-family") is { } family && !mFonts.Knows(family))
                throw Error(inner, $"font '{family}' is not installed: {string.Join(", ", mFonts.Families)} are");
        }
    }

    /// <summary>
    /// The caller owns the path: Check disposes of it, Inked hands it to its item. Long data is cut
    /// to 40 characters in the message.
    /// </summary>
    private static SKPath Parse(XElement e, string data) =>
        SKPath.ParseSvgPathData(data) ?? throw Error(e, $"cannot read the path '{(data.Length > 40 ? data[..40] + "..." : data)}'");
}
