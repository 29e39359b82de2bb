/*
 * Passes commands and questions to the LogicInGame given as target, whose class supplies the
 * behaviour. Disable, Enable and the two Reiniciar commands first check IsAboutToRestartLevel and
 * are dropped when it is true. Movement is started by one call, such as WalkToPosition or
 * SearchPathfind, and followed by polling HasFinishedWalk or HasFinishedPathfind. Targets are used
 * without a null test, so a script must name an existing object.
 */
using System.Numerics;

namespace NightShift.Game;

// Commands for any object of the level: its class decides what comes of them.
public static partial class FunctionCallerDelegates
{
    public static void Disable(LogicInGame target)
    {
        // An object about to restart the level keeps its state; the command is lost, not carried
        // out later. Enable follows the same rule.
        if (!target.IsAboutToRestartLevel)
            target.Disable();
    }

    public static void Enable(LogicInGame target)
    {
        if (!target.IsAboutToRestartLevel)
            target.Enable();
    }

    public static void Unpause(LogicInGame target) => target.Unpause();

    public static bool IsEnabled(LogicInGame target) => target.IsEnabled();

    public static void KillMe(LogicInGame target) => target.KillMe();

    public static bool IsDead(LogicInGame target) => target.IsDead();

    /// <summary>
    /// Derived from IsDead and not from a state of its own, so the two cannot disagree for an
    /// unchanged object.
    /// </summary>
    public static bool IsAlive(LogicInGame target) => !target.IsDead();

    public static Vector3 GetPosition(LogicInGame target) => target.GetPosition();

    /// <summary>
    /// Gives the same point as GetPosition, with no separate position for the graphics.
    /// </summary>
    public static Vector3 GetGraphicsWorldPosition(LogicInGame target) => target.GetPosition();

    /// <summary>
    /// Compares straight-line distances over all three axes, ignoring walls and paths. From (0, 0,
    /// 0), a first object at (3, 4, 0) is 5 away and a second at (0, 0, 6) is 6 away, so the answer
    /// is true. Equal distances give false.
    /// </summary>
    public static bool IsNearer(LogicInGame target, LogicInGame one, LogicInGame other) =>
        Vector3.Distance(target.GetPosition(), one.GetPosition()) < Vector3.Distance(target.GetPosition(), other.GetPosition());

    /// <summary>
    /// Skipped when the target is about to restart the level, so that this does not interfere with
    /// the restart. ReiniciarSaveNewPosition has the same guard but calls a separate method that
    /// also deals with the saved position.
    /// </summary>
    public static void Reiniciar(LogicInGame target, LogicInGame place)
    {
        if (!target.IsAboutToRestartLevel)
            target.Reiniciar(place);
    }

    public static void ReiniciarSaveNewPosition(LogicInGame target, LogicInGame place)
    {
        if (!target.IsAboutToRestartLevel)
            target.ReiniciarSaveNewPosition(place);
    }

    public static void SetLookAtRotation(LogicInGame target, Vector3 point) => target.SetLookAtRotation(point);

    public static void SaveInitialOrientation(LogicInGame target) => target.SaveInitialOrientation();

    public static void ForceLookAtRight(LogicInGame target) => target.ForceLookAtRight();

    public static void ForceLookAtLeft(LogicInGame target) => target.ForceLookAtLeft();

    public static void ForceLookAtUp(LogicInGame target) => target.ForceLookAtUp();

    public static void ForceLookAtDown(LogicInGame target) => target.ForceLookAtDown();

    public static void SetLookAtRight(LogicInGame target) => target.SetLookAtRight();

    public static void SetLookAtLeft(LogicInGame target) => target.SetLookAtLeft();

    public static void SetLookAtUp(LogicInGame target) => target.SetLookAtUp();

    public static void SetLookAtDown(LogicInGame target) => target.SetLookAtDown();

    public static bool IsLookingAtRight(LogicInGame target) => target.IsLookingAtRight();

    public static bool IsLookingAtLeft(LogicInGame target) => target.IsLookingAtLeft();

    public static bool IsLookingAtUp(LogicInGame target) => target.IsLookingAtUp();

    public static bool IsLookingAtDown(LogicInGame target) => target.IsLookingAtDown();

    /// <summary>
    /// Concerns the direction after a walk, so it belongs with a walk command, unlike SetLookAtUp,
    /// which takes no account of walking. The three commands that follow do the same for the other
    /// directions.
    /// </summary>
    public static void LookAtUpWhenFinishedWalk(LogicInGame target) => target.LookAtUpWhenFinishedWalk();

    public static void LookAtDownWhenFinishedWalk(LogicInGame target) => target.LookAtDownWhenFinishedWalk();

    public static void LookAtLeftWhenFinishedWalk(LogicInGame target) => target.LookAtLeftWhenFinishedWalk();

    public static void LookAtRightWhenFinishedWalk(LogicInGame target) => target.LookAtRightWhenFinishedWalk();

    public static void WalkToPosition(LogicInGame target, LogicInGame place) => target.WalkToPosition(place);

    /// <summary>
    /// Accepts an object or a bare point in one parameter, and the object wins if there is one.
    /// </summary>
    public static void SearchPathfind(LogicInGame target, VarInfo place)
    {
        // The pattern only rules out a bare null reference; the second test also runs any !=
        // operator the type defines. An object that either test counts as null falls through to
        // the Vector3 value.
        if (place.LogicInGameValue is { } other && other != null)
            target.SearchPathfind(other);
        else
            target.SearchPathfind(place.Vector3Value);
    }

    public static void StopAtNextTile(LogicInGame target) => target.StopAtNextTile();

    /// <summary>
    /// Asks about the path, where HasFinishedWalk asks about the walk; they are separate calls, so
    /// poll the one that fits the command given.
    /// </summary>
    public static bool HasFinishedPathfind(LogicInGame target) => target.HasFinishedPathfind();

    public static bool HasFinishedWalk(LogicInGame target) => target.HasFinishedWalk();

    /// <summary>
    /// True while the target has a path according to HasPathfind. It does not start a search.
    /// </summary>
    public static bool TeCami(LogicInGame target) => target.HasPathfind();

    public static void TempDisableHudElements(LogicInGame target) => target.TempDisableHudElements();

    public static void EndTempDisableHudElements(LogicInGame target) => target.EndTempDisableHudElements();

    public static bool IsInsideVoid(LogicInGame target) => target.IsInsideVoid();

    public static bool IsInsideGas(LogicInGame target) => target.IsInsideGas();

    /// <summary>
    /// Stays with the target until UnBlockMovement is called for the same object, so a script
    /// should keep the two together.
    /// </summary>
    public static void BlockMovement(LogicInGame target) => target.BlockMovement();

    public static void UnBlockMovement(LogicInGame target) => target.UnBlockMovement();

    public static void SetAutonomous(LogicInGame target, bool autonomous) => target.SetAutonomous(autonomous);

    public static bool IsInsideWaterTongue(LogicInGame target) => target.IsInsideWaterTongue();

    public static void SetParent(LogicInGame target, LogicInGame carrier) => target.SetParent(carrier);
}
