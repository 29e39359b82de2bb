namespace NightShift.Content;

/// <summary>An instrument with its seat in the band.</summary>
public sealed record SongPlayer(string Name, Instrument Instrument)
{
    public float Volume { get; init; } = 0.5f;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Side { get; init; }

    /// <summary>How much of it the room gives back.</summary>
    public float Room { get; init; } = 0.2f;

    /// <summary>How much of it comes back as an echo in time.</summary>
    public float Echo { get; init; }

    /// <summary>The note that chords and numbered notes stay near to.</summary>
    public int Around { get; init; } = 60;

    /// <summary>Seconds from note to note of a chord.</summary>
    public float Strum { get; init; }
}
