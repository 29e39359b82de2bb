/*
 * Holds the developers' switches in three groups and hands them to the game through properties.
 * Some properties also ask for IsDebugging and read as off without it; others give the plain
 * value, so their defaults shape the normal game too. Debug mode exists twice, as the wish in
 * IsDebugging and as the applied state in isDebuggingInternalCheck. UpdateDebugMode compares the
 * two and activates or deactivates when they differ, so a switch set directly is caught up with at
 * its next call.
 */
using System.Collections;
using NightShift.Engine;

namespace NightShift.Game;

// What developers switch. Most of it counts only while IsDebugging is on.
public partial class GameManager
{
    public enum EPathfindHeuristicType { Manhattan, Diagonal, Euclidean, EuclideanSquare }

    public enum SmoothPathCheckAlgorithm { TileData, Raycasts, SphereCast }

    public enum EPartialPathMode { BFS, BRESENHAM, LAST_TILE }

    public enum EPlatform { Desktop, Android, IPhone }

    public class CDebugging
    {
        /// <summary>
        /// The properties read through these groups without a null test, so each must always hold
        /// an object.
        /// </summary>
        public CDebuggingGeneral DebuggingGeneral = new();
        public CDebuggingPhysics DebuggingPhysics = new();
        public CDebuggingPathfind DebuggingPathfind = new();
    }

    public class CDebuggingGeneral
    {
        public bool HasDMAItems;

        /// <summary>Without it most of the others count for nothing.</summary>
        public bool IsDebugging;
        /// <summary>
        /// Works without IsDebugging, as it has to: it allows the key that turns debug mode on.
        /// </summary>
        public bool AllowCheats;
        public bool ShowFPS;
        public bool ForceChallenge;

        /// <summary>Debug mode as it is now; it follows <see cref="IsDebugging"/>.</summary>
        public bool isDebuggingInternalCheck;
        public bool DebugDontCollapseWaits;
        public bool GodMode;
        /// <summary>
        /// The default has no effect on IsIphone until IsDebugging is on as well.
        /// </summary>
        public EPlatform DebuggingPlatform = EPlatform.IPhone;
        public bool DebugLuaInstructions;
        /// <summary>
        /// On by default and read without IsDebugging, so it holds in the normal game too.
        /// </summary>
        public bool HaltCutsceneOnError = true;
        public DeviceSize debuggingDeviceSize = DeviceSize.Large;

        /// <summary>Spoken to players who have not chosen yet.</summary>
        public Language DefaultLanguage = Language.Spanish;
        /// <summary>
        /// Outside debug mode the property answers 0, whatever stands here.
        /// </summary>
        public int InformationExposerPreCreatedNumberOfObjects = 5;
        public bool AutoSkipCutscenes;
        public bool DisableEventsMolestos;
        public bool ForceHardLevelsUnlockedAndTutorial;
    }

    /// <summary>
    /// Each of these has a property that also asks for IsDebugging, so a switch left on by mistake
    /// stays without effect for those who read the property.
    /// </summary>
    public class CDebuggingPhysics
    {
        public bool debugCollisions;
        public bool ignoreTriggers;
        public bool debugShowTilesPosition;
        public bool isDebuggingTilesInfo;
        public bool isDebuggingTilePos;
        public bool debugDrawAttackRanges;
        public bool debugDrawCharactersGraphics;
        public bool debugDrawAggroRanges;
        public bool debugDrawProjectileColliders;
        public bool debugPrintWalkOrderGroups;
    }

    /// <summary>
    /// These values steer the normal game: their properties pass them on without asking for
    /// IsDebugging, debugDrawSmoothPathfindChecks excepted. Changing a default here changes how
    /// paths are found for players too.
    /// </summary>
    public class CDebuggingPathfind
    {
        public EPathfindHeuristicType pathfindHeuristic = EPathfindHeuristicType.Manhattan;
        public float pathfind_g_score_weight = 1;
        public float pathfind_h_score_weight = 1;
        public SmoothPathCheckAlgorithm smoothPathCheckAlgorithm = SmoothPathCheckAlgorithm.TileData;
        public bool Pathfind_IgnoreDiagonalPaths;
        public bool Pathfind_DiagonalWallsBlockPaths = true;

        /// <summary>Cuts searched paths short. Off in the game: a path would end at its first step.</summary>
        public bool Pathfind_UseSmooth = true;
        public bool Pathfind_TakesCareOfPhysicsSize = true;
        public EPartialPathMode Pathfind_PartialPathMode = EPartialPathMode.BRESENHAM;
        public bool Pathfind_IncreaseLimitOnEnemiesUnreachable = true;
        public bool isDebuggingPathfind;
        public bool isDebuggingSmoothPathPos;
        public bool debugDrawPathfindTilesList;
        public bool debugPrintPathfindFrames;
        public bool debugDrawSmoothPathfindChecks;
    }

    public CDebugging Debugging = new();

    /// <summary>
    /// Made at the first activation and kept when debug mode goes off, so it is set up only once.
    /// </summary>
    private DebugConsole? mDebugConsole;

    /// <summary>
    /// The three shortcuts look the group up at each read, so replacing Debugging or one of its
    /// groups takes effect at once.
    /// </summary>
    private CDebuggingGeneral General => Debugging.DebuggingGeneral;
    private CDebuggingPhysics OfPhysics => Debugging.DebuggingPhysics;
    private CDebuggingPathfind OfPathfind => Debugging.DebuggingPathfind;

    public bool HasDMAItems => General.HasDMAItems;
    public bool IsDebugging => General.IsDebugging;
    public bool AllowCheats => General.AllowCheats;
    /// <summary>
    /// The same value as AllowCheats; UpdateDebugMode asks this one.
    /// </summary>
    public bool AreCheatsAllowed => General.AllowCheats;
    public bool ShowFPS => General.ShowFPS;
    public bool ForceChallenge => General.ForceChallenge;
    /// <summary>
    /// Can be written, unlike its neighbours, because activating and deactivating record here what
    /// has been applied.
    /// </summary>
    public bool IsDebuggingInternalCheck
    {
        get => General.isDebuggingInternalCheck;
        set => General.isDebuggingInternalCheck = value;
    }
    public bool DebugDontCollapseWaits => IsDebugging && General.DebugDontCollapseWaits;
    public EPlatform DebuggingPlatform => General.DebuggingPlatform;
    /// <summary>
    /// Tells of the platform chosen for debugging, not of the device the game runs on: with
    /// IsDebugging off it is false everywhere.
    /// </summary>
    public bool IsIphone => IsDebugging && DebuggingPlatform == EPlatform.IPhone;
    public bool DebugLuaInstructions => IsDebugging && General.DebugLuaInstructions;
    public bool HaltCutsceneOnError => General.HaltCutsceneOnError;
    public DeviceSize DebuggingDeviceSize => General.debuggingDeviceSize;
    /// <summary>
    /// Static, so it goes through mInstance, which must be set before the first call.
    /// </summary>
    public static Language GetDefaultLanguage() => mInstance.General.DefaultLanguage;
    public int InformationExposerPreCreatedNumberOfObjects =>
        IsDebugging ? General.InformationExposerPreCreatedNumberOfObjects : 0;
    public bool DisableEventsMolestos => General.DisableEventsMolestos;
    public bool ForceHardLevelsUnlockedAndTutorial => General.ForceHardLevelsUnlockedAndTutorial;

    public bool DebugCollisions => IsDebugging && OfPhysics.debugCollisions;
    public bool IgnoreTriggers => IsDebugging && OfPhysics.ignoreTriggers;
    public bool DebugShowTilesPosition => IsDebugging && OfPhysics.debugShowTilesPosition;
    public bool IsDebuggingTilesInfo => IsDebugging && OfPhysics.isDebuggingTilesInfo;
    public bool IsDebuggingTilePos => IsDebugging && OfPhysics.isDebuggingTilePos;
    public bool DebugDrawAttackRanges => IsDebugging && OfPhysics.debugDrawAttackRanges;
    public bool DebugDrawCharactersGraphics => IsDebugging && OfPhysics.debugDrawCharactersGraphics;
    public bool DebugDrawAggroRanges => IsDebugging && OfPhysics.debugDrawAggroRanges;
    public bool DebugDrawProjectileColliders => IsDebugging && OfPhysics.debugDrawProjectileColliders;
    public bool DebugPrintWalkOrderGroups => IsDebugging && OfPhysics.debugPrintWalkOrderGroups;

    public EPathfindHeuristicType PathfindHeuristic => OfPathfind.pathfindHeuristic;
    public float Pathfind_g_score_weight => OfPathfind.pathfind_g_score_weight;
    public float Pathfind_h_score_weight => OfPathfind.pathfind_h_score_weight;
    public SmoothPathCheckAlgorithm smoothPathCheckAlgorithm => OfPathfind.smoothPathCheckAlgorithm;
    public bool Pathfind_IgnoreDiagonalPaths => OfPathfind.Pathfind_IgnoreDiagonalPaths;
    public bool Pathfind_DiagonalWallsBlockPaths => OfPathfind.Pathfind_DiagonalWallsBlockPaths;
    public bool Pathfind_UseSmooth => OfPathfind.Pathfind_UseSmooth;
    public bool Pathfind_TakesCareOfPhysicsSize => OfPathfind.Pathfind_TakesCareOfPhysicsSize;
    public EPartialPathMode Pathfind_PartialPathMode => OfPathfind.Pathfind_PartialPathMode;
    public bool Pathfind_IncreaseLimitOnEnemiesUnreachable => OfPathfind.Pathfind_IncreaseLimitOnEnemiesUnreachable;
    public bool IsDebuggingPathfind => OfPathfind.isDebuggingPathfind;
    public bool IsDebuggingSmoothPathPos => OfPathfind.isDebuggingSmoothPathPos;
    public bool DebugDrawPathfindTilesList => OfPathfind.debugDrawPathfindTilesList;
    public bool DebugPrintPathfindFrames => OfPathfind.debugPrintPathfindFrames;
    /// <summary>
    /// The only pathfinding switch that needs IsDebugging as well.
    /// </summary>
    public bool DebugDrawSmoothPathfindChecks => IsDebugging && OfPathfind.debugDrawSmoothPathfindChecks;

    /// <summary>Debug mode on. The console on the screen is made the first time.</summary>
    public void ActivateDebugMode()
    {
        General.IsDebugging = true;
        // Both flags change together; if this one stayed off, UpdateDebugMode would activate again
        // at its next call.
        IsDebuggingInternalCheck = true;
        // Tested after the flags are set, so a second activation still counts although the console
        // is already there.
        if (mDebugConsole is not null)
            return;
        mDebugConsole = DebugConsole.GetInstance();
        mDebugConsole.Initialize();
    }

    public void DeactivateDebugMode()
    {
        General.IsDebugging = false;
        // Cleared along with the wish, or UpdateDebugMode would deactivate once more.
        IsDebuggingInternalCheck = false;
        // A name that is not in the world is passed over, so this also works where no test objects
        // were made.
        foreach (var name in (ReadOnlySpan<string>)["TestQuests", "TestPools"])
            World.Find(name)?.Destroy();
        foreach (var name in (ReadOnlySpan<string>)["HudDebugMode", "DebugModeIcon"])
        {
            if (mHudManager.GetHudElement(name) is not { } element)
                continue;
            // The HUD manager lets go of the element before it is destroyed; the other way round
            // it would be handed a destroyed one.
            mHudManager.DeactivateHudElement(element);
            DestroyGameObject(element);
        }
        StartRoutine(CoShowMessage());
    }

    public void ToggleDebugMode()
    {
        if (IsDebugging)
            DeactivateDebugMode();
        else
            ActivateDebugMode();
    }

    /// <summary>
    /// Writes to the log whether debug mode is on or off.
    /// </summary>
    public void DebugLog(string aText, bool aSkipDebugging = false) => Log.Info(aText);

    private static IEnumerator CoShowMessage()
    {
        // Ends the routine's first step, so the message is written only when the routine is
        // resumed.
        yield return null;
        Log.Info("::::::::::: DEACTIVATE DEBUG MODE :::::::::::::");
    }

    private void UpdateDebugMode()
    {
        // At most one change happens in a call, and the key goes first. If IsDebugging is set from
        // outside while the internal check is still false, the second branch activates; then both
        // are true and later calls do nothing.
        if (AreCheatsAllowed && Input.WasPressed(Key.RightAlt))
            ToggleDebugMode();
        else if (IsDebugging && !IsDebuggingInternalCheck)
            ActivateDebugMode();
        else if (!IsDebugging && IsDebuggingInternalCheck)
            DeactivateDebugMode();
    }
}
