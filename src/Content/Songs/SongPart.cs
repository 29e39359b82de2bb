namespace NightShift.Content;

/// <summary>A stretch of a song: its chords, and for each player a text for every bar.</summary>
public sealed class SongPart(string name, int line)
{
    public string Name { get; } = name;
    public int Line { get; } = line;

    /// <summary>The chords of each bar, which share it evenly.</summary>
    public List<Chord[]> Bars { get; set; } = [];

    /// <summary>Fewer bars than the part has are played again from the first.</summary>
    public Dictionary<string, (string[] Bars, int Line)> Players { get; } = [];
}
