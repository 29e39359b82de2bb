/*
 * Passes script calls straight to a LogicBestiola, returning its bool answers unchanged and
 * keeping no state here.
 */
namespace NightShift.Game;

// Commands for the creature with the tongue.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Bestiola)]
    public static void ExcludeEscapeTile(LogicBestiola target, LogicInGame position) => target.ExcludeEscapeTile(position);

    /// <summary>
    /// IsFollowing also exists for LogicFulgidus, so the type of the first parameter decides which
    /// overload a call gets.
    /// </summary>
    [For(InGameType.Bestiola)]
    public static bool IsFollowing(LogicBestiola target, LogicInGame other) => target.IsFollowing(other);

    [For(InGameType.Bestiola)]
    public static bool IsChaseOrJumpState(LogicBestiola target) => target.IsChaseOrJumpState();

    [For(InGameType.Bestiola)]
    public static void ForceTransformLineup(LogicBestiola target) => target.ForceTransformLineup();
}
