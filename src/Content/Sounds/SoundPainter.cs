/*
 * Paints each recipe in one pass: Paint settles names and variants, and PaintOne sums the layers
 * into one growing list, applies room and echo in the order of their lines, then trims or closes
 * the result and sets its loudness last. AddLayers calls itself for `like` lines, so a recipe can
 * borrow the layers of another from the list given to the constructor. The steps change the list
 * in place, which is why their order matters. Paint is lazy, so a ContentError comes out while the
 * caller enumerates, not when it calls.
 */
namespace NightShift.Content;

/// <summary>Turns recipes into sounds.</summary>
public sealed class SoundPainter(IReadOnlyList<SoundRecipe> recipes)
{
    /// <summary>
    /// Seconds painted beyond the end of a loop. PaintOne asks the layers for this much more and
    /// Close folds it back into the start, so both must use the same value.
    /// </summary>
    private const float LoopBlend = 0.35f;
    private const float LoudestTwentieth = 0.24f;

    /// <summary>The sound of a recipe, or of each of its variants: FxStep1, FxStep2 ...</summary>
    public IEnumerable<(string Name, Sound Sound)> Paint(SoundRecipe recipe)
    {
        int variants = 1;
        float difference = 0;
        if (recipe.Lines.Find(l => l.Kind == "variants") is { } line)
        {
            variants = (int)line.Number("count", 3);
            difference = line.Number("vary", 0.08f);
            line.CheckAllUsed();
        }
        // With a count of 1 the name gets no number and the pitch stays as it is. A count below 1
        // yields no sound.
        for (int i = 1; i <= variants; i++)
        {
            string name = variants == 1 ? recipe.Name : recipe.Name + i;
            var chance = new Chance(name);
            float factor = variants == 1 ? 1 : chance.Near(1, difference);
            yield return (name, PaintOne(recipe, chance, factor));
        }
    }

    private Sound PaintOne(SoundRecipe recipe, Chance chance, float factor)
    {
        RecipeLine? loop = recipe.Lines.Find(l => l.Kind == "loop");
        float loopSeconds = loop?.Number("for", 2) ?? 0;
        var samples = new List<float>();
        // The time handed to the layers: a loop of 2 seconds asks for 2.35, so that Close has
        // material to blend.
        AddLayers(recipe, samples, chance, factor, 1, loop is null ? 0.3f : loopSeconds + LoopBlend, 0);
        if (samples.Count == 0)
            throw new ContentError(recipe.Origin.File, recipe.Origin.Line, $"{recipe.Name} has no layers");
        foreach (RecipeLine line in recipe.Lines)
        {
            if (line.Kind == "room")
                AddRoom(samples, line, keepLength: loop is not null);
            else if (line.Kind == "echo")
                AddEcho(samples, line);
        }
        // A loop keeps its silence, because its length is part of its rhythm.
        if (loop is null)
            CutSilence(samples);
        // A loop may be longer than its layers: the rest is a pause.
        var sound = new Sound(1, Math.Max(samples.Count, Sound.Frames(loopSeconds)));
        samples.CopyTo(sound.Channels[0]);
        if (loop is not null)
            sound = Close(sound, Sound.Frames(loopSeconds));
        RecipeLine? loud = recipe.Lines.Find(l => l.Kind == "loud");
        float loudness = loud is null ? 1 : Curve.Number(loud.Word);
        // A loudness of 0.5 aims at 0.12 with peaks up to 0.57. From about 0.83 upwards the limit
        // for peaks stays at 0.95.
        sound.Level(loudness * LoudestTwentieth, 0.05f, 0.95f * Math.Min(1, loudness * 1.2f));
        return sound;
    }

    private void AddLayers(SoundRecipe recipe, List<float> samples, Chance chance, float pitch, float speed, float seconds, int depth)
    {
        foreach (RecipeLine line in recipe.Lines)
        {
            switch (line.Kind)
            {
                // These lines act on a finished sum or on naming. Skipping them here also means
                // that `like` borrows the layers of a recipe but not its room, echo, loop or
                // loudness.
                case "room" or "echo" or "loop" or "loud" or "variants":
                    break;
                case "like":
                    SoundRecipe other = recipes.FirstOrDefault(r => r.Name == line.Word && r != recipe)
                        ?? throw line.Error($"this file has no recipe '{line.Word}'");
                    // Depth starts at 0, so five recipes can follow each other through `like`; a
                    // further step counts as a circle. Without this limit a circle would recurse
                    // until the stack ends.
                    if (depth > 4)
                        throw line.Error("these recipes are like each other in a circle");
                    // Factors multiply along the chain: pitch 2 here and 1.5 in the next recipe
                    // make 3. The seconds pass through unchanged.
                    AddLayers(other, samples, chance, pitch * line.Number("pitch", 1), speed * line.Number("speed", 1), seconds, depth + 1);
                    line.CheckAllUsed();
                    break;
                default:
                    new LayerPainter(line, chance, pitch, speed, seconds).AddTo(samples);
                    break;
            }
        }
    }

    private static void AddRoom(List<float> samples, RecipeLine line, bool keepLength)
    {
        float seconds = line.Number("for", 0.5f), level = line.Number("level", 0.25f);
        var room = new Room(seconds, line.Number("size", 0.5f), line.Number("soft", 0.4f));
        line.CheckAllUsed();
        int length = samples.Count + (keepLength ? 0 : Sound.Frames(seconds));
        for (int i = 0; i < length; i++)
        {
            // Past the old end the room is fed zeros, so what is added there is its fading tail.
            if (i == samples.Count)
                samples.Add(0);
            (float left, float right) = room.Push(samples[i], samples[i]);
            samples[i] += (left + right) * level;
        }
    }

    private static void AddEcho(List<float> samples, RecipeLine line)
    {
        int delay = Sound.Frames(line.Number("every", 0.15f));
        float level = line.Number("level", 0.4f);
        int times = (int)line.Number("times", 4);
        line.CheckAllUsed();
        // Makes space for the repeats to die away: 0.15 seconds are 6615 samples, so 4 times add
        // 26460.
        for (int i = samples.Count + delay * times; samples.Count < i;)
            samples.Add(0);
        // Works in place and forwards, so the sample read already holds earlier echoes: at level
        // 0.4 the repeats come at 0.4, 0.16, 0.064 and so on.
        for (int i = delay; i < samples.Count; i++)
            samples[i] += samples[i - delay] * level;
    }

    private static void CutSilence(List<float> samples)
    {
        float quiet = samples.Max(Math.Abs) * 0.002f;
        // If all samples are zero, nothing is found, the end becomes 0 and the list is emptied.
        int end = samples.FindLastIndex(s => Math.Abs(s) > quiet) + 1;
        samples.RemoveRange(end, samples.Count - end);
        // Fades the last 200 samples, about 4.5 milliseconds, down to 1/200, because a cut
        // straight to zero could click.
        for (int i = 1; i <= Math.Min(200, end); i++)
            samples[end - i] *= i / 200f;
    }

    /// <summary>Blends the end into the beginning, so that the sound can repeat for ever.</summary>
    private static Sound Close(Sound open, int length)
    {
        var closed = new Sound(1, length);
        // The open sound must be at least as long as the loop, which PaintOne ensures by padding.
        // If nothing lies beyond the end, the blend is 0 and the loop is a plain copy.
        int blend = Math.Min(Sound.Frames(LoopBlend), open.Length - length);
        Array.Copy(open.Channels[0], closed.Channels[0], length);
        for (int i = 0; i < blend; i++)
        {
            // The squares of sine and cosine add up to 1, which keeps the power even during the
            // blend. At i = 0 the sample is the one that followed the loop's last, so the seam
            // runs on without a jump.
            float part = (float)i / blend * MathF.PI / 2;
            closed.Channels[0][i] = open.Channels[0][i] * MathF.Sin(part) + open.Channels[0][length + i] * MathF.Cos(part);
        }
        return closed;
    }
}
