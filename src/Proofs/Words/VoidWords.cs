using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Holes in the floor, and who flies through them.</summary>
public static class VoidWords
{
    [Sight("{} is torn out")]
    public static bool IsTornOut(Stage stage, Tile tile) => tile.IsTemporaryVoid();

    [Sight("{} is adrift")]
    public static bool IsAdrift(Stage stage, LogicInGame thing) => thing.IsInsideVoid();
}
