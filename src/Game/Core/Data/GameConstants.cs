/*
 * Holds the tuning numbers in one shared instance that starts with the defaults written at the
 * fields. InitilizeGameConstants then overwrites the fields in place, one by one, and logs a
 * single error naming those it could not read. Code that copied a value before that call keeps the
 * default.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The tuning values of content/XML/gameconstants.xml. What the file leaves out stays as it is here.</summary>
public class GameConstants
{
    private static GameConstants? mInstance;

    /// <summary>Degrees about x that turn screen directions into the floor's plane.</summary>
    public float IsometricRotation = -25.2285f;
    public int Default_number_of_directions = 8;
    /// <summary>
    /// Has no default here, so both parts are zero until the file supplies them.
    /// </summary>
    public Vector2 CameraSecurityDistanceToMargin;
    public float Gameplay_ReferenceVelocityMovement = 400;
    public float Pathfind_TimeToRecalculate = 0.5f;
    public float Pathfind_TimeToCheckIfIntermediate = 1;
    public int Pathfind_InitialNodesPoolLength = 1000;
    public int Pathfind_UpdateNodesPoolLength = 100;
    public int Pathfind_MaxNodesCheckedPerFrame = 200;
    public int Pathfind_MaxNodesOpenedPerSearch = 2000;
    public int Pathfind_NodesIncrementCountIfUnreachable = 500;
    public int Pathfind_NodesIncrementTimesIfUnreachable = 3;
    public float Pathfind_TimeToCheckRefollowTarget = 0.5f;
    public float Pathfind_DistanceToAssumeNearPersistentTarget = 166;
    public float Pathfind_DistanceToRefollowTarget = 332;
    public int Pathfind_UnreachableBFSMaxTilesCheckedPerFrame = 200;
    public int Pathfind_LoopLimitToCalculateValidPosition = 5;
    public float Pathfind_Formacion_ValueToReplanPath = 166;

    /// <summary>
    /// Created on first use, so it can be read before the file has been loaded.
    /// </summary>
    public static GameConstants GetInstance() => mInstance ??= new GameConstants();

    /// <summary>Takes the values from the texts of the file, by their names.</summary>
    public void InitilizeGameConstants(Dictionary<string, string> aGameConstants)
    {
        var missing = new List<string>();
        // Without a second argument the key is the field's own name as written here, so renaming
        // the field also changes the key looked up. A new field needs its own line.
        Take(ref Default_number_of_directions);
        // The key is spelled out because the argument's text would be
        // "CameraSecurityDistanceToMargin.X", with a dot.
        Take(ref CameraSecurityDistanceToMargin.X, "CameraSecurityDistanceToMarginX");
        Take(ref CameraSecurityDistanceToMargin.Y, "CameraSecurityDistanceToMarginY");
        Take(ref Gameplay_ReferenceVelocityMovement);
        Take(ref Pathfind_TimeToRecalculate);
        // Here the key differs from the field's name.
        Take(ref Pathfind_TimeToCheckIfIntermediate, "Pathfind_TimeToCheckIfReachable");
        Take(ref Pathfind_InitialNodesPoolLength);
        Take(ref Pathfind_UpdateNodesPoolLength);
        Take(ref Pathfind_MaxNodesCheckedPerFrame);
        Take(ref Pathfind_MaxNodesOpenedPerSearch);
        Take(ref Pathfind_NodesIncrementCountIfUnreachable);
        Take(ref Pathfind_NodesIncrementTimesIfUnreachable);
        Take(ref Pathfind_TimeToCheckRefollowTarget);
        Take(ref Pathfind_DistanceToAssumeNearPersistentTarget);
        Take(ref Pathfind_DistanceToRefollowTarget);
        Take(ref Pathfind_UnreachableBFSMaxTilesCheckedPerFrame);
        Take(ref Pathfind_LoopLimitToCalculateValidPosition);
        Take(ref Pathfind_Formacion_ValueToReplanPath);
        if (missing.Count > 0)
            Log.Error($"[ GAMECONSTANTS ] : gameconstants.xml lacks a number for {string.Join(", ", missing)}");

        void Take<T>(ref T field, [CallerArgumentExpression(nameof(field))] string name = "") where T : struct, INumber<T>
        {
            // An absent key yields null, which fails to parse just like malformed text: the field
            // keeps its value and the name is reported. The invariant culture reads "0.5" alike on
            // every system; for an int field "0.5" fails, while "8" gives 8.
            if (T.TryParse(aGameConstants.GetValueOrDefault(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
                field = value;
            else
                missing.Add(name);
        }
    }
}
