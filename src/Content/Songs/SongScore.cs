/*
 * Reads a score file line by line into settings, players and parts, and checks that it can be
 * played. Lines before the first `[` go to ReadHeader, which also seats the players; after that
 * StartPart opens a part and ReadPlayer fills it. Mistakes are reported to the StepOutput while
 * reading goes on, so one run shows many of them. CheckOrder comes last because `first` and `then`
 * name parts that are written further down.
 */
namespace NightShift.Content;

/// <summary>A song as it is written down. The format is explained in docs/sound.md.</summary>
public sealed class SongScore
{
    private readonly string mFile;
    private readonly StepOutput mOutput;
    private readonly Dictionary<string, SongPart> mParts = [];
    private string[] mFirst = [], mRepeated = [];
    private int mOrderLine = 1;

    private SongScore(string file, StepOutput output)
    {
        mFile = file;
        mOutput = output;
    }

    public float Tempo { get; private set; } = 100;
    public int Beats { get; private set; } = 4;

    /// <summary>Where the second of two short notes falls: .5 is straight, .66 a shuffle.</summary>
    public float Swing { get; private set; } = 0.5f;

    /// <summary>How many of these short notes make a beat.</summary>
    public int SwingNotes { get; private set; } = 2;

    public float RoomSeconds { get; private set; } = 1.6f;
    public Dictionary<string, SongPlayer> Players { get; } = [];
    /// <summary>
    /// Looked up anew at each call, and fails for an unknown name; CheckOrder has ruled that out
    /// for a score that Read returned.
    /// </summary>
    public IReadOnlyList<SongPart> First => [.. mFirst.Select(name => mParts[name])];
    public IReadOnlyList<SongPart> Repeated => [.. mRepeated.Select(name => mParts[name])];

    /// <summary>Reports every mistake; answers none when there was one.</summary>
    public static SongScore? Read(string file, StepOutput output)
    {
        var score = new SongScore(file, output);
        // The output may already hold errors from before, so only an increase counts as a mistake
        // in this score.
        int mistakes = output.Errors.Count;
        string[] lines = File.ReadAllLines(file);
        SongPart? part = null;
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Trim();
            if (line == "" || line[0] == '#')
                continue;
            try
            {
                // When StartPart throws, part stays what it was, and the lines below are read into
                // the part before. The score is dropped in the end anyway.
                if (line[0] == '[')
                    part = score.StartPart(line, i + 1);
                else if (part is null)
                    score.ReadHeader(line, i + 1);
                else
                    score.ReadPlayer(part, line, i + 1);
            }
            catch (FormatException e)
            {
                // A FormatException knows nothing of lines and gets the present one here; a
                // ContentError brings its own.
                output.Report(new ContentError(file, i + 1, e.Message));
            }
            catch (ContentError e)
            {
                output.Report(e);
            }
        }
        // Skipped after a mistake: a part that could not be read would otherwise be reported a
        // second time as missing.
        if (output.Errors.Count == mistakes)
            score.CheckOrder();
        return output.Errors.Count == mistakes ? score : null;
    }

    private void ReadHeader(string text, int number)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // These two hold a plain list of part names, so they are taken out before the line is read
        // as a recipe line.
        switch (words[0])
        {
            case "first":
                mFirst = words[1..];
                mOrderLine = number;
                return;
            case "then":
                mRepeated = words[1..];
                return;
        }
        var line = new RecipeLine(mFile, number, text);
        switch (line.Kind)
        {
            case "tempo":
                Tempo = Curve.Number(line.Word);
                break;
            case "beats":
                Beats = (int)Curve.Number(line.Word);
                break;
            case "swing":
                Swing = Curve.Number(line.Word);
                SwingNotes = (int)line.Number("notes", 2);
                break;
            case "room":
                RoomSeconds = Curve.Number(line.Word);
                break;
            // Any other first word is the name of a player, so a misspelt setting ends up as an
            // unknown instrument. No player can bear the name of a setting.
            default:
                AddPlayer(line);
                break;
        }
        // Stands after the switch, when the options of the line have been asked for.
        line.CheckAllUsed();
    }

    private void AddPlayer(RecipeLine line)
    {
        // A line with just `piano` names both player and instrument; a further word lets the
        // player have a name of its own. A name used again replaces the earlier player.
        string instrument = line.Word == "" ? line.Kind : line.Word;
        if (!Band.Players.TryGetValue(instrument, out Instrument? play) && !Drums.Players.TryGetValue(instrument, out play))
            throw line.Error($"there is no instrument '{instrument}'");
        Players[line.Kind] = new SongPlayer(line.Kind, play)
        {
            Volume = line.Number("volume", 0.5f),
            Side = line.Number("side", 0),
            Room = line.Number("room", 0.2f),
            Echo = line.Number("echo", 0),
            Around = Pitch.Read(line.Text("around", "c4")),
            Strum = line.Number("strum", 0),
        };
    }

    /// <summary>`[B]`, or `[B like A]` to take over all lines of A that B does not write anew.</summary>
    private SongPart StartPart(string text, int number)
    {
        string[] words = text.Trim('[', ']').Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var part = new SongPart(words[0], number);
        if (words.Length == 3 && words[1] == "like")
        {
            // Only parts above can be copied, as lines are read once from top to bottom.
            if (!mParts.TryGetValue(words[2], out SongPart? other))
                throw new FormatException($"there is no part '{words[2]}' above");
            // The list of chords is shared, not copied. That holds as long as ReadPlayer puts a
            // new list in its place and never changes the old one; the players go one by one into
            // a table of the part's own.
            part.Bars = other.Bars;
            foreach ((string player, var bars) in other.Players)
                part.Players[player] = bars;
        }
        else if (words.Length != 1)
        {
            throw new FormatException("a part begins with [Name] or [Name like Other]");
        }
        return mParts[part.Name] = part;
    }

    /// <summary>
    /// A line is a name and then bars between `|`; those at the ends may be left out, and an empty
    /// bar in the middle counts. A name alone gives one empty bar, which silences a player taken
    /// over by `like`.
    /// </summary>
    private void ReadPlayer(SongPart part, string text, int number)
    {
        int space = text.IndexOf(' ');
        string player = space < 0 ? text : text[..space];
        string[] bars = space < 0 ? [""] : text[space..].Trim().Trim('|').Split('|', StringSplitOptions.TrimEntries);
        if (player == "chords")
            part.Bars = [.. bars.Select(ReadChords)];
        else if (!Players.ContainsKey(player))
            throw new FormatException($"nobody in the band is called '{player}'");
        else if (bars.Length > part.Bars.Count)
            throw new FormatException($"{player} plays {bars.Length} bars, but {part.Name} has {part.Bars.Count}");
        else
            part.Players[player] = (bars, number);
    }

    /// <summary>
    /// Never answers an empty bar: SongReader takes the first chord of the next bar without asking
    /// whether there is one.
    /// </summary>
    private static Chord[] ReadChords(string bar) => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } names
        ? [.. names.Select(Chord.Read)]
        : throw new FormatException("each bar needs a chord");

    /// <summary>
    /// Makes sure of what SongReader builds on: every part in the order has at least one bar, and
    /// there is a part to repeat. The beginning may be empty.
    /// </summary>
    private void CheckOrder()
    {
        foreach (string name in mFirst.Concat(mRepeated).Where(name => !mParts.TryGetValue(name, out var part) || part.Bars.Count == 0))
            mOutput.Report(new ContentError(mFile, mOrderLine, $"there is no part '{name}' with chords"));
        if (mRepeated.Length == 0)
            mOutput.Report(new ContentError(mFile, mOrderLine, "'then' has to name the parts that repeat"));
    }
}
