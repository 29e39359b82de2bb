/*
 * Forwards script calls to a LogicFire, with For(InGameType.Fire) on each method that takes a
 * target. Those methods are single calls whose answers come back unchanged. The two camera
 * commands have no target and no attribute: they fetch the fire from HudManager at the moment of
 * the call.
 */
namespace NightShift.Game;

// Commands for the walking fire. Ro is built on it, but is of another kind and takes none of them.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Fire)]
    public static void ForceSpeak(LogicFire target) => target.ForceSpeak();

    [For(InGameType.Fire)]
    public static void ForceNotSpeak(LogicFire target) => target.ForceNotSpeak();

    [For(InGameType.Fire)]
    public static void EndForceSpeak(LogicFire target) => target.EndForceSpeak();

    [For(InGameType.Fire)]
    public static void Activate(LogicFire target) => target.Activate();

    /// <summary>
    /// Held until EndActivateAndHold is called; nothing here ends it after a time.
    /// </summary>
    [For(InGameType.Fire)]
    public static void ActivateAndHold(LogicFire target) => target.ActivateAndHold();

    [For(InGameType.Fire)]
    public static void EndActivateAndHold(LogicFire target) => target.EndActivateAndHold();

    [For(InGameType.Fire)]
    public static bool HasFinishedActivate(LogicFire target) => target.HasFinishedActivate();

    /// <summary>
    /// Reading the count does not clear it here; a script that wants to count afresh calls
    /// ResetNumberOfDeaths.
    /// </summary>
    [For(InGameType.Fire)]
    public static int GetNumberOfDeaths(LogicFire target) => target.GetNumberOfDeaths();

    [For(InGameType.Fire)]
    public static void ResetNumberOfDeaths(LogicFire target) => target.ResetNumberOfDeaths();

    [For(InGameType.Fire)]
    public static void EnablePhysics(LogicFire target) => target.EnablePhysics();

    [For(InGameType.Fire)]
    public static void DisablePhysics(LogicFire target) => target.DisablePhysics();

    public static void StartIgnoreFireCamera()
    {
        // Without a fire the pattern does not match and the call has no effect, so scripts may use
        // it in levels that have none.
        if (HudManager.GetInstance().GetFire() is { } fire)
            fire.StartIgnoreFireCamera();
    }

    public static void EndIgnoreFireCamera()
    {
        if (HudManager.GetInstance().GetFire() is { } fire)
            fire.EndIgnoreFireCamera();
    }
}
