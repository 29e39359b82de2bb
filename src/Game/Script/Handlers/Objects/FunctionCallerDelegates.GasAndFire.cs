/*
 * Forwards opening and closing to a LogicGasFountain and one question to a LogicFlameThrower, with
 * nothing stored here.
 */
namespace NightShift.Game;

// Commands for gas fountains and flame throwers.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.GasFountain)]
    public static void ForceOpen(LogicGasFountain target) => target.ForceOpen();

    [For(InGameType.GasFountain)]
    public static void ForceClose(LogicGasFountain target) => target.ForceClose();

    /// <summary>
    /// Answers yes or no for the given count; it does not return the number of flames.
    /// </summary>
    [For(InGameType.FlameThrower)]
    public static bool MaxFlamesIs(LogicFlameThrower target, int count) => target.MaxFlamesIs(count);
}
