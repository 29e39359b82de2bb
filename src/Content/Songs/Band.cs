/*
 * Builds the waveform of one note for each tuned instrument, out of sines, saws and filtered
 * noise. A player works out its constants and then hands Ring a function that answers one sample
 * for a time and a channel; Pad and Strings do so by way of Bow. Ring sets the length, the
 * channels and the fade after the note is let go. Some of these functions keep a phase, a filter
 * or a string loop between calls, so they rely on Ring calling them once per frame and channel, in
 * order of time.
 */
namespace NightShift.Content;

/// <summary>The instruments that play tunes. All of them are soft: a song is heard for half an hour.</summary>
public static class Band
{
    /// <summary>
    /// SongScore looks a name up here before it tries the drums, so a name found in both would mean
    /// the one in this table.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Instrument> Players = new Dictionary<string, Instrument>
    {
        ["keys"] = Keys,
        ["vibes"] = Vibes,
        ["marimba"] = Marimba,
        ["glass"] = Glass,
        ["piano"] = Piano,
        ["guitar"] = Guitar,
        ["bass"] = Bass,
        ["pad"] = Pad,
        ["strings"] = Strings,
        ["flute"] = Flute,
        ["theremin"] = Theremin,
        ["clarinet"] = Clarinet,
        ["brass"] = Brass,
        ["synth"] = Synth,
    };

    /// <summary>An electric piano that has spent its life in a hotel lobby.</summary>
    private static Sound Keys(int note, float seconds, float strength)
    {
        // Low notes ring longer: life is 2.4 s at note 60, and doubles for every 24 notes down, so
        // 4.8 s at note 36 and 1.2 s at note 84.
        float pitch = Pitch.Frequency(note), life = 2.4f * MathF.Pow(2, (60 - note) / 24f);
        return Ring(seconds, 0.14f, 2, (t, channel) =>
        {
            // The bell is not added to the sound but to the angle of the body below, where it
            // roughens the first moments and is gone after a few times 0.06 s.
            float bell = MathF.Sin(Turn(pitch * 14, t)) * 0.22f * strength * MathF.Exp(-t / 0.06f);
            // The sine bends its own angle. At full strength the bend starts at 1.35 and sinks to
            // 0.25, so a hard note begins bright and ends nearly pure.
            float body = MathF.Sin(Turn(pitch, t) + (0.25f + 1.1f * strength * MathF.Exp(-t / 0.5f)) * MathF.Sin(Turn(pitch, t)) + bell);
            // The sides sway against each other: while the left is 16% louder the right is 16%
            // softer, and the note wanders between them.
            float sway = 1 + (channel == 0 ? 0.16f : -0.16f) * MathF.Sin(Turn(4.3f, t));
            return body * MathF.Exp(-t / life) * sway * 0.55f;
        });
    }

    /// <summary>
    /// Strength feeds only the two overtones, so a soft stroke is darker; how loud the note is gets
    /// decided in the mix. The last factor swings between 0.78 and 1 and begins at 1, which keeps
    /// the stroke itself at full level.
    /// </summary>
    private static Sound Vibes(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note);
        return Ring(seconds, 0.5f, 1, (t, _) =>
            (MathF.Sin(Turn(pitch, t)) * MathF.Exp(-t / 1.7f)
                + 0.28f * strength * MathF.Sin(Turn(pitch * 4, t)) * MathF.Exp(-t / 0.3f)
                + 0.08f * strength * MathF.Sin(Turn(pitch * 9.9f, t)) * MathF.Exp(-t / 0.03f))
            * (1 - 0.22f * (0.5f - 0.5f * MathF.Cos(Turn(5.2f, t)))) * 0.6f);
    }

    /// <summary>
    /// A wooden bar cannot be held, so the written length has no say: Ring gets 0.05 s and a
    /// release of four lives. At note 60 that makes 0.05 + 4 * 0.34 = 1.41 s.
    /// </summary>
    private static Sound Marimba(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), life = 0.34f * MathF.Pow(2, (60 - note) / 20f);
        return Ring(0.05f, life * 4, 1, (t, _) =>
            (MathF.Sin(Turn(pitch, t)) * MathF.Exp(-t / life)
                + 0.35f * strength * MathF.Sin(Turn(pitch * 3.93f, t)) * MathF.Exp(-t / (life * 0.25f))
                + 0.12f * strength * MathF.Sin(Turn(pitch * 9.2f, t)) * MathF.Exp(-t / 0.015f)) * 0.75f);
    }

    /// <summary>Wet glasses, rubbed and tapped.</summary>
    private static Sound Glass(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note);
        return Ring(seconds, 1.1f, 2, (t, channel) =>
        {
            // The sides are tuned 0.24% apart, about one swing per second at 440 Hz, which makes
            // the tone float. The highest partial is left out of this and is the same on both
            // sides.
            float beat = channel == 0 ? 1.0012f : 0.9988f;
            float swell = 1 - MathF.Exp(-t / 0.03f);
            return (MathF.Sin(Turn(pitch * beat, t)) * MathF.Exp(-t / 2.2f)
                + 0.16f * MathF.Sin(Turn(pitch * 2.76f * beat, t)) * MathF.Exp(-t / 0.7f)
                + 0.10f * strength * MathF.Sin(Turn(pitch * 5.4f, t)) * MathF.Exp(-t / 0.18f)) * swell * 0.5f;
        });
    }

    /// <summary>A piano with felt between hammers and strings.</summary>
    private static Sound Piano(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), life = 2.6f * MathF.Pow(2, (60 - note) / 20f);
        // Partials stop near 5500 Hz, but there are at least 2 and at most 9: a pitch of 1000 gets
        // 5, a pitch of 440 would get 12 and is held to 9.
        int partials = Math.Clamp((int)(5500 / pitch), 2, 9);
        var felt = new SweepFilter();
        felt.Set(500 + pitch);
        var chance = new Chance("felt" + note);
        return Ring(seconds, 0.22f, 1, (t, _) =>
        {
            float sum = 0;
            for (int k = 1; k <= partials; k++)
            {
                // Stiff strings have overtones that are a little sharp, and more so the higher
                // they are: the ninth lies about 1.6% above nine times the pitch.
                float stretched = pitch * k * MathF.Sqrt(1 + 0.0004f * k * k);
                sum += MathF.Sin(Turn(stretched, t)) * MathF.Pow(k, -1.9f + 0.7f * strength) * MathF.Exp(-t * (0.6f + k * 0.55f) / life);
            }
            // The knock of the hammer is noise that fades to nothing within 0.03 s. The filter is
            // still fed zeros afterwards, so that what is left in it dies away instead of standing
            // still.
            felt.Push(t < 0.03f ? chance.Next() * (0.03f - t) * 12 : 0);
            return (sum + felt.Low * 0.5f) * 0.5f * Math.Min(1, t / 0.003f);
        });
    }

    /// <summary>Nylon strings: a short noise runs round a loop as long as one swing, and gets softer each time.</summary>
    private static Sound Guitar(int note, float seconds, float strength)
    {
        // The averaging of two samples in the loop delays each round by half a frame, so half a
        // frame is taken off here; otherwise notes would be flat, the high ones most.
        float pitch = Pitch.Frequency(note), period = Sound.Rate / pitch - 0.5f;
        var line = new float[(int)period + 2];
        var chance = new Chance("pluck" + note);
        float soft = 0;
        // Each value moves only a part of the way to the next random one, which smooths the noise.
        // A harder pluck moves further, 0.32 of the way instead of 0.1, and sounds brighter.
        for (int i = 0; i < (int)period; i++)
            line[i] = soft += (chance.Next() - soft) * (0.1f + 0.22f * strength);
        float part = period - (int)period;
        int at = 0, length = (int)period + 1;
        // One round multiplies by keep, and 3.2 s hold pitch * 3.2 rounds, so this loss alone
        // brings any note down to a thousandth in 3.2 s, whatever its height.
        float last = 0, keep = MathF.Pow(0.001f, 1 / (pitch * 3.2f));
        return Ring(seconds, 0.1f, 1, (_, _) =>
        {
            // The slot at hand was written length frames ago and the next one a frame later;
            // mixing them gives a period between whole frames. With a period of 100.3, the sample
            // is 0.3 of the value 101 frames old and 0.7 of the one 100 frames old. The next slot
            // has to be read before its own turn comes to be overwritten.
            float next = line[(at + 1) % length];
            float sample = line[at] + (next - line[at]) * (1 - part);
            line[at] = (sample + last) * 0.5f * keep;
            last = sample;
            at = (at + 1) % length;
            return sample * 1.5f;
        });
    }

    /// <summary>An upright bass, plucked.</summary>
    private static Sound Bass(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note);
        return Ring(seconds, 0.07f, 1, (t, _) =>
        {
            // The extra angle dies away quickly, which pulls the pitch about 2 Hz down at the very
            // start, like a finger leaving the string.
            float turn = Turn(pitch, t) + 0.25f * MathF.Exp(-t / 0.02f);
            float sum = MathF.Sin(turn) * MathF.Exp(-t / 1.3f);
            sum += 0.55f * MathF.Sin(2 * turn) * MathF.Exp(-t / 0.5f);
            sum += 0.28f * strength * MathF.Sin(3 * turn) * MathF.Exp(-t / 0.25f);
            sum += 0.18f * strength * MathF.Sin(4 * turn) * MathF.Exp(-t / 0.14f);
            return sum * Math.Min(1, t / 0.006f) * 0.62f;
        });
    }

    /// <summary>
    /// Strength only opens the filter here, from 420 to 920 before Bow adds its share for the
    /// pitch. Slow to rise and slow to go, with the saws spread wider than in Strings.
    /// </summary>
    private static Sound Pad(int note, float seconds, float strength) =>
        Bow(note, seconds, 0.45f, 0.9f, 420 + 500 * strength, 0.0045f, 0.0015f);

    /// <summary>
    /// Quicker and brighter than Pad, with less spread but a deeper vibrato.
    /// </summary>
    private static Sound Strings(int note, float seconds, float strength) =>
        Bow(note, seconds, 0.16f, 0.35f, 900 + 1500 * strength, 0.0028f, 0.004f);

    /// <summary>Several saw waves, a little apart, behind a filter.</summary>
    private static Sound Bow(int note, float seconds, float attack, float release, float bright, float spread, float vibrato)
    {
        float pitch = Pitch.Frequency(note);
        var phases = new float[6];
        var filters = new SweepFilter[2];
        // The saws start at different places (0, 0.37, 0.74, 0.11, 0.48, 0.85); starting together,
        // they would all jump at once and sound like one.
        for (int i = 0; i < 6; i++)
            phases[i] = i * 0.37f % 1;
        filters[0].Set(bright + pitch * 0.7f);
        filters[1].Set(bright + pitch * 0.7f);
        // The filters are values, not objects: they must be used in their array, since a copy in a
        // local variable would keep the new state to itself.
        return Ring(seconds, release, 2, (t, channel) =>
        {
            float sum = 0, bend = 1 + vibrato * Math.Min(1, t) * MathF.Sin(Turn(5.1f, t));
            // Even saws belong to the left and odd ones to the right, so each phase moves on once
            // per frame although this function is called twice.
            for (int i = channel; i < 6; i += 2)
            {
                // The tuning runs evenly from -spread for the first saw to +spread for the last:
                // -1, -0.6, -0.2, 0.2, 0.6 and 1 times spread.
                float step = pitch * (1 + (i - 2.5f) / 2.5f * spread) * bend / Sound.Rate;
                phases[i] = (phases[i] + step) % 1;
                sum += 2 * phases[i] - 1;
            }
            filters[channel].Push(sum);
            return filters[channel].Low * 0.19f * Math.Min(1, t / attack);
        });
    }

    private static Sound Flute(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), turn = 0;
        var air = new SweepFilter();
        air.Set(pitch * 2, 3);
        var chance = new Chance("air" + note);
        return Ring(seconds, 0.09f, 1, (t, _) =>
        {
            // The angle is summed step by step because the pitch moves; a changing pitch times t
            // would bend all the time gone by as well. The vibrato sets in at 0.25 s and is full
            // after another third of a second.
            turn += MathF.Tau * pitch * (1 + 0.006f * Math.Clamp((t - 0.25f) * 3, 0, 1) * MathF.Sin(Turn(5.2f, t))) / Sound.Rate;
            air.Push(chance.Next());
            float sum = MathF.Sin(turn) + 0.2f * MathF.Sin(2 * turn) + 0.07f * strength * MathF.Sin(3 * turn);
            // Breath is strongest at the start, 0.6 of the filtered noise, and settles at 0.1.
            return (sum + air.Band * (0.1f + 0.5f * MathF.Exp(-t / 0.04f))) * Math.Min(1, t / 0.05f) * 0.42f;
        });
    }

    /// <summary>Slides up to its note and trembles there, like a ghost that means well.</summary>
    private static Sound Theremin(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), turn = 0;
        return Ring(seconds, 0.16f, 1, (t, _) =>
        {
            // Begins 5.5% low, nearly a half tone, and has all but arrived after 0.2 s.
            float slide = 1 - 0.055f * MathF.Exp(-t / 0.07f);
            turn += MathF.Tau * pitch * slide * (1 + 0.011f * Math.Clamp(t * 2.5f, 0, 1) * MathF.Sin(Turn(5.8f, t))) / Sound.Rate;
            return (MathF.Sin(turn) + 0.24f * MathF.Sin(2 * turn) + 0.1f * MathF.Sin(3 * turn)) * Math.Min(1, t / 0.09f) * 0.36f;
        });
    }

    private static Sound Clarinet(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), turn = 0;
        return Ring(seconds, 0.07f, 1, (t, _) =>
        {
            turn += MathF.Tau * pitch * (1 + 0.004f * Math.Clamp(t * 2 - 0.4f, 0, 1) * MathF.Sin(Turn(4.9f, t))) / Sound.Rate;
            float bright = (0.5f + 0.5f * strength) * Math.Min(1, t / 0.06f);
            // Mostly odd overtones make the hollow tone. They grow with strength and during the
            // first 0.06 s, so the note opens as it starts.
            float sum = MathF.Sin(turn) + 0.42f * bright * MathF.Sin(3 * turn) + 0.2f * bright * MathF.Sin(5 * turn)
                + 0.08f * bright * MathF.Sin(7 * turn) + 0.04f * MathF.Sin(2 * turn);
            return sum * Math.Min(1, t / 0.035f) * 0.4f;
        });
    }

    /// <summary>Muted brass: the harder it is blown, the more it opens.</summary>
    private static Sound Brass(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), phase = 0;
        var mute = new SweepFilter();
        int sinceSet = 0;
        return Ring(seconds, 0.1f, 1, (t, _) =>
        {
            float slide = 1 - 0.02f * MathF.Exp(-t / 0.04f);
            phase = (phase + pitch * slide * (1 + 0.004f * Math.Clamp(t - 0.3f, 0, 1) * MathF.Sin(Turn(5.4f, t))) / Sound.Rate) % 1;
            // The filter is set anew on every 33rd frame, as the counter runs from 32 down to 0.
            // It starts at 0 so that the filter is set before its first sample.
            if (sinceSet-- == 0)
            {
                sinceSet = 32;
                // The mute opens within 0.07 s and then closes towards 0.55 of the way.
                float open = Math.Min(1, t / 0.07f) * (0.55f + 0.45f * MathF.Exp(-t / 0.25f));
                mute.Set(pitch + 2600 * strength * open, 1);
            }
            mute.Push(2 * phase - 1);
            return mute.Low * Math.Min(1, t / 0.03f) * 0.5f;
        });
    }

    /// <summary>A low, round machine voice.</summary>
    private static Sound Synth(int note, float seconds, float strength)
    {
        float pitch = Pitch.Frequency(note), first = 0, second = 0.5f;
        var filter = new SweepFilter();
        int sinceSet = 0;
        return Ring(seconds, 0.06f, 1, (t, _) =>
        {
            first = (first + pitch / Sound.Rate) % 1;
            // The second saw starts half a turn away and runs 0.6% faster, so the two drift
            // through each other slowly.
            second = (second + pitch * 1.006f / Sound.Rate) % 1;
            if (sinceSet-- == 0)
            {
                sinceSet = 32;
                filter.Set(pitch * 1.5f + 1700 * strength * MathF.Exp(-t / 0.14f), 1.8f);
            }
            // Both phases lie between 0 and 1, so taking 1 off their sum centres it on zero.
            filter.Push(first + second - 1);
            return filter.Low * Math.Min(1, t / 0.004f) * 0.6f;
        });
    }

    /// <summary>
    /// Dropping whole turns keeps the angle below Tau. A caller may multiply the result by a whole
    /// number, as Bass does, but not by a fraction, which would make the wave jump at each turn. It
    /// fits a steady pitch only.
    /// </summary>
    private static float Turn(float pitch, float t) => MathF.Tau * (pitch * t % 1);

    /// <summary>Samples of a note that is held so long and then let go.</summary>
    private static Sound Ring(float held, float release, int channels, Func<float, int, float> sample)
    {
        var sound = new Sound(channels, Sound.Frames(held + release));
        int letGo = Sound.Frames(held);
        for (int i = 0; i < sound.Length; i++)
        {
            // Full level until the note is let go, then a straight fall that is squared below:
            // halfway through the release the level is 0.5 and the sample is multiplied by 0.25.
            float level = i < letGo ? 1 : 1 - (float)(i - letGo) / (sound.Length - letGo);
            for (int channel = 0; channel < channels; channel++)
                sound.Channels[channel][i] = sample((float)i / Sound.Rate, channel) * level * level;
        }
        return sound;
    }
}
