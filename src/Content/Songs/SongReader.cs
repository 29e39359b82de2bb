/*
 * Turns the bar texts of each player into notes with a start in frames, a height, a length and a
 * strength. Read walks through parts, players and bars; ReadBar splits a bar into steps and asks
 * ReadNotes or ReadSign for the heights; Place puts the steps in time. It needs a score that
 * SongScore.Read has accepted, since it takes for granted that the named parts exist and have
 * chords.
 */
namespace NightShift.Content;

/// <summary>Reads the bars of a score into single notes.</summary>
public sealed class SongReader(SongScore score, string file)
{
    /// <summary>
    /// Strength of a step before chance moves it a little; Plain holds where no sign says
    /// otherwise.
    /// </summary>
    private const float Soft = 0.4f, Plain = 0.68f, Strong = 0.95f;

    /// <summary>Whole, so that every bar and with it the loop is exactly as long as the last.</summary>
    public int BeatFrames { get; } = (int)MathF.Round(Sound.Rate * 60 / score.Tempo);

    public int BarFrames => BeatFrames * score.Beats;

    /// <summary>
    /// Has to agree with how far Read moves its start, because SongPainter lays the repeated part
    /// and the loop points by it.
    /// </summary>
    public int Length(IReadOnlyList<SongPart> parts) => parts.Sum(p => p.Bars.Count) * BarFrames;

    /// <summary>
    /// Notes come part by part and, within a part, player by player, so the list is not sorted by
    /// time. All of them draw from one chance: a note added early changes the draws of those after
    /// it.
    /// </summary>
    public List<SongNote> Read(IReadOnlyList<SongPart> parts, string seed)
    {
        var notes = new List<SongNote>();
        var chance = new Chance(seed);
        int start = 0;
        for (int i = 0; i < parts.Count; i++)
        {
            SongPart part = parts[i];
            // After the last part the song begins to repeat.
            SongPart following = i + 1 < parts.Count ? parts[i + 1] : score.Repeated[0];
            foreach ((string name, (string[] bars, int line)) in part.Players)
            {
                for (int bar = 0; bar < part.Bars.Count; bar++)
                {
                    // The chord ahead is needed for the sign `<`. At the end of either list it is
                    // the first chord of the repeated part.
                    Chord next = bar + 1 < part.Bars.Count ? part.Bars[bar + 1][0] : following.Bars[0][0];
                    try
                    {
                        // Texts go round when there are fewer than bars: with 2 texts, the sixth
                        // bar (index 5) plays the second one.
                        ReadBar(notes, score.Players[name], [.. part.Bars[bar], next], bars[bar % bars.Length], start + bar * BarFrames, chance);
                    }
                    catch (FormatException e)
                    {
                        // The bar number counts the written texts, not the bars of the part, so it
                        // leads to the place in the line.
                        throw new ContentError(file, line, $"bar {bar % bars.Length + 1}: {e.Message}");
                    }
                }
            }
            start += part.Bars.Count * BarFrames;
        }
        return notes;
    }

    /// <summary>
    /// A bar is either notes with spaces (`d5 - f5 .`) or one sign for each step (`1..5.3..`, `x...x...`, `#---`).
    /// Its chords share it evenly; after them stands the one that the next bar begins with.
    /// </summary>
    private void ReadBar(List<SongNote> notes, SongPlayer player, Chord[] chords, string text, int start, Chance chance)
    {
        // A single letter is still a sign; `d5` without a space is a note. An empty text has no
        // steps and leaves the bar silent.
        bool isWritten = text.Contains(' ') || (text.Length > 1 && text[0] is >= 'a' and <= 'g');
        string[] steps = isWritten
            ? text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            : [.. text.Where(c => c != '\'').Select(c => c.ToString())];
        for (int i = 0; i < steps.Length; i++)
        {
            // A `-` is taken in by the note before it, in the loop below. One that follows no note
            // is silence, and a note cannot be held over into the next bar.
            if (steps[i] is "." or "-")
                continue;
            int end = i + 1;
            while (end < steps.Length && steps[end] == "-")
                end++;
            float at = (float)i / steps.Length;
            int from = start + Place(at), to = start + Place((float)end / steps.Length);
            // The last chord belongs to the next bar and gets no share. With two chords of its own
            // and 8 steps, steps 0 to 3 use the first, and step 4 gives 0.5 * 2 = 1, the second.
            int place = (int)(at * (chords.Length - 1));
            float strength = Plain;
            IEnumerable<int> heights = isWritten
                ? ReadNotes(steps[i], ref strength)
                : ReadSign(steps[i][0], player, chords[place], chords[place + 1], ref strength);
            int late = (int)(chance.Part() * 0.006f * Sound.Rate);
            strength = Math.Clamp(chance.Near(strength, 0.1f), 0.05f, 1);
            foreach (int height in heights)
            {
                notes.Add(new SongNote(player, from + late, height, (to - from) * 0.96f / Sound.Rate, strength));
                // Each further note of the chord starts later by the strum; chords from signs come
                // sorted, so they are strummed upwards.
                late += (int)(player.Strum * Sound.Rate);
            }
        }
    }

    /// <summary>
    /// A last `!` or `,` makes the whole step strong or soft, and `+` joins notes: `d4+f4!` is two
    /// strong notes.
    /// </summary>
    private static IEnumerable<int> ReadNotes(string text, ref float strength)
    {
        if (text[^1] is '!' or ',')
        {
            strength = text[^1] == '!' ? Strong : Soft;
            text = text[..^1];
        }
        return text.Split('+').Select(Pitch.Read).ToArray();
    }

    /// <summary>
    /// Digits choose a note of the chord, `#` and `=` take it whole. `X`, `x` and `o` ignore the
    /// chord and strike the player's own middle note, which suits drums.
    /// </summary>
    private static IEnumerable<int> ReadSign(char sign, SongPlayer player, Chord chord, Chord next, ref float strength)
    {
        switch (sign)
        {
            case '#':
                return chord.Around(player.Around);
            case '=':
                strength = Soft;
                return chord.Around(player.Around);
            case >= '1' and <= '9':
                return [chord.Note(sign - '0', player.Around)];
            case '<':
                // A half tone below the next root: the bass leads over.
                return [Chord.Near(next.Bass, player.Around) - 1];
            case 'X':
                strength = Strong;
                return [player.Around];
            case 'x':
                return [player.Around];
            case 'o':
                strength = Soft;
                return [player.Around];
            default:
                throw new FormatException($"'{sign}' is no sign for a step");
        }
    }

    /// <summary>Frames from the start of the bar, with the swing in it.</summary>
    private int Place(float part)
    {
        float pairs = part * score.Beats * score.SwingNotes / 2;
        // The small addition lets a product that fell just short of a whole number, such as
        // 2.99998, count as 3; Max then keeps the rest from going below zero.
        float whole = MathF.Floor(pairs + 0.0001f), inside = Math.Max(0, pairs - whole);
        // Stretches the first half of a pair to the length of swing and squeezes the second into
        // what is left. With 2 notes to a beat and a swing of 0.66, the second note falls at 0.66
        // of the beat; 0.5 changes nothing.
        inside = inside < 0.5f ? inside * 2 * score.Swing : score.Swing + (inside - 0.5f) * 2 * (1 - score.Swing);
        return (int)((whole + inside) * 2 / score.SwingNotes * BeatFrames);
    }
}
