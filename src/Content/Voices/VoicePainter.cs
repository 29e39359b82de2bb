namespace NightShift.Content;

/// <summary>Says a text in gibberish: its syllables, stops and questions stay, its words do not.</summary>
public sealed class VoicePainter(Speaker speaker, string text)
{
    private const float SyllableSeconds = 0.142f;

    private readonly Chance mChance = new(speaker.Name + text);
    private readonly Mouth mMouth = new(new Chance(text)) { Size = speaker.Size, Roughness = speaker.Roughness, Breath = speaker.Breath };
    private readonly List<float> mSamples = [];

    public Sound Paint()
    {
        int start = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] is not ('.' or '!' or '?' or ',' or ';' or ':'))
                continue;
            Say(text[start..i], text[i]);
            Rest(text[i] is ',' or ';' ? 0.12f : 0.24f);
            start = i + 1;
        }
        Say(text[start..], '.');
        if (mSamples.Count == 0)
            Rest(0.1f);
        var sound = new Sound(1, mSamples.Count);
        mSamples.CopyTo(sound.Channels[0]);
        if (speaker.High > 0)
            Thin(sound.Channels[0]);
        if (speaker.Radio)
            Transmit(sound.Channels[0]);
        // By a whole phrase: a single syllable may ring out.
        sound.Level(0.18f, 1, 0.95f);
        return sound;
    }

    private void Say(string phrase, char end)
    {
        List<(char Consonant, char Vowel, bool Stressed)> syllables = Split(phrase);
        for (int i = 0; i < syllables.Count; i++)
        {
            (char consonant, char vowel, bool stressed) = syllables[i];
            float part = syllables.Count == 1 ? 0.5f : (float)i / (syllables.Count - 1);
            // A statement sinks, a question jumps up at its end, a call starts high.
            float height = end switch
            {
                '?' => part > 0.7f ? 1 + (part - 0.7f) * 2.2f : 1,
                '!' => 1.35f - 0.35f * part,
                _ => 1.12f - 0.24f * part,
            };
            height = 1 + (height - 1) * (0.5f + speaker.Lilt) + (stressed ? 0.12f * speaker.Lilt : 0) + mChance.Next() * 0.16f * speaker.Lilt;
            float seconds = SyllableSeconds / speaker.Speed * (stressed ? 1.12f : 0.92f) * (i == syllables.Count - 1 ? 1.45f : 1);
            char next = i + 1 < syllables.Count ? syllables[i + 1].Vowel : vowel;
            Consonant(consonant, speaker.Pitch * height);
            Vowel(vowel, next, speaker.Pitch * height, seconds, stressed || end == '!' ? 1 : 0.8f);
        }
    }

    /// <summary>One syllable for each group of vowels, with the last consonant before it.</summary>
    private static List<(char, char, bool)> Split(string phrase)
    {
        var syllables = new List<(char, char, bool)>();
        foreach (string word in phrase.ToLowerInvariant().Split(' ', '-', '\'', '"'))
        {
            char consonant = ' ';
            bool first = true, inVowel = false;
            foreach (char letter in word)
            {
                // Turned round, so that no word of any language is left.
                char vowel = letter switch { 'a' => 'o', 'e' => 'a', 'i' or 'y' => 'e', 'o' => 'u', 'u' => 'i', _ => ' ' };
                if (vowel == ' ')
                    consonant = char.IsAsciiLetter(letter) ? letter : consonant;
                else if (!inVowel)
                    syllables.Add((consonant, vowel, first));
                if (vowel != ' ')
                    (first, consonant) = (false, ' ');
                inVowel = vowel != ' ';
            }
        }
        return syllables;
    }

    private void Vowel(char from, char to, float pitch, float seconds, float level)
    {
        int length = Sound.Frames(seconds);
        for (int i = 0; i < length; i++)
        {
            float part = (float)i / length;
            float shape = Math.Min(1, Math.Min(part * 7, (1 - part) * 4));
            mSamples.Add(mMouth.Next(pitch * (1 + 0.03f * MathF.Sin(part * MathF.PI)), from, to, part * part * 0.6f) * shape * level);
        }
    }

    private void Consonant(char letter, float pitch)
    {
        switch (letter)
        {
            case 'p' or 'b':
                Burst(700, 0.028f, 0.014f, 0.5f);
                break;
            case 't' or 'd':
                Burst(3600, 0.026f, 0.012f, 0.35f);
                break;
            case 'k' or 'g' or 'q' or 'c':
                Burst(1700, 0.03f, 0.018f, 0.4f);
                break;
            case 's' or 'z' or 'x' or 'j':
                Burst(5200, 0, 0.07f, 0.16f);
                break;
            case 'f' or 'v' or 'h':
                Burst(2400, 0, 0.05f, 0.12f);
                break;
            case 'm' or 'n' or 'w':
                Hum('m', pitch);
                break;
            case 'l' or 'r':
                Hum('r', pitch);
                break;
        }
    }

    private void Burst(float frequency, float silence, float seconds, float level)
    {
        Rest(silence);
        var filter = new SweepFilter();
        filter.Set(frequency * MathF.Sqrt(speaker.Size), 1.2f);
        int length = Sound.Frames(seconds);
        for (int i = 0; i < length; i++)
        {
            filter.Push(mChance.Next());
            mSamples.Add(filter.Band * level * MathF.Sin(MathF.PI * (i + 1) / (length + 1)));
        }
    }

    private void Hum(char sound, float pitch)
    {
        int length = Sound.Frames(0.045f);
        for (int i = 0; i < length; i++)
            mSamples.Add(mMouth.Next(pitch, sound, sound, 0) * 0.5f * Math.Min(1, Math.Min(i, length - i) / 300f));
    }

    private void Rest(float seconds)
    {
        for (int i = Sound.Frames(seconds / speaker.Speed); i > 0; i--)
            mSamples.Add(0);
    }

    private void Thin(float[] voice)
    {
        var filter = new SweepFilter();
        filter.Set(speaker.High);
        for (int i = 0; i < voice.Length; i++)
        {
            filter.Push(voice[i]);
            voice[i] = filter.High;
        }
        Round(voice, 1.15f);
    }

    private void Transmit(float[] voice)
    {
        SweepFilter high = new(), low = new();
        high.Set(500, 1);
        low.Set(2600, 1);
        for (int i = 0; i < voice.Length; i++)
        {
            high.Push(MathF.Tanh(voice[i] * 5));
            low.Push(high.High + mChance.Next() * 0.02f);
            voice[i] = low.Low;
        }
        Round(voice, 2);
    }

    /// <summary>What a filter leaves is spikier, so quieter at the same peak: rounding the spikes makes up for it.</summary>
    private static void Round(float[] voice, float drive)
    {
        drive /= Math.Max(voice.Max(Math.Abs), 0.01f);
        for (int i = 0; i < voice.Length; i++)
            voice[i] = MathF.Tanh(voice[i] * drive);
    }
}
