/*
 * Forwards script commands to switches, rotation switches and wheels. Most act on the addressed
 * object alone, but silencing goes through the game manager.
 */
namespace NightShift.Game;

// Commands for switches, rotation switches and wheels.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Switch)]
    public static bool IsConnectedA(LogicSwitch target) => target.IsConnectedA();

    [For(InGameType.Switch)]
    public static bool IsConnectedB(LogicSwitch target) => target.IsConnectedB();

    [For(InGameType.Switch)]
    public static bool IsConnectedC(LogicSwitch target) => target.IsConnectedC();

    [For(InGameType.RotationSwitch)]
    public static void SetToA(LogicRotationSwitch target) => target.SetToA();

    [For(InGameType.RotationSwitch)]
    public static void SetToB(LogicRotationSwitch target) => target.SetToB();

    [For(InGameType.RotationSwitch)]
    public static void SetToC(LogicRotationSwitch target) => target.SetToC();

    [For(InGameType.RotationSwitch)]
    public static void PauseSwitch(LogicRotationSwitch target) => target.PauseSwitch();

    [For(InGameType.RotationSwitch)]
    public static void ResumeSwitch(LogicRotationSwitch target) => target.ResumeSwitch();

    /// <summary>
    /// The target only serves to match the command to a rotation switch and is not passed on. The
    /// manager gets a single flag, so silencing is not tied to the switch that was addressed.
    /// </summary>
    [For(InGameType.RotationSwitch)]
    public static void SilenceSwitch(LogicRotationSwitch target) => mGameManager.SetRotationSwitchSilenced(true);

    /// <summary>
    /// Clears the same flag, whichever rotation switch was addressed when it was set.
    /// </summary>
    [For(InGameType.RotationSwitch)]
    public static void UnSilenceSwitch(LogicRotationSwitch target) => mGameManager.SetRotationSwitchSilenced(false);

    /// <summary>
    /// The value is argument 0 of the script line.
    /// </summary>
    [For(InGameType.Wheel)]
    public static void SetValue(LogicWheel target, int value) => target.SetValue(value);
}
