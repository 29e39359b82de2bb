/*
 * Answers questions about hunters from the game's live objects. Thoughts are read from an icon
 * below the hunter's owner, moods from the hunter's own methods. Waiting at a door and the number
 * left are worked out from the shared list of hunters.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What Sales is up to.</summary>
public static class FuraxWords
{
    [Sight("{} thinks of food")]
    public static bool ThinksOfFood(Stage stage, LogicFurax hunter) => HasInMind(hunter, ThoughtIcon.FoodPath);

    [Sight("{} wants to win")]
    public static bool WantsToWin(Stage stage, LogicFurax hunter) => HasInMind(hunter, ThoughtIcon.VictoryPath);

    [Sight("{} is fierce")]
    public static bool IsFierce(Stage stage, LogicFurax furax) => furax.IsTransformed();

    [Sight("{} lurks")]
    public static bool Lurks(Stage stage, LogicFurax furax) => furax.HasToAmbush();

    [Sight("{} is in the pack")]
    public static bool IsInPack(Stage stage, LogicFurax furax) => furax.IsCoordinated();

    [Sight("{} is stunned")]
    public static bool IsStunned(Stage stage, LogicBlackFurax furax) => furax.IsShockedOrStunned();

    /// <summary>
    /// One and the same hunter must be in the waiting state and have the door's tile in front of
    /// it.
    /// </summary>
    [Sight("a hunter waits at {}")]
    public static bool IsAwaited(Stage stage, LogicDoorBase door) => LogicFurax.sAllFurax.Exists(furax =>
        furax.GetCurrentState().mainState == LogicFurax.LogicFuraxState.ChaseWaitingForOpenDoorIdle
        && furax.GetTileForward() == door.GetCurrentTile());

    /// <summary>
    /// An exact count: with 3 enabled hunters, 2 does not hold.
    /// </summary>
    [Sight("{} hunters are left")]
    public static bool AreLeft(Stage stage, int count) => LogicFurax.sAllFurax.Count(static furax => furax.IsEnabled()) == count;

    /// <summary>
    /// A missing icon or sprite gives null, and null == true is false, so the answer is no.
    /// </summary>
    private static bool HasInMind(LogicFurax hunter, string icon) =>
        hunter.Owner.FindChild(icon)?.GetComponent<GraphicsSprite>()?.IsEnabled() == true;
}
