/*
 * Reads a rig line by line within the constructor. Each line is split into words and matched
 * against the known statements; one that fits none is taken for a track of the pose or animation
 * opened last. The current file, line and open animation are fields, which gives errors their
 * place. Statements act in the order they stand, so what is copied or used must come above. Only
 * the patterns of mirrored and symmetric names wait until everything is read.
 */
using System.Globalization;
using SkiaSharp;

namespace NightShift.Content;

/// <summary>Reads the text of an `.anim` file. Every mistake is reported with its line; reading goes on.</summary>
public sealed class RigFile
{
    private static readonly string[] sChannels = ["x", "y", "r", "sx", "sy", "a", "show"];

    /// <summary>
    /// Poses by name, together with the animations of included files. They lend their tracks and
    /// are not built themselves unless copied; a later one of the same name replaces the earlier.
    /// </summary>
    private readonly Dictionary<string, RigAnimation> mPoses = [];
    private readonly Action<ContentError> mReport;
    private string mFile;
    /// <summary>
    /// Where track lines go. It is null at the start of a file, after an include and after `copy
    /// ... as`, so that a stray track there is an error and does not land on the animation before.
    /// </summary>
    private RigAnimation? mCurrent;
    private int mLine;

    public RigFile(string file, Action<ContentError> report)
    {
        mReport = report;
        mFile = file;
        Svg = Path.ChangeExtension(file, ".svg");
        Read(file);
        // Poses count as known too, so a pattern that fits just an included animation nobody
        // copied is not reported.
        string[] known = [.. Animations.Concat(mPoses.Values).Select(a => a.Name)];
        foreach (ContentError error in Mirrored.Unused(known).Concat(Symmetric.Unused(known)))
            report(error);
    }

    /// <summary>
    /// An included file is read into this same object, so its cells, pivots, colours and limbs join
    /// those of the rig. Place and line are put back afterwards for the errors that follow.
    /// </summary>
    private void Read(string path)
    {
        (string outerFile, int outerLine) = (mFile, mLine);
        (mFile, mLine, mCurrent) = (path, 0, null);
        foreach (string text in File.ReadLines(path))
        {
            mLine++;
            // A # starts a remark, which is why `colour` takes its values without one and adds it
            // itself.
            string[] words = text.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words.Length > 0)
                    Read(words);
            }
            catch (ContentError error)
            {
                mReport(error);
            }
        }
        (mFile, mLine, mCurrent) = (outerFile, outerLine, null);
    }

    /// <summary>The drawing it moves: that of the same name, unless it says otherwise.</summary>
    public string Svg { get; private set; }

    public Dictionary<string, string> Colours { get; } = [];

    public float Outline { get; private set; }

    /// <summary>Empty room around every cell, in world units.</summary>
    public float Margin { get; private set; }

    public List<RigAnimation> Animations { get; } = [];
    public Dictionary<string, SKRect> Cells { get; } = [];

    /// <summary>What reaches out of these is not shown.</summary>
    public HashSet<string> CutCells { get; } = [];

    public Dictionary<(string View, string Part), SKPoint> Pivots { get; } = [];
    public HashSet<string> Hidden { get; } = [];
    public List<Limb> Limbs { get; } = [];

    /// <summary>Animations that the game also mirrors, for which they need their light from the other side.</summary>
    public NamePatterns Mirrored { get; } = new();

    /// <summary>Animations whose left and right look alike, so that mirroring only turns their light.</summary>
    public NamePatterns Symmetric { get; } = new();

    /// <summary>A part stretched from its own pivot to that of another part; it may hang on a third. As drawn it is `Length` long.</summary>
    public sealed record Limb(string Part, string End, float Length, string? Root);

    private void Read(string[] words)
    {
        switch (words)
        {
            case ["svg", var name]:
                Svg = Beside(name);
                break;
            case ["include", var name]: // its animations become poses
                // The included animations land at the end of the list: with 3 there before and 2
                // in the file, entries 3 and 4 become poses and are taken out again. Until then
                // they share the list, so an included `anim` may not have the name of one above
                // the include. The drawing is put back because the included file may name its own.
                int own = Animations.Count;
                string svg = Svg;
                Read(Beside(name));
                Svg = svg;
                foreach (RigAnimation other in Animations.Skip(own))
                    mPoses[other.Name] = other;
                Animations.RemoveRange(own, Animations.Count - own);
                break;
            // Must stay above the plain `copy`, which would take `as` and `with` for names.
            case ["copy", .. var names, "as", var pattern, "with", var pose]:
                foreach (RigAnimation other in Included(names))
                    CopyAs(other, pattern, pose);
                mCurrent = null;
                break;
            case ["copy", .. var names]: // takes over animations of an included rig as they are
                Animations.AddRange(Included(names));
                break;
            case ["colour", var from, var to]:
                Colours["#" + from] = "#" + to;
                break;
            case ["margin", var room]:
                Margin = Number(room);
                break;
            case ["outline", var width]:
                Outline = Number(width);
                break;
            case ["cell", var name, var width, var height, var x, var y, .. var cut] when cut is [] or ["cut"]: // world units, pivot from the top left
                // With width 50, height 60, x 20 and y 40 the cell runs from (-20, -40) to (30,
                // 20), its pivot at zero.
                Cells[name] = SKRect.Create(-Number(x), -Number(y), Number(width), Number(height));
                if (cut is not [])
                    CutCells.Add(name);
                break;
            case ["pivot", var view, var part, var x, var y]:
                Pivots[(view, part)] = new(Number(x), Number(y));
                break;
            case ["hide", .. var parts]:
                Hidden.UnionWith(parts);
                break;
            case ["mirrored", .. var names]:
                Mirrored.Add(names, Error);
                break;
            case ["symmetric", .. var names]:
                Symmetric.Add(names, Error);
                break;
            case ["limb", var part, var end, var length, .. var root] when root.Length <= 1:
                Limbs.Add(new(part, end, Number(length), root.FirstOrDefault()));
                break;
            case ["pose", var name]:
                // The single frame does not limit the keys of a pose: its tracks are later
                // evaluated with the length of the animation that uses them.
                mCurrent = new(name, 1, 1, true, mFile, mLine);
                mPoses[name] = mCurrent;
                break;
            case ["anim", var name, var view, var frames, var rate, .. var options]:
                Animation(name, view, frames, rate, options);
                break;
            default:
                // Known statements with a wrong number of words end up here too, and are reported
                // as misplaced or unreadable.
                if (mCurrent == null)
                    throw Error($"'{words[0]}' stands outside an animation");
                ReadTrack(mCurrent, words);
                break;
        }
    }

    private ContentError Error(string message) => new(mFile, mLine, message);

    private string Beside(string name)
    {
        // Names are looked up from the folder of the file being read, so an included rig finds its
        // own neighbours.
        string path = Path.Combine(Path.GetDirectoryName(mFile)!, name);
        return File.Exists(path) ? path : throw Error($"no file '{name}'");
    }

    private List<RigAnimation> Included(string[] names)
    {
        var found = new List<RigAnimation>();
        foreach (string name in names)
        {
            // A star counts only at the end here: `walk*` takes `walk` and `walk2`.
            bool Fits(string other) => name.EndsWith('*') ? other.StartsWith(name[..^1], StringComparison.Ordinal) : other == name;
            // A pose without a `view` line has no picture to show, so it can be used but not
            // copied.
            var same = mPoses.Values.Where(p => p.Views.Count > 0 && Fits(p.Name)).ToArray();
            found.AddRange(same.Length > 0 ? same : throw Error($"no included animation '{name}'"));
        }
        return found;
    }

    // The star stands for the old name; its number stays at the end.
    private void CopyAs(RigAnimation source, string pattern, string pose)
    {
        // From `walk2` the pattern `*-hurt` makes `walk-hurt2`.
        string stem = source.Name.TrimEnd("0123456789".ToCharArray());
        string name = pattern.Replace("*", stem) + source.Name[stem.Length..];
        RigAnimation copy = Add(new(name, source.Frames, source.Rate, source.Loop, mFile, mLine) { Cell = source.Cell });
        copy.Views.AddRange(source.Views);
        // `use` brings tracks and choices but no views, hence the line above. The pose's tracks
        // come on top of the source's: offsets add up, scales multiply.
        ReadTrack(copy, ["use", source.Name]);
        ReadTrack(copy, ["use", pose]);
    }

    private RigAnimation Add(RigAnimation animation)
    {
        if (Animations.Any(a => a.Name == animation.Name))
            throw Error($"animation '{animation.Name}' is here twice");
        Animations.Add(animation);
        return animation;
    }

    private void Animation(string name, string view, string frames, string rate, string[] options)
    {
        // A fraction is cut off and there is at least one frame, which the painting relies on: 7.8
        // gives 7 and 0 gives 1.
        mCurrent = Add(new(name, Math.Max(1, (int)Number(frames)), Number(rate), !options.Contains("once"), mFile, mLine));
        mCurrent.Views.Add((0, view));
        // Just the name is kept; the rig looks it up after reading, so the cell may be defined
        // further down.
        mCurrent.Cell = options.FirstOrDefault(o => o is not ("once" or "loop"));
    }

    private void ReadTrack(RigAnimation animation, string[] words)
    {
        switch (words)
        {
            case ["use", var name, .. var shift] when shift.Length <= 1:
                // A pose wins over an animation of the same name.
                RigAnimation source = mPoses.GetValueOrDefault(name) ?? Animations.Find(a => a.Name == name && a != animation) ?? throw Error($"no pose or animation '{name}' above");
                float by = shift.Length == 1 ? Number(shift[0]) : 0;
                // Tracks get the number of this line, not their own, since errors name the file of
                // the animation that uses them. Shifts add up: 2 and then 3 make 5.
                foreach ((Track track, _) in source.Tracks)
                    animation.Tracks.Add((track with { Shift = track.Shift + by }, mLine));
                animation.Choices.AddRange(source.Choices);
                break;
            case [var part, "like", var other, .. var shift] when shift.Length <= 1:
                by = shift.Length == 1 ? Number(shift[0]) : 0;
                // Copied to an array because the loop adds to the list it reads. Tracks of the
                // other part further down are not taken over.
                foreach ((Track track, _) in animation.Tracks.Where(t => t.Track.Part == other).ToArray())
                    animation.Tracks.Add((track with { Part = part, Shift = track.Shift + by }, mLine));
                break;
            case ["view", .. var keys]:
                // Keys are not sorted, and the last one reached wins, so they should grow: after
                // an opening view `front`, `4:side 8:back` shows `side` at frames 4 to 7.
                foreach (string key in keys)
                    animation.Views.Add(key.Split(':') is [var frame, var view] ? (Number(frame), view) : throw Error($"'{key}' is no frame:view"));
                break;
            case ["choose", var start, _, ..]:
                // A key without a frame holds from frame 0. `choose mouth- open 6:shut` shows
                // `mouth-open` up to frame 5, then `mouth-shut`.
                foreach (string key in words[2..])
                    animation.Choices.Add(key.Split(':') is [var frame, var chosen] ? (start, Number(frame), chosen) : (start, 0, key));
                break;
            case [var parts, var channel, _, ..]:
                if (!sChannels.Contains(channel))
                    throw Error($"'{channel}' is no channel: {string.Join(", ", sChannels)} are");
                var values = words[2..].Select(Key).ToArray();
                // Two keys on the same frame are refused as well.
                if (!values.Zip(values.Skip(1)).All(p => p.First.Frame < p.Second.Frame))
                    throw Error("the frames of the keys must grow");
                // `armL,armR r 0:0 4:12` gives both parts the same turn.
                foreach (string part in parts.Split(','))
                    animation.Tracks.Add((new(part, channel, values), mLine));
                break;
            default:
                throw Error($"cannot read '{string.Join(' ', words)}'");
        }
    }

    // "4:12" is the value 12 at frame 4; a plain number holds for the whole animation.
    private (float Frame, float Value) Key(string word) => word.Split(':') switch
    {
        [var value] => (0, Number(value)),
        [var frame, var value] => (Number(frame), Number(value)),
        _ => throw Error($"'{word}' is no frame:value"),
    };

    /// <summary>
    /// The invariant culture makes `.5` read alike on every machine.
    /// </summary>
    private float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float value) ? value : throw Error($"'{word}' is no number");
}
