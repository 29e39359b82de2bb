/*
 * Answers script questions about triggers and nodes; activated and deactivated are asked
 * separately, neither being derived from the other.
 */
namespace NightShift.Game;

// Commands for triggers and nodes.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Trigger)]
    public static bool IsActivated(LogicTrigger target) => target.IsActivated();

    [For(InGameType.Trigger)]
    public static bool IsDeactivated(LogicTrigger target) => target.IsDeactivated();

    [For(InGameType.Node)]
    public static bool IsVoid(Node target) => target.IsVoid();
}
