/*
 * Forwards script calls to characters and graphics controllers, choosing the overload by the type
 * of the first parameter. None of these methods carries a For attribute, so only the parameter
 * type says which object a command is meant for. Most are a single call on target; the two fire
 * camera commands take no target and look the fire up through HudManager.
 */
namespace NightShift.Game;

// What scripts have the fire character, Ro and the clone do.
public static partial class FunctionCallerDelegates
{
    public static void ForceSpeak(LogicFire target) => target.ForceSpeak();

    public static void ForceNotSpeak(LogicFire target) => target.ForceNotSpeak();

    public static void EndForceSpeak(LogicFire target) => target.EndForceSpeak();

    public static bool HasMoved(LogicFire target) => target.HasMoved();

    public static void Activate(LogicFire target) => target.Activate();

    public static void ActivateAndHold(LogicFire target) => target.ActivateAndHold();

    public static void EndActivateAndHold(LogicFire target) => target.EndActivateAndHold();

    public static bool HasFinishedActivate(LogicFire target) => target.HasFinishedActivate();

    public static int GetNumberOfDeaths(LogicFire target) => target.GetNumberOfDeaths();

    public static void ResetNumberOfDeaths(LogicFire target) => target.ResetNumberOfDeaths();

    public static void EnablePhysics(LogicFire target) => target.EnablePhysics();

    public static void DisablePhysics(LogicFire target) => target.DisablePhysics();

    /// <summary>
    /// The intern gets overloads of the physics commands under the same names, told apart from the
    /// fire's by LogicVavove.
    /// </summary>
    public static void EnablePhysics(LogicVavove target) => target.EnablePhysics();

    public static void DisablePhysics(LogicVavove target) => target.DisablePhysics();

    public static void StartIgnoreFireCamera()
    {
        // GetFire can return null, and then the command quietly does nothing instead of failing.
        if (HudManager.GetInstance().GetFire() is { } fire)
            fire.StartIgnoreFireCamera();
    }

    public static void EndIgnoreFireCamera()
    {
        if (HudManager.GetInstance().GetFire() is { } fire)
            fire.EndIgnoreFireCamera();
    }

    public static void Follow(LogicRo target, LogicInGame whom) => target.Follow(whom);

    public static void Attack(LogicRo target, LogicInGame whom) => target.Attack(whom);

    /// <summary>
    /// Attack returns nothing, so this is the question a script asks afterwards to learn whether
    /// the attack is over.
    /// </summary>
    public static bool AttackDone(LogicRo target) => target.AttackDone();

    /// <summary>
    /// The script name differs from the method called: Transform runs PlayTransform.
    /// </summary>
    public static void Transform(LogicRo target) => target.PlayTransform();

    /// <summary>
    /// Takes the general LogicInGame, so it is not limited to Ro despite standing among its
    /// commands.
    /// </summary>
    public static void SetAutonomous(LogicInGame target, bool autonomous) => target.SetAutonomous(autonomous);

    public static void StartKneesAnimation(LogicClon target) => target.StartKneesAnimation();

    public static void EndKneesAnimation(LogicClon target) => target.EndKneesAnimation();

    public static void Show(LogicGraphicsController target) => target.Show();

    public static void Hide(LogicGraphicsController target) => target.Hide();

    public static void ForceShow(LogicGraphicsController target) => target.ForceShow();

    public static void ForceHide(LogicGraphicsController target) => target.ForceHide();
}
