/*
 * Turns one recipe line into samples and mixes them into a sound. For each repetition AddTo has
 * Paint run a source from FindSource sample by sample, then drive, filter and shape the result. A
 * source is a function that keeps its own phases and levels, so a layer needs a new one for each
 * repetition. Sources and repetitions draw from the same Chance in a fixed order: a draw added,
 * dropped or moved changes what is drawn after it.
 */
namespace NightShift.Content;

/// <summary>Makes the samples of one layer of a recipe.</summary>
public sealed class LayerPainter
{
    private readonly RecipeLine mLine;
    private readonly Chance mChance;
    private readonly float mPitchFactor;
    private readonly float mSpeed;
    private readonly float mSeconds;
    private readonly Curve mPitch;

    /// <param name="pitchFactor">How much higher all of it sounds.</param>
    /// <param name="speed">How much faster all of it goes.</param>
    /// <param name="defaultSeconds">Length of a layer that does not say its own.</param>
    public LayerPainter(RecipeLine line, Chance chance, float pitchFactor, float speed, float defaultSeconds)
    {
        mLine = line;
        mChance = chance;
        mPitchFactor = pitchFactor;
        mSpeed = speed;
        mPitch = line.Curve("pitch", 440);
        // A hit lasts eight times its ring, at most 4 seconds before speed: its lowest tone falls
        // as e^(-t/ring), so after eight rings it is near 0.0003, under the level at which Hit
        // skips it. A ring of 0.1 gives 0.8 seconds.
        mSeconds = line.Number("for", line.Kind == "hit" ? Math.Min(8 * line.Number("ring", 0.1f), 4) : defaultSeconds) / speed;
    }

    /// <summary>Adds the layer, and its repetitions, to the sound; makes the sound longer when it has to.</summary>
    public void AddTo(List<float> sound)
    {
        // Without `every`, the speed cancels out and the repetitions follow each other end to end.
        float at = mLine.Number("at", 0) / mSpeed, every = mLine.Number("every", mSeconds * mSpeed) / mSpeed;
        float vary = mLine.Number("vary", 0), fade = mLine.Number("last", 1);
        int times = (int)mLine.Number("times", 1);
        for (int i = 0; i < times; i++)
        {
            float[] samples = Paint(mChance.Near(mPitchFactor, vary));
            // The cap at 1 keeps the level from going below zero. With last=0.25 and times=3 the
            // fade gives 1, 0.5 and 0.25; a single repetition skips it, as it would divide by
            // zero.
            float level = mChance.Near(1, Math.Min(1, vary * 2)) * (times > 1 ? MathF.Pow(fade, (float)i / (times - 1)) : 1);
            // Only later repetitions stray in time, by up to `vary` of the interval; the bound at
            // 0 keeps the index valid.
            int start = Math.Max(0, Sound.Frames(at + i * every + (i > 0 ? mChance.Next() * every * vary : 0)));
            while (sound.Count < start + samples.Length)
                sound.Add(0);
            for (int j = 0; j < samples.Length; j++)
                sound[start + j] += samples[j] * level;
        }
        // A setting counts as used once it is read, so this comes after painting. It also catches
        // settings that this kind never reads, such as `ratio` on a sine.
        mLine.CheckAllUsed();
    }

    private float[] Paint(float factor)
    {
        var samples = new float[Sound.Frames(mSeconds)];
        Func<float, float, float> source = FindSource();
        (float wobbleRate, float wobble) = mLine.Pair("wobble");
        for (int i = 0; i < samples.Length; i++)
        {
            float part = (float)i / samples.Length;
            float bend = wobble == 0 ? 1 : 1 + wobble * MathF.Sin(MathF.Tau * wobbleRate * i / Sound.Rate);
            samples[i] = source(mPitch.Exponential(part) * factor * bend, part);
        }
        // The order matters: the filters also soften the overtones that drive adds, and shaping
        // comes last so that neither step alters the fades at the two ends.
        Drive(samples, mLine.Number("drive", 0));
        Filter(samples, mLine.Curve("low"), static (ref filter) => filter.Low);
        Filter(samples, mLine.Curve("high"), static (ref filter) => filter.High);
        Filter(samples, mLine.Curve("band"), static (ref filter) => filter.Band);
        Shape(samples);
        return samples;
    }

    private void Shape(float[] samples)
    {
        Curve volume = mLine.Curve("volume", 1);
        // The lower bound keeps an attack of 0 from dividing by zero. Attack and release stay in
        // real seconds, while decay shortens with speed.
        float attack = Math.Max(mLine.Number("attack", 0.001f), 0.0005f) * Sound.Rate;
        float release = Math.Max(mLine.Number("release", 0.004f), 0.0005f) * Sound.Rate;
        float decay = mLine.Number("decay", 0) / mSpeed;
        (float shakeRate, float shake) = mLine.Pair("shake");
        for (int i = 0; i < samples.Length; i++)
        {
            float level = volume.Linear((float)i / samples.Length);
            level *= Math.Min(1, Math.Min(i / attack, (samples.Length - i) / release));
            if (decay > 0)
                level *= MathF.Exp(-i / (decay * Sound.Rate));
            // Starts at its quietest: a shake of 0.5 begins at half level and is at full level
            // half a beat later.
            if (shake > 0)
                level *= 1 - shake * (0.5f + 0.5f * MathF.Cos(MathF.Tau * shakeRate * i / Sound.Rate));
            samples[i] *= level;
        }
    }

    private static void Drive(float[] samples, float amount)
    {
        if (amount <= 0)
            return;
        // Quiet samples grow almost evenly while loud ones flatten below 1: at 0.5 the gain is 4,
        // so 0.1 becomes about 0.38 and 1 stays just under 1.
        for (int i = 0; i < samples.Length; i++)
            samples[i] = MathF.Tanh(samples[i] * (1 + amount * 6));
    }

    /// <summary>
    /// Func cannot take a ref parameter, and the filter is passed by reference to spare a copy for
    /// each sample.
    /// </summary>
    private delegate float Output(ref SweepFilter filter);

    private void Filter(float[] samples, Curve? frequency, Output output)
    {
        if (frequency is null)
            return;
        var filter = new SweepFilter();
        float sharp = mLine.Number("sharp", 0.7f);
        for (int i = 0; i < samples.Length; i++)
        {
            // Also true for the first sample, so the filter is set before its first Push. The root
            // moves filters half as far as the pitch to the ear: a factor of 4 lifts tones two
            // octaves, filters one.
            if (i % 16 == 0)
                filter.Set(frequency.Exponential((float)i / samples.Length) * MathF.Sqrt(mPitchFactor), sharp);
            filter.Push(samples[i]);
            samples[i] = output(ref filter);
        }
    }

    /// <summary>A function of the pitch and of the part of the layer that has gone by.</summary>
    private Func<float, float, float> FindSource() => mLine.Kind switch
    {
        "sine" => Wave(static phase => MathF.Sin(MathF.Tau * phase)),
        "triangle" => Wave(static phase => 1 - 4 * MathF.Abs(phase - 0.5f)),
        "saw" => Saw(),
        "square" => Square(),
        "fm" => Fm(mLine.Number("ratio", 2), mLine.Curve("depth", 2)),
        "noise" => (_, _) => mChance.Next(),
        "rumble" => Rumble(),
        "crackle" => Crackle(mLine.Curve("density", 30)),
        "bubbles" => Bubbles(mLine.Curve("density", 12)),
        "mouth" => Speak(mLine.Text("say", "a"), mLine.Number("size", 1), mLine.Curve("rough", 0), mLine.Number("breath", 0.05f)),
        "hit" => Hit(mLine.Word, mLine.Number("ring", 0.1f), mLine.Number("bright", 0.5f)),
        _ => throw mLine.Error($"there is no sound source '{mLine.Kind}'"),
    };

    private static Func<float, float, float> Wave(Func<float, float> shape)
    {
        float phase = 0;
        return (pitch, _) =>
        {
            // Adding up steps, rather than working from the time, keeps the wave unbroken while
            // the pitch glides.
            phase = (phase + pitch / Sound.Rate) % 1;
            return shape(phase);
        };
    }

    private static Func<float, float, float> Saw()
    {
        float phase = 0;
        return (pitch, _) =>
        {
            float step = pitch / Sound.Rate;
            phase = (phase + step) % 1;
            // The saw falls from 1 to -1 where the phase wraps; taking the corner away leads it
            // through 0 there.
            return 2 * phase - 1 - Corner(phase, step);
        };
    }

    private static Func<float, float, float> Square()
    {
        float phase = 0;
        return (pitch, _) =>
        {
            float step = pitch / Sound.Rate;
            phase = (phase + step) % 1;
            // Two jumps need rounding: up at phase 0, where the corner is added, and down at 0.5,
            // where it is subtracted half a turn shifted.
            return (phase < 0.5f ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5f) % 1, step);
        };
    }

    // Rounds off the jump of a wave, which would ring in false tones.
    private static float Corner(float phase, float step)
    {
        // Only samples within one step of the jump change: the result goes from 0 up to 1 before
        // it and from -1 back to 0 after it. Half a step away it is 0.25 or -0.25.
        if (phase < step)
        {
            float t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step)
        {
            float t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    private static Func<float, float, float> Fm(float ratio, Curve depth)
    {
        float phase = 0, inner = 0;
        return (pitch, part) =>
        {
            phase = (phase + pitch / Sound.Rate) % 1;
            inner = (inner + pitch * ratio / Sound.Rate) % 1;
            return MathF.Sin(MathF.Tau * phase + depth.Linear(part) * MathF.Sin(MathF.Tau * inner));
        };
    }

    private Func<float, float, float> Rumble()
    {
        float level = 0;
        return (_, _) =>
        {
            // The factor just below 1 pulls the sum of random steps back towards zero, so it
            // cannot drift away.
            level = (level + mChance.Next() * 0.06f) * 0.995f;
            return level * 2;
        };
    }

    private Func<float, float, float> Crackle(Curve density)
    {
        float level = 0;
        return (_, part) =>
        {
            // The chance for each sample is density / Sound.Rate, so a density of 30 gives about
            // 30 crackles a second.
            if (mChance.Part() * Sound.Rate < density.Linear(part))
                level = mChance.Part() * mChance.Part();
            level *= 0.985f;
            return level * mChance.Next();
        };
    }

    /// <summary>Each bubble is a short tone that rises as it shrinks.</summary>
    private Func<float, float, float> Bubbles(Curve density)
    {
        var bubbles = new (float Phase, float Pitch, float Level)[6];
        int next = 0;
        return (pitch, part) =>
        {
            // A new bubble keeps the pitch of its birth, up to an octave off, and takes the oldest
            // of six places even if that one still sounds.
            if (mChance.Part() * Sound.Rate < density.Linear(part))
                bubbles[next++ % bubbles.Length] = (0, pitch * MathF.Pow(2, mChance.Next()), 0.4f + 0.6f * mChance.Part());
            float sum = 0;
            for (int i = 0; i < bubbles.Length; i++)
            {
                (float phase, float height, float level) = bubbles[i];
                if (level < 0.001f)
                    continue;
                sum += MathF.Sin(MathF.Tau * phase) * level;
                // From level 1 a bubble takes about 5750 samples to fall silent, and by then its
                // pitch has almost doubled.
                bubbles[i] = ((phase + height / Sound.Rate) % 1, height * 1.00012f, level * 0.9988f);
            }
            return sum;
        };
    }

    private Func<float, float, float> Speak(string vowels, float size, Curve rough, float breath)
    {
        if (vowels.FirstOrDefault(v => !Mouth.IsVowel(v)) is var wrong and not '\0')
            throw mLine.Error($"say: a mouth can form a e i o u m r, not '{wrong}'");
        var mouth = new Mouth(mChance) { Size = size, Breath = breath };
        return (pitch, part) =>
        {
            mouth.Roughness = rough.Linear(part);
            // Spreads the vowels evenly over the layer: with `aou`, a part of 0.75 gives 1.5,
            // halfway from o to u. A single vowel blends with itself.
            float at = part * Math.Max(vowels.Length - 1, 1);
            int index = Math.Min((int)at, vowels.Length - 1);
            return mouth.Next(pitch, vowels[index], vowels[Math.Min(index + 1, vowels.Length - 1)], at - index);
        };
    }

    private Func<float, float, float> Hit(string material, float ring, float bright)
    {
        if (!Materials.Partials.TryGetValue(material, out float[]? partials))
            throw mLine.Error($"hit needs one of {string.Join(", ", Materials.Partials.Keys)}");
        var phases = new float[partials.Length];
        var levels = new float[partials.Length];
        // Higher tones start softer: a bright of 0.5 gives about 1, 0.6, 0.36 and so on, each up
        // to 15 percent off.
        for (int i = 0; i < partials.Length; i++)
            levels[i] = MathF.Pow(0.25f + 0.7f * bright, i) * mChance.Near(1, 0.15f);
        float click = 0.6f * bright;
        return (pitch, _) =>
        {
            float sum = mChance.Next() * click;
            click *= 0.985f;
            for (int i = 0; i < partials.Length; i++)
            {
                // Tones above half the sample rate would fold back as false low ones, so they are
                // left out a little before that.
                if (levels[i] < 0.0005f || pitch * partials[i] > Sound.Rate * 0.45f)
                    continue;
                phases[i] = (phases[i] + pitch * partials[i] / Sound.Rate) % 1;
                sum += MathF.Sin(MathF.Tau * phases[i]) * levels[i];
                // High tones die first, as in anything that is struck.
                levels[i] *= 1 - (1 + i * 0.7f) / (ring * Sound.Rate);
            }
            return sum * 0.6f;
        };
    }
}
