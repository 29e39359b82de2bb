/*
 * Answers conditions about the creature, its trap and the rooms from their state at the moment of
 * asking; Vocabulary finds the methods by their attributes.
 */
using NightShift.Game;
using static NightShift.Game.LogicBestiola;

namespace NightShift.Proofs;

/// <summary>The creature with the tongue, and its trap.</summary>
public static class BestiolaWords
{
    [Sight("{} shoots")]
    public static bool Shoots(Stage stage, LogicBestiola creature) => creature.GetCurrentState().mainState == LogicBestiolaState.JumpStart;

    [Sight("{} has crashed")]
    public static bool HasCrashed(Stage stage, LogicBestiola creature) => creature.GetCurrentState().mainState == LogicBestiolaState.JumpStunt;

    [Sight("{} runs away")]
    public static bool RunsAway(Stage stage, LogicBestiola creature) => creature.GetCurrentState().mainState == LogicBestiolaState.Escape;

    [Sight("{} lines up")]
    public static bool LinesUp(Stage stage, LogicBestiola creature) => creature.IsLineUpState();

    /// <summary>
    /// Searches upwards from what is visible, so a picture that hangs below the trap is enough.
    /// </summary>
    [Sight("a trap shows")]
    public static bool TrapShows(Stage stage) => stage.Play.Visible.Any(static shown => shown.GetComponentInParent<LogicBestiolaTrap>() != null);

    /// <summary>
    /// Asks the room and not the picture, hence a Secret and no Sight.
    /// </summary>
    [Secret("{} is a trap")]
    public static bool IsATrap(Stage stage, LogicRoom room) => room.IsTrapActive();
}
