/*
 * Lets a proof ask how the boss and the bystanders stand, each answer being read from the thing at
 * the moment of asking.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The boss and the bystanders.</summary>
public static class BossWords
{
    [Sight("{} halts")]
    public static bool Halts(Stage stage, LogicBoss boss) => boss.IsStopped();

    [Sight("{} is talking")]
    public static bool IsTalking(Stage stage, LogicBoss boss) => !boss.HasFinishedPhrase();

    [Sight("{} waits")]
    public static bool Waits(Stage stage, LogicRandomGuy bystander) => bystander.IsWaitingForObstacle();
}
