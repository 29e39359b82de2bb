/*
 * Forwards script commands to the addressed LogicSagitta. Invulnerability and physics are each
 * switched by a pair of commands, so a script that uses one half has to call the other to undo it.
 */
namespace NightShift.Game;

// Commands for the creature with the shell.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Sagitta)]
    public static void MakeInvulnerableToShots(LogicSagitta target) => target.MakeInvulnerableToShots();

    [For(InGameType.Sagitta)]
    public static void EndMakeInvulnerableToShots(LogicSagitta target) => target.EndMakeInvulnerableToShots();

    [For(InGameType.Sagitta)]
    public static void DisablePhysics(LogicSagitta target) => target.DisablePhysics();

    [For(InGameType.Sagitta)]
    public static void EnablePhysics(LogicSagitta target) => target.EnablePhysics();

    [For(InGameType.Sagitta)]
    public static bool IsProtected(LogicSagitta target) => target.IsProtected();

    [For(InGameType.Sagitta)]
    public static bool IsReallyProtected(LogicSagitta target) => target.IsReallyProtected();

    /// <summary>
    /// Swarms answer a command of this name too; the class of the addressed object picks the
    /// method.
    /// </summary>
    [For(InGameType.Sagitta)]
    public static bool IsInIdle(LogicSagitta target) => target.IsInIdle();

    /// <summary>
    /// Asks the creature separately and does not negate IsInIdle.
    /// </summary>
    [For(InGameType.Sagitta)]
    public static bool IsNotInIdle(LogicSagitta target) => target.IsNotInIdle();

    [For(InGameType.Sagitta)]
    public static bool HasPathTo(LogicSagitta target, LogicInGame whom) => target.HasPathTo(whom);
}
