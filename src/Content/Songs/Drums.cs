/*
 * Makes each drum stroke from decaying sines, filtered noise or both, always in one channel. The
 * players in the table either hand Beat a formula over time, or go through Noise, which feeds
 * random samples into a filter and itself calls Beat. SongScore turns to this table when Band has
 * no instrument of that name.
 */
namespace NightShift.Content;

/// <summary>A small, quiet drum kit: brushes and wood rather than sticks and brass.</summary>
public static class Drums
{
    /// <summary>
    /// The held length is ignored; each drum has its own. Only block, tom and drop follow the note.
    /// The kick falls because its angle gets a part that dies away: it starts near 47 + 2.1 / 0.028
    /// = 122 Hz and sinks to 47. The drop rises instead, to 1.64 times its note at 0.2 s. The clap
    /// is three bursts 0.011 s apart, then a longer tail from 0.033 s.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Instrument> Players = new Dictionary<string, Instrument>
    {
        ["kick"] = (_, _, strength) => Beat(0.32f, (t, _) =>
            MathF.Sin(MathF.Tau * (47 * t + 2.1f * (1 - MathF.Exp(-t / 0.028f)))) * MathF.Exp(-t / 0.1f) * 0.95f),
        ["snare"] = (_, _, strength) => Noise("snare", 0.22f, 1700, 0.9f, (t, noise) =>
            noise.Band * MathF.Exp(-t / 0.05f) * (0.7f + 0.3f * strength)
            + MathF.Sin(MathF.Tau * 185 * t) * MathF.Exp(-t / 0.035f) * 0.35f),
        ["brush"] = (_, _, _) => Noise("brush", 0.26f, 2600, 0.8f, (t, noise) =>
            noise.Band * Math.Min(1, t / 0.03f) * MathF.Exp(-t / 0.07f) * 0.5f),
        ["hat"] = (_, _, _) => Noise("hat", 0.09f, 6800, 0.8f, (t, noise) => noise.High * MathF.Exp(-t / 0.016f) * 0.32f),
        ["openhat"] = (_, _, _) => Noise("openhat", 0.4f, 6400, 0.8f, (t, noise) => noise.High * MathF.Exp(-t / 0.1f) * 0.26f),
        ["shaker"] = (_, _, _) => Noise("shaker", 0.12f, 5200, 1.2f, (t, noise) =>
            noise.Band * Math.Min(1, t / 0.02f) * MathF.Exp(-t / 0.025f) * 0.5f),
        ["ride"] = (_, _, strength) => Noise("ride", 0.9f, 5600, 2, (t, noise) =>
            (noise.Band * 0.16f + MathF.Sin(MathF.Tau * 3170 * t) * 0.05f + MathF.Sin(MathF.Tau * 4490 * t) * 0.04f)
            * (0.35f * MathF.Exp(-t / 0.35f) + strength * MathF.Exp(-t / 0.03f))),
        ["crash"] = (_, _, _) => Noise("crash", 1.8f, 3800, 0.6f, (t, noise) => noise.High * MathF.Exp(-t / 0.45f) * 0.3f),
        ["rim"] = (_, _, _) => Beat(0.08f, (t, _) =>
            (MathF.Sin(MathF.Tau * 1720 * t) + 0.6f * MathF.Sin(MathF.Tau * 2630 * t)) * MathF.Exp(-t / 0.009f) * 0.42f),
        ["block"] = (note, _, _) => Beat(0.16f, (t, _) =>
            MathF.Sin(MathF.Tau * Pitch.Frequency(note) * t) * MathF.Exp(-t / 0.022f) * 0.6f),
        ["tom"] = (note, _, strength) => Beat(0.6f, (t, _) =>
            MathF.Sin(MathF.Tau * (Pitch.Frequency(note) * t + 0.9f * (1 - MathF.Exp(-t / 0.03f)))) * MathF.Exp(-t / 0.16f) * 0.85f),
        ["clap"] = (_, _, _) => Noise("clap", 0.24f, 1300, 1.4f, (t, noise) =>
            noise.Band * (MathF.Exp(-t % 0.011f / 0.004f) * (t < 0.033f ? 1 : 0) + (t >= 0.033f ? MathF.Exp(-(t - 0.033f) / 0.045f) : 0)) * 0.8f),
        ["drop"] = (note, _, _) => Beat(0.2f, (t, _) =>
            MathF.Sin(MathF.Tau * Pitch.Frequency(note) * t * (1 + 1.6f * t)) * Math.Min(1, t / 0.004f) * MathF.Exp(-t / 0.035f) * 0.5f),
    };

    /// <summary>
    /// The last 200 frames fade to nearly nothing, so that a stroke which still sounds at its end
    /// does not click.
    /// </summary>
    private static Sound Beat(float seconds, Func<float, int, float> sample)
    {
        var sound = new Sound(1, Sound.Frames(seconds));
        for (int i = 0; i < sound.Length; i++)
            sound.Channels[0][i] = sample((float)i / Sound.Rate, i) * Math.Min(1, (sound.Length - i) / 200f);
        return sound;
    }

    /// <summary>
    /// The name is only the seed of the noise. The filter moves on one step before sample reads it,
    /// so Beat's single call for each frame in order matters here.
    /// </summary>
    private static Sound Noise(string name, float seconds, float frequency, float sharp, Func<float, SweepFilter, float> sample)
    {
        var chance = new Chance(name);
        var filter = new SweepFilter();
        filter.Set(frequency, sharp);
        return Beat(seconds, (t, _) =>
        {
            filter.Push(chance.Next());
            return sample(t, filter);
        });
    }
}
