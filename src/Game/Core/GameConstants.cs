using System.Numerics;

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
}
