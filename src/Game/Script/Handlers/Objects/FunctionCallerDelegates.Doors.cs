/*
 * Forwards script calls to doors at three levels of type. Questions about opening and the waiting
 * sides take LogicDoorBase, so one method covers several door kinds; crashing, destruction and
 * smoke take LogicDoor; lights take LogicSystemDoor. ForceOpen and ForceClose exist once for
 * LogicDoor and once for LogicSystemDoor, and the parameter type picks between them. Most methods
 * are one call, but the combined waiting commands and LightsOff make two.
 */
namespace NightShift.Game;

// Commands for doors, energy doors and system doors.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// Calls IsClosedBase, not a method named IsClosed, and lists its three kinds outright instead
    /// of using ForDoors.
    /// </summary>
    [For(InGameType.Door, InGameType.SystemDoor, InGameType.EnergyDoor)]
    public static bool IsClosed(LogicDoorBase target) => target.IsClosedBase();

    [ForDoors]
    public static bool IsOpen(LogicDoorBase target) => target.IsOpen();

    [ForDoors]
    public static bool IsOpenOrOpening(LogicDoorBase target) => target.IsOpenOrOpening();

    [ForDoors]
    public static bool IsOpening(LogicDoorBase target) => target.IsOpening();

    [ForDoors]
    public static bool IsClosing(LogicDoorBase target) => target.IsClosing();

    [ForDoors]
    public static void RemoveFuraxBlocker(LogicDoorBase target) => target.RemoveFuraxBlocker();

    /// <summary>
    /// Left and down share one setting, as do right and up. SetCanWaitLeft and SetCanWaitDown
    /// therefore do exactly the same thing, and a script can use whichever word suits the way the
    /// door lies.
    /// </summary>
    [ForDoors]
    public static void SetCanWaitLeft(LogicDoorBase target) => target.SetCanWaitLeftDown();

    [ForDoors]
    public static void SetCanWaitDown(LogicDoorBase target) => target.SetCanWaitLeftDown();

    [ForDoors]
    public static void SetCanWaitRight(LogicDoorBase target) => target.SetCanWaitRightUp();

    [ForDoors]
    public static void SetCanWaitUp(LogicDoorBase target) => target.SetCanWaitRightUp();

    /// <summary>
    /// The ban is shared in the same way: forbidding left on a door also forbids down, since both
    /// names reach SetCannotWaitLeftDown.
    /// </summary>
    [ForDoors]
    public static void SetCannotWaitLeft(LogicDoorBase target) => target.SetCannotWaitLeftDown();

    [ForDoors]
    public static void SetCannotWaitDown(LogicDoorBase target) => target.SetCannotWaitLeftDown();

    [ForDoors]
    public static void SetCannotWaitRight(LogicDoorBase target) => target.SetCannotWaitRightUp();

    [ForDoors]
    public static void SetCannotWaitUp(LogicDoorBase target) => target.SetCannotWaitRightUp();

    [ForDoors]
    public static void SetCanWait(LogicDoorBase target)
    {
        // Two calls cover all four directions, because each one handles a pair.
        target.SetCanWaitLeftDown();
        target.SetCanWaitRightUp();
    }

    [ForDoors]
    public static void SetCannotWait(LogicDoorBase target)
    {
        // Both pairs have to be forbidden; with one call left out, that side would keep whatever
        // setting it had.
        target.SetCannotWaitLeftDown();
        target.SetCannotWaitRightUp();
    }

    /// <summary>
    /// Energy doors are included here and in ForceClose, but the LogicDoor commands further down
    /// are tagged for Door alone.
    /// </summary>
    [For(InGameType.Door, InGameType.EnergyDoor)]
    public static void ForceOpen(LogicDoor target) => target.ForceOpen();

    [For(InGameType.Door, InGameType.EnergyDoor)]
    public static void ForceClose(LogicDoor target) => target.ForceClose();

    [For(InGameType.Door)]
    public static bool IsWaitingForOpen(LogicDoor target) => target.IsWaitingForOpen();

    [For(InGameType.Door)]
    public static bool IsWaitingForClose(LogicDoor target) => target.IsWaitingForClose();

    [For(InGameType.Door)]
    public static bool IsWaiting(LogicDoor target) => target.IsWaiting();

    /// <summary>
    /// The time is passed on as given, with no lower limit applied here.
    /// </summary>
    [For(InGameType.Door)]
    public static void SetTimeToOpenOrClose(LogicDoor target, float seconds) => target.SetTimeToOpenOrClose(seconds);

    [For(InGameType.Door)]
    public static void Crash(LogicDoor target) => target.Crash();

    [For(InGameType.Door)]
    public static void ForceCrash(LogicDoor target) => target.ForceCrash();

    [For(InGameType.Door)]
    public static bool IsCrashed(LogicDoor target) => target.IsCrashed();

    [For(InGameType.Door)]
    public static void Destroy(LogicDoor target) => target.Destroy();

    /// <summary>
    /// Kept apart from Destroy, as ForceCrash is from Crash: each name calls its own LogicDoor
    /// method, so the two are not interchangeable.
    /// </summary>
    [For(InGameType.Door)]
    public static void ForceDestroy(LogicDoor target) => target.ForceDestroy();

    [For(InGameType.Door)]
    public static void ForceOpenVoidDestroy(LogicDoor target) => target.ForceOpenVoidDestroy();

    [For(InGameType.Door)]
    public static bool IsDestroyed(LogicDoor target) => target.IsDestroyed();

    /// <summary>
    /// A separate question from IsDestroyed, which asks about destruction without naming a cause.
    /// </summary>
    [For(InGameType.Door)]
    public static bool IsDestroyedByUltor(LogicDoor target) => target.IsDestroyedByUltor();

    [For(InGameType.Door)]
    public static void SetDestroyedHud(LogicDoor target) => target.SetDestroyedHud();

    [For(InGameType.Door)]
    public static void BlockDestruction(LogicDoor target) => target.BlockDestruction();

    [For(InGameType.Door)]
    public static void UnBlockDestruction(LogicDoor target) => target.UnBlockDestruction();

    [For(InGameType.Door)]
    public static void ShowSmoke(LogicDoor target) => target.ShowSmoke();

    [For(InGameType.Door)]
    public static void HideSmoke(LogicDoor target) => target.HideSmoke();

    /// <summary>
    /// System doors need their own overload because the method is called on LogicSystemDoor, not on
    /// LogicDoor.
    /// </summary>
    [For(InGameType.SystemDoor)]
    public static void ForceOpen(LogicSystemDoor target) => target.ForceOpen();

    [For(InGameType.SystemDoor)]
    public static void ForceClose(LogicSystemDoor target) => target.ForceClose();

    [For(InGameType.SystemDoor)]
    public static void LightsOn(LogicSystemDoor target) => target.LightsOn();

    [For(InGameType.SystemDoor)]
    public static void LightsOnPermanently(LogicSystemDoor target) => target.LightsOnPermanently();

    [For(InGameType.SystemDoor)]
    public static void LightsOff(LogicSystemDoor target)
    {
        // Ends the permanent mode first, so that LightsOff does not run while LightsOnPermanently
        // is still in force. One script command thus undoes both LightsOn and LightsOnPermanently.
        target.EndLightsOnPermanently();
        target.LightsOff();
    }
}
