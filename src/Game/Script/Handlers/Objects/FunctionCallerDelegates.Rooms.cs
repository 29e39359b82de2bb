/*
 * Lets scripts ask a room about its trap and tiles and override the trap's state. Whether the trap
 * is allowed and whether it is active are set by separate pairs of commands.
 */
namespace NightShift.Game;

// Commands for rooms that can hold a tongue creature's trap.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// The room is asked for active or deactivating; the command's name says attack instead.
    /// </summary>
    [For(InGameType.Room)]
    public static bool IsTrapActiveOrAttack(LogicRoom target) => target.IsTrapActiveOrDesactivating();

    [For(InGameType.Room)]
    public static bool IsTrapActive(LogicRoom target) => target.IsTrapActive();

    [For(InGameType.Room)]
    public static bool HasAssignedTiles(LogicRoom target) => target.HasAssignedTiles();

    [For(InGameType.Room)]
    public static void ForceSetBestiolaTrapAllowed(LogicRoom target) => target.ForceSetBestiolaTrapAllowed();

    [For(InGameType.Room)]
    public static void ForceSetBestiolaTrapNotAllowed(LogicRoom target) => target.ForceSetBestiolaTrapNotAllowed();

    [For(InGameType.Room)]
    public static void ForceSetBestiolaTrapActive(LogicRoom target) => target.ForceSetBestiolaTrapActive();

    [For(InGameType.Room)]
    public static void ForceSetBestiolaTrapInactive(LogicRoom target) => target.ForceSetBestiolaTrapInactive();
}
