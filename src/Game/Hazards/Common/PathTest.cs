using System.Numerics;

namespace NightShift.Game;

/// <summary>Asks the pathfinder whether a hazard can still reach its source. The answer may take some frames.</summary>
public static class PathTest
{
    public static void Start(LogicInGame hazard, Vector3 source, int obstacles)
    {
        // A request that is refused would leave the last answer standing.
        hazard.StopPathfind();
        hazard.SetPathfindLayerMask(obstacles);
        hazard.SearchPathfind(source);
    }

    /// <summary>True once, when the search is over.</summary>
    public static bool TryFinish(LogicInGame hazard, out bool isReachable)
    {
        isReachable = hazard.HasNonIntermediatePathfind();
        if (!isReachable && hazard.IsSearchingPathfind())
            return false;
        // A finished path would be planned anew for ever.
        hazard.StopPathfind();
        return true;
    }
}
