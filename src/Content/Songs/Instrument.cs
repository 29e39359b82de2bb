namespace NightShift.Content;

/// <summary>Plays one note: its height, how long it is held and how hard it is struck, from 0 to 1.</summary>
public delegate Sound Instrument(int note, float seconds, float strength);
