namespace NightShift.Game;

/// <summary>Which tiles an object counts as standing on.</summary>
public enum TileOccupyMode
{
    One,

    /// <summary>All that <see cref="LogicInGame.GetOccupiedTileList"/> names.</summary>
    Multiple,
}
