/*
 * Forwards script calls to a LogicFurax, which is the target type for both the plain and the black
 * kind. The For attribute shows which kinds a command is meant for: many list both, some only
 * Furax, and the last only BlackFurax. Nearly all are single calls on target; the four guard
 * commands share one method, and one command addresses all of them through a static call. The
 * Ignore commands are undone by their DontIgnore or EndIgnore partners, which scripts must call
 * themselves.
 */
namespace NightShift.Game;

// Commands for the hunters with claws, plain and black.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// The four guard commands differ only in the direction passed to SetGuard. SetGuardUp on a
    /// post gives SetGuard(post, Orientation8.Up), so the script chooses the facing by name and
    /// never handles an Orientation8.
    /// </summary>
    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void SetGuardUp(LogicFurax target, LogicInGame post) => target.SetGuard(post, Orientation8.Up);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void SetGuardDown(LogicFurax target, LogicInGame post) => target.SetGuard(post, Orientation8.Down);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void SetGuardLeft(LogicFurax target, LogicInGame post) => target.SetGuard(post, Orientation8.Left);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void SetGuardRight(LogicFurax target, LogicInGame post) => target.SetGuard(post, Orientation8.Right);

    /// <summary>
    /// Tagged for Furax alone, whereas the SetGuard commands also list BlackFurax.
    /// </summary>
    [For(InGameType.Furax)]
    public static void EndGuard(LogicFurax target) => target.EndGuard();

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void Stop(LogicFurax target) => target.Stop();

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void Continue(LogicFurax target) => target.Continue();

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void Cridar(LogicFurax target) => target.Cridar();

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void DisableBabas(LogicFurax target) => target.DisableBabas();

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void ForceCoordinated(LogicFurax target) => target.ForceCoordinated();

    /// <summary>
    /// The number is a factor, passed on without limits, so zero and negative values reach
    /// LogicFurax too.
    /// </summary>
    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void SetWalkSpeed(LogicFurax target, float factor) => target.SetWalkSpeed(factor);

    /// <summary>
    /// Named Transform for scripts but runs PlayTransform, as the command for Ro does.
    /// </summary>
    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void Transform(LogicFurax target) => target.PlayTransform();

    [For(InGameType.Furax)]
    public static void ActivateStartsTransformed(LogicFurax target) => target.ActivateStartsTransformed();

    [For(InGameType.Furax)]
    public static void DeactivateStartsTransformed(LogicFurax target) => target.DeactivateStartsTransformed();

    [For(InGameType.Furax)]
    public static void Silence(LogicFurax target) => target.Silence();

    [For(InGameType.Furax)]
    public static void DisablePhysics(LogicFurax target) => target.DisablePhysics();

    [For(InGameType.Furax)]
    public static void EnablePhysics(LogicFurax target) => target.EnablePhysics();

    /// <summary>
    /// Runs ForceThink; the shorter name is only what this class exposes.
    /// </summary>
    [For(InGameType.Furax)]
    public static void Think(LogicFurax target) => target.ForceThink();

    /// <summary>
    /// Static on LogicFurax, so it needs no target and no For attribute.
    /// </summary>
    public static void Force3ThinksAllFuraxes() => LogicFurax.Force3ThinksAll();

    /// <summary>
    /// The door is named in the call, so ignoring is asked for one door at a time and must be
    /// lifted with the same door in DontIgnoreDoor.
    /// </summary>
    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void IgnoreDoor(LogicFurax target, LogicInGame door) => target.IgnoreDoor(door);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void DontIgnoreDoor(LogicFurax target, LogicInGame door) => target.DontIgnoreDoor(door);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void IgnoreTerminal(LogicFurax target, LogicInGame terminal) => target.IgnoreTerminal(terminal);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void DontIgnoreTerminal(LogicFurax target, LogicInGame terminal) => target.DontIgnoreTerminal(terminal);

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void IgnoreOtherCoordinatedFuraxForTerminalSearch(LogicFurax target) =>
        target.IgnoreOtherCoordinatedFuraxForTerminalSearch();

    [For(InGameType.Furax, InGameType.BlackFurax)]
    public static void EndIgnoreOtherCoordinatedFuraxForTerminalSearch(LogicFurax target) =>
        target.EndIgnoreOtherCoordinatedFuraxForTerminalSearch();

    /// <summary>
    /// The parameter is LogicBlackFurax, so this cannot be called with a reference typed as plain
    /// LogicFurax.
    /// </summary>
    [For(InGameType.BlackFurax)]
    public static bool IsShockedOrStunned(LogicBlackFurax target) => target.IsShockedOrStunned();
}
