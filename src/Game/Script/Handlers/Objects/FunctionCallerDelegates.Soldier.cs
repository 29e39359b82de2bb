/*
 * Forwards script commands to the addressed guard. Stop and Continue, SetGuard and EndGuard,
 * Silence and UnSilence and the blocker commands come in pairs that a script has to close itself.
 * Shot keeps a speed it does not use, because it shares its command with missiles: with the two
 * arguments goal and speed, a method of only two parameters would no longer count as having a
 * target.
 */
namespace NightShift.Game;

// Commands for guards.
public static partial class FunctionCallerDelegates
{
    /// <summary>The speed is for missiles.</summary>
    [For(InGameType.Soldier)]
    public static void Shot(LogicSoldier target, LogicInGame goal, float speed) => target.Shot(goal);

    [For(InGameType.Soldier)]
    public static void StopAndShot(LogicSoldier target, LogicInGame goal) => target.StopAndShot(goal);

    /// <summary>
    /// The node is given by its number, not as an object of the level.
    /// </summary>
    [For(InGameType.Soldier)]
    public static void SetCentinelNode(LogicSoldier target, int node) => target.SetCentinelNode(node);

    [For(InGameType.Soldier)]
    public static void Stop(LogicSoldier target) => target.Stop();

    [For(InGameType.Soldier)]
    public static void Continue(LogicSoldier target) => target.Continue();

    [For(InGameType.Soldier)]
    public static void EndCutscene(LogicSoldier target) => target.EndCutscene();

    [For(InGameType.Soldier)]
    public static void SetGuard(LogicSoldier target) => target.SetGuard();

    [For(InGameType.Soldier)]
    public static void EndGuard(LogicSoldier target) => target.EndGuard();

    [For(InGameType.Soldier)]
    public static void EnableFuraxBlocker(LogicSoldier target) => target.EnableFuraxBlocker();

    [For(InGameType.Soldier)]
    public static void DisableFuraxBlocker(LogicSoldier target) => target.DisableFuraxBlocker();

    [For(InGameType.Soldier)]
    public static void Silence(LogicSoldier target) => target.Silence();

    [For(InGameType.Soldier)]
    public static void UnSilence(LogicSoldier target) => target.UnSilence();

    [For(InGameType.Soldier)]
    public static bool IsChasingVavove(LogicSoldier target) => target.IsChasingVavove();
}
