using System.Globalization;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The tuning values of content/XML/gameconstants.xml.</summary>
public class GameConstants
{
    private static GameConstants? mInstance;

    /// <summary>Degrees about x that turn screen directions into the floor's plane.</summary>
    public float IsometricRotation = -25.2285f;
    public int Default_number_of_directions;
    public Vector2 CameraSecurityDistanceToMargin;
    public float Gameplay_ReferenceVelocityMovement;
    public float Pathfind_TimeToRecalculate;
    public float Pathfind_TimeToCheckIfIntermediate;
    public int Pathfind_InitialNodesPoolLength;
    public int Pathfind_UpdateNodesPoolLength;
    public int Pathfind_MaxNodesCheckedPerFrame;
    public int Pathfind_MaxNodesOpenedPerSearch;
    public int Pathfind_NodesIncrementCountIfUnreachable;
    public int Pathfind_NodesIncrementTimesIfUnreachable;
    public float Pathfind_TimeToCheckRefollowTarget;
    public float Pathfind_DistanceToAssumeNearPersistentTarget;
    public float Pathfind_DistanceToRefollowTarget;
    public int Pathfind_UnreachableBFSMaxTilesCheckedPerFrame;
    public int Pathfind_LoopLimitToCalculateValidPosition;
    public float Pathfind_Formacion_ValueToReplanPath;

    public static GameConstants GetInstance() => mInstance ??= new GameConstants();

    /// <summary>Takes the values from the texts of the file. A constant that is missing or no number stays 0.</summary>
    public void InitilizeGameConstants(Dictionary<string, string> aGameConstants)
    {
        var missing = new List<string>();
        Default_number_of_directions = Whole("Default_number_of_directions");
        CameraSecurityDistanceToMargin = new Vector2(Number("CameraSecurityDistanceToMarginX"), Number("CameraSecurityDistanceToMarginY"));
        Gameplay_ReferenceVelocityMovement = Number("Gameplay_ReferenceVelocityMovement");
        Pathfind_TimeToRecalculate = Number("Pathfind_TimeToRecalculate");
        Pathfind_TimeToCheckIfIntermediate = Number("Pathfind_TimeToCheckIfReachable");
        Pathfind_InitialNodesPoolLength = Whole("Pathfind_InitialNodesPoolLength");
        Pathfind_UpdateNodesPoolLength = Whole("Pathfind_UpdateNodesPoolLength");
        Pathfind_MaxNodesCheckedPerFrame = Whole("Pathfind_MaxNodesCheckedPerFrame");
        Pathfind_MaxNodesOpenedPerSearch = Whole("Pathfind_MaxNodesOpenedPerSearch");
        Pathfind_NodesIncrementCountIfUnreachable = Whole("Pathfind_NodesIncrementCountIfUnreachable");
        Pathfind_NodesIncrementTimesIfUnreachable = Whole("Pathfind_NodesIncrementTimesIfUnreachable");
        Pathfind_TimeToCheckRefollowTarget = Number("Pathfind_TimeToCheckRefollowTarget");
        Pathfind_DistanceToAssumeNearPersistentTarget = Number("Pathfind_DistanceToAssumeNearPersistentTarget");
        Pathfind_DistanceToRefollowTarget = Number("Pathfind_DistanceToRefollowTarget");
        Pathfind_UnreachableBFSMaxTilesCheckedPerFrame = Whole("Pathfind_UnreachableBFSMaxTilesCheckedPerFrame");
        Pathfind_LoopLimitToCalculateValidPosition = Whole("Pathfind_LoopLimitToCalculateValidPosition");
        Pathfind_Formacion_ValueToReplanPath = Number("Pathfind_Formacion_ValueToReplanPath");
        if (missing.Count > 0)
            Log.Error($"[ GAMECONSTANTS ] : gameconstants.xml lacks a number for {string.Join(", ", missing)}");

        int Whole(string key) => (int)Read(key, NumberStyles.AllowLeadingSign);

        float Number(string key) => Read(key, NumberStyles.Float);

        float Read(string key, NumberStyles style)
        {
            if (float.TryParse(aGameConstants.GetValueOrDefault(key), style, CultureInfo.InvariantCulture, out var value))
                return value;
            missing.Add(key);
            return 0;
        }
    }
}
