/*
 * Forwards script calls to a LogicRandomGuy, one call per method and with no state kept here. The
 * methods share one target type but are split over two kinds: the general commands are tagged
 * RandomGuy, the last two ProfessorOstrak.
 */
namespace NightShift.Game;

// Commands for bystanders.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.RandomGuy)]
    public static void ForceSpeak(LogicRandomGuy target) => target.ForceSpeak();

    [For(InGameType.RandomGuy)]
    public static void ForceNotSpeak(LogicRandomGuy target) => target.ForceNotSpeak();

    /// <summary>
    /// ForceSpeak and ForceNotSpeak share this one ending call; there is no separate one for forced
    /// silence.
    /// </summary>
    [For(InGameType.RandomGuy)]
    public static void EndForceSpeak(LogicRandomGuy target) => target.EndForceSpeak();

    [For(InGameType.RandomGuy)]
    public static void Idle(LogicRandomGuy target) => target.Idle();

    [For(InGameType.RandomGuy)]
    public static void HitDoor(LogicRandomGuy target) => target.HitDoor();

    [For(InGameType.RandomGuy)]
    public static void HitDoorSilent(LogicRandomGuy target) => target.HitDoorSilent();

    [For(InGameType.RandomGuy)]
    public static void HandsUp(LogicRandomGuy target) => target.HandsUp();

    [For(InGameType.RandomGuy)]
    public static void Scared(LogicRandomGuy target) => target.Scared();

    [For(InGameType.RandomGuy)]
    public static void ActivateTablet(LogicRandomGuy target) => target.ActivateTablet();

    [For(InGameType.RandomGuy)]
    public static bool IsWaitingForObstacle(LogicRandomGuy target) => target.IsWaitingForObstacle();

    /// <summary>
    /// Tagged for ProfessorOstrak alone, although the parameter is the same LogicRandomGuy as
    /// above, so the attribute and not the type sets this command apart.
    /// </summary>
    [For(InGameType.ProfessorOstrak)]
    public static void Parvus(LogicRandomGuy target) => target.Parvus();

    [For(InGameType.ProfessorOstrak)]
    public static void Dead(LogicRandomGuy target) => target.Dead();
}
