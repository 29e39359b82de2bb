namespace NightShift.Game;

public enum WaterTileOptions
{
    None,
    CanBeFlooded,

    /// <summary>In a vertical corridor: each half floods from the tile beside it.</summary>
    PasilloVerticalFlooded,
}
