namespace NightShift.Game;

/// <summary>Something that may hang on a wall or stand about.</summary>
/// <param name="Picture">Name in the drawing.</param>
/// <param name="Themes">Rooms it fits.</param>
/// <param name="Weight">How often it is taken, compared with the others.</param>
/// <param name="Width">Tiles of wall it needs side by side.</param>
public sealed record DecorPiece(string Picture, ShipTheme[] Themes, int Weight, int Width = 1);
