/*
 * Forwards script commands to the addressed hunter, to ask about its smelling or to impose a
 * behaviour.
 */
namespace NightShift.Game;

// Commands for the hunter that smells.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Ultor)]
    public static bool IsSmelling(LogicUltor target) => target.IsSmelling();

    [For(InGameType.Ultor)]
    public static bool IsSmellingOrChasing(LogicUltor target) => target.IsSmellingOrChasing();

    [For(InGameType.Ultor)]
    public static void ForceSmell(LogicUltor target, LogicInGame whom) => target.ForceSmell(whom);

    /// <summary>
    /// Calls SetGuardMode; only the command's name says Force.
    /// </summary>
    [For(InGameType.Ultor)]
    public static void ForceGuardMode(LogicUltor target) => target.SetGuardMode();
}
