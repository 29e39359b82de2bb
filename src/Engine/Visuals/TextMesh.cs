/*
 * Turns a string into placed glyphs and hands them to a draw list as textured quads. Property
 * setters only mark the layout stale; the next read of the bounds or the next draw runs LayOut,
 * which fills the glyph list and the extent. Places are kept relative to the block's upper left
 * corner, with y falling, and the anchor is added only when bounds or corners are built. LayOut
 * must therefore run before TopLeft is read, because TopLeft depends on the extent.
 */
using System.Numerics;
using System.Text;

namespace NightShift.Engine;

/// <summary>
/// A text in the world. Line feeds start lines; "&lt;color=#rrggbbaa&gt;…&lt;/color&gt;" colours a part.
/// Its bounds are right at once, also on an inactive object and without a window.
/// </summary>
public sealed class TextMesh : Renderer
{
    /// <summary>Height of a line in world units at character size 1.</summary>
    public const float LineHeight = 20;

    // A font's size is that part of the line height; the rest is the space between lines.
    private const float SizePerLine = 1 / 1.2f;

    // From the top of a line down to its baseline, as a part of the font's size.
    private const float Baseline = 0.95f;

    private readonly List<PlacedGlyph> mGlyphs = [];
    private Vector2 mExtent;
    private bool mIsLaidOut;
    /// <summary>
    /// Compared on each use, because with no font set the usual one applies, and a change of that
    /// passes no setter here.
    /// </summary>
    private Font? mLaidOutFont;
    private string mText = "";
    private Font? mFont;
    private float mCharacterSize = 1;
    private float mLineSpacing = 1;
    private TextAnchor mAnchor = TextAnchor.MiddleCenter;
    private TextAlignment mAlignment = TextAlignment.Center;
    private bool mHasTags = true;
    private int mTabSize = 4;

    public string Text { get => mText; set => Change(ref mText, value ?? ""); }

    /// <summary>None stands for <see cref="NightShift.Engine.Font.Default"/>.</summary>
    public Font? Font { get => mFont; set => Change(ref mFont, value); }

    public float CharacterSize { get => mCharacterSize; set => Change(ref mCharacterSize, value); }

    /// <summary>Factor on the distance of the lines.</summary>
    public float LineSpacing { get => mLineSpacing; set => Change(ref mLineSpacing, value); }

    public TextAnchor Anchor { get => mAnchor; set => Change(ref mAnchor, value); }

    /// <summary>How lines of different length lie to each other.</summary>
    public TextAlignment Alignment { get => mAlignment; set => Change(ref mAlignment, value); }

    /// <summary>Reads colour tags; otherwise they show as written.</summary>
    public bool HasTags { get => mHasTags; set => Change(ref mHasTags, value); }

    /// <summary>Width of a tab in spaces.</summary>
    public int TabSize { get => mTabSize; set => Change(ref mTabSize, value); }

    /// <summary>
    /// Needs no new layout, since it enters only the bounds, the corners and the sort depth.
    /// </summary>
    public float OffsetZ { get; set; }

    public Color OutlineColor { get; set; } = new(0.106f, 0.063f, 0.188f);

    /// <summary>Thickness of the outline as a part of the letter size: 0 for none, at most 0.15.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>Of the longest line, before any scale.</summary>
    public float Width => LocalBounds.Size.X;

    protected override Material DefaultMaterial => (mFont ?? Font.Usual).Material;

    internal override float SortDepth => Transform.World.M43 + OffsetZ;

    protected override Bounds LocalBounds
    {
        get
        {
            LayOut();
            var topLeft = TopLeft;
            return new(new(topLeft.X, topLeft.Y - mExtent.Y, OffsetZ), new(topLeft.X + mExtent.X, topLeft.Y, OffsetZ));
        }
    }

    public override void Draw(DrawList list)
    {
        LayOut();
        if (mGlyphs.Count == 0)
            return;
        // The outlines of all glyphs go in before the first letter, so that none is added over a
        // neighbouring letter.
        if (OutlineWidth > 0)
            DrawGlyphs(list, Math.Min(OutlineWidth, 0.15f), OutlineColor);
        DrawGlyphs(list, 0, null);
    }

    private Vector2 TopLeft
    {
        get
        {
            // The enum's order is three columns by three rows. LowerRight is 8, so column 2 and
            // row 2, which gives (-width, height): the block then lies left of and above the
            // origin.
            var (column, row) = ((int)mAnchor % 3, (int)mAnchor / 3);
            return new(-mExtent.X * column / 2, mExtent.Y * row / 2);
        }
    }

    /// <summary>
    /// Does not compare values, so setting the same one also makes the layout stale. Several
    /// changes in a row still cost a single layout.
    /// </summary>
    private void Change<T>(ref T field, T value)
    {
        field = value;
        mIsLaidOut = false;
    }

    private void LayOut()
    {
        var font = mFont ?? Font.Usual;
        if (mIsLaidOut && mLaidOutFont == font)
            return;
        mIsLaidOut = true;
        mLaidOutFont = font;
        mGlyphs.Clear();
        mExtent = default;
        if (mText.Length == 0)
            return;
        var size = LineHeight * mCharacterSize * SizePerLine;
        var step = LineHeight * mCharacterSize * mLineSpacing;
        var (x, y) = (0f, 0f);
        var lineStart = 0;
        // End is the glyph count when the line closed, so a line's glyphs run from the previous
        // End up to but not including its own.
        var widths = new List<(int End, float Width)>();
        var colors = new Stack<Color>();
        for (var i = 0; i < mText.Length;)
        {
            if (mHasTags && mText[i] == '<' && ReadTag(mText, i, colors) is var tag and > 0)
            {
                i += tag;
                continue;
            }
            // A surrogate pair advances by two chars; a broken one decodes to the replacement
            // character and still advances, so the loop always ends.
            Rune.DecodeFromUtf16(mText.AsSpan(i), out var rune, out var length);
            i += length;
            switch (rune.Value)
            {
                case '\r':
                    continue;
                case '\n':
                    EndLine();
                    y -= step;
                    continue;
                case '\t':
                    // A tab adds a fixed width wherever it stands; it does not jump to a column.
                    x += font.Find(' ').Advance * size * mTabSize;
                    continue;
            }
            // White space stores no glyph but still moves x, so spaces at the end of a line count
            // in its width.
            var glyph = font.Find(rune.Value);
            if (!Rune.IsWhiteSpace(rune))
                mGlyphs.Add(new(glyph, new(x, y), colors.TryPeek(out var color) ? color : null));
            x += glyph.Advance * size;
        }
        // The last line has no line feed to close it. Three lines at size 1 and spacing 1 end at y
        // = -40, so the height becomes 60.
        EndLine();
        mExtent.Y = -y + LineHeight * mCharacterSize;
        AlignLines();

        void EndLine()
        {
            widths.Add((mGlyphs.Count, x));
            mExtent.X = Math.Max(mExtent.X, x);
            x = 0;
        }

        void AlignLines()
        {
            foreach (var (end, width) in widths)
            {
                // Needs the final extent, hence after all lines. With a longest line of 100, one
                // of 60 shifts by 0, 20 or 40.
                var shift = (mExtent.X - width) * (int)mAlignment / 2;
                for (; lineStart < end; lineStart++)
                    mGlyphs[lineStart] = mGlyphs[lineStart] with { Place = mGlyphs[lineStart].Place + new Vector2(shift, 0) };
            }
        }
    }

    // Length of the colour tag at this place, or 0.
    private static int ReadTag(string text, int start, Stack<Color> colors)
    {
        const string opening = "<color=";
        const string closing = "</color>";
        if (string.CompareOrdinal(text, start, closing, 0, closing.Length) == 0)
        {
            // A closing tag without an opening one is swallowed too; otherwise the enclosing
            // colour returns.
            colors.TryPop(out _);
            return closing.Length;
        }
        var end = text.IndexOf('>', start);
        // Returning 0 leaves the bracket to be set as an ordinary letter.
        if (end < 0 || string.CompareOrdinal(text, start, opening, 0, opening.Length) != 0 ||
            !Color.TryParse(text[(start + opening.Length)..end].Trim('"'), out var color))
            return 0;
        colors.Push(color);
        return end - start + 1;
    }

    private void DrawGlyphs(DrawList list, float reach, Color? only)
    {
        var material = SharedMaterial!;
        var tint = ColorOf(material);
        var world = Transform.World;
        var size = LineHeight * mCharacterSize * SizePerLine;
        var perPixel = size / GlyphSheet.Size;
        // Centres the font size within the line height, then goes down to the baseline: at size 1
        // that is 1.67 + 15.83 = 17.5 below the top.
        var origin = TopLeft - new Vector2(0, (LineHeight * mCharacterSize - size) / 2 + Baseline * size);
        for (var i = 0; i < mGlyphs.Count;)
        {
            // Glyphs on one sheet go together.
            var sheet = CellOf(mGlyphs[i]).Sheet;
            var count = 1;
            while (i + count < mGlyphs.Count && CellOf(mGlyphs[i + count]).Sheet == sheet)
                count++;
            var corners = list.AddQuads(material, sheet.Texture, count);
            // Advances i as well, which is why the outer loop has no step of its own.
            for (var quad = 0; quad < corners.Length; quad += 4, i++)
            {
                var placed = mGlyphs[i];
                var cell = CellOf(placed);
                // Outline and tag colours replace the tint but take its alpha, so the whole text
                // fades together.
                var color = Pack((only ?? placed.Color) is { } own ? own.WithAlpha(own.A * tint.A) : tint);
                var place = origin + placed.Place;
                // The quad begins Spread sheet pixels left of the glyph's place and, below, as
                // many above its top.
                var left = place.X - GlyphSheet.Spread * perPixel;
                var top = place.Y + GlyphSheet.Above * size + GlyphSheet.Spread * perPixel;
                var (right, bottom) = (left + cell.Width * perPixel, top - cell.Height * perPixel);
                var (across, down) = (1f / sheet.Texture.Width, 1f / sheet.Texture.Height);
                var (u, v, u2, v2) = (cell.X * across, cell.Y * down, (cell.X + cell.Width) * across, (cell.Y + cell.Height) * down);
                corners[quad] = Corner(left, top, u, v);
                corners[quad + 1] = Corner(right, top, u2, v);
                corners[quad + 2] = Corner(right, bottom, u2, v2);
                corners[quad + 3] = Corner(left, bottom, u, v2);

                Vertex Corner(float x, float y, float texX, float texY) => new()
                {
                    Position = Vector3.Transform(new Vector3(x, y, OffsetZ), world),
                    Uv = new(texX, texY),
                    Color = color,
                    Reach = reach,
                    Frame = Vertex.WholePicture,
                };
            }
        }
    }

    private static GlyphCell CellOf(in PlacedGlyph placed) => placed.Glyph.Cell ?? placed.Glyph.Font.CellOf(placed.Glyph);

    private readonly record struct PlacedGlyph(Glyph Glyph, Vector2 Place, Color? Color);
}
