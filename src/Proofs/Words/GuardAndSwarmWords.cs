/*
 * Asks guards and swarms for their state, and squashes insects on the screen. The insects come
 * from one shared list, of which the walking ones count. The deed taps the one with the shortest
 * offset and fails if none walks.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What guards and swarms are up to.</summary>
public static class GuardAndSwarmWords
{
    [Sight("{} aims")]
    public static bool Aims(Stage stage, LogicSoldier guard) => guard.IsLaserOn;

    [Sight("{} is excited")]
    public static bool IsExcited(Stage stage, LogicParvus swarm) => swarm.IsExcited();

    /// <summary>
    /// A dead swarm is not calm, even if it is not excited.
    /// </summary>
    [Sight("{} is calm")]
    public static bool IsCalm(Stage stage, LogicParvus swarm) => !swarm.IsDead() && !swarm.IsExcited();

    [Sight("he wears {}")]
    public static bool Wears(Stage stage, LogicParvus swarm) => Stage.Intern.GetBugs() == swarm;

    /// <summary>
    /// A lower bound: with 5 walking, 3 holds and 6 does not.
    /// </summary>
    [Sight("at least {} insects walk on the screen")]
    public static bool InsectsWalk(Stage stage, int count) => LogicParvus.sHudParvus.Count(static bug => bug.IsWalking()) >= count;

    [Sight("{} crawls")]
    public static bool Crawls(Stage stage, HudParvus insect) => insect.IsWalking();

    /// <summary>The one nearest to the middle, which nothing else covers.</summary>
    [Deed("squash an insect")]
    public static void Squash(Stage stage) => stage.Hand.Tap(
        LogicParvus.sHudParvus.Where(static bug => bug.IsWalking()).MinBy(static bug => bug.positionOffset.Length())
        ?? throw new ProofFailure("no insect walks on the screen"));
}
