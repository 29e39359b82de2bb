/*
 * Takes a position and an orientation, and does nothing with them.
 */
using System.Numerics;

namespace NightShift.Game;

public partial class LogicWaterSplash
{
    public static void CreateNewWaterSplashOnda(Vector3 aPosition, Orientation8 aOrientation) { }
}
