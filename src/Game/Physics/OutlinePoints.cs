/*
 * Gives signs that a caller multiplies by its reach on each axis: UpLeft with a reach of (2, 1)
 * becomes (-2, 1). Center and undefined values give (0, 0), the middle.
 */
namespace NightShift.Game;

public static class OutlinePoints
{
    /// <summary>From the middle towards that point: -1, 0 or 1 on each axis.</summary>
    public static (int X, int Y) Signs(this OrientationGraphics point) => point switch
    {
        OrientationGraphics.Up => (0, 1),
        OrientationGraphics.Down => (0, -1),
        OrientationGraphics.Left => (-1, 0),
        OrientationGraphics.Right => (1, 0),
        OrientationGraphics.UpLeft => (-1, 1),
        OrientationGraphics.UpRight => (1, 1),
        OrientationGraphics.DownLeft => (-1, -1),
        OrientationGraphics.DownRight => (1, -1),
        _ => (0, 0),
    };
}
