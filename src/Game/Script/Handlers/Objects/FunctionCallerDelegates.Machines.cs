/*
 * Forwards script calls to several unrelated machines, each with its own target type and For tag.
 * ForceOpen and ForceClose are repeated as overloads, so scripts use the same two words for a
 * shower, a sea gate, an infrared eye or a sensor, and the target type decides which method runs.
 * No state is kept here.
 */
namespace NightShift.Game;

// Commands for showers, sea gates, infrared eyes, sensors, the press button and grates.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Shower)]
    public static void ForceOpen(LogicShower target) => target.ForceOpen();

    [For(InGameType.Shower)]
    public static void ForceClose(LogicShower target) => target.ForceClose();

    [For(InGameType.SeaGate)]
    public static void ForceOpen(LogicSeaGate target) => target.ForceOpen();

    [For(InGameType.SeaGate)]
    public static void ForceClose(LogicSeaGate target) => target.ForceClose();

    [For(InGameType.Infrared)]
    public static void ForceOpen(LogicInfrared target) => target.ForceOpen();

    [For(InGameType.Infrared)]
    public static void ForceClose(LogicInfrared target) => target.ForceClose();

    /// <summary>
    /// A sensor has nothing to open, so the common words are mapped: ForceOpen means Connect and
    /// ForceClose means Disconnect.
    /// </summary>
    [For(InGameType.DetectorSensor)]
    public static void ForceOpen(LogicDetectorSwitchSensor target) => target.Connect();

    [For(InGameType.DetectorSensor)]
    public static void ForceClose(LogicDetectorSwitchSensor target) => target.Disconnect();

    /// <summary>
    /// Does the same as ForceOpen on a sensor, but under the sensor's own word and with
    /// IgnoredByOthers set.
    /// </summary>
    [For(InGameType.DetectorSensor, IgnoredByOthers = true)]
    public static void Connect(LogicDetectorSwitchSensor target) => target.Connect();

    [For(InGameType.DetectorSensor, IgnoredByOthers = true)]
    public static void Disconnect(LogicDetectorSwitchSensor target) => target.Disconnect();

    [For(InGameType.PressButton)]
    public static void CallHardLevelTutorialCutscene(LogicPressButton target) => target.CallHardLevelTutorialCutscene();

    /// <summary>
    /// Stays enabled as far as this class is concerned until DisableAmbush is called; Block and
    /// Unblock are a separate pair.
    /// </summary>
    [For(InGameType.Ventilation)]
    public static void EnableAmbush(LogicVentilation target) => target.EnableAmbush();

    [For(InGameType.Ventilation)]
    public static void DisableAmbush(LogicVentilation target) => target.DisableAmbush();

    [For(InGameType.Ventilation)]
    public static void Block(LogicVentilation target) => target.Block();

    [For(InGameType.Ventilation)]
    public static void Unblock(LogicVentilation target) => target.Unblock();

    /// <summary>
    /// Asks the ventilation about the other object, so the ventilation comes first and the possible
    /// occupant second.
    /// </summary>
    [For(InGameType.Ventilation)]
    public static bool IsInside(LogicVentilation target, LogicInGame other) => target.IsInside(other);
}
