namespace NightShift.Game;

/// <summary>Something that may hang on a wall or stand about.</summary>
/// <param name="Picture">Name in the drawing, or that of a landmark.</param>
/// <param name="Themes">Rooms it fits.</param>
/// <param name="Weight">How often it is taken, compared with the others.</param>
/// <param name="Width">Tiles it needs side by side.</param>
/// <param name="Glows">The shade does not darken it.</param>
/// <param name="LooksLikeDevice">It keeps away from real ones.</param>
public sealed record DecorPiece(
    string Picture, ShipTheme[] Themes, int Weight, int Width = 1, bool Glows = false, bool LooksLikeDevice = false)
{
    /// <summary>Rooms with little decor of their own borrow that of a plainer kind.</summary>
    public bool Fits(ShipTheme theme) => Themes.Contains(theme) || theme switch
    {
        ShipTheme.Laundry => Themes.Contains(ShipTheme.Wet),
        ShipTheme.Kitchen or ShipTheme.Post or ShipTheme.Shaft => Themes.Contains(ShipTheme.Corridor),
        _ => false,
    };
}
