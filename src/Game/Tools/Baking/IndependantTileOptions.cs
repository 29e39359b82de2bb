namespace NightShift.Game;

/// <summary>Which part of a cell.</summary>
public enum IndependantTileOptions
{
    Full,
    Left,
    Right,
}
