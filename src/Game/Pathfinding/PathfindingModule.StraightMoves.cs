/*
 * Tells whether a mover can go in a straight line between two points. IsStraightMoveFree hands the
 * question to one of three checks, chosen by the game manager's smoothPathCheckAlgorithm. The tile
 * check asks the tile map; the ray and sphere checks ask the physics engine, and each keeps its
 * casts between MoveCharactersToAuxLayer and RestoreCharactersToPreviousLayers. An unlisted
 * setting answers false, so the move counts as blocked.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Whether a mover can go straight from one point to another, asked of the grid or of the colliders.</summary>
public sealed partial class PathfindingModule
{
    /// <summary>By the check the game is set to.</summary>
    public bool IsStraightMoveFree(
        Vector2 aFrom, Vector2 aTo, LogicInGame aLogic, List<LogicInGame>? aExclusions, int aLayerMask) =>
        mGameManager.smoothPathCheckAlgorithm switch
        {
            GameManager.SmoothPathCheckAlgorithm.TileData => SmoothPathChecksTilesData(aFrom, aTo, aLogic, aExclusions),
            GameManager.SmoothPathCheckAlgorithm.Raycasts =>
                SmoothPathChecksRayCasts(aFrom, aTo, aLogic, aExclusions, aLayerMask),
            GameManager.SmoothPathCheckAlgorithm.SphereCast =>
                SmoothPathChecksSphereCast(aFrom, aTo, aLogic, aExclusions, aLayerMask),
            _ => false,
        };

    /// <summary>All tiles of the line are walkable, and with the mover's size also those of a line on each side.</summary>
    public bool SmoothPathChecksTilesData(
        Vector2 aCurrentPosition, Vector2 aNextPosition, LogicInGame aLogic, List<LogicInGame>? aExclusions)
    {
        if (!mTileMapModule.FreePathCheck_Offset_Antialias(aCurrentPosition, aNextPosition, aLogic))
            return false;
        if (!mGameManager.Pathfind_TakesCareOfPhysicsSize)
            return true;
        // Each offset takes X from a diagonal orientation and Y from a straight one. Both ends get
        // the same offset, so the side lines stay parallel to the middle one.
        var lower = new Vector2(
            aLogic.GetFloorRelativeToFeetPosition(OrientationGraphics.DownLeft).X,
            aLogic.GetFloorRelativeToFeetPosition(OrientationGraphics.Down).Y);
        var upper = new Vector2(
            aLogic.GetFloorRelativeToFeetPosition(OrientationGraphics.UpRight).X,
            aLogic.GetFloorRelativeToFeetPosition(OrientationGraphics.Up).Y);
        return mTileMapModule.FreePathCheck_Offset_Antialias(aCurrentPosition + lower, aNextPosition + lower, aLogic)
            && mTileMapModule.FreePathCheck_Offset_Antialias(aCurrentPosition + upper, aNextPosition + upper, aLogic);
    }

    /// <summary>Rays along the middle and, with the mover's size, along both sides.</summary>
    public bool SmoothPathChecksRayCasts(
        Vector2 aCurrentPosition, Vector2 aNextPosition, LogicInGame aLogic, List<LogicInGame>? aExclusions, int aLayerMask)
    {
        MoveCharactersToAuxLayer(aLogic, aExclusions);
        // The result is kept instead of returned at once, because the layers must be restored
        // whether or not a ray hits.
        var isFree = IsRayFree(Vector2.Zero);
        if (mGameManager.Pathfind_TakesCareOfPhysicsSize)
        {
            var direction = (aNextPosition - aCurrentPosition).NormalizedOrZero();
            // Perpendicular to the move and one collider radius long: direction (1, 0) with radius
            // 0.5 gives (0, -0.5), and its negative (0, 0.5) serves the other side. When both
            // points coincide, the direction and the shift are zero.
            var side = new Vector2(direction.Y, -direction.X) * aLogic.GetColliderSphereRadius();
            isFree = isFree && IsRayFree(side) && IsRayFree(-side);
        }
        RestoreCharactersToPreviousLayers(aLogic, aExclusions);
        return isFree;

        bool IsRayFree(Vector2 aShift) => !Physics.CastLine(
            (aCurrentPosition + aShift).ToVector3(), (aNextPosition + aShift).ToVector3(), aLayerMask);
    }

    /// <summary>
    /// A single cast with the collider's radius covers the mover's width, so
    /// Pathfind_TakesCareOfPhysicsSize is not consulted here.
    /// </summary>
    public bool SmoothPathChecksSphereCast(
        Vector2 aCurrentPosition, Vector2 aNextPosition, LogicInGame aLogic, List<LogicInGame>? aExclusions, int aLayerMask)
    {
        MoveCharactersToAuxLayer(aLogic, aExclusions);
        var isFree = !Physics.CastSphere(
            aCurrentPosition.ToVector3(), aLogic.GetColliderSphereRadius(), (aNextPosition - aCurrentPosition).ToVector3(),
            Vector2.Distance(aCurrentPosition, aNextPosition), aLayerMask, out _);
        RestoreCharactersToPreviousLayers(aLogic, aExclusions);
        return isFree;
    }
}
