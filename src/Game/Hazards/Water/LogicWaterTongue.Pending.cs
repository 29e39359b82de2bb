/*
 * Answers a request for a stream with null, so callers must check the result.
 */
using System.Numerics;

namespace NightShift.Game;

public partial class LogicWaterTongue
{
    public static LogicWaterTongue? CreateNewWaterTongue(
        Vector3 aPosition, Orientation8 aStartOrientation, bool aIsStartWaterTongue, Tile t, bool aIsSeaGateTongue) => null;
}
