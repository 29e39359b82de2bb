namespace NightShift.Content;

/// <summary>A throat and a mouth: a buzz or a breath shaped by the vowel that the mouth forms.</summary>
public sealed class Mouth(Chance chance)
{
    // Where the mouth resonates for each vowel, in Hertz, and how loud the second and third resonance are.
    private static readonly Dictionary<char, (float First, float Second, float Third, float Level2, float Level3)> sVowels = new()
    {
        ['a'] = (780, 1250, 2550, 0.55f, 0.22f),
        ['e'] = (480, 1850, 2550, 0.45f, 0.28f),
        ['i'] = (300, 2250, 3000, 0.40f, 0.30f),
        ['o'] = (480, 880, 2450, 0.50f, 0.12f),
        ['u'] = (320, 720, 2250, 0.35f, 0.08f),
        ['m'] = (260, 1000, 2200, 0.08f, 0.03f),
        ['r'] = (420, 1150, 1600, 0.50f, 0.35f),
    };

    private SweepFilter mFirst, mSecond, mThird;
    private float mLevel2, mLevel3;
    private float mPhase;
    private float mWander;
    private int mSinceSet;

    /// <summary>Below 1 a big creature, above 1 a small one.</summary>
    public float Size { get; set; } = 1;

    /// <summary>0 sings, 1 growls.</summary>
    public float Roughness { get; set; }

    /// <summary>0 is all voice, 1 a whisper.</summary>
    public float Breath { get; set; } = 0.05f;

    public static bool IsVowel(char sound) => sVowels.ContainsKey(sound);

    /// <summary>One sample of the mouth on its way from one vowel to another.</summary>
    public float Next(float pitch, char from, char to, float part)
    {
        if (mSinceSet-- == 0)
        {
            mSinceSet = 16;
            Shape(sVowels[from], sVowels[to], part);
        }
        mWander += (chance.Next() - mWander) * 0.002f;
        mPhase += pitch * (1 + mWander * (0.4f + Roughness * 4)) / Sound.Rate;
        if (mPhase >= 2)
            mPhase -= 2;
        // The throat opens slowly and snaps shut; a rough one skips every other beat.
        float beat = mPhase % 1;
        float open = beat < 0.6f ? MathF.Sin(MathF.PI * beat / 0.6f) : 0;
        float buzz = open * open * (beat < 0.42f ? 1 : 1.6f) - 0.33f;
        if (mPhase >= 1)
            buzz *= 1 - Roughness * 0.75f;
        float source = buzz * (1 - Breath) + chance.Next() * Breath * (0.3f + open);
        mFirst.Push(source);
        mSecond.Push(source);
        mThird.Push(source);
        return mFirst.Band + mSecond.Band * mLevel2 + mThird.Band * mLevel3 + mFirst.Low * 0.12f;
    }

    private void Shape(
        (float First, float Second, float Third, float Level2, float Level3) from,
        (float First, float Second, float Third, float Level2, float Level3) to, float part)
    {
        mFirst.Set((from.First + (to.First - from.First) * part) * Size, 7);
        mSecond.Set((from.Second + (to.Second - from.Second) * part) * Size, 10);
        mThird.Set((from.Third + (to.Third - from.Third) * part) * Size, 12);
        mLevel2 = from.Level2 + (to.Level2 - from.Level2) * part;
        mLevel3 = from.Level3 + (to.Level3 - from.Level3) * part;
    }
}
