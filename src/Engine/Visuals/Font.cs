
namespace NightShift.Engine;

/// <summary>
/// Letters. What a font lacks comes from <see cref="Default"/> and then from the other fonts of the content, so a text in any
/// language always shows.
/// </summary>
public sealed class Font
{
    private static readonly string[] sEndings = [".ttf", ".otf"];
    private static readonly List<Font> sUsed = [];
    private static List<Font>? sAll;

    private readonly FontFile? mFile;
    private readonly Dictionary<int, Glyph> mGlyphs = [];
    private readonly List<GlyphSheet> mSheets = [];

    private Font(string name, FontFile? file)
    {
        Name = name;
        mFile = file;
        Material = new Material(Shader.Text, name);
    }

    /// <summary>For texts without a font of their own.</summary>
    public static Font? Default { get; set; }

    public string Name { get; }

    /// <summary>What a text in this font draws with.</summary>
    public Material Material { get; }

    internal FontFile? File => mFile;

    internal IReadOnlyList<GlyphSheet> Sheets => mSheets;

    /// <summary>By name: the file "fonts/NAME.ttf" or "fonts/NAME.otf".</summary>
    public static Font? Load(string name) => Resources.Get($"fonts/{name}", _ => Read(name));

    /// <summary>Whether the font itself has the character. What it lacks is borrowed, and looks it.</summary>
    public bool Has(int character) => mFile?.AdvanceOf(character) is not null;

    /// <summary>Has the letters of a text painted with the next picture, so that it costs none when it shows.</summary>
    public void Prepare(string text)
    {
        foreach (var character in text.EnumerateRunes())
        {
            var glyph = Find(character.Value);
            glyph.Font.CellOf(glyph);
        }
    }

    /// <summary>Frees the pictures of its letters. Those that show again are painted anew.</summary>
    public void ForgetLetters()
    {
        foreach (var glyph in mGlyphs.Values.Where(glyph => glyph.Font == this))
            glyph.Cell = null;
        mSheets.Clear();
        sUsed.Remove(this);
    }

    public override string ToString() => Name;

    /// <summary>The default font, or the first one there is; one that only knows rough widths when there is none at all.</summary>
    internal static Font Usual => Default ??= All.FirstOrDefault() ?? new Font("none", null);

    /// <summary>Fonts with glyphs on sheets.</summary>
    internal static IReadOnlyList<Font> Used => sUsed;

    /// <summary>What the letters of all fonts take.</summary>
    public static long BytesOfLetters => sUsed.Sum(static font => font.mSheets.Sum(static sheet => (long)sheet.Texture.Pixels.Length));

    internal Glyph Find(int character)
    {
        if (mGlyphs.TryGetValue(character, out var known))
            return known;
        var glyph = FindOwn(character) ?? (this == Default ? null : Usual.FindOwn(character)) ?? FindAnywhere(character)
            ?? new Glyph(this, character, RoughAdvance(character));
        return mGlyphs[character] = glyph;
    }

    internal GlyphCell CellOf(Glyph glyph)
    {
        if (glyph.Cell is { } cell)
            return cell;
        if (mSheets.Count == 0 || !mSheets[^1].TryAdd(glyph))
        {
            if (mSheets.Count == 0)
                sUsed.Add(this);
            mSheets.Add(new GlyphSheet($"{Name} {mSheets.Count}", isFirst: mSheets.Count == 0));
            mSheets[^1].TryAdd(glyph);
        }
        return glyph.Cell!;
    }

    private static List<Font> All
    {
        get
        {
            if (sAll is not null)
                return sAll;
            var folder = Resources.PathOf("fonts");
            return sAll = !Directory.Exists(folder) ? [] : Directory.EnumerateFiles(folder)
                .Where(file => sEndings.Contains(Path.GetExtension(file)))
                .Order(StringComparer.Ordinal)
                .Select(file => Load(Path.GetFileNameWithoutExtension(file)))
                .OfType<Font>()
                .ToList();
        }
    }

    private static Font? Read(string name)
    {
        foreach (var ending in sEndings)
        {
            var path = Resources.PathOf($"fonts/{name}{ending}");
            if (!System.IO.File.Exists(path))
                continue;
            try
            {
                return new Font(name, new FontFile(System.IO.File.ReadAllBytes(path)));
            }
            catch (Exception error) when (error is InvalidDataException or ArgumentOutOfRangeException or IndexOutOfRangeException)
            {
                Log.Error($"fonts/{name}{ending} cannot be read: {error.Message}");
            }
        }
        return null;
    }

    private static Glyph? FindAnywhere(int character)
    {
        foreach (var font in All)
        {
            if (font.FindOwn(character) is { } found)
                return found;
        }
        return null;
    }

    private Glyph? FindOwn(int character)
    {
        if (mGlyphs.TryGetValue(character, out var known) && known.Font == this)
            return known;
        return mFile?.AdvanceOf(character) is { } advance ? mGlyphs[character] = new Glyph(this, character, advance) : null;
    }

    // From the first Chinese and Japanese signs on, characters fill a square.
    private static float RoughAdvance(int character) => character >= 0x2e80 ? 1 : 0.55f;
}
