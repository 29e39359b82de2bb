/*
 * Keeps the shared list and pool of splashes and takes requests for three kinds; the calls do
 * nothing and return nothing, so LeaveTraceOfStream has no result to check.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>A splash.</summary>
[Placeholder]
public partial class LogicWaterSplash : LogicInGame
{
    public static readonly List<LogicWaterSplash> sWaterSplashInstances = [];
    public static ObjectPool? sWaterSplashPool;

    public static void CreateNewWaterSplashNormalLittle(Vector3 aPosition, Orientation8 aOrientation) { }

    public static void CreateNewWaterSplashOla(Vector3 aPosition, Orientation8 aOrientation, bool aIsIn, float aSpeed) { }

    public static void CreateWaterSplashDie(LogicInGame aKiller, LogicInGame aVictim, bool aDontKill) { }
}
