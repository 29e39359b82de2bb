/*
 * Forwards script calls to the intern, typed LogicVavove, and to the clone, typed LogicClon, all
 * tagged InGameType.Vavove where a tag is present. Most are single calls on target with the answer
 * returned unchanged. PlayCrit and NoEnemiesNear disregard the object they are given and use the
 * shared Intern instead, while the last command goes to the camera manager and has no target.
 * Forced states such as speech and alert have their own ending commands, which nothing here calls
 * automatically.
 */
namespace NightShift.Game;

// Commands for the intern and his clone.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Vavove)]
    public static void ForceSpeak(LogicVavove target) => target.ForceSpeak();

    [For(InGameType.Vavove)]
    public static void ForceNotSpeak(LogicVavove target) => target.ForceNotSpeak();

    [For(InGameType.Vavove)]
    public static void EndForceSpeak(LogicVavove target) => target.EndForceSpeak();

    /// <summary>
    /// The mode is fixed to OneTime, so scripts cannot pick another ActivateTabletMode through this
    /// command.
    /// </summary>
    [For(InGameType.Vavove)]
    public static void SetActivateTablet(LogicVavove target) => target.SetActivateTablet(ActivateTabletMode.OneTime);

    [For(InGameType.Vavove)]
    public static void ShowTablet(LogicVavove target) => target.ShowTablet();

    [For(InGameType.Vavove)]
    public static void HideTablet(LogicVavove target) => target.HideTablet();

    [For(InGameType.Vavove)]
    public static void ForceAlertDownAnimation(LogicVavove target) => target.ForceAlertDownAnimation();

    [For(InGameType.Vavove)]
    public static void ForceAlert(LogicVavove target) => target.ForceAlert();

    [For(InGameType.Vavove)]
    public static void EndForceAlert(LogicVavove target) => target.EndForceAlert();

    /// <summary>
    /// A switch of its own: EndForceAlert does not end it, EndIgnoreAlertAnimations does.
    /// </summary>
    [For(InGameType.Vavove)]
    public static void IgnoreAlertAnimations(LogicVavove target) => target.IgnoreAlertAnimations();

    [For(InGameType.Vavove)]
    public static void EndIgnoreAlertAnimations(LogicVavove target) => target.EndIgnoreAlertAnimations();

    [For(InGameType.Vavove)]
    public static void HideWalkPositionMarker(LogicVavove target) => target.HideWalkPositionMarker();

    [For(InGameType.Vavove)]
    public static bool HasDiedThisLevel(LogicVavove target) => target.HasDiedThisLevel();

    [For(InGameType.Vavove)]
    public static bool HasMoved(LogicVavove target) => target.HasMoved();

    [For(InGameType.Vavove)]
    public static bool HasBugs(LogicVavove target) => target.HasBugs();

    [For(InGameType.Vavove)]
    public static bool HasBugsAndIsNotDead(LogicVavove target) => target.HasBugsAndIsNotDead();

    [For(InGameType.Vavove)]
    public static void EnablePhysics(LogicVavove target) => target.EnablePhysics();

    [For(InGameType.Vavove)]
    public static void DisablePhysics(LogicVavove target) => target.DisablePhysics();

    /// <summary>
    /// The tag is the intern's kind but the parameter is LogicClon, so the kind alone is not
    /// enough: the target must really be a clone.
    /// </summary>
    [For(InGameType.Vavove)]
    public static void StartKneesAnimation(LogicClon target) => target.StartKneesAnimation();

    [For(InGameType.Vavove)]
    public static void EndKneesAnimation(LogicClon target) => target.EndKneesAnimation();

    /// <summary>
    /// Returns no result. A script asks HasFinishedSearchPathToLevelTarget first and
    /// HasPathToLevelTarget after that, since a missing path means little while the search is still
    /// running.
    /// </summary>
    [For(InGameType.Vavove)]
    public static void SearchPathToLevelTarget(LogicVavove target, LogicInGame goal) => target.SearchPathToLevelTarget(goal);

    [For(InGameType.Vavove)]
    public static bool HasFinishedSearchPathToLevelTarget(LogicVavove target) => target.HasFinishedSearchPathToLevelTarget();

    [For(InGameType.Vavove)]
    public static bool HasPathToLevelTarget(LogicVavove target) => target.HasPathToLevelTarget();

    // These two mean the level's own intern, also when a clone is addressed.
    [For(InGameType.Vavove, IgnoredByOthers = true)]
    public static void PlayCrit(LogicInGame _) => Intern?.PlayCritCascada();

    /// <summary>
    /// With no intern this gives false, the same answer as when enemies are near, so false alone
    /// does not prove that there is an enemy.
    /// </summary>
    [For(InGameType.Vavove, IgnoredByOthers = true)]
    public static bool NoEnemiesNear(LogicInGame _) => Intern is { } intern && intern.NoEnemiesNear();

    /// <summary>
    /// Concerns the camera rather than the intern, hence no target and no For attribute.
    /// </summary>
    public static void SetLastTransitionWasDueToTargetOutOfScreen() => mCameraManager.SetLastTransitionWasDueToTargetOutOfScreen();
}
