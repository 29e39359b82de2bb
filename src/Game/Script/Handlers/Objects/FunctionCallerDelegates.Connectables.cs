/*
 * Forwards power, remote, function and signal calls to a LogicConnectable, using ForConnectables
 * on each method instead of a list of kinds. Working on the common type lets one method serve
 * different devices, while the device itself decides what the call does. No state is kept here.
 */
namespace NightShift.Game;

// Commands for every device with power and signals.
public static partial class FunctionCallerDelegates
{
    [ForConnectables]
    public static bool IsPowered(LogicConnectable target) => target.IsPowered();

    [ForConnectables]
    public static void PowerOn(LogicConnectable target) => target.PowerOn();

    [ForConnectables]
    public static void PowerOff(LogicConnectable target) => target.PowerOff();

    [ForConnectables]
    public static void EnableRemote(LogicConnectable target) => target.EnableRemote();

    [ForConnectables]
    public static void DisableRemote(LogicConnectable target) => target.DisableRemote();

    [ForConnectables]
    public static void ActivateFunction(LogicConnectable target) => target.ActivateFunction();

    [ForConnectables]
    public static void DeactivateFunction(LogicConnectable target) => target.DeactivateFunction();

    [ForConnectables]
    public static bool IsFunctionActivated(LogicConnectable target) => target.IsFunctionActivated();

    /// <summary>
    /// Asks the device a question of its own rather than negating IsFunctionActivated, so do not
    /// replace one with the negation of the other without checking LogicConnectable.
    /// </summary>
    [ForConnectables]
    public static bool IsFunctionNotActivated(LogicConnectable target) => target.IsFunctionNotActivated();

    [ForConnectables]
    public static bool IsActivateSignalRecieved(LogicConnectable target) => target.IsActivateSignalRecieved();

    [ForConnectables]
    public static bool IsDeactivateSignalRecieved(LogicConnectable target) => target.IsDeactivateSignalRecieved();

    /// <summary>
    /// The duration is passed on unchecked, so zero or negative seconds are for the device to
    /// handle.
    /// </summary>
    [ForConnectables]
    public static void ActivateAndLock(LogicConnectable target, float seconds) => target.ActivateAndLock(seconds);
}
