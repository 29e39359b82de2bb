/*
 * Translates in both directions between vectors, sector numbers and Orientation8, for 8, 12 or 16
 * sectors. Vectors become sectors by measuring the angle from up and comparing it with a table of
 * bounds; sectors become vectors by looking them up in tables built once by MakeDirections. The
 * tables describe one side or one quarter only, and the rest follows by mirroring, so bounds and
 * directions for the same count have to be changed together. An unsupported count is logged and
 * answered with 0, up or a zero vector.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Between sectors, directions and the eight facings. The sectors are not of equal width and the diagonals are flat:
/// that suits how characters are drawn.
/// </summary>
public partial class PhysicsOriented
{
    private const float DegreesPerRadian = 57.29578f;

    // Degrees from up at which the next sector begins, down one side.
    private static readonly float[] sBounds8 = [45, 75.964f, 104.036f, 135];
    /// <summary>
    /// Each table holds half as many bounds as there are sectors and mirrors itself around 90
    /// degrees. Each direction below has to fall within its own sector: (5, 4) lies at about 51
    /// degrees, between 30.964 and 64.435, so it is sector 1.
    /// </summary>
    private static readonly float[] sBounds12 = [30.964f, 64.435f, 81.8699f, 98.1301f, 115.565f, 149.036f];
    private static readonly float[] sBounds16 = [10, 56.31f, 69.444f, 82.875f, 97.125f, 110.556f, 123.69f, 170];

    private static readonly Vector2[] sDirections8 = MakeDirections((0, 1), (2, 1), (1, 0));
    private static readonly Vector2[] sDirections12 = MakeDirections((0, 1), (5, 4), (7, 2), (1, 0));
    private static readonly Vector2[] sDirections16 = MakeDirections((0, 1), (1, 1), (2, 1), (4, 1), (1, 0));

    /// <summary>
    /// Indexed by Orientation8. Every diagonal takes the flatter of the two sectors in its quarter,
    /// so 1 becomes 2, the direction (7, 2), and not 1, the steeper (5, 4).
    /// </summary>
    private static readonly int[] sSectorOf8In12 = [0, 2, 3, 4, 6, 8, 9, 10];

    public int GetOrientationByDirection(Vector2 aDirector) => GetOrientationByDirection(aDirector, mNumberOfDirections);

    public int GetOrientationByDirectionProfessorOstrakVersion(Vector2 aDirector) =>
        GetOrientationByDirectionProfessorOstrakVersion(aDirector, mNumberOfDirections);

    public Vector2 GetDirectionByOrientation(int aOrientation) => GetDirectionByOrientation(aOrientation, mNumberOfDirections);

    /// <summary>
    /// With 8 directions the value is passed on as it is; with 12 or 16, Default and anything above
    /// it become 0, which is up.
    /// </summary>
    public int GetOrientationFrom8(Orientation8 aOrientation)
    {
        switch (mNumberOfDirections)
        {
            case 8:
                return (int)aOrientation;
            case 12:
                return aOrientation < Orientation8.Default ? sSectorOf8In12[(int)aOrientation] : 0;
            case 16:
                // Every second sector of 16 has the same direction as one of the 8, so doubling is
                // enough: 3 becomes 6.
                return aOrientation < Orientation8.Default ? 2 * (int)aOrientation : 0;
            default:
                LogUnsupported(mNumberOfDirections);
                return 0;
        }
    }

    /// <summary>The sector of a direction; without one, right.</summary>
    public static int GetOrientationByDirection(Vector2 aDirector, int aNumberOfDirections)
    {
        var bounds = aNumberOfDirections switch { 8 => sBounds8, 12 => sBounds12, 16 => sBounds16, _ => null };
        if (bounds is null)
        {
            Log.Warning("[ PHYSISCSCHARACTER ] - Numero de direcciones no soportado!");
            return 0;
        }
        // A zero vector has Y = 0 and so measures 90 degrees, which ends in the sector for right.
        var angle = AngleFromUp(aDirector);
        var sector = 0;
        // An angle exactly on a bound belongs to the sector after it; past the last bound the
        // count is half the number of sectors, which is down.
        while (sector < bounds.Length && angle >= bounds[sector])
            sector++;
        // The angle is the same on both sides, so the left is counted back from the end: (-1, 0)
        // with 8 gives sector 2, then 8 - 2 = 6. The remainder turns 8 back into 0 for directions
        // just left of up.
        return aDirector.X >= 0 ? sector : (aNumberOfDirections - sector) % aNumberOfDirections;
    }

    /// <summary>The same, but with 16 sectors only up, right, down and left.</summary>
    public static int GetOrientationByDirectionProfessorOstrakVersion(Vector2 aDirector, int aNumberOfDirections)
    {
        if (aNumberOfDirections != 16)
            return GetOrientationByDirection(aDirector, aNumberOfDirections);
        // Quarters of equal width, unlike the tables: (-3, 1) lies about 72 degrees from up and
        // gives 12, left. Exactly 45 degrees already counts as sideways, and a zero vector again
        // gives right.
        return AngleFromUp(aDirector) switch
        {
            < 45 => 0,
            < 135 => aDirector.X < 0 ? 12 : 4,
            _ => 8,
        };
    }

    public static Vector2 GetDirectionByOrientation(int aOrientation, int aNumberOfDirections)
    {
        var directions = aNumberOfDirections switch { 8 => sDirections8, 12 => sDirections12, 16 => sDirections16, _ => null };
        // The cast makes a negative number huge, so one comparison rejects both ends of the range.
        if (directions is not null && (uint)aOrientation < (uint)directions.Length)
            return directions[aOrientation];
        Log.Warning(
            $"[ PHYSICS ORIENTED ] : ERROR! NumberOfDirections: {aNumberOfDirections}, Orientation: {aOrientation}");
        return Vector2.Zero;
    }

    public static Vector2 GetDirectionByOrientation8int(int aOrientation) =>
        (uint)aOrientation < (uint)sDirections8.Length ? sDirections8[aOrientation] : Vector2.Zero;

    /// <summary>
    /// Lands on the odd values, which are the diagonals: 0 becomes 1 and 3 becomes 7.
    /// </summary>
    public static Orientation8 Orientation4To8(Orientation4 aOrientation) => (Orientation8)(2 * (int)aOrientation + 1);

    /// <summary>An eighth of a turn on.</summary>
    public static Orientation8 GetNextOrientation(bool aLeft, Orientation8 aOrientation) =>
        aOrientation > Orientation8.UpLeft ? Orientation8.Down : (Orientation8)(((int)aOrientation + (aLeft ? 7 : 1)) % 8);

    public static bool IsDiagonalOrientation(Orientation8 aOrientation) => aOrientation
        is Orientation8.UpRight or Orientation8.DownRight or Orientation8.DownLeft or Orientation8.UpLeft;

    // With more than 8 sectors all between two main directions count as the diagonal.
    public static Orientation8 ToOrientation8(int aOrientation, int aNumberOfDirections)
    {
        if (aNumberOfDirections is not (8 or 12 or 16))
        {
            LogUnsupported(aNumberOfDirections);
            return Orientation8.Up;
        }
        if ((uint)aOrientation >= (uint)aNumberOfDirections)
            return Orientation8.Up;
        // With 12 sectors a quarter is 3 wide, so 5 is quadrant 1 with rest 2 and becomes 3, while
        // 6 has no rest and becomes 4.
        var (quadrant, rest) = Math.DivRem(aOrientation, aNumberOfDirections / 4);
        return (Orientation8)(2 * quadrant + (rest == 0 ? 0 : 1));
    }

    private static void LogUnsupported(int aNumberOfDirections) =>
        Log.Warning($"[ LogicInGame ] - Numero de direcciones no soportado: {aNumberOfDirections}");

    /// <summary>
    /// From 0 for up to 180 for down; the side is lost, so callers look at the sign of X.
    /// </summary>
    private static float AngleFromUp(Vector2 aDirector) => MathF.Acos(aDirector.NormalizedOrZero().Y) * DegreesPerRadian;

    /// <summary>From the directions of the upper right quarter, the others being their mirror images.</summary>
    private static Vector2[] MakeDirections(params (float X, float Y)[] aQuarter)
    {
        // The list holds both ends of the quarter, up and right, so it has one entry more than the
        // quarter has sectors.
        var quarter = aQuarter.Length - 1;
        var directions = new Vector2[4 * quarter];
        for (var i = 0; i < directions.Length; i++)
        {
            var isLeft = i > 2 * quarter;
            var fromUp = isLeft ? directions.Length - i : i;
            var isDown = fromUp > quarter;
            // Mirrors first left to right, then bottom to top. For i = 5 of 8, fromUp is 3, which
            // lies below right, so entry 4 - 3 = 1 is taken and (2, 1) becomes (-2, -1) before it
            // is normalized.
            var (x, y) = aQuarter[isDown ? 2 * quarter - fromUp : fromUp];
            directions[i] = Vector2.Normalize(new Vector2(isLeft ? -x : x, isDown ? -y : y));
        }
        return directions;
    }
}
