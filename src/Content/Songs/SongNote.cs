namespace NightShift.Content;

/// <summary>One note to be played, placed by frames from the start of the song.</summary>
public readonly record struct SongNote(SongPlayer Player, int Start, int Note, float Seconds, float Strength);
