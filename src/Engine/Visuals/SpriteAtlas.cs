using System.Globalization;

namespace NightShift.Engine;

/// <summary>Pictures of one or more animated things, with the list of their animations.</summary>
public sealed class SpriteAtlas
{
    private readonly Dictionary<string, AtlasAnimation> mByName = [];
    private readonly List<AtlasAnimation> mAnimations = [];
    private readonly List<Texture?> mPages = [];
    private readonly Func<string, Texture?>? mLoadPage;
    private Texture[]? mKeptPages;

    private SpriteAtlas(string name, Func<string, Texture?>? loadPage)
    {
        Name = name;
        mLoadPage = loadPage;
    }

    public string Name { get; }

    /// <summary>Pixels of the picture in one world unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>What the drawing tells the game: the words of each note, by its name.</summary>
    public Dictionary<string, string[]> Notes { get; } = [];

    public IReadOnlyList<AtlasAnimation> Animations => mAnimations;

    public IReadOnlyList<Texture?> Pages => mPages;

    /// <summary>Shared by all sprites that show this atlas and have no material of their own.</summary>
    public Material Material { get; private set; } = null!;

    /// <summary>Its drawing says so: it is small, and any of its frames may be next, or many of them at once.</summary>
    internal bool IsKeptWhole => Notes.GetValueOrDefault("keep") is ["all"];

    /// <summary>The pages that cannot wait until they show: the large ones that an animation starts with, or all.</summary>
    internal Texture[] KeptPages => mKeptPages ??= IsKeptWhole ? [.. mPages.OfType<Texture>()] :
    [
        .. mAnimations.SelectMany(a => a.Frames.Take(1).Concat(a.Twins.Take(1))).Select(PageOf).OfType<Texture>()
            .Where(page => page.IsLarge).Distinct(),
    ];

    public AtlasAnimation? Find(string name) => mByName.GetValueOrDefault(name);

    /// <summary>
    /// By name: the file "sprites/NAME.atlas". "NAME#Pause" has only its animations "Pause/...", called by what follows.
    /// None when there is no such file or it is damaged.
    /// </summary>
    public static SpriteAtlas? Load(string name) => name.Split('#') is [var whole, var set]
        ? Resources.Get($"sprites/{name}", _ => Load(whole)?.Select(name, set + "/"))
        : Resources.Get($"sprites/{name}.atlas", Read);

    /// <summary>From the text of an atlas file. Its pictures lie beside it unless <paramref name="loadPage"/> has others.</summary>
    public static SpriteAtlas FromText(string name, string text, Func<string, Texture?>? loadPage = null)
    {
        var atlas = new SpriteAtlas(name, loadPage);
        var number = 0;
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            number++;
            var comment = line.IndexOf('#');
            var words = (comment < 0 ? line : line[..comment]).ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            try
            {
                atlas.ReadLine(words);
            }
            catch (Exception error) when (error is FormatException or IndexOutOfRangeException or ArgumentOutOfRangeException or OverflowException)
            {
                throw new FormatException($"{name}.atlas, line {number}: cannot read '{line}'", error);
            }
        }
        atlas.Material = new Material(atlas.mPages.FirstOrDefault()) { Name = name };
        return atlas;
    }

    public override string ToString() => Name;

    internal Texture? PageOf(AtlasFrame frame) => frame.Page < mPages.Count ? mPages[frame.Page] : null;

    private static SpriteAtlas? Read(string path)
    {
        if (Resources.ReadText(path) is not { } text)
            return null;
        try
        {
            return FromText(path["sprites/".Length..^".atlas".Length], text);
        }
        catch (FormatException error)
        {
            Log.Error(error.Message);
            return null;
        }
    }

    private SpriteAtlas? Select(string name, string beginning)
    {
        var selected = new SpriteAtlas(name, mLoadPage) { Scale = Scale, Material = Material };
        selected.mPages.AddRange(mPages);
        foreach (var animation in mAnimations.Where(a => a.Name.StartsWith(beginning, StringComparison.Ordinal)))
        {
            var renamed = new AtlasAnimation(animation.Name[beginning.Length..], selected.mAnimations.Count, animation.FramesPerSecond,
                animation.Loops, animation.CellWidth, animation.CellHeight, animation.PivotX, animation.PivotY);
            foreach (var (frame, twin) in animation.Frames.Zip(animation.Twins))
                renamed.Add(frame, twin);
            selected.mAnimations.Add(renamed);
            selected.mByName[renamed.Name] = renamed;
        }
        return selected.mAnimations.Count > 0 ? selected : null;
    }

    private void ReadLine(string[] words)
    {
        switch (words[0])
        {
            case "atlas":
                if (words[1] != "1")
                    throw new FormatException();
                break;
            case "note":
                Notes[words[1]] = words[2..];
                break;
            case "scale":
                Scale = Number(words[1]);
                break;
            case "page":
                mPages.Add(mLoadPage is null ? ReadPage(words) : mLoadPage(words[1]));
                break;
            case "anim":
                var animation = new AtlasAnimation(words[1], mAnimations.Count, Number(words[2]), words[3] == "loop",
                    Number(words[4]), Number(words[5]), Number(words[6]), Number(words[7]));
                mAnimations.Add(animation);
                mByName[animation.Name] = animation;
                break;
            case "f":
                mAnimations[^1].Add(Frame(words));
                break;
            case "twin":
                mAnimations[^1].SetLastTwin(Frame(words));
                break;
            default:
                throw new FormatException();
        }
    }

    // "page FILE WIDTH HEIGHT START SKIP". Hundreds of pages share one path.
    private Texture ReadPage(string[] words)
    {
        var path = mPages is [{ File.Path: var known }, ..] && Path.GetFileName(known) == words[1]
            ? known
            : Resources.PathOf($"sprites/{Path.GetDirectoryName(Name)}/{words[1]}");
        var file = new PictureFile(path, Whole(words[4]), Whole(words[5]));
        var page = Texture.InFile($"sprites/{Name}-{mPages.Count}", Whole(words[2]), Whole(words[3]), file);
        page.Repeats = false;
        return page;
    }

    private static AtlasFrame Frame(string[] words) =>
        new(Whole(words[1]), Whole(words[2]), Whole(words[3]), Whole(words[4]), Whole(words[5]), Whole(words[6]), Whole(words[7])) { IsTurned = words is [.., "turned"] };

    private static float Number(string word) => float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);

    private static int Whole(string word) => int.Parse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
}
