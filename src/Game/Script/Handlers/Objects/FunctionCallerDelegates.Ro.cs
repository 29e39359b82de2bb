/*
 * Forwards orders and questions to Ro; those marked IgnoredByOthers pass silently over other
 * objects.
 */
namespace NightShift.Game;

// Commands for Ro.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Ro, IgnoredByOthers = true)]
    public static void Follow(LogicRo target, LogicInGame whom) => target.Follow(whom);

    [For(InGameType.Ro, IgnoredByOthers = true)]
    public static void Attack(LogicRo target, LogicInGame whom) => target.Attack(whom);

    [For(InGameType.Ro, IgnoredByOthers = true)]
    public static bool AttackDone(LogicRo target) => target.AttackDone();

    /// <summary>
    /// Carries no IgnoredByOthers, so addressing anything unfit is reported as a type error.
    /// </summary>
    [For(InGameType.Ro)]
    public static void Transform(LogicRo target) => target.PlayTransform();
}
