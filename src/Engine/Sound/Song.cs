namespace NightShift.Engine;

/// <summary>Music that plays its beginning once and then repeats the rest for ever.</summary>
public sealed class Song(AudioClip clip, int loopStart, int loopEnd)
{
    public AudioClip Clip { get; } = clip;

    /// <summary>Frames of the clip between which it repeats.</summary>
    public int LoopStart { get; } = loopStart;
    public int LoopEnd { get; } = loopEnd;

    public float Volume { get; set; } = 1;

    /// <summary>The song of that path below the built content; none when there is no such song.</summary>
    public static Song? Load(string path) =>
        Resources.Exists(path + ".song") ? Read(Resources.PathOf(path + ".song")) : null;

    /// <summary>Reads the few lines that stand beside a song's sound file: file, loopStart, loopEnd.</summary>
    public static Song Read(string path)
    {
        var values = File.ReadLines(path)
            .Select(line => line.Split('=', 2, StringSplitOptions.TrimEntries))
            .Where(parts => parts.Length == 2)
            .ToDictionary(parts => parts[0], parts => parts[1]);
        var file = Path.Combine(Path.GetDirectoryName(path)!, Path.GetFileName(values["file"]));
        return new Song(new AudioClip(file) { IsStreamed = true }, int.Parse(values["loopStart"]), int.Parse(values["loopEnd"]));
    }
}
