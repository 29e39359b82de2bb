namespace NightShift.Engine;

/// <summary>The one source of chance. With the same seed a level plays out the same again.</summary>
public static class Dice
{
    private static Random sRandom = new(1);

    public static void Seed(int seed) => sRandom = new Random(seed);

    /// <summary>From 0 to 1.</summary>
    public static float Value => sRandom.NextSingle();

    public static float Range(float least, float most) => least + (most - least) * sRandom.NextSingle();

    /// <summary>A whole number from <paramref name="least"/> up to, but not including, <paramref name="end"/>.</summary>
    public static int Range(int least, int end) => end <= least ? least : sRandom.Next(least, end);
}
